/*
 * Answers questions about shop, VIP and notice rows that their plain columns leave open. Special
 * packages are matched with store products through one table, searched in either direction. Shop
 * contents and VIP rewards are gathered from numbered columns with the blanks left out, and VIP
 * benefits are converted for display. Notices pick their text by the player's current language.
 */
#include "shop_rows.h"

#include <algorithm>
#include <stdexcept>

#include "core/user_configuration.h"
#include "table_rewards.h"

namespace Orvane {
namespace {
struct SpecialPackage {
    SpecialPackageType type;
    std::string_view pid;
};

// The order matters where a type occurs twice: a search by type stops at the first entry, so
// Vip12New gives "special_pack_vip_12_new", while both products lead back to Vip12New. Types
// without an entry, such as None and Vip12, make the search throw.
constexpr SpecialPackage specialPackages[] = {
    {SpecialPackageType::Vip4, "special_pack_vip_4"},
    {SpecialPackageType::Vip6, "special_pack_vip_6"},
    {SpecialPackageType::Vip8, "special_pack_vip_8"},
    {SpecialPackageType::Vip10, "special_pack_vip_10"},
    {SpecialPackageType::Vip11, "special_pack_vip_11"},
    {SpecialPackageType::Vip12New, "special_pack_vip_12_new"},
    {SpecialPackageType::Vip12New, "special_pack_vip_12"},  // its older product: still known, no longer sold
    {SpecialPackageType::Vip13, "special_pack_vip_13"},
    {SpecialPackageType::Vip14, "special_pack_vip_14"},
    {SpecialPackageType::SeasonPass, "special_pack_season_pass"},
    {SpecialPackageType::Equipment1, "special_pack_eq_1"},
    {SpecialPackageType::Equipment2, "special_pack_eq_2"},
    {SpecialPackageType::Mate1, "special_pack_mate_1"},
    {SpecialPackageType::Mate2, "special_pack_mate_2"},
    {SpecialPackageType::Gem1, "special_pack_gem_1"},
    {SpecialPackageType::Gem2, "special_pack_gem_2"},
    {SpecialPackageType::Gem3, "special_pack_gem_3"},
    {SpecialPackageType::Gem4, "special_pack_gem_4"},
    {SpecialPackageType::Gem5, "special_pack_gem_5"},
    {SpecialPackageType::Gem6, "special_pack_gem_6"},
    {SpecialPackageType::Gem7, "special_pack_gem_7"},
    {SpecialPackageType::GoogleOnlyEq, "google_only_package_eq"},
    {SpecialPackageType::GoogleOnlyMate, "google_only_package_mate"},
};

// The column chooses the direction of the search: &SpecialPackage::type or &SpecialPackage::pid.
// The reference stays valid because the table is static.
template <class Value> const SpecialPackage& FindSpecialPackage(Value value, Value SpecialPackage::* column) {
    auto* found = std::ranges::find(specialPackages, value, column);
    if (found == std::end(specialPackages)) throw std::invalid_argument("undefined access to special package");
    return *found;
}

// Shares are stored as fractions, so 0.15 is shown as 15; a key outside the list keeps its value.
float ShownValue(std::string_view statKey, float value) {
    constexpr std::string_view shares[] = {"hp_per", "attack_damage_per", "defense_per", "hp_recover_rate_per"};
    return std::ranges::count(shares, statKey) ? value * 100 : value;
}

size_t PlayersColumn() { return static_cast<size_t>(Known(UserConfiguration::Language()).column); }
}

// Products

std::vector<std::string> ShopSpecData::GetItemIdList() const {
    std::vector words{item_1, item_2, item_3, item_4, item_5};
    // Closes the gaps: with only item_1 and item_3 filled, the list has two entries, and item_3 is
    // at index 1.
    std::erase(words, "");
    return words;
}

std::vector<int> ShopSpecData::GetItemCntList() const {
    std::vector counts{item_cnt_1, item_cnt_2, item_cnt_3, item_cnt_4, item_cnt_5};
    // Zeros are dropped independently of the names, so the two lists pair up by index only if a
    // row leaves a name and its count blank together.
    std::erase(counts, 0);
    return counts;
}

std::string ShopSpecData::GetPID(SpecialPackageType type) {
    return std::string(FindSpecialPackage(type, &SpecialPackage::type).pid);
}

SpecialPackageType ShopSpecData::GetPackageType(std::string_view pid) {
    return FindSpecialPackage(pid, &SpecialPackage::pid).type;
}

// VIP levels

std::string VipSpecData::GetUiStatKey(int idx) const {
    // An idx other than 1 or 2 means the third benefit.
    const std::string& key = idx == 1 ? stat_1 : idx == 2 ? stat_2 : stat_3;
    return key == "attack_damage_per" || key == "attack_damage" ? key + "_vip" : key;
}

float VipSpecData::GetValue1() const { return ShownValue(stat_1, stat_value_1); }

float VipSpecData::GetValue2() const { return ShownValue(stat_2, stat_value_2); }

float VipSpecData::GetValue3() const { return ShownValue(stat_3, stat_value_3); }

bool VipSpecData::CheckNeedPrintValue(std::string_view statString) {
    // A key that is not listed counts as having a number, so a new benefit that is merely on or
    // off has to be added here.
    constexpr std::string_view features[] = {"ad_remove",           "auto_gimmick",           "gold_dungeon_skip",
                                             "jewel_dungeon_skip",  "equipment_dungeon_skip", "scroll_dungeon_skip",
                                             "boss_fast_kill_jump", "desc_preview_ad"};
    return !std::ranges::count(features, statString);
}

RewardDatas VipSpecData::GetRewardDatas() const {
    RewardDatas rewards;
    // Level id 3 gives its rewards the claim ids 31, 32 and 33. The counter moves before an empty
    // reward is skipped, so the third keeps 33 even when the second is missing. Claims already
    // recorded depend on this numbering.
    int claimId = id * 10;
    for (auto reward : {Utils::GetRewardData(reward_1, reward_1_cnt), Utils::GetRewardData(reward_2, reward_2_cnt),
                        Utils::GetRewardData(reward_3, reward_3_cnt)}) {
        ++claimId;
        if (!reward) continue;
        reward->etcIdx = claimId;
        rewards.push_back(*reward);
    }
    return rewards;
}

// Notices. Their texts are listed in the order of TextColumn.

const std::string& NoteSpecData::GetTitle() const {
    // English comes before Korean here, unlike in the row's declaration. A new language needs its
    // entry at the matching place in both this list and the one in GetDesc. Pointers avoid copying
    // the texts, and the returned reference lives as long as the row.
    const std::string* titles[] = {&en_title, &kr_title,   &de_title,   &es_title, &pt_title,
                                   &ru_title, &cn_s_title, &cn_t_title, &jp_title};
    return *titles[PlayersColumn()];
}

const std::string& NoteSpecData::GetDesc() const {
    const std::string* bodies[] = {&en_desc, &kr_desc,   &de_desc,   &es_desc, &pt_desc,
                                   &ru_desc, &cn_s_desc, &cn_t_desc, &jp_desc};
    return *bodies[PlayersColumn()];
}
}
