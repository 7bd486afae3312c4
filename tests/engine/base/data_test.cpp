// What JSON, CSV and the store promise to everything that keeps data.
#include <gtest/gtest.h>
#include <filesystem>
#include <memory>
#include <set>
#include "engine/base/csv.h"
#include "engine/base/json.h"
#include "engine/stores/text_store.h"

namespace Orvane {
namespace {
enum class eEquipType { None, Weapon, Helmet };

struct GameItem {
    int id = 0, amount = 0, uid = 0;
    FIELDS(id, amount, uid)
};

struct EquipmentItem : GameItem {
    std::string key;
    eEquipType equipType = eEquipType::None;
    float stat = 0;
    bool equipped = false;  // not in FIELDS: belongs to the running game
    FIELDS_OF(GameItem, key, equipType, stat)
};

class Currency {
public:
    uint64_t Gold() const { return _goldObscuredULong; }

    void SetGold(uint64_t gold) { _goldObscuredULong = gold; }

private:
    uint64_t _goldObscuredULong = 0;
    FIELDS(_goldObscuredULong)
};

struct Player {
    Currency currency;
    std::vector<std::shared_ptr<EquipmentItem>> itemList;  // screens and slots keep the item itself, so it never moves
    std::shared_ptr<GameItem> today;                       // null until there is one
    std::set<int> claimed;
    NullableText returnTime;
    DateTime mapStartTime;
    int gameSpeedIdx = 1;
    FIELDS(currency, itemList, today, claimed, returnTime, mapStartTime, gameSpeedIdx)
};

struct VipRow {
    int id = 0;
    std::string reward_1;
    float stat_value_1 = 0;
    FIELDS(id, reward_1, stat_value_1)
};

TEST(Json, SaveKeepsEveryValue) {
    Player player;
    ASSERT_EQ(ToJson(player), R"({"currency":{"_goldObscuredULong":0},"itemList":[],"today":null,"claimed":[],)"
                              R"("returnTime":null,"mapStartTime":"0001-01-01T00:00:00","gameSpeedIdx":1})");
    player.currency.SetGold(18446744073709551615u);
    player.itemList.push_back(std::make_shared<EquipmentItem>());
    player.itemList[0]->stat = 0.1f;
    player.itemList[0]->equipType = eEquipType::Helmet;
    std::string text = ToJson(player);
    ASSERT_TRUE(text.find(R"([{"id":0,"amount":0,"uid":0,"key":"","equipType":2,"stat":0.1}])") != text.npos);

    Player read;
    JsonProblems problems;
    ASSERT_TRUE(FromJson(text, read, problems) && problems.empty() && ToJson(read) == text);
    for (size_t cut = 0; cut < text.size(); ++cut) ASSERT_TRUE(!FromJson(text.substr(0, cut), read, problems));
    ASSERT_EQ(ToJson(read), text);  // a damaged text changes nothing
}

TEST(Json, OldAndForeignTextIsRead) {
    Player player;
    JsonProblems problems;
    ASSERT_TRUE(FromJson(R"({"unknown":[{"a":1}],"currency":{"_goldObscuredULong":{"hidden":449,"fakeValue":5}},
                        "gameSpeedIdx":"fast","claimed":["3",1.0],"returnTime":7})",
                         player, problems));
    ASSERT_TRUE(player.claimed.contains(3) && player.returnTime == "7");
    ASSERT_TRUE(player.currency.Gold() == 5 && player.claimed.size() == 2 && player.gameSpeedIdx == 1);
    ASSERT_EQ(problems, JsonProblems{"gameSpeedIdx"});
}

TEST(Json, WhatIsWrittenCanBeRead) {
    Player player;
    player.returnTime = std::string("\xEA\xB2\x80").substr(0, 2);  // cut inside a letter
    player.itemList.push_back(std::make_shared<EquipmentItem>());
    player.itemList[0]->stat = std::nanf("");
    JsonProblems problems;
    ASSERT_TRUE(FromJson(ToJson(player), player, problems) && player.itemList[0]->stat == 0);
}

TEST(Csv, TableMistakesHaveAPlace) {
    Mistakes mistakes;
    std::string text = "id,stat_value_1,reward_1,#why\n1,0.05,\"a, \"\"b\"\"\nc\",first\n2,\"0,05\",,\n";
    auto rows = ReadTable<VipRow>("vip.csv", text, mistakes);
    ASSERT_TRUE(rows[0].reward_1 == "a, \"b\"\nc" && rows[0].stat_value_1 == 0.05f);
    ASSERT_EQ(mistakes, Mistakes{"vip.csv:4, stat_value_1: \"0,05\" is not a number"});
}

TEST(TextStore, StoreIsOneGamesOwn) {
    std::string path = std::filesystem::temp_directory_path() / "data_example.db";
    std::filesystem::remove(path);
    {
        TextStore store(path);
        store.Write("save", "{}");
        ASSERT_TRUE(*store.Read("save") == "{}" && store.Flush());
        try {
            TextStore second(path);
            FAIL() << "a second game opened the same store";
        } catch (const TextStore::InUse&) {
        }
    }
    ASSERT_EQ(*TextStore(path).Read("save"), "{}");
}
}
}
