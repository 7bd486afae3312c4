/*
 * Turns a bought row of the shop's table into goods in the save, and shows the result. Grants of
 * goods pay a list of rewards and then hand it to ShowPurchase, which adds the VIP points; mate
 * boxes go through MateBoxOpen, where opening is the payment. Grants of steps and times change
 * fields of the save and show an alert instead. Equipment on offer is worked out from the shop's
 * stored roll, so a preview and the later claim agree while that roll stays the same. Nothing here
 * forces a save: ProductBuy does so after the grant.
 */
#include "package_purchases.h"

#include "core/grades.h"
#include "core/texts.h"
#include "core/timer.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/game_play_data.h"
#include "data/save/mates/mate.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/season_points.h"
#include "data/save/shop/shop_product.h"
#include "data/save/shop/vip_info.h"
#include "data/tables/spec_data_controller.h"
#include "engine/time/attempt.h"
#include "mates/collection/purification.h"
#include "missions/task_kinds.h"
#include "rewards/reward_payments.h"
#include "screens/dialog_shop.h"
#include "stage/orv_game.h"
#include "timed_packages.h"
#include "ui/game_ui_controller.h"

namespace Orvane::Utils {
namespace {
ShopProduct& Bought() { return PlayerDataController::Instance()->GetShopProduct(); }

// Gives back the list it has paid, so that the call can stand among the arguments of ShowPurchase:
// the goods are then paid before the dialog opens.
RewardDatas PayGoods(RewardDatas goods, const ShopSpecData& row) {
    for (RewardData& reward : goods) RewardPayments(reward, row.key, "Shop");
    return goods;
}

const CageSpecData& BoxRow(int id) {
    // Callers get a reference, so an unknown id has to throw here.
    auto* box = SpecDataController::Instance()->GetCageSpec(id);
    if (!box) throw std::runtime_error(fmt::format("There is no mate box {}", id));
    return *box;
}

RewardDatas OpenBox(const CageSpecData& box) {
    RewardDatas mates = Purification::LetOutMates(box, "Shop");
    // Each opened box also feeds the mate gauge, by its own grade: a box of grade 3 reads
    // PET_MILAGE_POINT_GRADE_3.
    PlayerDataController::Instance()->AddMateMilage(
        SpecDataController::GetOptionValue(fmt::format("PET_MILAGE_POINT_GRADE_{}", box.grade)));
    return mates;
}

// The costume and the series are those that the shop has rolled, and shown.
std::optional<RewardData> TakePackageItem(eItemType type, int count) {
    // An empty place in the row yields no reward, and PackageBuy skips it.
    if (type == eItemType::None) return {};
    // For equipment and costumes the count column of the table holds the grade, not an amount.
    if (type == eItemType::Eq)
        return RewardData{.itemType = type, .itemIdx = Bought()._randPackEquipmentId, .grade = count};
    if (type != eItemType::Skin) return RewardData{.itemType = type, .cnt = count};

    return TimedPackages::TakeCostume(/*grade=*/count);
}

RewardDatas PiecesOfGradeA(std::initializer_list<int> allSeries) {
    RewardDatas pieces;
    for (int series : allSeries)
        pieces.push_back({.itemType = eItemType::Eq, .itemIdx = series, .cnt = -1, .grade = GradeA});
    return pieces;
}

void UnlockSteps(int& isBought, const ShopSpecData& row) {
    // Set before the redraw, so that the screens are refreshed with the purchase already in the
    // save.
    isBought = 1;
    Attempt("the shop's redraw", [] {
        if (auto* shop = DialogShop::Instance()) shop->LevelPackRefresh(/*tween=*/false);
        if (auto game = ORVGame::Instance()) game->RefreshShopNoti();
    });

    GameUIController::ShowAlert("season_purchase");
    VipReward(row);
}

// The rows of a grade by slot and weapon class, in the order in which the table first names each.
std::vector<std::vector<const EquipmentSpecData*>> EquipmentKinds(int grade) {
    // The lists point into the table's own rows, so they must not outlive it.
    std::vector<std::vector<const EquipmentSpecData*>> kinds;
    for (const EquipmentSpecData& row : SpecDataController::Instance()->GetEquipmentSpecDatas()) {
        if (row.grade != grade) continue;

        // A list is created just when its first row is added, so rows[0] exists for all lists
        // searched here. Rows of sword, helmet, sword end up as two kinds, the first with two
        // rows.
        auto kind = std::ranges::find_if(
            kinds, [&](auto& rows) { return rows[0]->eq_type == row.eq_type && rows[0]->eq_class == row.eq_class; });
        (kind == kinds.end() ? kinds.emplace_back() : *kind).push_back(&row);
    }
    return kinds;
}

// Not drawn anew at each look: the player gets the very piece that he was shown. It follows from the shop's one roll.
RewardData OfferedPiece(const std::vector<const EquipmentSpecData*>& kind, int step) {
    // With a roll of 7 and step 2, a kind of 4 rows gives 9 % 4 = 1, its second row. The next step
    // moves one row on and wraps at the end. The kind must not be empty, which EquipmentKinds
    // ensures.
    const EquipmentSpecData& row = *kind[size_t(Bought()._randPackEquipmentId + step) % kind.size()];
    return {.itemType = eItemType::Eq, .itemIdx = row.group, .grade = row.grade};
}
}

// A product that brings VIP points says so in its tag: "vip_20".
int GetVipPoints(const ShopSpecData& row) {
    // The size of the literal includes its closing zero, so this is 5 - 1 = 4.
    constexpr size_t numberStart = std::size("vip_") - 1;
    // The number is read from the fifth character on, wherever "vip" was found, so the tag has to
    // begin with the prefix. The length test turns a bare "vip_" into 0 points instead of an empty
    // number.
    bool hasPoints = row.kr.find("vip") != std::string::npos && row.kr.size() > numberStart;
    return hasPoints ? ToNumber(row.kr.substr(numberStart)) : 0;
}

int GetVipPointsThatCount(const ShopSpecData& row) {
    auto player = PlayerDataController::Instance();
    return player->IsSeasonPassOpen() && !player->GetVipInfo().IsVipMaxLevel() ? GetVipPoints(row) : 0;
}

void VipReward(const ShopSpecData& row) {
    if (int points = GetVipPoints(row)) PlayerDataController::Instance()->GetVipInfo().AddPoint(points);
}

void ShowPurchase(const ShopSpecData& row, eRewardDialogType layout, const std::string& titleKey, RewardDatas goods) {
    // The goods are only shown here and must have been paid before. The VIP display is updated
    // when the dialog closes, by which time the points below have been added.
    GameUIController::ShowReward(layout, ToLocalizedString(titleKey), "", std::move(goods),
                                 GameUIController::UpdateVipPoint);
    VipReward(row);
}

void PackageBuy(const ShopSpecData& row) {
    std::vector<std::string> items = row.GetItemIdList();
    std::vector<int> counts = row.GetItemCntList();

    RewardDatas goods;
    int boxes = 0;
    // Items and counts are paired by place; if one list is longer, its surplus is ignored.
    for (size_t i = 0; i < std::min(items.size(), counts.size()); ++i) {
        eItemType type = GetStringToItemType(items[i]);
        if (type == eItemType::Cage) {
            // Boxes are not paid here. Each becomes an entry of its own, 3 boxes giving 3 entries,
            // because MateBoxOpen opens one box per entry.
            goods.insert(goods.end(), counts[i], BoxReward(items[i]));
            boxes += counts[i];
        } else if (auto item = TakePackageItem(type, counts[i])) {
            // Paid at once, since MateBoxOpen treats all that is no box as paid already.
            RewardPayments(*item, row.key, "Shop");
            goods.push_back(*item);
        }
    }
    if (boxes == 0) return ShowPurchase(row, eRewardDialogType::Shop, row.key_name + "_Title", std::move(goods));

    TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::MateCageOpen, boxes);
    MateBoxOpen(goods, GameUIController::UpdateVipPoint);
    VipReward(row);

