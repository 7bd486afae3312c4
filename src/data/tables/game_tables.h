// The game's tables and every look-up in them. Rows are shared and never change; a row that does not exist is null, a
// list without rows is empty. "Row n" counts from 1, in the order of the table.
#pragma once
#include <set>

#include "core/languages.h"
#include "engine/time/event.h"
#include "game_spec.h"
#include "row_index.h"

namespace Orvane {

// Owns the rows in _spec and finds them in two ways: by place through RowAt, or by the values of
// key columns through a RowIndex. The pointers and lists it hands out lead into _spec, so they
// must not be kept once SetSpecData has replaced the tables. Look-ups by key are ready only after
// BuildIndexes, which must follow the two setters.
class GameTables {
public:
    // A span, so it copies nothing and does not keep the list alive.
    template <class Row> using Rows = std::span<const Row* const>;

    GameTables() = default;
    // A copy's indexes and lists would still point into the rows of the object it was copied from.
    GameTables(const GameTables&) = delete;

    const GameSpec& Spec() const { return _spec; }
    bool SetSpecData(GameSpec data);  // false for a document that lacks a table; the old one stays
    void SetLanguageData(std::vector<LocalizedTextControllerSpecData> texts);

    // Makes everything below ready. Throws a std::runtime_error when two monster cards are the same.
    void BuildIndexes();

    // Options, by name. Eleven have a value before the tables come. What is missing is 0, and told once.
    int GetOptionValue(std::string_view key) const;
    // Mutable because GetOptionValue is const and raises it. A key raises it once until
    // BuildIndexes clears the record.
    mutable Event<std::string> OnOptionMissing;

    // The text in this language, or the key where there is none. Only English texts may not be empty.
    std::string GetText(std::string_view key, SystemLanguage language) const;

    // Equipment
    const auto& GetEquipmentSpecDatas() const { return _spec.spec_equipment; }
    const auto& GetEquipmentBuffSpecDatas() const { return _spec.spec_buff_equipment; }
    const EquipmentSpecData* GetEquipmentSpecData(int id) const { return _equipment.First(id); }
    const EquipmentSpecData* GetEquipmentGroupSpecData(int group) const { return _equipmentGroups.First(group); }
    // With two arguments the first is a group, not an id. The grade is not used: whatever it is,
    // the answer is the group's first row.
    const EquipmentSpecData* GetEquipmentSpecData(int group, int /*grade*/) const {
        return GetEquipmentGroupSpecData(group);
    }
    Rows<EquipmentSpecData> EquipmentSpecDataDictionary(int group) const { return _equipmentGroups.All(group); }
    // Class 0 is not a wildcard: it finds the rows whose eq_class is 0, the pieces that are no
    // weapons.
    Rows<EquipmentSpecData> GetEquipmentSpecDatas(int eqType, int grade, int weaponClass) const;  // class -1: any
    const TranscendenceSpecData* GetTranscendenceSpecData(int id) const { return _transcendence.First(id); }
    Rows<TranscendenceSpecData> GetTranscendenceSpecDataListForKey(std::string_view statKey) const {
        return _transcendenceStats.All(statKey);
    }
    // The key is the star, not the row's id.
    const TranscendenceRateSpecData* GetTranscendenceRateSpecData(int star) const { return _rates.First(star); }
    const SmithySpecData* GetSmithySpecData(int id) const { return _smithy.First(id); }

    // Abilities and growth
    const auto& GetAbilitySpecDatas() const { return _spec.spec_ability; }
    // By place, not by the id column: ability 1 is the first row, whose type number is 0.
    const AbilitySpecData* GetAbilitySpecData(int id) const { return RowAt(_spec.spec_ability, id); }
    const RuneSpecData* GetRuneSpecdata(int id) const { return RowAt(_spec.spec_rune, id); }
    // Here the number is an ability's, while GetRuneSpecdata takes a rune's own row.
    Rows<RuneSpecData> GetRuneSpecdatas(int abilityId) const { return _runes.All(abilityId); }
    const auto& GetRelicsArray() const { return _spec.spec_relics; }
    const RelicsSpecData* GetRelicSpecData(int id) const;
    // With relics of grades 1, 1, 2 and 3, asking for 2 counts 3 here and 1 in GetRelicsSpecCnt.
    int GetRelicsSpecGradeAllCnt(int grade) const;  // up to this grade
    int GetRelicsSpecCnt(int grade) const;          // of this grade
    const auto& GetEliteArray() const { return _spec.spec_elite; }
    // Goes by the id column, so the rows may stand in another order than their ids.
    const MarsterySpecData* GetMarsterySpecData(int id) const { return _mastery.First(id); }

