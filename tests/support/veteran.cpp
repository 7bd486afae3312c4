/*
 * Writes a far advanced state straight into the player data of the running game and then saves it.
 * BecomeVeteran calls one helper after another, each for its own part of the save, some by setting
 * fields and some through the controller. Their order matters: Delve searches the pieces that
 * Equip added and the titles that Grow gave, and TakeMatesAlong picks from the mates of Collect.
 * The currencies come last, followed by the one call that saves.
 */
#include "veteran.h"

#include "cards/monster_card_system.h"
#include "core/dates.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/class_presets.h"
#include "missions/task_system.h"
#include "passes/vip_rules.h"
#include "past_the_opening.h"

namespace Orvane {
namespace {
constexpr int Stage = 2'400, Level = 120, Training = 3'000, Vip = 9, Kings = 7;

void Advance(PlayerData& save) {
    save.obscuredlevel = Level;
    // Two fields take 2401 and two take 2600. All four follow from Stage, so another Stage keeps
    // the distance of 200 between them.
    save._stageObscured = Stage + 1;
    save._nowBestStageObscured = Stage + 1;
    save._bestStageObscured = Stage + 200;
    save.gamePlayData.maxReachedStage = Stage + 200;
    save.returnCnt = 900;
    save.Is_First_Rebirth = false;
    save.gamePlayData.returningCount = 900;
    save.gamePlayData.playtime = 365 * 40 * 60;

    save.dailyReward._rewardStep = 3;
    save.AddLocalPost("gem", 12'500, "season_pass_end_reward");
    save.AddLocalPost("cardPoint3", 60, "card_daily_pack_reward_3");

    save.shopProduct._levelPackPurchase = 1;
    save.shopProduct._levelPackStep = {1, 2, 3, 4};
    save.gamePlayData.stepUpPackageLevel = 2;

    save.gamePlayData.tutorialFinished = true;
    HearAllDialogues();

    // The first meeting with a king would close every dialog.
    for (int king = 1; king <= Kings; ++king)
        save.gamePlayData.encounterHistory.push_back(fmt::format("BossEq{}", king));

    auto& open = save.option;
    // The list holds pointers, so that the loop switches the fields of the save itself and not
    // copies of them.
    for (bool* feature :
         {&open.shopOpened, &open.reinforceOpened, &open.monsterCardOpened, &open.mateOpened, &open.taskOpened})
        *feature = true;
    for (const char* stat : {"attack_damage", "ability_damage", "hp", "hp_recover_rate", "defense"}) {
        save.reinforceDataSet.Get(stat).obscuredLevel = Training;
        save.reinforceDataSet.Get(stat).rebirthLevel = Training;
    }
}

// Every piece in every grade. The best are worn, with a bow in the second hand.
void Equip(PlayerDataController& player, const GameTables& tables) {
    for (const EquipmentSpecData& row : tables.GetEquipmentSpecDatas()) {
        // Rows with more stars are passed over, or the same piece would be added once more for
        // each star.
        if (row.star != 0) continue;

        auto piece = std::make_shared<EquipmentItem>(row.group, row.grade, row.star);
        piece->SetLevel(piece->MaxLevel());
        player.GetEquipmentInventory().Add(piece);
        // This leans on the order of eWeaponClass: a piece of a class after Bow stays in the
        // inventory at its highest level, but is neither improved nor worn here.
        if (!piece->IsMaxGrade() || piece->weaponClass > eWeaponClass::Bow) continue;

        const auto* line = tables.GetTranscendenceSpecDataListForKey("hp").front();
        // The first line is overwritten in place with the highest value of its row, so UpdateStat
        // has to follow for the piece to count it.
        piece->listTranscendenceStat->front() = {.id = line->id, .stat = line->max_stat};
        piece->UpdateStat();

        // The comparison is the index: 1 for a bow, 0 for everything else.
        int hand = piece->weaponClass == eWeaponClass::Bow;
        player.GetEquipmentInventory().TryEquipItem(piece, hand);
    }
    // Comes after the loop, when all that is to be worn has been put on.
    player.GetEquipmentInventory().SavePresets();

    // And some to merge.
    constexpr int helmetSeries = 13, spares = 9;
    for (int spare = 0; spare < spares; ++spare)
        player.GetEquipmentInventory().Add(std::make_shared<EquipmentItem>(helmetSeries, /*grade=*/1, /*star=*/0));
}

void Grow(PlayerData& save, const GameTables& tables) {
    RelicsDataSet& relics = save.relicsDataSet;
    relics.relicGrade = 4;
    // With relicGrade 4, this gives every relic of a lower grade and, of grade 4 itself, those
    // with an odd id. The level is 5, or the relic's own limit where that is lower.
    for (const auto& row : tables.GetRelicsArray())
        if (row.grade < relics.relicGrade || (row.grade == relics.relicGrade && row.id % 2))
            relics.relicDatas.push_back(std::make_shared<RelicData>(row.id, std::min(5, row.max_level), 100));
    // Nodes below 103 and each full hundred get level 5, the others 0: 102 and 200 are learnt, 103
    // and 201 are not.
    for (auto& node : save.eliteDataSet._marsteryData) node->lv = node->idx % 100 == 0 || node->idx < 103 ? 5 : 0;
    for (auto& ability : save.abilityDataSet.activeAbilityList) {
        ability->level = 20;
        // Opens runes until the first unlock level above 20. UnlockLevels must rise and hold such
        // an entry, since nothing else ends the loop; a higher level here needs a look at that
        // table.
        for (size_t place = 0; Rune::UnlockLevels[place] <= ability->level; ++place)
            ability->runes[place]->locked = false;
        ability->TryEquipRune(*ability->runes.front());
    }
    for (int weapon = 1; weapon < int(eWeaponClass::End); ++weapon)
        save.abilityDataSet.GetWeaponProficiency(eWeaponClass(weapon))->level =
            SpecDataController::GetOptionValue("MAX_WEAPON_PROFICIENCY_LEVEL");
    // Skins are numbered from 1, while titles are taken by their place in the table and added by
    // the id found there. With fewer than 30 titles, at() throws.
    for (int place = 0; place < 30; ++place) {
        save.skinDataSet.AddSkin(place + 1);
        save.titleDataSet.AddTitle(tables.GetTitleSpecDataAll().at(place).id);
    }
    save.titleDataSet.TryEquipTitle(save.titleDataSet._titleDatas.back()->_id);
}

// Three mates of different regions, the last with enough of its kind to be merged.
void TakeMatesAlong(PlayerDataController& player) {
    constexpr int kinds[] = {1, 8, 14}, spares = 3;

    int slot = 0;
    std::shared_ptr<Mate> mate;
    for (int kind : kinds) {
        // The place counted from the end moves with the slot: the last mate of kind 1, the last
        // but one of kind 8, the third from the end of kind 14. So the three differ in grade if
        // the list keeps the order in which Collect adds them. The slots themselves are 1, 2 and
        // 3.
        mate = player.GetMateListById(kind).rbegin()[slot];
        player.TryEquipMate(*mate, ++slot, player.GetSelectedMatePresetId());
    }
    // The loop above leaves the third mate in this variable; with three more like it there are at
    // least four.
    for (int spare = 0; spare < spares; ++spare) player.AddMate(Mate::Create(mate->id, mate->grade));
}

// Half way up each dungeon, and with each master as far as his titles say. For the staff he has no outfit yet.
void Delve(PlayerDataController& player) {
    player.SetClearDiff(SideDungeon::Gold, 8);
    player.SetClearDiff(SideDungeon::Jewel, 6);
    player.SetClearDiff(SideDungeon::Equipment, 12);
    player.SetEnhanceStage(11);

    // Several titles can belong to one master. Because of the maximum their order does not matter:
    // levels 3, 7 and 5 leave 7. A title whose class has no master is passed over.
    for (const auto& title : player.GetTitleDataSet()._titleDatas) {
        const TitleSpecData& row = *title->SpecData();
        if (auto master = player.GetDungeonMasterDataSet().GetDungeonDataByWeaponClass(row.weapon_class))
            master->clearedLevel = std::max(master->clearedLevel, row.dungeon_level);
    }
    // Needs the pieces from Equip. The range follows the order of eWeaponClass and leaves out
    // Staff, so that preset gets nothing here.
    for (const auto& piece : player.GetEquipmentInventory().itemList)
        if (piece->IsMaxGrade() && piece->weaponClass >= eWeaponClass::Greatsword &&
            piece->weaponClass < eWeaponClass::Staff)
            player.TryEquipItemToPreset(*piece, /*slot=*/0, ClassPresets::IdOf(piece->weaponClass));
}

// The missions lie behind him, and the tasks of today are in every state.
void DoTasks(PlayerDataController& player, const GameTables& tables) {
    // One step past the last row of the table, so no mission of the table is the current one.
    auto end = std::make_shared<Mission>();
    end->step = tables.LastMissionStep() + 1;
    player.SetCurrentMission(end);

    for (const auto& task : player.GetDailyTaskAll()) {
        const TaskSpecData& row = *TaskSystem::Spec(*task);
        constexpr int claimed = 3;
        task->completed = task->id <= claimed;
        // A milestone holds the number of claimed tasks, 3, whatever its own id. Of the others, 1
        // to 3 are claimed, 4 has reached its target but is not claimed, and from 5 on they stand
        // at half, rounded down: 2 of 5.
        task->currentValue = TaskSystem::IsMilestone(row) ? claimed
                             : task->id <= claimed + 1    ? row.target
                                                          : row.target / 2;
    }
}

// One mate of each kind in each grade. Must run before TakeMatesAlong, which reaches up to three
// places back in the list of a kind.
void Collect(PlayerDataController& player, const GameTables& tables) {
    for (const auto& row : tables.GetMateSpecDataAll())
        for (int grade = 1; grade <= Mate::MAX_GRADE; ++grade) player.AddMate(Mate::Create(row.id, grade));
}

// A box in the first slot and some that wait; one expedition is home, one on the road, and the day's wait.
void KeepMatesBusy(PlayerDataController& player) {
    constexpr int boxes[] = {1301, 1101, 1102, 1103, 1199, 1202, 1203, 1399}, homeAgain = 13, onTheRoad = 44;
    for (int id : boxes) player.AddMateBox(id, "veteran");

    MateBoxItem& nearlyReady = *player.GetAllMateBoxes().front();
    nearlyReady.StartPurifty(/*slot=*/1);
    // Set after StartPurifty, so that the box is ready in one minute whatever time the start has
    // put there.
    nearlyReady.targetDateTimeString = Utils::ConvertDateTimeToString(Timer::Time() + std::chrono::minutes(1));

    for (int id : {homeAgain, onTheRoad}) {
        // The copied pointer leads to the same task that now stands in the list, so the lines
        // below change that one.
        auto task = player.GetMateTasks().emplace_back(std::make_shared<MateTask>());
        task->taskId = id;
        task->StartTask(task->FillPlaces());
        if (id == homeAgain) task->Skip();
    }
}

// Every card in every grade, and enough of the first kinds to merge them. A few of the best are worn.
void CollectCards(PlayerDataController& player, const GameTables& tables) {
    constexpr int kindsWithTwins = 2, twins = 3;
    const std::map<int, int> slotOfKind{{42, 1}, {1, 2}, {11, 3}, {19, 4}, {35, 6}};

    MonsterCardSystem::CheckMonsterCardSlots();
    for (const auto& row : tables.GetMonsterCardSpecDatas()) {
        if (row.star != 1) continue;

        // Kinds 1 and 2 come four times in each grade, all others once.
        int copies = row.monster_type <= kindsWithTwins ? 1 + twins : 1;
        for (int i = 0; i < copies; ++i)
            player.AddMonsterCard(MonsterCard::Create(row.monster_type, row.grade, row.star));
        // back() has to be the card just added, so this stays behind the loop that adds the
        // copies. Slot 5 is in no pair of the map and gets no card.
        if (row.grade == MonsterCard::MAX_GRADE && slotOfKind.contains(row.monster_type))
            player.TryEquipMonsterCard(player.GetMonsterCards().back(), slotOfKind.at(row.monster_type),
                                       /*presetId=*/1);
    }
    for (int level = 0; level < 3; ++level) player.AddMonsterCardMileageLevel();
    player.AddMonsterCardMileage(50);
}

// Half through the month's pass, with rewards of it and of his VIP level still to claim, and a clover that can rise.
// Halfway up the event's pass, with some of its board drawn.
void JoinEvent(BiweeklyEventDataSet& event) {
    constexpr int stepsClaimed = 11;
    // Without an open event there is nothing to fill, and the save stays as it is.
    if (!event.CheckNowOpenedEvent()) return;

    event._obscuredCurrency = 140;
    event._eventPass->_step = 13;
    event._eventPass->_obscuredPoint = 35;
    // Steps count from 1 here. The free rewards of 1 to 11 are taken while the pass stands at 13,
    // which leaves some to claim.
    for (int step = 1; step <= stepsClaimed; ++step) event._eventPass->SetRewardToCellList(/*isFree=*/true, step);
    for (int cell : {2, 6, 13, 14, 22, 31}) event._gameBillBoard->SetRewardToBoardList(cell);
}

void StayLoyal(PlayerData& save) {
    SeasonPassInfo& pass = save.seasonPassInfo;
    pass._lastSeason = Utils::NowSeason();
    pass._obscuredStep = 15;
    pass._obscuredCnt = 90;
    // Steps count from 0 here, unlike in the event's pass: 0 to 13 are taken, fourteen in all,
    // with the pass at 15.
    for (int step = 0; step < 14; ++step) pass._freeRewarded.push_back(step);

    // The stored level is one lower than the one meant: 8 stands for VIP 9. The loop below marks
    // the rewards of levels 1 to 8 as taken, so those of level 9 can still be claimed.
    save.vipInfo._obscuredVip = Vip - 1;
    save.vipInfo._obscuredPoint = 1'500;
    for (int level = 1; level < Vip; ++level)
        for (const RewardData& reward : VipRules::RewardsOf(level)) save.vipInfo._rewardedList.push_back(reward.etcIdx);
    save.clover.cloverExpList = {2500, 1200, 600, 300, 3500};
}

// Half way round the board, with coins for two costumes, one quest done and one begun.
void VisitTheFair(SeasonEvents& record) {
    auto event = record.Cur();
    if (!event) return;

    // Ties the record to the running event and to today, before the progress is filled in.
    record.id = event->id;
    record.dayFromBase = TaskSystem::DayFromBase();
    event->boardIdx = 7;
    event->eventDice = 24;
    event->eventCoin = 1'350;
    event->eventMileage = 650;
    event->tasks.at(0)->currentValue = 1;
    event->tasks.at(1)->currentValue = 5'000;
}

// They have come already, so that none pops up at the start.
void TakeNoteOfOffers(GamePlayData& record) {
    using History = GamePlayData::SpecialPackageHistory;
    for (auto type : {SpecialPackageType::Equipment2, SpecialPackageType::Gem4})
        record.AddSpecialPackageHistory(std::make_shared<History>(
            History{._id = ShopSpecData::GetPID(type), .invokedDateTimeStr = Timer::TimeString()}));
}
}

void BecomeVeteran() {
    PlayerDataController& player = *PlayerDataController::Instance();
    const GameTables& tables = *SpecDataController::Instance();

    Advance(player.GetPlayerData());
    Equip(player, tables);
    Grow(player.GetPlayerData(), tables);
    Collect(player, tables);
    DoTasks(player, tables);
    KeepMatesBusy(player);
    TakeMatesAlong(player);
    Delve(player);
    CollectCards(player, tables);
    StayLoyal(player.GetPlayerData());
    VisitTheFair(player.GetSeasonEventData());
    TakeNoteOfOffers(player.GetGamePlayData());
    JoinEvent(player.GetBiweeklyEventDataSet());

    using enum CurrencyType;
    // Set after all the steps above, so that nothing they pay or spend changes these sums.
    player.SetCurrency(GOLD, 98'765'432'100);
    for (auto type : {GEM, REINFORCE_STONE, EQUIPMENT_STONE, ABILITY_STONE}) player.SetCurrency(type, 1'234'567);
    for (auto type : {CARD_POINT_1, CARD_POINT_2, CARD_POINT_3, TRANSCENDENCE_DICE}) player.SetCurrency(type, 4'321);
    player.Save();
}
}