    // Set by any package that held a box, and read by GetMatePackageState. It comes before the
    // redraw so that the shop no longer offers the package.
    Bought()._matePackBuy = 1;
    if (auto* shop = DialogShop::Instance()) Attempt("the shop's redraw", [=] { shop->UpdateView(); });
}

// --- Mate boxes

RewardData BoxReward(std::string_view itemKey) {
    // The prefix has 8 letters, so "mateCage1201" gives the id 1201. BoxRow then throws if the
    // table has no such box.
    constexpr size_t idStart = std::size("mateCage") - 1;
    int id = ToNumber(itemKey.substr(idStart));
    return {.itemType = eItemType::Cage, .itemIdx = id, .grade = BoxRow(id).grade};
}

void MateBoxOpen(const RewardDatas& boxes, std::function<void()> closeCallBack) {
    RewardDatas shown;
    int opened = 0;
    for (const RewardData& reward : boxes) {
        if (reward.itemType != eItemType::Cage) {
            shown.push_back(reward);
            continue;
        }

        // The first box goes to the front even when other goods came before it: gems, box, box are
        // shown as box, gems, mates of the first, mates of the second. Later boxes are left out
        // and only their mates appear.
        if (opened++ == 0) shown.insert(shown.begin(), reward);  // the dialog's picture
        std::ranges::copy(OpenBox(BoxRow(reward.itemIdx)), std::back_inserter(shown));
    }

    // Counted once with the total after the loop, so 3 boxes are reported as 3 in a single call.
    CountDeed(&Deeds::OnPurificationCountAdded, opened);
    AddSeasonPoint(eSeasonTaskType::GhostCage, opened);

    GameUIController::ShowReward(eRewardDialogType::Mate, ToLocalizedString("reward_title_mate"), "", std::move(shown),
                                 std::move(closeCallBack));
}

