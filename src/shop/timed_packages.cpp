#include "timed_packages.h"

#include "core/chance.h"
#include "data/save/growth/skin_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/shop_product.h"
#include "data/tables/spec_data_controller.h"
#include "package_purchases.h"

namespace Orvane::TimedPackages {
namespace {
ShopProduct& Slots() { return PlayerDataController::Instance()->GetShopProduct(); }

bool HoldsCostume(const ShopSpecData* row) { return row && row->item_1 == "costume"; }

bool IsCostumeOwned(int id) { return PlayerDataController::Instance()->GetSkinDataSet().IsHaveSkin(id); }

// The player may have got it from the wardrobe since it was rolled.
bool IsRolledCostumeFit(int grade) {
    int id = Slots()._randPackCostumeId;
    const SkinSpecData* costume = id ? SpecDataController::Instance()->GetSkinSpecData(id) : nullptr;
    return costume && costume->grad == grade && !IsCostumeOwned(id);
}

RewardData CostumeReward(int id, int grade) {
    return {.itemType = eItemType::Skin, .itemIdx = id, .grade = grade, .showSkinType = 1};
}
}

RewardDatas Contents(const ShopSpecData& row) {
    if (row.key_name == "eqGradeA_All") return Utils::GetEqPackage1();
    if (row.key_name == "eqGradeA_Armor") return Utils::GetEqPackage2();

    std::vector<std::string> items = row.GetItemIdList();
    std::vector<int> counts = row.GetItemCntList();

    RewardDatas goods;
    for (size_t i = 0; i < std::min(items.size(), counts.size()); ++i) {
        eItemType type = Utils::GetStringToItemType(items[i]);
        if (type == eItemType::Skin) {
            if (!RandoCostume(counts[i], /*force=*/false)) return {};

            goods.push_back(CostumeReward(Slots()._randPackCostumeId, counts[i]));
        } else if (type == eItemType::Eq) {
            goods.push_back({.itemType = type, .itemIdx = Slots()._randPackEquipmentId, .grade = counts[i]});
        } else if (type == eItemType::Cage) {
            goods.emplace_back(Utils::BoxReward(items[i])).cnt = counts[i];
        } else {
            goods.push_back({.itemType = type, .cnt = counts[i]});
        }
    }
    return goods;
}

bool RandoCostume(int grade, bool force) {
    constexpr int weaponClasses = 4, costumeTypes = 3, bestGradeOnSale = 5;
    if (grade > bestGradeOnSale) return false;
    if (!force && IsRolledCostumeFit(grade)) return true;

    std::vector<int> candidates;
    for (int weapon = 1; weapon <= weaponClasses; ++weapon)
        for (int type = 1; type <= costumeTypes; ++type)
            for (const SkinSpecData* costume : SpecDataController::Instance()->GetSkinSpecDatas(weapon, type, grade))
                if (!IsCostumeOwned(costume->id)) candidates.push_back(costume->id);
    if (candidates.empty()) return false;

    Slots()._randPackCostumeId = Utils::RandomPick(candidates);
    return true;
}

std::optional<RewardData> TakeCostume(int grade) {
    if (!RandoCostume(grade, /*force=*/false)) return {};

    return CostumeReward(std::exchange(Slots()._randPackCostumeId, 0), grade);
}

int GetRandomPack(int slot) {
    auto tables = SpecDataController::Instance();
    const ShopProduct& shop = Slots();
    auto candidates = tables->GetShopTimeProductSpecData(
        "timePack", shop._eqPurchaseComplte1, shop._eqPurchaseComplte2, shop._randPackId1, shop._randPackId2,
        Utils::GetMatePackageState() == Utils::MatePackageState::Bought);

    // The save has room for one rolled costume.
    int other = slot == 2 ? shop._randPackId1 : shop._randPackId2;
    if (other > 0 && HoldsCostume(tables->GetShoptSpecData(other))) std::erase_if(candidates, HoldsCostume);
    if (candidates.empty()) return 0;

    const ShopSpecData* drawn = Utils::RandomPick(candidates);
    return HoldsCostume(drawn) && !RandoCostume(drawn->item_cnt_1, /*force=*/true) ? 0 : drawn->id;
}

void ReplaceBought(const ShopSpecData& row) {
    for (auto [slot, held] : {std::pair{1, &Slots()._randPackId1}, {2, &Slots()._randPackId2}}) {
        if (*held != row.id) continue;

        *held = 0;
        *held = GetRandomPack(slot);
    }
}
}
