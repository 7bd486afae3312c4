#include "detail_costume_buy.h"

#include "battle/costume.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/collection_rows.h"
#include "growth/wardrobe.h"
#include "view_costume_set.h"

namespace Orvane {
COMPONENT(DetailCostumeBuy)

void DetailCostumeBuy::Init(const SkinSpecData& spec) {
    _spec = &spec;
    _icon->Init(spec);
    _title->SetKey(spec.key);
    ViewCostumeSet::ShowEffect(*_txtStats1, spec.stat_key_1, spec.stat_value_1);
    ViewCostumeSet::ShowEffect(*_txtStats2, spec.stat_key_2, spec.stat_value_2);
    UpdateView();

    Open();
    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateCurrency, [this](CurrencyType) { UpdateView(); });
}

void DetailCostumeBuy::UpdateView() {
    std::string target = Utils::GetThousandCommaText(_spec->condition_value);
    std::string reached = Utils::GetThousandCommaText(Utils::GetSkinTaskCnt(_spec->discount_condition));
    _txtTaskDesc->Set(ToLocalizedString(fmt::format("skin_task_{}", _spec->discount_condition),
                                        "<color=#FFF770>" + target + "</color>"));
    _txtTaskCnt->Set(fmt::format("{}/<color=#FFF0E8>{}</color>", reached, target));
    _sldTask->SetValue(Wardrobe::TaskProgress(*_spec));

    bool isDone = Wardrobe::IsTaskDone(*_spec);
    _goBuyOn->SetActive(isDone);
    _goBuyOff->SetActive(!isDone);

    for (const auto& button : {_buy, _saleBuy}) button->SetCurrencyType(Wardrobe::CurrencyOf(*_spec));
    // Both prices stay in sight, but nobody pays the full one by mistake.
    auto stateIf = [](bool isOpen) { return isOpen ? ButtonCommon::State::None : ButtonCommon::State::Disabled; };
    _buy->UpdateButton(Wardrobe::PriceOf(*_spec, Wardrobe::Price::Full), stateIf(!isDone));
    _buy->SetInteractable(!isDone);
    _saleBuy->UpdateButton(Wardrobe::PriceOf(*_spec, Wardrobe::Price::Sale), stateIf(isDone));
}
}