MatePackageState GetMatePackageState() {
    // Tested first, so a bought package stays bought whatever the player's stage.
    if (Bought()._matePackBuy == 1) return MatePackageState::Bought;

    bool hasMates = PlayerDataController::Instance()->GetBestStage() >= FirstMateStage();
    return hasMates ? MatePackageState::Offered : MatePackageState::NotOffered;
}

// --- Equipment of grade A

RewardDatas GetEqPackage1() { return PiecesOfGradeA({1, 4, 7, 10, 13, 16, 19, 22, 25}); }

// The list of the first package without its leading four series, 1, 4, 7 and 10.
RewardDatas GetEqPackage2() { return PiecesOfGradeA({13, 16, 19, 22, 25}); }

void EqPackageBuy1(const ShopSpecData& row) {
    ShowPurchase(row, eRewardDialogType::Dungeon, "local_162", PayGoods(GetEqPackage1(), row));
}

void EqPackageBuy2(const ShopSpecData& row) {
    ShowPurchase(row, eRewardDialogType::Dungeon, "local_162", PayGoods(GetEqPackage2(), row));
}

// --- Steps and times

void LevelPackBuy(const ShopSpecData& row) { UnlockSteps(Bought()._levelPackPurchase, row); }

void LevelPackBuy2(const ShopSpecData& row) { UnlockSteps(Bought()._levelPackPurchase2, row); }

void ClaimCardPointPackageReward(const ShopSpecData& row) { UnlockSteps(Bought()._cardPackPurchased, row); }

void ClaimGrowUpPackageReward(const ShopSpecData& row) {
    GamePlayData& record = PlayerDataController::Instance()->GetGamePlayData();
    // A package that still runs is lengthened, so buying again early loses no time. Otherwise the
    // time is set from now: 86400 in item_cnt_1 gives this moment tomorrow.
    if (record.GrowUpPackageEnabled())
        record.AddGrowUpPackageTime(row.item_cnt_1);
    else
        record.SetGrowUpPackageTime(Timer::Time() + std::chrono::seconds(row.item_cnt_1));

    GameUIController::ShowAlert("season_purchase");
    VipReward(row);
}

