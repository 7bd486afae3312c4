// Rows of the tables about the shop, VIP levels, the season pass, daily rewards and notices.
#pragma once
#include <string>
#include <vector>
#include "engine/base/fields.h"
#include "rewards/reward_data.h"

namespace Orvane {

// Packages that are offered for a while, when the player has done something.
enum class SpecialPackageType {
    None,
    Vip4,
    Vip12,  // has no product any more: Vip12New took its place
    SeasonPass,
    Equipment1,
    Equipment2,
    Mate1,
    Mate2,
    Gem1,
    Vip11,
    Vip6,
    Gem2,
    Gem3,
    Gem4,
    Gem5,
    Gem6,
    Gem7,
    Vip8,
    Vip10,
    Vip12New,
    Vip13,
    Vip14,
    GoogleOnlyEq,
    GoogleOnlyMate
};

struct ShopSpecData {
    int id = 0;
    std::string key;
    std::string kr;  // a tag; "vip_25" gives 25 VIP points with the purchase
    std::string key_name;
    std::string pid;         // the store's product
    int live = 0;            // 0: not on sale
    std::string price_type;  // iap, gem, gold or ad
    float price_value = 0;
    int reward = 0;
    int ad_timer = 0;
    std::string product_type;
    float price_percent = 0;  // the number in the label "worth 300 %"
    std::string item_1;
    int item_cnt_1 = 0;
    std::string item_2;
    int item_cnt_2 = 0;
    std::string item_3;
    int item_cnt_3 = 0;
    std::string item_4;
    int item_cnt_4 = 0;
    std::string item_5;
    int item_cnt_5 = 0;
    std::string price_per_local_type;  // key of that label's text, empty for none
    std::string start_date, end_date;

    float GetPriceValue() const { return price_value; }
    int GetReward() const { return reward; }
    std::vector<std::string> GetItemIdList() const;  // the contents that are there
    std::vector<int> GetItemCntList() const;

    // A special package's product in the store, and back. Both throw for what is none.
    static std::string GetPID(SpecialPackageType type);
    static SpecialPackageType GetPackageType(std::string_view pid);

    FIELDS(id, key, kr, key_name, pid, live, price_type, price_value, reward, ad_timer, product_type, price_percent,
           item_1, item_cnt_1, item_2, item_cnt_2, item_3, item_cnt_3, item_4, item_cnt_4, item_5, item_cnt_5,
           price_per_local_type, start_date, end_date)
};

// The row at position p, counted from 0, is VIP level p. condition_1 points lead from it to the next.
struct VipSpecData {
    int id = 0, grade = 0, condition_1 = 0, condition_2 = 0, condition_3 = 0;
    std::string reward_1;
    int reward_1_cnt = 0;
    std::string reward_2;
    int reward_2_cnt = 0;
    std::string reward_3;
    int reward_3_cnt = 0;
    std::string stat_1;
    float stat_value_1 = 0;
    std::string stat_2;
    float stat_value_2 = 0;
    std::string stat_3;
    float stat_value_3 = 0;

    // The three benefits as screens show them: shares in percent.
    std::string GetUiStatKey(int idx) const;  // 1 to 3
    float GetValue1() const;
    float GetValue2() const;
    float GetValue3() const;
    static bool CheckNeedPrintValue(std::string_view statString);  // false for a feature, which has no number

    RewardDatas GetRewardDatas() const;  // etcIdx tells them apart in the list of what was claimed

    FIELDS(id, grade, condition_1, condition_2, condition_3, reward_1, reward_1_cnt, reward_2, reward_2_cnt, reward_3,
           reward_3_cnt, stat_1, stat_value_1, stat_2, stat_value_2, stat_3, stat_value_3)
};

// One step of the season pass `sorting`.
struct SeasonPassSpecData {
    int id = 0, sorting = 0, condition = 0;
    std::string type;
    std::string free_reward;
    int free_reward_cnt = 0;
    std::string payed_reward;
    int payed_reward_cnt = 0;

    int GetFreeReward() const { return free_reward_cnt; }
    int GetPayedReward() const { return payed_reward_cnt; }

    FIELDS(id, sorting, condition, type, free_reward, free_reward_cnt, payed_reward, payed_reward_cnt)
};

struct TimePackageSpecData {
    FIELDS()
};

// Row n is the reward of login day n.
struct DailyRewardSpecData {
    int id = 0, day = 0;
    std::string item_1;
    int item_cnt_1 = 0;

    FIELDS(id, day, item_1, item_cnt_1)
};

struct NoteSpecData {
    int id = 0;
    std::string platform;  // "all" or "google" are shown
    std::string update_time;
    int reward = 0;  // gems, once
    std::string kr_title, en_title, de_title, es_title, pt_title, ru_title, cn_s_title, cn_t_title, jp_title;
    std::string kr_desc, en_desc, de_desc, es_desc, pt_desc, ru_desc, cn_s_desc, cn_t_desc, jp_desc;

    int GetReward() const { return reward; }
    const std::string& GetTitle() const;  // in the player's language
    const std::string& GetDesc() const;

    FIELDS(id, platform, update_time, reward, kr_title, en_title, de_title, es_title, pt_title, ru_title, cn_s_title,
           cn_t_title, jp_title, kr_desc, en_desc, de_desc, es_desc, pt_desc, ru_desc, cn_s_desc, cn_t_desc, jp_desc)
};
}