    // Skins, titles and the clover
    const SkinSpecData* GetSkinSpecData(int id) const { return RowAt(_spec.spec_skin, id); }
    const SkinSpecData* GetSkinSpecData(int setId, int type) const { return _skinsOfSets.First(setId, type); }
    // Reads the id column, where GetSkinSpecData(int) counts rows; the two agree only if the ids
    // run 1, 2, 3 in table order.
    const SkinSpecData* GetSkinSpecDataById(int id) const { return _skins.First(id); }
    Rows<SkinSpecData> GetSkinSetSpecDatas(int setId) const { return _skinSets.All(setId); }
    Rows<SkinSpecData> GetSkinSpecDatas(int weaponType, int type, int grade) const {
        return _skinsOfGrades.All(weaponType, type, grade);
    }
    Rows<SkinSpecData> GetSkinSpecDatas(int weaponType, int type) const { return _skinsOfTypes.All(weaponType, type); }
    // The number of arguments decides: three are weapon type, type and grade, two leave the grade
    // open, one is the grade alone.
    Rows<SkinSpecData> GetSkinSpecDatas(int grade) const { return _skinGrades.All(grade); }
    const auto& GetTitleSpecDataAll() const { return _spec.spec_title; }
    const TitleSpecData* GetTitleSpecData(int id) const { return _titles.First(id); }
    const TitleSpecData* GetTitleSpecDataByWeaponAndLevel(int weaponClass, int level) const {
        return _titlesOfFloors.First(weaponClass, level);
    }
    // Null once exp has reached the last level, so callers need a case for a full slot.
    const CloverSpecData* GetCloverNeedExp(CloverSlot slot, int exp) const;        // the level that comes next
    const CloverSpecData* GetExpToCloverSpecData(CloverSlot slot, int exp) const;  // the level that is reached
    const CloverSpecData* GetCloverSpecData(CloverSlot slot, int level) const {
        return _cloverLevels.First(SlotColumn(slot), level);
    }
    // Rebuilds the list from the clover table, so it must run again after new tables as well as
    // after a new level.
    bool LoadGameSpeedList(int cloverLevel);  // whether their number has changed
    // Empty until LoadGameSpeedList has run. The next run rewrites the list under this reference.
    const std::vector<float>& GameSpeedList() const { return _gameSpeedList; }

    // Monster cards
    const auto& GetMonsterCardSpecDatas() const { return _spec.spec_monster_card; }
    const MonsterCardSpecData* GetMonsterCardSpecData(int id) const { return _cards.First(id); }
    const MonsterCardSpecData* GetMonsterCardSpecData(const std::string& typeGradeStar) const;  // "12_3_1"
    const MonsterCardSpecData* GetMonsterCardSpecData(int monsterType, int grade, int star) const {
        return _cardForms.First(monsterType, grade, star);
    }
    // Star 1 only: as type, grade and star are unique together, a monster type comes up at most
    // once for a grade.
    Rows<MonsterCardSpecData> MonsterCardSpecDataDictionary(int grade) const { return _cardGrades.All(1, grade); }
    Rows<MonsterCardOptionSpecData> GetMonsterCardOptions(std::string_view key) const { return _cardOptions.All(key); }

    // Mates
    const auto& GetMateSpecDataAll() const { return _spec.spec_mate; }
    const MateSpecData* GetMateSpecData(int id) const { return RowAt(_spec.spec_mate, id); }
    // One ability by its place, whereas GetMateAbilitySpecData lists those of one mate.
    const MateAbilitySpecData* GetMateAbilitySpecDataID(int id) const { return RowAt(_spec.spec_mate_ability, id); }
    Rows<MateAbilitySpecData> GetMateAbilitySpecData(int mateId) const { return _mateAbilities.All(mateId); }
    const MateElementSpecData* GetMateElementSpecDataByType(int elemType) const;
    const CageSpecData* GetCageSpec(int id) const { return _cages.First(id); }
    Rows<CageProbabilitySpecData> GetCageProbabilitySpec(int probId) const { return _cageOdds.All(probId); }
    const auto& GetMateTaskSpecDatas() const { return _spec.spec_mate_task_item; }
    const auto& GetMateTaskLevelSpecDatas() const { return _spec.spec_mate_task_level; }
    const MateTaskSpecData* GetMateTaskSpecData(int taskId) const { return _mateTasks.First(taskId); }

