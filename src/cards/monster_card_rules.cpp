// How cards are come by and where they go. What they give stands in monster_card_system.cpp.
#include "analytics/button_log.h"
#include "core/chance.h"
#include "core/main_controller.h"
#include "data/save/cards/monster_card_data_set.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "monster_card_system.h"
#include "rewards/reward_payments.h"
#include "stats/bonuses.h"

namespace Orvane {
namespace {
struct CardPoint {
    CurrencyType currency;
    eItemType item;
    RelicEffect bonusChance;
    int MonsterCardKeyReward::* won;
};

constexpr CardPoint cardPoints[] = {
    {CurrencyType::CARD_POINT_1, eItemType::CardPoint1, RelicEffect::CardPoint1BonusChance,
     &MonsterCardKeyReward::_key1Cnt},
    {CurrencyType::CARD_POINT_2, eItemType::CardPoint2, RelicEffect::CardPoint2BonusChance,
     &MonsterCardKeyReward::_key2Cnt},
    {CurrencyType::CARD_POINT_3, eItemType::CardPoint3, RelicEffect::CardPoint3BonusChance,
     &MonsterCardKeyReward::_key3Cnt},
};

const CardPoint* CardPointOf(CurrencyType currency) {
    auto found = std::ranges::find(cardPoints, currency, &CardPoint::currency);
    return found == std::end(cardPoints) ? nullptr : found;
}

template <class Row> const Row& DrawByProbability(const std::vector<Row>& rows) {
    std::vector<float> weights;
    for (const Row& row : rows) weights.push_back(float(row.probability));
    return rows.at(Utils::GetRandomProbIndex(weights));
}

// The last reward of the table comes again and again.
void ExtendBeyond(std::vector<MonsterCardPointReward>& rewards, uint64_t stage) {
    constexpr uint64_t stagesBetween = 100;
    while (rewards.back().stage <= stage) {
        MonsterCardPointReward next = rewards.back();
        next.stage += stagesBetween;
        rewards.push_back(next);
    }
}

MonsterCardSlot& SavedCardSlot(int slotIndex) {
    return PlayerDataController::Instance()->GetMonsterCardSlots().at(slotIndex - 1);
}
}

// --- Summons

int MonsterCardSystem::GetSummonCount(int summonType) {
    constexpr int counts[] = {1, 5, 20};
    return summonType > 0 && summonType < std::ssize(counts) ? counts[summonType] : 1;
}

int MonsterCardSystem::GetRandomMonsterCardType(int grade) {
    auto rows = SpecDataController::Instance()->MonsterCardSpecDataDictionary(grade);
    if (rows.empty()) throw std::runtime_error(fmt::format("There are no cards of grade {}", grade));
    return Utils::RandomPick(rows)->monster_type;
}

RewardDatas MonsterCardSystem::SummonMonsterCard(int summonType, int count) {
    auto player = PlayerDataController::Instance();
    const MonsterCardPack& pack = Options().Pack(summonType);

    RewardDatas drawn;
    for (int i = 0; i < count; ++i) {
        int grade = DrawByProbability(Options().PackProbDic.at(pack.probability)).grade;
        int star = DrawByProbability(Options().SummonStars()).starCount;
        auto card = MonsterCard::Create(GetRandomMonsterCardType(grade), grade, star);
        drawn.push_back(RewardData::From(*card));
        player->AddMonsterCard(card);
    }

    player->AddMonsterCardMileage(count * pack.mileage);
    MainController::Instance()->ForceSaveUserData();
    GameEventDataContainer::LogButtonInteractionDetail("summon_monster_card", "monster_card", "summon");
    return drawn;
}

// --- Slots

void MonsterCardSystem::CheckMonsterCardSlots() {
    auto player = PlayerDataController::Instance();
    for (auto& slot : player->GetMonsterCardSlots())
        slot.locked = player->GetBestStage() < uint64_t(Options().SlotInfos.at(slot.slotIndex - 1).unlockStage);
}

bool MonsterCardSystem::IsLeaderCardSlot(int slotIndex) { return Options().SlotInfos.at(slotIndex - 1).isMasterSlot; }

bool MonsterCardSystem::CanPurchaseSlot(int slotIndex) {
    return SavedCardSlot(slotIndex).Locked() && !SavedCardSlot(slotIndex - 1).Locked();  // the first is never locked
}

bool MonsterCardSystem::PurchaseSlot(int slotIndex) {
    CheckMonsterCardSlots();  // the hero may have got there while the player made up his mind
    auto& slot = SavedCardSlot(slotIndex);
    if (!slot.Locked()) return true;

    PlayerDataController::Instance()->UseCurrency(
        CurrencyType::GEM, Options().SlotInfos.at(slotIndex - 1).unlockJewel,
        [&](bool isPaid) { slot.purchased = isPaid; }, fmt::format("purchase_monster_slot_{}", slotIndex));
    return slot.purchased;
}

// --- Mileage

int MonsterCardSystem::GetMaxLevel() {
    return std::ranges::max_element(Options().MilageRewards, {}, &MonsterCardMilageReward::level)->level;
}

int MonsterCardSystem::GetMileageTarget() {
    int level = PlayerDataController::Instance()->GetMonsterCardMileageLevel();
    if (level >= GetMaxLevel()) return Options().MilageRewards.back().needPoint;
    return Options().MilageRewardsOf(level + 1).at(0).needPoint;
}

RewardData MonsterCardSystem::ClaimMileage() {
    auto player = PlayerDataController::Instance();
    player->SubMonsterCardMileage(GetMileageTarget());
    if (player->GetMonsterCardMileageLevel() < GetMaxLevel()) player->AddMonsterCardMileageLevel();

    auto rows = Options().MilageRewardsOf(std::min(player->GetMonsterCardMileageLevel(), GetMaxLevel()));
    RewardData reward = DrawByProbability(rows).ParseReward();
    Utils::RewardPayments(reward, "monster_card_mileage", "MonsterCard");

    player->AppendSave();
    MainController::Instance()->ForceSaveUserData();
    GameEventDataContainer::LogButtonInteractionDetail("mileage_monster_card", "shop", "");
    return reward;
}

// --- Card points

uint64_t MonsterCardSystem::GetRelicBonus(CurrencyType type) {
    constexpr uint64_t bonus = 20;
    const CardPoint* point = CardPointOf(type);
    return point && Utils::Happens(Relic(point->bonusChance)) ? bonus : 0;
}

std::optional<MonsterCardKeyReward> MonsterCardSystem::OnUpdateNowBest(uint64_t from, uint64_t to, bool paymentReward) {
    if (from >= to) return std::nullopt;

    auto& rows = Get()._options.PointRewardInfos;
    ExtendBeyond(rows, to);

    MonsterCardKeyReward won;
    RewardDatas paid;
    for (const MonsterCardPointReward& row : rows) {
        const CardPoint* point = CardPointOf(row.currencyType);
        if (!point || row.stage <= from || row.stage > to) continue;

        auto [bonus, isNew] = Get()._unpaidBonuses.try_emplace({row.stage, row.currencyType});
        if (isNew) bonus->second = GetRelicBonus(row.currencyType);
        uint64_t value = row.amount + bonus->second;
        won.*point->won += int(value);
        if (!paymentReward) continue;

        Get()._unpaidBonuses.erase(bonus);
        PlayerDataController::Instance()->AddCurrency(row.currencyType, value);
        auto entry = std::ranges::find(paid, point->item, &RewardData::itemType);
        if (entry == paid.end()) entry = paid.insert(entry, {.itemType = point->item});
        entry->cnt = won.*point->won;
    }

    if (!paid.empty()) MainController::ShowCardPointRewardAlert(paid, to);
    return won;
}
}
