#include "monster_card_options.h"

#include <algorithm>
#include <charconv>

#include "core/chance.h"
#include "data/tables/spec_data_controller.h"
#include "monster_card_system.h"

namespace Orvane {
namespace {
struct CardPointWord {
    std::string_view word;
    CurrencyType currency;
    eItemType item;
};

constexpr CardPointWord cardPointWords[] = {{"card_point_1", CurrencyType::CARD_POINT_1, eItemType::CardPoint1},
                                            {"card_point_2", CurrencyType::CARD_POINT_2, eItemType::CardPoint2},
                                            {"card_point_3", CurrencyType::CARD_POINT_3, eItemType::CardPoint3}};

const CardPointWord* FindCardPoint(std::string_view word) {
    auto found = std::ranges::find(cardPointWords, word, &CardPointWord::word);
    return found == std::end(cardPointWords) ? nullptr : found;
}

template <class Number = int> Number Parse(const std::string& text) {
    Number number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || *end != '\0')
        throw std::runtime_error("'" + text + "' in the cards' options is no number");
    return number;
}
}

MonsterCardOptions MonsterCardOptions::Read(const GameTables& tables) {
    auto rowsOf = [&](const std::string& key) {
        auto rows = tables.GetMonsterCardOptions(key);
        if (rows.empty()) throw std::runtime_error("The cards' options have no " + key);
        return rows;
    };
    MonsterCardOptions options;

    for (auto* row : rowsOf("monster_star_probabilty"))
        options.StarProbDic[row->index].push_back({Parse(row->val_1), Parse(row->val_2)});

    for (auto* row : rowsOf("monster_pack_probabilty"))
        options.PackProbDic[row->index].push_back({Parse(row->val_1), Parse(row->val_2)});

    for (auto* row : rowsOf("monster_pack")) {
        auto* point = FindCardPoint(row->val_1);
        if (!point) throw std::runtime_error("unhandled specdata");
        options.Packs.push_back(
            {row->index, point->currency, Parse<uint64_t>(row->val_2), Parse(row->val_4), Parse(row->val_5)});
    }

    for (auto* row : rowsOf("monster_card_milage_reward"))
        options.MilageRewards.push_back(
            {row->index, Parse(row->val_1), row->val_2, Parse(row->val_3), Parse(row->val_4), Parse(row->val_5)});

    for (auto* row : rowsOf("monster_card_slot"))
        options.SlotInfos.push_back({row->index, row->val_1 == "1", Parse(row->val_2), Parse<uint64_t>(row->val_3)});

    for (auto* row : rowsOf("synergy")) {
        int id = Synergy::GetSynergyId(row->val_1);
        if (id < 0) throw std::runtime_error("'" + row->val_1 + "' is no synergy");
        options.SynergyInfoDic[id].push_back(
            {Parse(row->val_2), row->val_3, {Parse<float>(row->val_4), Parse<float>(row->val_5)}});
    }

    for (auto* row : rowsOf("card_point_stage_reward")) {
        auto* point = FindCardPoint(row->val_1);
        options.PointRewardInfos.push_back(
            {uint64_t(row->index), point ? point->currency : CurrencyType::GOLD, Parse<uint64_t>(row->val_2)});
    }
    return options;
}

const MonsterCardPack& MonsterCardOptions::Pack(int id) const {
    auto pack = std::ranges::find(Packs, id, &MonsterCardPack::id);
    if (pack == Packs.end()) throw std::runtime_error("undefined summon");
    return *pack;
}

std::vector<MonsterCardMilageReward> MonsterCardOptions::MilageRewardsOf(int level) const {
    auto rows = MilageRewards;
    std::erase_if(rows, [&](auto& row) { return row.level != level; });
    return rows;
}

int MonsterCardOptions::CountMin(int synergyId) const {
    return std::ranges::min(SynergyInfoDic.at(synergyId), {}, &MonsterCardSynergyInfo::count).count;
}

int MonsterCardOptions::CountMax(int synergyId) const {
    return std::ranges::max(SynergyInfoDic.at(synergyId), {}, &MonsterCardSynergyInfo::count).count;
}

RewardData MonsterCardMilageReward::ParseReward() const {
    if (rewardType == "gem") return {.itemType = eItemType::Jewel, .cnt = rewardAmount};
    if (auto* point = FindCardPoint(rewardType)) return {.itemType = point->item, .cnt = rewardAmount};

    if (IsRandomCard()) {
        int kind = MonsterCardSystem::GetRandomMonsterCardType(rewardId);
        int star = GameLoop::Get().random.Range(1, MonsterCard::MAX_STAR + 1);
        return RewardData::From(MonsterCard{.monsterType = kind, .grade = rewardId, .star = star});
    }
    if (rewardType != "monster_card_id") return {};

    auto* row = SpecDataController::Instance()->GetMonsterCardSpecData(rewardId);
    if (!row) throw std::runtime_error(fmt::format("There is no card {}", rewardId));
    return RewardData::From(MonsterCard{.monsterType = row->monster_type, .grade = row->grade, .star = row->star});
}
}