    // Stages, missions and the tutorial
    WaveSpecData GetWaveSpecData(int64_t wave) const;  // beyond the table a curve goes on
    const auto& GetWaveRewardSpecDatas() const { return _spec.spec_wave_reward; }
    const WaveRewardSpecData* GetWaveReward(int stage) const;      // the piece of the map that the stage lies in
    const WaveRewardSpecData* GetWaveRewardPrev(int stage) const;  // the piece before it
    // Steps count from 1; the step after LastMissionStep() gives null.
    const MissionSpecData* GetMissionSpecData(int step) const { return RowAt(_spec.spec_mission, step); }
    int LastMissionStep() const { return static_cast<int>(_spec.spec_mission.size()); }
    const auto& GetDialogueSpecDatas() const { return _spec.spec_dialogue; }
    const auto& GetTriggerSpecDatas() const { return _spec.spec_trigger; }
    const auto& GetTaskSpecDatas() const { return _spec.spec_task; }

    // Shop, VIP, season pass and notices
    const auto& GetShoptSpecDatas() const { return _spec.spec_shop; }
    const ShopSpecData* GetShoptSpecData(int id) const { return _products.First(id); }
    const ShopSpecData* GetShoptSpecData(std::string_view pid) const { return _productsOfStore.First(pid); }
    // The offers of a family that are on sale, but for four that the player has already seen. The mate package (33)
    // counts only while it is its turn.
    std::vector<const ShopSpecData*> GetShopTimeProductSpecData(std::string_view productType, int eqBuy1, int eqBuy2,
                                                                int etcIdx1, int etcIdx2, bool isMatePackTurn) const;
    // Points into spec_shop. Each BuildIndexes fills it afresh, so offers taken out earlier come
    // back.
    std::vector<const ShopSpecData*> gemSpecialPackageList;  // by stage; whoever has offered one takes it out
    const VipSpecData* GetVipSpecData(int vip) const;        // beyond the table the last level
    int GetVipSpecDataLength() const { return static_cast<int>(_spec.spec_vip.size()); }
    const auto& GetDailyRewardSpecDataArray() const { return _spec.spec_daily_reward; }
    Rows<SeasonPassSpecData> GetSeasonPassSpecDatas(int season) const;  // beyond the table the last season
    // Only notes for all platforms or for google; BuildIndexes picks them out.
    Rows<NoteSpecData> GetNoteSpecDatas() const { return _notes; }

    // Events
    const SeasonEventSpecData* GetSeasonEventSpecData(int id) const { return _seasonEvents.First(id); }
    Rows<SeasonEventTaskSpecData> GetSeasonEventTaskSpecDatas(int eventId) const { return _seasonTasks.All(eventId); }
    // The key is the reward type alone, so offers of several events may come together; event_id
    // tells them apart.
    Rows<SeasonEventExchangeSpecData> GetSeasonEventExchangeSpecDatas(std::string_view rewardType) const {
        return _seasonOffers.All(rewardType);
    }
    Rows<SeasonEventBoardSpecData> GetSeasonEventBoardSpecDatas(int eventId) const { return _boards.All(eventId); }
    const auto& GetBiweeklyEventSpecs() const { return _spec.spec_biweekly_event; }
    const auto& GetBiweeklyEventShopSpecs() const { return _spec.spec_biweekly_event_shop; }
    // Takes the id of one run. The event_id in that row is what the four lists below are asked
    // with.
    const BiweeklyEventSpecData* GetBiweeklyEventSpecsByKeyId(int keyId) const { return _events.First(keyId); }
    Rows<BiweeklyEventMinigameSpecdata> GetBiweeklyEventMinigameSpecsByEventId(int eventId) const {
        return _eventGames.All(eventId);
    }
    Rows<BiweeklyEventDailyRewardSpecData> GetBiweeklyEventDailyRewardSpecsByEventId(int eventId) const {
        return _eventDays.All(eventId);
    }
    Rows<BiweeklyEventPassSpecData> GetBiweeklyEventPassSpecsByEventId(int eventId) const {
        return _eventPasses.All(eventId);
    }
    Rows<BiweeklyEventShopSpecData> GetBiweeklyEventShopSpecsByEventId(int eventId) const {
        return _eventShops.All(eventId);
    }
    const BiweeklyEventLocalizeSpecData* GetBiweeklyEventLocalizeSpec(std::string_view keyId) const {
        return _eventTexts.First(keyId);
    }

private:
    // A slot with the enum value 0 is slot 1 in the table.
    static int SlotColumn(CloverSlot slot) { return static_cast<int>(slot) + 1; }
    // The place counts from 1: 1 is table[0], and in a table of 10 rows 0 and 11 give null. The
    // row's id is not compared. The number is 64 bits wide because waves are.
    template <class Row> static const Row* RowAt(const std::vector<Row>& table, int64_t number) {
        return number < 1 || number > std::ssize(table) ? nullptr : &table[number - 1];
    }

