#include "dialog_relics.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "growth/relic_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/dialog_ask.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(DialogRelics)

namespace {
constexpr float GradeUpSeconds = 2.35f;

RelicsDataSet& OwnRelics() { return PlayerDataController::Instance()->GetRelicsDataSet(); }
}

void DialogRelics::OnCreated() {
    buttonDiscover->OnEventSubCurrency = [this](ButtonCurrency&) { OnClickCreateRelic(); };
    _gradeUp->OnEventSubCurrency = [this](ButtonCurrency&) { OnClickGradeUp(); };
    _reset->OnClick([this] { OnClickReset(); });
    _collection->OnClick([] { DialogManager::Instance()->Open(DialogType::DialogRelicsCollection); });
}

void DialogRelics::OnEnabled() {
    auto main = MainController::Instance();
    if (!main || !main->Initialized) return;

    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateCurrency, [this](CurrencyType type) {
        if (type == CurrencyType::REINFORCE_STONE) UpdateView();
    });
    UpdateView();
}

void DialogRelics::UpdateView() {
    RefreshCell();
    RefreshUI();
    RefreshStateUI();
}

void DialogRelics::RefreshCell() {
    auto tables = SpecDataController::Instance();
    std::vector newestFirst(OwnRelics().relicDatas.rbegin(), OwnRelics().relicDatas.rend());
    std::erase_if(newestFirst, [&](auto& relic) { return !tables->GetRelicSpecData(relic->id); });

    goNotHave->SetActive(newestFirst.empty());
    cellRelics->Show<PartRelic>(std::move(newestFirst), [](PartRelic& cell, const std::shared_ptr<RelicData>& relic) {
        cell.Init(*SpecDataController::Instance()->GetRelicSpecData(relic->id), relic);
    });
}

void DialogRelics::RefreshUI() {
    size_t have = OwnRelics().relicDatas.size();
    int all = SpecDataController::Instance()->GetRelicsSpecGradeAllCnt(OwnRelics().relicGrade);

    _myGrade->SetGrade(OwnRelics().relicGrade);
    _info->UpdateView();
    txtHaveCnt->Set(fmt::format("{}/{}", have, all));
    _sldHavePercent->SetValue(float(have) / float(all));
}

void DialogRelics::RefreshStateUI() {
    using enum RelicSystem::State;
    RelicSystem::State state = RelicSystem::GetState();
    goDrawRoot->SetActive(state == Draw);
    goUpgradeRoot->SetActive(state == Upgrade);
    goMaxRelic->SetActive(state == Complete);

    if (state == Draw) buttonDiscover->UpdateButton(RelicSystem::DrawCost());
    if (state != Upgrade) return;

    bool isStageShort = RelicSystem::IsStageShort();
    _imgUpgradeAfterGrade2->SetPicture(GameResourceController::GetGradeIcon(OwnRelics().relicGrade + 1));
    _gradeUp->UpdateButton(RelicSystem::GradeUpCost(),
                           isStageShort ? ButtonCommon::State::Disabled : ButtonCommon::State::None);
    _gradeUp->currencyBox->GetNode().SetActive(!isStageShort);
    _goNeedStage->SetActive(isStageShort);
    _txtNeedStage->Set(Utils::GetThousandCommaText(RelicSystem::NeedStage()));
}

void DialogRelics::OnClickCreateRelic() {
    UIPowerText::UpdateLatestRoleForce();
    auto relic = RelicSystem::Draw();
    if (!relic) return;

    int grade = SpecDataController::Instance()->GetRelicSpecData(relic->id)->grade;
    GameUIController::ShowReward(eRewardDialogType::Relics, ToLocalizedString("local_58"), "",
                                 {{.itemType = eItemType::Relics, .itemIdx = relic->id, .grade = grade}});
    UpdateView();
    cellRelics->ScrollTo(0);
    UIPowerText::Show();
}

void DialogRelics::OnClickLevelUp(PartRelic& cell) {
    auto relic = cell._relicData;
    if (!relic || !RelicSystem::CanLevelUp(*relic)) return;

    UIPowerText::UpdateLatestRoleForce();
    RelicSystem::LevelUp(*relic);
    UpdateView();

    cell.Shine();
    ORVSound::PlaySound(UiSound::LevelUp);
    UIPowerText::Show();
}

void DialogRelics::OnClickGradeUp() {
    if (_gradeUpShow.IsRunning() || !RelicSystem::GradeUp()) return;

    _beforeGrade->SetGrade(OwnRelics().relicGrade - 1);
    _afterGrade->SetGrade(OwnRelics().relicGrade);
    _goLevelUpFx->SetActive(true);
    ORVSound::PlaySound("yinxiao_yiji_shengji");

    _gradeUpShow = After(GradeUpSeconds,
                         [this] {
                             _goLevelUpFx->SetActive(false);
                             UpdateView();
                             Touches::Get().Startle(GetNode());  // whose keys it has hidden
                         })
                       .Real()
                       .Of(*this);
}

void DialogRelics::OnClickReset() {
    if (!RelicSystem::IsResetCheck()) return GameUIController::ShowAlert("local_59");

    ResetQuestion question{.titleKey = "button_reset",
                           .text = ToLocalizedString("relics_reset_ask"),
                           .agreeKey = "button_reset",
                           .gems = RelicSystem::ResetGems,
                           .refund = {{"relics_reset_refund", CurrencyType::REINFORCE_STONE, RelicSystem::Refund()}}};
    DialogAsk::AskToReset(question, [this] { OnClickResetLevel(); });
}

void DialogRelics::OnClickResetLevel() {
    if (!RelicSystem::ResetLevel()) return;

    DialogAsk::Leave();
    UpdateView();
    UIPowerText::UpdateLatestRoleForce();
}
}
