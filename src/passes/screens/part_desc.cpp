#include "part_desc.h"

#include "core/texts.h"
#include "data/tables/shop_rows.h"

namespace Orvane {
COMPONENT(PartDesc)

namespace {
std::string Describe(const VipRules::Benefit& benefit) {
    std::string format = FindText("vip_" + benefit.key);
    std::string value =
        fmt::format("<color=#FFD08D>{}</color>", Utils::LocalNumber(fmt::format("{:g}", benefit.value)));

    if (format.find("{0}") != std::string::npos) return FillPlaces(format, {value});
    return VipSpecData::CheckNeedPrintValue(benefit.key) ? format + " " + value : format;
}
}

void PartDesc::Show(const VipRules::Benefit& benefit, bool isAhead) {
    _txtDesc->SetSource([benefit] { return Describe(benefit); });
    _goIcon1->SetActive(benefit.isNew);
    if (_mark) _mark->SetPicture(isAhead ? "icons/lock" : "icons/check");

    bool isPreview = benefit.key == VipRules::AdPreview;
    if (_goPreview) _goPreview->SetActive(isPreview);
    if (_goAdRoot) _goAdRoot->SetActive(isPreview || benefit.key == VipRules::AdRemove);
}
}
