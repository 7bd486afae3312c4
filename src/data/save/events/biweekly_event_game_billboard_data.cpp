// The event's board of prizes: how it is laid out, and which cells are drawn.
#include "biweekly_event_data_set.h"
#include "core/chance.h"
#include "core/grades.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/log.h"

namespace Orvane {
namespace {
constexpr int NormalTier = 1, RareTier = 2, GrandTier = 3;

std::vector<int> PrizesOfTier(int tier) {
    int eventId = BiweeklyEventDataSet::OfPlayer()._eventId;
    std::vector<int> ids;
    for (auto* row : SpecDataController::Instance()->GetBiweeklyEventMinigameSpecsByEventId(eventId))
        if (row->reward_tier == tier) ids.push_back(row->reward_id);
    return ids;
}

int GrandWeaponForHero() {
    constexpr int withoutWeapon = 5;
    constexpr auto weapon = EquipmentItem::eEquipType::Weapon;
    const EquipmentInventory& inventory = PlayerDataController::Instance()->GetEquipmentInventory();
    auto worn = inventory.GetEquipment(weapon);
    if (!worn) worn = inventory.GetEquipment(weapon, EquipmentInventory::SecondHand);

    if (worn) {
        auto rows = SpecDataController::Instance()->GetEquipmentSpecDatas(int(weapon), GradeSS, int(worn->weaponClass));
        if (!rows.empty()) return Utils::RandomPick(rows)->id;
    }
    LogError(
        "There's problem when getting equipments in BiweeklyEventGameBillboardData::InitializeData(). please check!");
    return withoutWeapon;
}
}

void BiweeklyEventGameBillboardData::InitializeBillboard() {
    constexpr int firstRow = 1;
    eBiweeklyThemeType theme = BiweeklyEventDataSet::OfPlayer()._curEventThemeType;
    ResetBillboardData(theme == eBiweeklyThemeType::Firefly ? MateGrand : EquipmentGrand,
                       theme == eBiweeklyThemeType::Stone ? GrandWeaponForHero() : firstRow,
                       /*isAccResetCount=*/false);
}

void BiweeklyEventGameBillboardData::ResetBillboardData(const std::string& grandType, int grandId,
                                                        bool isAccResetCount) {
    auto grand = PrizesOfTier(GrandTier), rare = PrizesOfTier(RareTier), normal = PrizesOfTier(NormalTier);
    if (grand.empty() || std::ssize(rare) < RARE_CELL_SIZE || normal.empty())
        return LogError("The event has too few prizes for a board");

    _grandType = grandType;
    _grandId = grandId;
    _boardList.clear();
    auto lay = [this](int tier, int rewardId) { AddBoardCellToList(int(_boardList.size()), tier, rewardId); };

    lay(GrandTier, Utils::RandomPick(grand));
    for (int i = 0; i < RARE_CELL_SIZE; ++i) lay(RareTier, rare[i]);

    // No prize is laid again before all others were.
    std::vector<int> leastUsed;
    for (int i = 0; i < NORMAL_CELL_SIZE; ++i) {
        if (leastUsed.empty()) leastUsed = normal;

        int rewardId = Utils::RandomPick(leastUsed);
        std::erase(leastUsed, rewardId);
        lay(NormalTier, rewardId);
    }

    if (isAccResetCount) ++BiweeklyEventDataSet::OfPlayer()._accGameReset;
}

void BiweeklyEventGameBillboardData::AddBoardCellToList(int idx, int tier, int rewardId) {
    _boardList.push_back(std::make_shared<BiweeklyEventGameBillboardCellData>(idx, tier, rewardId));
}

BiweeklyEventGameBillboardCellData* BiweeklyEventGameBillboardData::GetCell(int idx) const {
    auto cell = std::ranges::find(_boardList, idx, &BiweeklyEventGameBillboardCellData::_idx);
    return cell == _boardList.end() ? nullptr : cell->get();
}

bool BiweeklyEventGameBillboardData::SetRewardToBoardList(int idx) {
    auto* cell = GetCell(idx);
    return cell && !std::exchange(cell->_isRewarded, 1);
}

void BiweeklyEventGameBillboardData::SetSubIdToBoardList(int idx, int subId) {
    if (auto* cell = GetCell(idx)) cell->_rewardSubId = subId;
}

bool BiweeklyEventGameBillboardData::HasGrand() const {
    std::string_view type = _grandType;
    return !type.empty() && type != NoGrand;
}

int BiweeklyEventGameBillboardData::CountUndrawn() const {
    return int(std::ranges::count(_boardList, 0, &BiweeklyEventGameBillboardCellData::_isRewarded));
}

bool BiweeklyEventGameBillboardData::CheckNeedReset() const {
    return !HasGrand() || IsFull() || std::ssize(_boardList) != GRAND_CELL_SIZE + RARE_CELL_SIZE + NORMAL_CELL_SIZE;
}
}