void ClaimDailyCardPointReward(const ShopSpecData& row) {
    using namespace std::chrono;
    constexpr std::string_view packs[] = {"card_daily_pack_time_1", "card_daily_pack_time_2", "card_daily_pack_time_3"};
    // The place in the list is the pack's index in the save: "card_daily_pack_time_2" gives 1. The
    // order of the names must therefore not change.
    auto pack = std::ranges::find(packs, row.item_2);
    if (pack == std::end(packs)) return;

    // Today is its first day.
    DateTime now = Timer::Time();
    // Takes off the whole minutes since midnight, so 14:35:20 becomes 00:00:20 of the same day.
    // The end is the start of the last day: 604800 seconds are 7 days, and the end lies 6 days
    // after the start.
    DateTime start = now - (floor<minutes>(now) - floor<days>(now));
    DateTime end = start + seconds(row.item_cnt_2) - days(1);
    PlayerDataController::Instance()->GetGamePlayData().SetCardDailyPackStart(int(pack - packs), start, end);

    GameUIController::ShowAlert("package_daily_card_point_buy");
    VipReward(row);
}

// --- Step-up

void ClaimStepUpPackageReward(int step, const ShopSpecData& row) {
    GamePlayData& record = PlayerDataController::Instance()->GetGamePlayData();
    // The level never falls: if step 2 is granted when the level is already 3, it stays 3.
    record.stepUpPackageLevel = std::max(record.stepUpPackageLevel, step);

    RewardDatas goods;
    // The kind that the player selected for this step narrows the equipment to one piece.
    for (const RewardDatas& item : ParseStepUpPackageReward(step, record.stepSelected.at(step)))
        std::ranges::copy(item, std::back_inserter(goods));
    ShowPurchase(row, eRewardDialogType::Shop, "step_up_purchased", PayGoods(std::move(goods), row));
}

std::array<RewardDatas, 3> ParseStepUpPackageReward(int step, std::optional<int> select) {
    const auto& products = SpecDataController::Instance()->GetShoptSpecDatas();
    auto row = std::ranges::find(products, fmt::format("package_step_up_{}", step), &ShopSpecData::key_name);
    if (row == products.end()) return {};

    return {ParseShopSpecReward(row->item_1, row->item_cnt_1, step, select),
            ParseShopSpecReward(row->item_2, row->item_cnt_2, step, select),
            ParseShopSpecReward(row->item_3, row->item_cnt_3, step, select)};
}

// The count applies to gems and ability stones only; equipment gives one piece for each kind, or
// one for the selected kind. An unknown key gives an empty list.
RewardDatas ParseShopSpecReward(std::string_view itemKey, int cnt, int step, std::optional<int> select) {
    if (itemKey == "gem") return {{.itemType = eItemType::Jewel, .cnt = cnt}};
    if (itemKey == "abilityStone") return {{.itemType = eItemType::AbilityPoint, .cnt = cnt}};
    if (itemKey != "selectable_4_grade_equipment" && itemKey != "selectable_5_grade_equipment") return {};

    // The digit after the first underscore: "selectable_4_grade_equipment" gives 4. The test above
    // lets through only keys that have a digit there.
    int grade = itemKey[itemKey.find('_') + 1] - '0';
    auto kinds = EquipmentKinds(grade);
    // The selection is a place in the order of EquipmentKinds, which follows the table. Reordering
    // the table's rows can make a stored selection mean another kind. A place beyond the last kind
    // throws.
    if (select) kinds = {kinds.at(*select)};

    RewardDatas pieces;
    for (const auto& kind : kinds) pieces.push_back(OfferedPiece(kind, step));
    return pieces;
}
}