    // Indexes, _notes and gemSpecialPackageList point into these rows, so after a change
    // BuildIndexes must run before they are used.
    GameSpec _spec;
    // The keys are views: of literals for built-in options, of option_id in _spec for the table's.
    // They must be rebuilt when the rows are replaced.
    std::unordered_map<std::string_view, int> _options;
    // Holds its own strings, as a caller's view may be gone by the next request. std::less<> lets
    // a view be sought without making a string.
    mutable std::set<std::string, std::less<>> _missingOptions;
    std::vector<float> _gameSpeedList;
    std::vector<const NoteSpecData*> _notes;
    // Highest sorting in the season pass, 0 before BuildIndexes; later seasons are cut to it.
    int _lastSeason = 0;

    // The columns in brackets are the key, in the order in which First and All take their
    // arguments. A new index also needs its line in BuildIndexes, or it has no rows to find.
    RowIndex<&LocalizedTextControllerSpecData::key> _texts;
    RowIndex<&EquipmentSpecData::id> _equipment;
    RowIndex<&EquipmentSpecData::group> _equipmentGroups;
    RowIndex<&EquipmentSpecData::eq_type, &EquipmentSpecData::grade> _equipmentTypes;
    RowIndex<&EquipmentSpecData::eq_type, &EquipmentSpecData::grade, &EquipmentSpecData::eq_class> _equipmentKinds;
    RowIndex<&TranscendenceSpecData::id> _transcendence;
    RowIndex<&TranscendenceSpecData::stat_key> _transcendenceStats;
    RowIndex<&TranscendenceRateSpecData::star> _rates;
    RowIndex<&SmithySpecData::id> _smithy;
    RowIndex<&RuneSpecData::ability_id> _runes;
    RowIndex<&MarsterySpecData::id> _mastery;
    RowIndex<&SkinSpecData::id> _skins;
    RowIndex<&SkinSpecData::set_id> _skinSets;
    RowIndex<&SkinSpecData::set_id, &SkinSpecData::type> _skinsOfSets;
    RowIndex<&SkinSpecData::grad> _skinGrades;
    RowIndex<&SkinSpecData::weapon_type, &SkinSpecData::type> _skinsOfTypes;
    RowIndex<&SkinSpecData::weapon_type, &SkinSpecData::type, &SkinSpecData::grad> _skinsOfGrades;
    RowIndex<&TitleSpecData::id> _titles;
    RowIndex<&TitleSpecData::weapon_class, &TitleSpecData::dungeon_level> _titlesOfFloors;
    RowIndex<&CloverSpecData::slot> _cloverSlots;
    RowIndex<&CloverSpecData::slot, &CloverSpecData::lv> _cloverLevels;
    RowIndex<&MonsterCardSpecData::id> _cards;
    RowIndex<&MonsterCardSpecData::monster_type, &MonsterCardSpecData::grade, &MonsterCardSpecData::star> _cardForms;
    // The star comes first, unlike in _cardForms, hence All(1, grade).
    RowIndex<&MonsterCardSpecData::star, &MonsterCardSpecData::grade> _cardGrades;
    RowIndex<&MonsterCardOptionSpecData::key> _cardOptions;
    RowIndex<&MateAbilitySpecData::mate_id> _mateAbilities;
    RowIndex<&MateElementSpecData::element_type> _mateElements;
    RowIndex<&CageSpecData::id> _cages;
    RowIndex<&CageProbabilitySpecData::probability_id> _cageOdds;
    RowIndex<&MateTaskSpecData::id> _mateTasks;
    RowIndex<&ShopSpecData::id> _products;
    RowIndex<&ShopSpecData::pid> _productsOfStore;
    RowIndex<&SeasonPassSpecData::sorting> _seasons;
    RowIndex<&SeasonEventSpecData::id> _seasonEvents;
    RowIndex<&SeasonEventTaskSpecData::event_id> _seasonTasks;
    RowIndex<&SeasonEventExchangeSpecData::reward_type> _seasonOffers;
    RowIndex<&SeasonEventBoardSpecData::event_id> _boards;
    // By the run's own id, since one event_id may come up in several runs.
    RowIndex<&BiweeklyEventSpecData::id> _events;
    RowIndex<&BiweeklyEventMinigameSpecdata::event_id> _eventGames;
    RowIndex<&BiweeklyEventDailyRewardSpecData::event_id> _eventDays;
    RowIndex<&BiweeklyEventPassSpecData::event_id> _eventPasses;
    RowIndex<&BiweeklyEventShopSpecData::event_id> _eventShops;
    RowIndex<&BiweeklyEventLocalizeSpecData::key_id> _eventTexts;
};
}
