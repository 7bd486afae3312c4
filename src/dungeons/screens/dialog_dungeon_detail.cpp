#include "dialog_dungeon_detail.h"

#include <numeric>

#include "button_dungeon.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_eq.h"
#include "dungeons/dungeon_formulas.h"
#include "stats/role_stat_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(DialogDungeonDetail)

namespace {
int EquipmentOption(std::string_view name, int level) {
    return SpecDataController::GetOptionValue(fmt::format("DUNGEON_EQ_{}_{}", name, level + 1));
}
}

void DialogDungeonDetail::OnCreated() {
    _needForce->OnClick([this] { OnClickNeedForce(); });
}

void DialogDungeonDetail::Open(SideDungeon dungeon) {
    constexpr const char* titles[] = {"reward_2", "reward_3", "reward_7"};
    _dungeon = dungeon;
    selected = DungeonEntry::HighestOpenLevel(dungeon);

    _title->SetKey(titles[size_t(dungeon)]);
    for (size_t i = 0; i < _scenes.size(); ++i) {
        _scenes[i]->SetActive(i == size_t(dungeon));
        _goIcon[i]->SetActive(i == size_t(dungeon));
    }

    SlideIn();
    _scrollRect->ScrollTo(0);
    UpdateView();
    ScrollToSelected();
}

void DialogDungeonDetail::OnClickButtonDungeon(int level) {
    selected = level;
    if (level <= DungeonEntry::HighestOpenLevel(_dungeon)) PlayerDataController::Instance()->SetDiff(_dungeon, level);
    UpdateView();
    ScrollToSelected();
}

void DialogDungeonDetail::UpdateView() {
    UpdateButtons();
    ShowReward();
    ShowNeedForce();
    _keys->Show(_dungeon, selected);
}

void DialogDungeonDetail::ShowNeedForce() {
    _txtNeedForce->Set(Utils::GetThousandCommaText(DungeonEntry::AdvisedPower(_dungeon, selected)));
    ShowAdvice(*_txtNeedForce, *_goIconForceWarring, !IsHeroTooWeak());
}

void DialogDungeonDetail::UpdateButtons() {
    std::vector<int> levels(size_t(DungeonEntry::GetDungeonMaxLevel(_dungeon)));
    std::iota(levels.begin(), levels.end(), 0);
    _scrollRect->Show<ButtonDungeon>(levels, [this](ButtonDungeon& cell, int level) {
        cell.UpdateView(_dungeon, level, selected);
        cell._button->SetOnClick([this, level] { OnClickButtonDungeon(level); });
    });
}

void DialogDungeonDetail::ScrollToSelected() {
    constexpr float seconds = .35f;
    float middle = (float(selected) + .5f) * _scrollRect->cellSize.x;
    float offset = middle - _scrollRect->GetNode().Area().Size().x / 2;
    _scrollRect->ScrollTo(std::clamp(offset, 0.f, _scrollRect->MaxOffset()), seconds);
}

void DialogDungeonDetail::ShowReward() {
    bool isEquipment = _dungeon == SideDungeon::Equipment;
    bool paysDice = isEquipment && selected >= Utils::EQ_DUNGEON_DICE_START;
    SetAdditionalReward(paysDice ? EquipmentOption("REWARD_DICE_CNT", selected) : 0);
    _goEqReward->SetActive(isEquipment);

    if (isEquipment) {
        _txtRewardCnt->Set(ToLocalizedString("local_15", EquipmentOption("REWARD_CNT", selected)));
        for (auto& king : _kings) king->GetNode().SetActive(king->puppet == DungeonEq::KingOf(selected));
        RefreshEqText();
    } else if (_dungeon == SideDungeon::Gold) {
        _txtRewardCnt->Set(fmt::format("{} <color=#FFBD39>{}</color>", ToLocalizedString("dungeon_gold"),
                                       Utils::GetThousandCommaText(Utils::GetDungeonGoldReward(selected))));
    } else {
        _txtRewardCnt->Set(fmt::format("<color=#ffbcf5>{}</color>",
                                       Utils::GetThousandCommaText(Utils::GetStoneDungeonReward(selected))));
    }
}

void DialogDungeonDetail::RefreshEqText() {
    // Both are limits on one roll, so that of grade B has grade A in it.
    int gradeA = EquipmentOption("GRADE_A_PER", selected);
    int gradeAOrB = std::max(EquipmentOption("GRADE_B_PER", selected), gradeA);
    int percents[] = {100 - gradeAOrB, gradeAOrB - gradeA, gradeA};

    for (size_t i = 0; i < std::size(percents); ++i) {
        _txtEqPer[i]->Set(fmt::format("{}%", percents[i]));
        _txtEqPer[i]->GetNode().Parent()->SetActive(i == 0 || percents[i] != 0);
    }
}

void DialogDungeonDetail::SetAdditionalReward(int count) {
    _additionalRewardRoot->SetActive(count > 0);
    _additionalRewardText->Set(fmt::format("X{}", count));
}

bool DialogDungeonDetail::IsHeroTooWeak() const {
    return std::cmp_less(MainController::Instance()->GetRoleStatSystem().GetRoleForce(),
                         DungeonEntry::AdvisedPower(_dungeon, selected));
}

void DialogDungeonDetail::OnClickNeedForce() const {
    if (IsHeroTooWeak()) GameUIController::ShowAlert("dialogDungeon_power_tip");
}
}
