/*
 * Checks how a new player is made and how a loaded one is put right before play. Play gives a new
 * player; otherwise a save is stored as text, read by Load and mended by Initialize, or
 * Data().Init is called again on changed data. The values are broken on purpose: doubled ids,
 * missing lists, dates from a wrong clock and numbers out of range.
 */
#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "support/running_game.h"

namespace Orvane {
namespace {
using namespace std::chrono_literals;
using PlayerSetUp = RunningGame;

// Gathers the ids of all active presets, so that a second active one makes a test fail rather than
// go unnoticed.
template <class Presets> std::vector<int> ActiveIds(const Presets& presets) {
    std::vector<int> ids;
    for (auto& preset : presets)
        if (preset->activated) ids.push_back(preset->presetId);
    return ids;
}

TEST_F(PlayerSetUp, ANewPlayerHasASwordAndAGift) {
    Play();
    EXPECT_EQ(player->GetCurrency(CurrencyType::GOLD), 1000u);
    EXPECT_EQ(player->GetStage(), 1u);
    EXPECT_EQ(Data().abilityDataSet.GetAbility(1)->level, 1);
    auto weapon = player->GetEquipmentInventory().GetEquipment(EquipmentItem::eEquipType::Weapon, 0);
    ASSERT_TRUE(weapon);
    EXPECT_TRUE(weapon->id == 1 && weapon->Equipped && weapon->equipmentStat.attack_damage > 0);
    EXPECT_EQ(Data().presets[0]->equippedItemUIDs[0], weapon->uid);
    EXPECT_EQ(Data().presets.size(), 7u);
    EXPECT_EQ(ActiveIds(Data().presets), std::vector<int>{1});
    EXPECT_EQ(ToJson(Data().localPostList), R"([{"id":0,"item_type":"gem","item_idx":0,"item_count":1000,)"
                                            R"("message":"firstuser_reward","_isLocal":true,"flag":[]}])");
    ASSERT_EQ(Data().periodicItems.size(), 4u);
    EXPECT_EQ(Data().periodicItems[3]->key, "SCROLL_DUNGEON");
    EXPECT_GT(Data().periodicItems[3]->count, 0);

    std::string text = player->GetPlayerDataString();
    PlayerData read;
    JsonProblems problems;
    ASSERT_TRUE(FromJson(text, read, problems) && problems.empty());
    EXPECT_EQ(ToJson(read), text);
}

TEST_F(PlayerSetUp, ALoadedSaveIsMended) {
    PlayerData old;
    old.CreatePlayerData();
    for (int group = 4; group <= 7; ++group) old.AddPresetGroup(group);
    old.presets[0]->activated = false;
    // Preset 5 is marked active while the last one equipped is 2; the latter decides.
    old.presets[4]->activated = true;
    old.gamePlayData.lastEquippedEquipmentPresetId = 2;
    // No item has uid 99, so its place is cleared to 0. Uid 5 goes to two items below: the first
    // keeps it and is marked equipped, the second gets another.
    old.presets[1]->equippedItemUIDs = {5, 99};
    for (int i = 0; i < 2; ++i) {
        old.equipmentInventory.itemList.push_back(std::make_shared<EquipmentItem>(1, 1, 0));
        old.equipmentInventory.itemList[i]->uid = 5;
    }
    old.enhanceStage = 55;
    old.cardPresets.clear();
    old.abilityDataSet.GetAbility(5)->level = 10;
    old.periodicItems.push_back(std::make_shared<PeriodicItem>());
    old.periodicItems[0]->key = "GOLD_DUNGEON";
    FileStore().SetText(PlayerDataController::localPath, ToJson(old));

    player->Load(PlayerDataController::eDataPath::BOTH);
    player->Initialize();
    EXPECT_EQ(ActiveIds(Data().presets), std::vector<int>{2});
    EXPECT_EQ(Data().presets[1]->equippedItemUIDs, (std::array<int, 7>{5, 0}));
    auto& items = player->GetEquipmentInventory().itemList;
    EXPECT_TRUE(items[0]->uid == 5 && items[0]->Equipped && items[1]->uid != 5);
    EXPECT_EQ(Data().enhanceStage, 40);
    EXPECT_EQ(Data().cardPresets.size(), 7u);
    auto& runes = player->GetAbility(5)->runes;
    EXPECT_FALSE(runes[0]->locked || runes[1]->locked);
    EXPECT_TRUE(runes[2]->locked);
    EXPECT_EQ(Data().periodicItems.size(), 4u);

    // The cut from 55 to 40 belongs to the loaded save and is made once; the same value set
    // afterwards survives Init.
    Data().enhanceStage = 55;
    Data().Init();
    EXPECT_EQ(Data().enhanceStage, 55);
}

TEST_F(PlayerSetUp, AClockThatWasYearsAheadHoldsNothingBack) {
    Play();
    auto inText = [](auto span) { return Utils::ConvertDateTimeToString(Timer::Time() + span); };
    constexpr std::chrono::minutes rest = 20min, wrong = std::chrono::days(1'000);
    // A last login 1,000 days ahead tells how far the clock was wrong, and Init takes that off the
    // dates ahead of now. So now + 1,000 days + 20 minutes becomes now + 20 minutes, and 20
    // minutes less than 1,000 days ahead becomes 20 minutes ago.
    Data().lastLoginTimeStr = inText(wrong);
    Data().returnTime = inText(wrong + rest);
    Data().rushCoolStartTime = inText(wrong - rest);
    Data().periodicItems[0]->targetTimeStr = inText(wrong + rest);
    Data().shopProduct._adGemEndTime = inText(-rest);
    Data().gamePlayData.playLogs[0].time = inText(wrong - rest);
    auto offer = std::make_shared<GamePlayData::SpecialPackageHistory>();
    offer->invokedDateTimeStr = inText(wrong - rest);
    Data().gamePlayData.specialPackageHistories = {offer};

    Data().Init();
    EXPECT_EQ(Data().lastLoginTimeStr, inText(0s));
    EXPECT_EQ(Data().returnTime, inText(rest));
    EXPECT_EQ(Data().rushCoolStartTime, inText(-rest));
    EXPECT_EQ(Data().periodicItems[0]->targetTimeStr, inText(rest));
    EXPECT_EQ(offer->invokedDateTimeStr, inText(-rest)) << "or it would be on offer for years";
    EXPECT_EQ(Data().shopProduct._adGemEndTime, inText(-rest)) << "what is over stays so";
    EXPECT_EQ(Data().gamePlayData.playLogs[0].time, inText(wrong - rest)) << "by it all copies of a game are known";
}

TEST_F(PlayerSetUp, AClockThatIsOftenHoursAheadCostsNoDayOfAPack) {
    Play();
    GamePlayData& record = Data().gamePlayData;
    // One last mail lies in the past, the other 7 hours ahead, within the 8 by which the clock was
    // wrong. Either way the pack ends 29 days after that mail and must still have 29 days.
    for (auto lastMail : {-16h, 7h}) {
        DateTime last = Timer::Time() + lastMail;
        record.SetCardDailyPackStart(0, last, last + std::chrono::days(29));
        Data().lastLoginTimeStr = Utils::ConvertDateTimeToString(Timer::Time() + 8h);
        Data().Init();
        EXPECT_EQ(record.GetRemainedDays(0), 29);
    }
}

TEST_F(PlayerSetUp, NoNumberInASaveKeepsTheGameFromStarting) {
    Play();
    // One default entry in each list makes sure that the numbers of these types occur in the text
    // too.
    Data().mateDataSet.mateList.push_back(std::make_shared<Mate>());
    Data().monsterCardDataSet.monsterCardList.push_back(std::make_shared<MonsterCard>());
    Data().relicsDataSet.relicDatas.push_back(std::make_shared<RelicData>());
    std::string text = ToJson(Data());
    for (size_t at = 0; (at = text.find_first_of("0123456789", at)) != text.npos;) {
        size_t end = text.find_first_not_of("0123456789", at);
        // A run of digits is tried if a colon, bracket, comma or minus stands before it, which
        // leaves out digits inside names. Minutes in a quoted time follow a colon and so are
        // changed as well. The place at - 1 exists because the text starts with a brace.
        bool isNumber = std::string_view(":[,-").find(text[at - 1]) != std::string_view::npos;
        for (const char* wrong : {"0", "99", "2147483647"}) {
            if (!isNumber) break;
            // text itself stays whole, so one value is wrong at a time. A minus in front is kept,
            // which tries negative numbers too.
            FileStore().SetText(PlayerDataController::localPath, text.substr(0, at) + wrong + text.substr(end));
            player->Load(PlayerDataController::eDataPath::BOTH);
            ASSERT_NO_THROW(player->Initialize().Result()) << text.substr(at - std::min<size_t>(at, 40), 50) << wrong;
        }
        at = end;
    }
}

TEST_F(PlayerSetUp, TheSyncRewardIsPaidOnce) {
    Play();
    EXPECT_FALSE(player->ProcessRewardSync());
    player->SetToSyncCompleted();
    EXPECT_TRUE(player->ProcessRewardSync());
    // The payment uses up the completed sync, so the total stays at 3000 and does not become 6000.
    EXPECT_FALSE(player->ProcessRewardSync());
    EXPECT_EQ(player->GetCurrency(CurrencyType::GEM), 3000u);
}

TEST_F(PlayerSetUp, OnlyPlayedSecondsCount) {
    Play();
    player->StartPlayTime();
    loop.Advance(10.5);
    // 10.5 seconds give 11, so a second that has begun counts in full.
    EXPECT_EQ(player->GetGamePlayData().playtime, 11);
}
}
}
