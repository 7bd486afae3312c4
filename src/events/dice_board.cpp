#include "dice_board.h"

#include "analytics/game_event_manager.h"
#include "core/texts.h"
#include "data/save/events/season_events.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/vip_info.h"
#include "data/tables/spec_data_controller.h"
#include "engine/game_loop.h"
#include "passes/vip_rules.h"
#include "rewards/reward_payments.h"
#include "season_event_system.h"
#include "ui/game_ui_controller.h"

namespace Orvane::DiceBoard {
namespace {
using TileType = eEventBoardRewardType;

constexpr std::pair<TileType, eItemType> tileRewards[] = {
    {TileType::GEM, eItemType::Jewel},
    {TileType::SCROLL, eItemType::EnhanceScroll},
    {TileType::RELIC_STONE, eItemType::Stone},
    {TileType::ABILITY_POINT, eItemType::AbilityPoint},
    {TileType::EVENT_COIN, eItemType::EventCoin},
    {TileType::CARD_POINT_1, eItemType::CardPoint1},
    {TileType::CARD_POINT_2, eItemType::CardPoint2},
    {TileType::CARD_POINT_3, eItemType::CardPoint3},
    {TileType::VIP, eItemType::VipPoint},
};

SeasonEvents& Record() { return PlayerDataController::Instance()->GetSeasonEventData(); }

auto Tiles() { return SpecDataController::Instance()->GetSeasonEventBoardSpecDatas(Record().spring->id); }

int LapBonus() {
    for (auto* tile : Tiles())
        if (tile->RewardType() == TileType::START) return tile->GetRewardCnt();
    return 0;
}

void PayCoins(int coins, const std::string& whatFor) {
    Record().AddEventCoin(coins);
    GameEventManager::EVENT_CURRENCY_EARNED(SeasonEventCoinCategoryWhere::BOARD_GAME, whatFor, std::to_string(coins));
}

// Which keeps the secret of a throw until it is shown.
void AddVipPointsInSilence(int points) {
    VipInfo& vip = PlayerDataController::Instance()->GetVipInfo();
    vip._obscuredPoint += points;
    vip._accumulatedPoint += points;
}

void GetReward(RewardData& reward) {
    auto player = PlayerDataController::Instance();
    if (reward.itemType == eItemType::Jewel)
        player->AddGem(reward.cnt, "BoardGame", "Season Event - Spring");
    else if (reward.itemType == eItemType::EventCoin)
        PayCoins(reward.cnt, "EVENT_COIN");
    else if (reward.itemType == eItemType::VipPoint)
        AddVipPointsInSilence(reward.cnt);
    else
        Utils::RewardPayments(reward, "board_game", "Season Event - Spring");
}
}

const SeasonEventBoardSpecData& Tile(int id) {
    for (auto* tile : Tiles())
        if (tile->id == id) return *tile;
    throw std::runtime_error(fmt::format("The board has no tile {}", id));
}

int TokenTile() { return std::max(1, int(Record().spring->boardIdx)); }

int Step(int from, int steps) {
    return (from - 1 + steps % BOARD_TILE_MAX_COUNT + BOARD_TILE_MAX_COUNT) % BOARD_TILE_MAX_COUNT + 1;
}

int PushOf(const SeasonEventBoardSpecData& tile) {
    if (tile.RewardType() == TileType::FORWARD) return tile.GetRewardCnt();
    return tile.RewardType() == TileType::BACK ? -tile.GetRewardCnt() : 0;
}

RewardData RewardOf(const SeasonEventBoardSpecData& tile) {
    for (auto [tileType, itemType] : tileRewards)
        if (tileType == tile.RewardType())
            return VipRules::ThatCounts({.itemType = itemType, .cnt = tile.GetRewardCnt()});
    return {.itemType = eItemType::None};
}

int RollDie() {
    constexpr int faces = 6;
    return GameLoop::Get().random.Range(1, faces + 1);
}

DiceThrow Settle(int dice1, int dice2) {
    DiceThrow thrown{.dice1 = dice1, .dice2 = dice2, .tile = &Tile(TokenTile())};
    if (thrown.IsDouble()) Record().AddEventDice(1);

    for (int steps = thrown.Sum(); steps != 0; steps = PushOf(*thrown.tile)) {
        if (thrown.tile->id + steps > BOARD_TILE_MAX_COUNT) {
            thrown.isBonusReward = true;
            PayCoins(LapBonus(), "START");
        }
        thrown.tile = &Tile(Step(thrown.tile->id, steps));
    }

    Record().spring->boardIdx = thrown.tile->id;
    thrown.reward = RewardOf(*thrown.tile);
    GetReward(thrown.reward);
    SeasonEventSystem::SaveNow();

    GameEventManager::EVENT_GAME(std::to_string(thrown.Sum()), thrown.tile->reward_type,
                                 std::to_string(thrown.tile->GetRewardCnt()), thrown.isBonusReward ? "YES" : "NO");
    return thrown;
}

void ShowReward(const DiceThrow& thrown) {
    const RewardData& reward = thrown.reward;
    VipInfo& vip = PlayerDataController::Instance()->GetVipInfo();
    if (reward.itemType == eItemType::VipPoint && !vip.IsVipMaxLevel()) {
        AddVipPointsInSilence(-reward.cnt);
        vip.AddPoint(reward.cnt);
        PlayerDataController::Instance()->AppendSave();
    }

    RewardDatas shown;
    if (reward.itemType != eItemType::None) shown.push_back(reward);
    if (thrown.isBonusReward)
        shown.push_back({.itemType = eItemType::EventCoin,
                         .cnt = LapBonus(),
                         .tag = ToLocalizedString("season_event_bonus_reward")});
    if (shown.empty()) return;

    GameUIController::ShowReward(eRewardDialogType::SeasonEvent, ToLocalizedString("season_event_reward"), "", shown);
}
}
