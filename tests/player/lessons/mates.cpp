// Mates: the player merges what he can, and takes his best along.
#include "data/save/mates/mate_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "engine/ui/cell_list.h"
#include "mates/collection/mate_merging.h"
#include "player/player.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
// Plays the part of a person in the mates dialog, with two habits that mateLesson registers as
// pairs of a condition and an action. Conditions only read the save through PlayerDataController,
// while the actions change it by tapping keys and then check that the game has followed.
// BetterMate links both sides of the second habit: it decides whether the habit is due, and
// TakeMatesAlong asks it again for each move until it has none left.
constexpr const char* matesTab = "BarBottom/bottomTabImages[3]";
constexpr const char* matesPage = "DialogMate/selectGroup/_tabs[1]";
constexpr const char* collectionKey = "DialogMate/buttonCollections";

bool AreMatesOpen() { return PlayerDataController::Instance()->Option().mateOpened; }

MateMerging::Mates MatesInGrid() {
    return MateMerging::Sorted(MateMerging::AllAreas, PlayerDataController::Instance()->GetSelectedMatePresetId());
}

// --- Merging

bool CanMergeMates(const Player&) {
    // One mate with a full set of materials is enough. The tab must be open as well, since
    // MergeMates begins by tapping it.
    return AreMatesOpen() && std::ranges::any_of(PlayerDataController::Instance()->GetAllMates(), [](auto& mate) {
               return std::ssize(MateMerging::Materials(*mate)) == MateMerging::MaterialCount;
           });
}

void MergeMates(Player& player) {
    for (const char* key : {matesTab, matesPage, "DialogMate/buttonAutoUpgrade"}) player.Tap(key);
    if (!DialogManager::IsOpened(DialogType::DialogReward)) throw std::runtime_error("no merged mates are shown");
}

// --- Taking along

struct MateMove {
    int place = 0;  // in the grid
    int slot = 0;   // from 0
};

// A mate takes the place of its own kind, or else that of the weakest.
std::optional<MateMove> BetterMate() {
    // Returns the first place in the grid whose mate beats the one in its slot, not the best of
    // all moves, so callers repeat it. With worn grades 3 and 5, an unworn kind of grade 4 goes to
    // the slot with 3, and one of grade 3 goes nowhere.
    auto save = PlayerDataController::Instance();
    const auto& uids = save->GetCurrentMatePreset()->equippedMateUIDs;
    auto wornIn = [&](int slot) { return save->GetMateDataSet().uidDic.Find(uids[slot]); };
    // An empty slot counts as grade 0, so a mate of grade 1 already betters it.
    auto gradeIn = [&](int slot) { return wornIn(slot) ? wornIn(slot)->grade : 0; };

    std::vector<int> open;
    // Slots count from 0 here, but the lock check counts from 1.
    for (int slot = 0; slot < std::ssize(uids); ++slot)
        if (!save->IsMateEquipSlotLocked(slot + 1)) open.push_back(slot);

    MateMerging::Mates mates = MatesInGrid();
    for (int place = 0; place < std::ssize(mates); ++place) {
        int slot = std::ranges::min(open, {}, gradeIn);
        for (int other : open)
            if (wornIn(other) && wornIn(other)->id == mates[place]->id) slot = other;
        // The grade must be strictly higher. Were equal grades accepted, a worn mate would better
        // itself and the loop in TakeMatesAlong would not end.
        if (mates[place]->grade > gradeIn(slot)) return MateMove{place, slot};
    }
    return std::nullopt;
}

void TakeMatesAlong(Player& player) {
    constexpr double scrollSeconds = .3;
    for (const char* key : {matesTab, matesPage}) player.Tap(key);

    // Asked anew each turn, because the move before has changed what is worn.
    while (auto move = BetterMate()) {
        auto mate = MatesInGrid()[move->place];
        auto& grid = player.Find<CellList>("DialogMate/slotRoot");
        grid.Reveal(move->place);
        // The grid needs time to scroll before the click can land on the cell.
        player.PlayFor(scrollSeconds);

        player.ClickCell(grid, move->place);
        player.Tap("dialogMateDetail/buttonEquip");
        if (player.IsShown("mateChangeRoot")) player.Tap("_mates/mateSlots", move->slot);
        // This also ends the loop when equipping fails, as BetterMate would return the same move
        // again.
        if (!PlayerDataController::Instance()->IsEquippedMate(*mate)) throw std::runtime_error("his mate stays home");
    }
}

// This slot counts from 1, unlike the one in MateMove.
template <int slot> bool HasMateSlot(const Chronicle&) {
    return !PlayerDataController::Instance()->IsMateEquipSlotLocked(slot);
}

const Taught mateLesson({
    .ways = {{DialogType::DialogMate, {matesTab}},
             {DialogType::DialogMateGradeup,
              {matesTab, matesPage, "buttonTabs/_tabs[1]", "slotRoot/slot[11]", "dialogMateDetail/buttonUpgrade"}},
             {DialogType::DialogMateCollections, {matesTab, matesPage, collectionKey}},
             {DialogType::DialogMateCollectionDetail,
              {matesTab, matesPage, collectionKey, "tabGroup/_tabs[0]", "CollectedMate"}}},
    .habits = {{"merges mates", Urge::Grow, 120, CanMergeMates, MergeMates},
               {"takes better mates along", Urge::Grow, 60,
                [](const Player&) { return AreMatesOpen() && BetterMate(); }, TakeMatesAlong}},
    .milestones = {{"mates_open", [](const Chronicle&) { return AreMatesOpen(); }},
                   {"second_mate", HasMateSlot<2>},
                   {"third_mate", HasMateSlot<3>}},
});
}
}
