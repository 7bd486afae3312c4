#include "special_package_vip.h"

#include "battle/costume.h"
#include "core/texts.h"
#include "shop/package_purchases.h"

namespace Orvane {
COMPONENT(SpecialPackageVip)

namespace {
using VipRules::Benefit;

void KeepGains(std::vector<Benefit>& lines, const std::vector<Benefit>& before) {
    for (Benefit& line : lines) {
        auto old = std::ranges::find(before, line.key, &Benefit::key);
        line.isNew = old == before.end() || old->value != line.value;
    }
    std::erase_if(lines, [](const Benefit& line) { return !line.isNew; });
}
}

void SpecialPackageVip::UpdateView() {
    SpecialPackageElement::UpdateView();
    if (!Spec()) return;

    Offers::VipJump jump = Offers::VipJumpOf(Type()).value();
    std::string keys = fmt::format("vip_package_{}_", jump.afterVip);
    _title->SetKey(keys + "title");
    _txtDesc->SetSource([key = keys + "desc_01", points = Utils::GetVipPoints(*Spec())] {
        return ToLocalizedString(key, Utils::GetThousandCommaText(points));
    });
    descText->SetKey(keys + "desc_02");
    _beforeIconVip->Init(jump.beforeVip);
    _afterIconVip->Init(jump.afterVip);

    ShowRewards(jump);
    ShowStats(jump);
}

void SpecialPackageVip::ShowRewards(Offers::VipJump jump) {
    RewardDatas rewards;
    for (int level = jump.beforeVip + 1; level <= jump.afterVip; ++level)
        std::ranges::copy(VipRules::RewardsOf(level), std::back_inserter(rewards));

    PartReward::ShowAll(_cells, rewards);
}

// A line has the sum of all levels up to the new one.
void SpecialPackageVip::ShowStats(Offers::VipJump jump) {
    VipRules::Benefits before = VipRules::BenefitsOf(jump.beforeVip), after = VipRules::BenefitsOf(jump.afterVip);

    KeepGains(after.main, before.main);
    KeepGains(after.tail, before.tail);
    _scrollRect->Show<PartDesc>(after.main, [](PartDesc& line, const Benefit& benefit) { line.Show(benefit); });
    _scrollRect->ScrollTo(0);

    constexpr float mostLines = 5.5f;  // half a line shows that the list goes on
    float height = _scrollRect->cellSize.y * std::min(float(after.main.size()), mostLines);
    _scrollRect->GetNode().EditPlacement([height](Placement& place) { place.size.y = height; });

    _goTailRoot->SetActive(!after.tail.empty());
    _tailDesc->Set(ToLocalizedString("vip_temporary_0009", Utils::GetVipTailGrade(jump.afterVip)));
    for (size_t line = 0; line < _cellTailDesc.size(); ++line) {
        _cellTailDesc[line]->GetNode().SetActive(line < after.tail.size());
        if (line < after.tail.size()) _cellTailDesc[line]->Show(after.tail[line]);
    }
}
}
