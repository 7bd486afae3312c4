// All tables of the game as one document. A member is a table: content/tables/spec_vip.csv is spec_vip.
#pragma once
#include <vector>
#include "collection_rows.h"
#include "engine/base/json.h"
#include "equipment_rows.h"
#include "event_rows.h"
#include "mate_rows.h"
#include "shop_rows.h"
#include "stage_rows.h"

namespace Orvane {

// GameTables keeps pointers into these vectors. Once its indexes are built, adding, removing or
// sorting rows here would leave those pointers on the wrong rows or on freed memory. A new table
// needs a member, its name in FIELDS and, if it is looked up by key, an index that BuildIndexes
// fills.
struct GameSpec {
    std::vector<EquipmentSpecData> spec_equipment;
    std::vector<LocalizedTextControllerSpecData> spec_localizing;  // comes in a document of its own
    // Found by row number, so the order of the rows is part of the data: a row put in the middle
    // shifts the abilities after it.
    std::vector<AbilitySpecData> spec_ability;
    std::vector<RuneSpecData> spec_rune;
    std::vector<MarsterySpecData> spec_elite;
    std::vector<ShopSpecData> spec_shop;
    std::vector<SkinSpecData> spec_skin;
    // Within one slot, need_exp must rise from row to row, since the level search walks them in
    // order.
    std::vector<CloverSpecData> spec_clover;
    std::vector<NoteSpecData> spec_note;
    std::vector<MateTaskLevelSpecData> spec_mate_task_level;
    std::vector<MateTaskSpecData> spec_mate_task_item;
    std::vector<MissionSpecData> spec_mission;
    std::vector<DialogueSpecData> spec_dialogue;
    std::vector<RelicsSpecData> spec_relics;
    // Must be sorted by wave, rising: the map look-ups search it by halves.
    std::vector<WaveRewardSpecData> spec_wave_reward;
    std::vector<TriggerSpecData> spec_trigger;
    // Overrides the built-in options and may leave some of them out, but may not be empty.
    std::vector<OptionSpecData> spec_option;
    std::vector<WaveSpecData> spec_wave;
    std::vector<DailyRewardSpecData> spec_daily_reward;
    std::vector<MateSpecData> spec_mate;
    std::vector<MateAbilitySpecData> spec_mate_ability;
    std::vector<MateElementSpecData> spec_mate_element;
    std::vector<CageSpecData> spec_cage;
    std::vector<CageProbabilitySpecData> spec_cage_probability;
    std::vector<EquipmentBuffSpecData> spec_buff_equipment;
    std::vector<TaskSpecData> spec_task;
    // A row's sorting is the number of its season; requests for later seasons stop at the highest
    // one.
    std::vector<SeasonPassSpecData> spec_season_pass;
    std::vector<VipSpecData> spec_vip;
    std::vector<TimePackageSpecData> spec_time_package;
    // The triple of monster_type, grade and star must be unique, or BuildIndexes throws.
    std::vector<MonsterCardSpecData> spec_monster_card;
    std::vector<MonsterCardOptionSpecData> spec_monster_card_option;
    std::vector<SeasonEventSpecData> spec_season_event;
    std::vector<SeasonEventTaskSpecData> spec_season_event_task;
    std::vector<SeasonEventExchangeSpecData> spec_season_event_exchange;
    std::vector<SeasonEventBoardSpecData> spec_season_event_board;
    std::vector<TitleSpecData> spec_title;
    std::vector<BiweeklyEventSpecData> spec_biweekly_event;
    std::vector<BiweeklyEventMinigameSpecdata> spec_biweekly_event_minigame;
    std::vector<BiweeklyEventDailyRewardSpecData> spec_biweekly_daily_reward;
    std::vector<BiweeklyEventPassSpecData> spec_biweekly_event_pass;
    std::vector<BiweeklyEventShopSpecData> spec_biweekly_event_shop;
    std::vector<BiweeklyEventLocalizeSpecData> spec_biweekly_event_localize;
    std::vector<TranscendenceSpecData> spec_transcendence;
    std::vector<SmithySpecData> spec_smithy;
    std::vector<TranscendenceRateSpecData> spec_transcendence_grade_rate;

    // Whether every table has a row. The texts are not asked: they come later.
    bool CheckIsValid() const;

    // CheckIsValid walks this list, so a table missing here would not be checked for rows.
    FIELDS(spec_equipment, spec_localizing, spec_ability, spec_rune, spec_elite, spec_shop, spec_skin, spec_clover,
           spec_note, spec_mate_task_level, spec_mate_task_item, spec_mission, spec_dialogue, spec_relics,
           spec_wave_reward, spec_trigger, spec_option, spec_wave, spec_daily_reward, spec_mate, spec_mate_ability,
           spec_mate_element, spec_cage, spec_cage_probability, spec_buff_equipment, spec_task, spec_season_pass,
           spec_vip, spec_time_package, spec_monster_card, spec_monster_card_option, spec_season_event,
           spec_season_event_task, spec_season_event_exchange, spec_season_event_board, spec_title, spec_biweekly_event,
           spec_biweekly_event_minigame, spec_biweekly_daily_reward, spec_biweekly_event_pass, spec_biweekly_event_shop,
           spec_biweekly_event_localize, spec_transcendence, spec_smithy, spec_transcendence_grade_rate)
};
}

// Compiled once: the JSON of all tables takes longer than everything else in a file.
extern template void Orvane::WriteJson(std::string&, const Orvane::GameSpec&);
// Files that include this header use the copy compiled in game_spec.cpp, so a program that reads
// or writes a GameSpec must link that file.
extern template void Orvane::ReadJson(simdjson::dom::element, Orvane::GameSpec&, const JsonPath&, JsonProblems&);
