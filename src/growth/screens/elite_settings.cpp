/*
 * Links the cells into trees, binds them to their rows and handles choosing, raising and
 * resetting. OnCreated links them once; each enabling binds them anew and starts at the first
 * tier. UpdateCells chooses the first node of the shown tier and redraws, while RefreshCells
 * redraws and keeps the choice. A node must therefore be chosen before RefreshCells runs, since it
 * reads _selectCell.
 */
#include "elite_settings.h"

#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/growth/elite_data_set.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "stage/orv_game.h"
#include "stage/stage_formulas.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/dialog_ask.h"
#include "ui/ui_power_text.h"

namespace Orvane {
COMPONENT(EliteSettings)

namespace {
constexpr int FirstTier = 1;
}

const EliteSettings::Cells& EliteSettings::CellsOf(int tier) const {
    // Tiers count from 1, so tier 1 is entry 0, and a tier outside 1 to 4 throws. The array holds
    // only addresses, so the result refers to the member itself.
    return *std::array{&_cells1, &_cells2, &_cells3, &_cells4}.at(tier - FirstTier);
}

void EliteSettings::OnCreated() {
    for (int tier = FirstTier; tier <= EliteSystem::Tiers; ++tier) {
        for (const auto& cell : CellsOf(tier)) {
            // Places are indexes within the same tier: a cell that needs 0 and 2 follows the first
            // and the third, and waits for both.
            for (const std::string& place : cell->needs)
                cell->Follow(*CellsOf(tier).at(ToNumber(place)), *_connectors.at(tier - FirstTier));
            cell->_btn->OnClick([this, cell] { OnClickCell(*cell); });
            _cellList.push_back(cell);
        }
    }

    _sg->SetPages(_goContentArray);
    Hear(_sg->onSelect, [this](int) { UpdateCells(); });
    Hear(_sg->onLocked, [](int tier) {
        GameUIController::ShowAlertText(ToLocalizedString("alert_unlock_level", EliteSystem::UnlockLevel(tier)));
    });

    _eliteDetail->_goLevelUpBtn->OnClick([this] { OnClickLevelUp(); });
    _reset->OnClick([this] { OnClickShowResetUI(); });
    _summary->OnClick([this] { OnClickOpenMiniDialog(); });
}

void EliteSettings::OnEnabled() {
    auto main = MainController::Instance();
    if (!main || !main->Initialized) return;

    InitCells();
    _sg->isLocked = EliteSystem::IsTierLocked;
    // Silent, because UpdateCells follows anyway. The cells have to be bound by then, as it draws
    // them.
    _sg->SelectSilently(FirstTier);
    UpdateCells();

    // The battle goes on behind the dialog, and a new level brings a point.
    if (auto game = ORVGame::Instance()) HearWhileEnabled(game->OnEventLevelUp, [this] { RefreshCells(); });
}

void EliteSettings::InitCells() {
    for (const MarsterySpecData& row : SpecDataController::Instance()->GetEliteArray())
        if (int tier = EliteSystem::TierOf(row.id)) CellsOf(tier).at(row.pos)->RefreshData(row.id);
}

void EliteSettings::UpdateCells() {
    OnClickCell(*CellsOf(_sg->Selected()).front());
    RefreshCells();
}

void EliteSettings::RefreshCells() {
    for (const auto& cell : _cellList) cell->RefreshCell();
    _eliteDetail->Init(*_selectCell, EliteSystem::FreePoints());
    _txtPoint->Set(std::to_string(EliteSystem::FreePoints()));
    _sg->ShowLocks();

    // A dot needs both a free point and a node that can take it, so with 0 points no tier has one.
    for (int tier = FirstTier; tier <= EliteSystem::Tiers; ++tier)
        _dots.at(tier - FirstTier)->UpdateView(EliteSystem::FreePoints() > 0 && FindThatCanRise(tier));
}

void EliteSettings::OnClickCell(PartElite& cell) {
    // Nothing is chosen before the first call; later the old mark goes before the new one is set.
    if (_selectCell) _selectCell->_goSelect->SetActive(false);
    _selectCell = cell;
    cell._goSelect->SetActive(true);
    _eliteDetail->Init(cell, EliteSystem::FreePoints());
}

Ref<PartElite> EliteSettings::FindThatCanRise(int tier) const {
    if (EliteSystem::IsTierLocked(tier)) return {};

    auto canRise = [](auto& cell) {
        // IsLevelUpCheck looks only at the nodes before this one, so its own binding and level are
        // tested apart.
        return cell->_data && cell->_data->lv < PartElite::MaxLevel && cell->IsLevelUpCheck();
    };
    auto found = std::ranges::find_if(CellsOf(tier), canRise);
    return found == CellsOf(tier).end() ? Ref<PartElite>() : *found;
}

void EliteSettings::ShowWhatCanRise() {
    for (int tier = FirstTier; tier <= EliteSystem::Tiers; ++tier) {
        Ref<PartElite> cell = FindThatCanRise(tier);
        if (!cell) continue;

        // The tab comes first: its listener chooses the first node of the tier and would replace
        // the choice made below.
        _sg->Select(tier);
        return OnClickCell(*cell);
    }
}

void EliteSettings::OnClickLevelUp() {
    UIPowerText::UpdateLatestRoleForce();
    // The nodes before it are checked first, so LevelUp is not even tried for a node that still
    // waits for them.
    if (!_selectCell->IsLevelUpCheck() || !EliteSystem::LevelUp(*_selectCell->_data)) return;

    ORVSound::PlaySound(UiSound::LevelUp);
    // Keeps the chosen node, so that the player can raise it again at once.
    RefreshCells();
    UIPowerText::Show();
}

void EliteSettings::OnClickShowResetUI() {
    if (EliteSystem::SpentPoints() < 1) return GameUIController::ShowAlert("local_129");

    ResetQuestion question{.titleKey = "button_reset",
                           .text = ToLocalizedString("elite_reset_ask", Utils::GetElitePoint()),
                           .agreeKey = "button_reset",
                           .gems = uint64_t(EliteSystem::ResetPrice())};
    DialogAsk::AskToReset(question, [this] { OnClickResetPoint(); });
}

void EliteSettings::OnClickResetPoint() {
    // If the reset fails, the question stays open and the page is left as it was.
    if (!EliteSystem::ResetPoints()) return;

    DialogAsk::Leave();
    UpdateCells();
}

void EliteSettings::OnClickOpenMiniDialog() {
    if (miniDialog->IsActive())
        miniDialog->Close();
    else
        miniDialog->Open(_cellList);
}
}
