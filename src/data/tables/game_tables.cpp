/*
 * Takes in the tables, prepares the look-ups and answers those that need more than one index
 * access. Data comes in through SetSpecData and SetLanguageData; BuildIndexes must run after them,
 * because indexes, options and lists refer to rows of the tables that were just replaced. From
 * then on the look-ups only read the rows, and a miss gives null, an empty list or a fallback
 * value. Missing options and texts are not reported at each request, as they may be asked for very
 * often.
 */
#include "game_tables.h"

#include <algorithm>
#include <cstdio>
#include <stdexcept>

#include "engine/base/enum_names.h"
#include "engine/base/log.h"
#include "wave_curves.h"

namespace Orvane {
namespace {
// What counts until the tables come, and for those that a table leaves out.
const std::unordered_map<std::string_view, int> builtInOptions = {
    {"PET_QUEST_AD_SUB_AMOUNT_SEC", 600},      {"PET_QUEST_JEWEL_SUB_AMOUNT_SEC", 600},
    {"PET_QUEST_DAILY_RESET_MAX", 3},          {"SHOP_VALUE_TAG_LEVE_UP_PACK", 6},
    {"SHOP_VALUE_TAG_GOOGLE_ONLY_PRODUCT", 2}, {"MASTER_NORMAL_BEE_HP_PER", 10},
    {"MASTER_ARCHER_BEE_HP_PER", 10},          {"MASTER_POISON_BEE_HP_PER", 10},
    {"MASTER_DEFENDER_BEE_HP_PER", 10},        {"MASTER_DEFENDER_BEE_SHIELD_PER", 10},
    {"MASTER_HONEY_COMB_HP_PER", 50},
};

// Keeps the table's order and returns pointers into it, so the result holds only as long as the
// table is neither replaced nor resized.
template <class Row> std::vector<const Row*> Filter(const std::vector<Row>& table, auto isWanted) {
    std::vector<const Row*> found;
    for (const auto& row : table)
        if (isWanted(row)) found.push_back(&row);
    return found;
}
}

bool GameTables::SetSpecData(GameSpec data) {
    LogInfo("Setting spec data...");
    if (!data.CheckIsValid()) {
        LogError("Spec data is invalid!");
        return false;
    }
    // A document without texts must not wipe those already loaded, so they move over before _spec
    // is replaced.
    if (data.spec_localizing.empty()) data.spec_localizing = std::move(_spec.spec_localizing);
    _spec = std::move(data);
    return true;
}

void GameTables::SetLanguageData(std::vector<LocalizedTextControllerSpecData> texts) {
    _spec.spec_localizing = std::move(texts);
}

// May run again after each change of tables. The card check needs _cardForms filled, so it follows
// the indexes; when it throws, options, notes and the last season have not been renewed yet.
void GameTables::BuildIndexes() {
    _texts.Fill(_spec.spec_localizing);
    _equipment.Fill(_spec.spec_equipment);
    _equipmentGroups.Fill(_spec.spec_equipment);
    _equipmentTypes.Fill(_spec.spec_equipment);
    _equipmentKinds.Fill(_spec.spec_equipment);
    _transcendence.Fill(_spec.spec_transcendence);
    _transcendenceStats.Fill(_spec.spec_transcendence);
    _rates.Fill(_spec.spec_transcendence_grade_rate);
    _smithy.Fill(_spec.spec_smithy);
    _runes.Fill(_spec.spec_rune);
    _mastery.Fill(_spec.spec_elite);
    _skins.Fill(_spec.spec_skin);
    _skinSets.Fill(_spec.spec_skin);
    _skinsOfSets.Fill(_spec.spec_skin);
    _skinGrades.Fill(_spec.spec_skin);
    _skinsOfTypes.Fill(_spec.spec_skin);
    _skinsOfGrades.Fill(_spec.spec_skin);
    _titles.Fill(_spec.spec_title);
    _titlesOfFloors.Fill(_spec.spec_title);
    _cloverSlots.Fill(_spec.spec_clover);
    _cloverLevels.Fill(_spec.spec_clover);
    _cards.Fill(_spec.spec_monster_card);
    _cardForms.Fill(_spec.spec_monster_card);
    _cardGrades.Fill(_spec.spec_monster_card);
    _cardOptions.Fill(_spec.spec_monster_card_option);
    _mateAbilities.Fill(_spec.spec_mate_ability);
    _mateElements.Fill(_spec.spec_mate_element);
    _cages.Fill(_spec.spec_cage);
    _cageOdds.Fill(_spec.spec_cage_probability);
    _mateTasks.Fill(_spec.spec_mate_task_item);
    _products.Fill(_spec.spec_shop);
    _productsOfStore.Fill(_spec.spec_shop);
    _seasons.Fill(_spec.spec_season_pass);
    _seasonEvents.Fill(_spec.spec_season_event);
    _seasonTasks.Fill(_spec.spec_season_event_task);
    _seasonOffers.Fill(_spec.spec_season_event_exchange);
    _boards.Fill(_spec.spec_season_event_board);
    _events.Fill(_spec.spec_biweekly_event);
    _eventGames.Fill(_spec.spec_biweekly_event_minigame);
    _eventDays.Fill(_spec.spec_biweekly_daily_reward);
    _eventPasses.Fill(_spec.spec_biweekly_event_pass);
    _eventShops.Fill(_spec.spec_biweekly_event_shop);
    _eventTexts.Fill(_spec.spec_biweekly_event_localize);

    // Each card finds itself, so a second hit means a duplicate: two rows with 12, 3 and 1 end in
    // "spec_monster_card has 12_3_1 twice".
    for (const auto& card : _spec.spec_monster_card)
        if (_cardForms.All(card.monster_type, card.grade, card.star).size() > 1)
            throw std::runtime_error(
                fmt::format("spec_monster_card has {}_{}_{} twice", card.monster_type, card.grade, card.star));

    // Starting from the built-in values drops options of an earlier table and keeps a default for
    // what the new one leaves out: PET_QUEST_DAILY_RESET_MAX stays 3 unless a row says otherwise.
    _options = builtInOptions;
    for (const auto& option : _spec.spec_option) _options[option.option_id] = option.option_value;
    // A key that is still missing in the new tables is told again.
    _missingOptions.clear();

    _notes = Filter(_spec.spec_note, [](auto& note) { return note.platform == "all" || note.platform == "google"; });
    gemSpecialPackageList = Filter(_spec.spec_shop, [](auto& product) { return product.item_1 == "stage"; });
    // Without the reset a shorter new table would keep the old, higher limit.
    _lastSeason = 0;
    for (const auto& step : _spec.spec_season_pass) _lastSeason = std::max(_lastSeason, step.sorting);
}

int GameTables::GetOptionValue(std::string_view key) const {
    const auto& options = _options.empty() ? builtInOptions : _options;
    if (auto option = options.find(key); option != options.end()) return option->second;
    if (!_missingOptions.contains(key)) {
        // Noted before the event is raised, so a listener that asks for the same key gets 0 and
        // does not start over.
        _missingOptions.emplace(key);
        LogError("没有规格选项键: {}", key);
        OnOptionMissing.Raise(std::string(key));
    }
    return 0;
}

namespace {
// Once in the whole log, since a label may ask in every frame.
void TellMissingText(std::string_view key) {
    static std::set<std::string> told;
    if (told.emplace(key).second) LogWarning("no text named {}", key);
}
}

std::string GameTables::GetText(std::string_view key, SystemLanguage language) const {
    using Text = LocalizedTextControllerSpecData;
    // The order must be that of TextColumn, whose value is the index here.
    static constexpr std::string Text::* columns[] = {&Text::en, &Text::kr,   &Text::de,   &Text::es, &Text::pt,
                                                      &Text::ru, &Text::cn_s, &Text::cn_t, &Text::jp};
    auto row = _texts.First(key);
    if (!row) {
        if (!key.empty() && !_spec.spec_localizing.empty()) TellMissingText(key);
        return std::string(key);
    }

    auto column = Known(language).column;
    const auto& text = row->*columns[static_cast<int>(column)];
    // A blank cell shows the key in English, but stays blank in the other languages.
    return column == TextColumn::en && text.empty() ? std::string(key) : text;
}

GameTables::Rows<EquipmentSpecData> GameTables::GetEquipmentSpecDatas(int eqType, int grade, int weaponClass) const {
    return weaponClass == -1 ? _equipmentTypes.All(eqType, grade) : _equipmentKinds.All(eqType, grade, weaponClass);
}

const RelicsSpecData* GameTables::GetRelicSpecData(int id) const {
    auto row = RowAt(_spec.spec_relics, id);
    if (!row) LogError("relic id : {}", id);
    return row;
}

int GameTables::GetRelicsSpecGradeAllCnt(int grade) const {
    return static_cast<int>(
        std::ranges::count_if(_spec.spec_relics, [=](auto& relic) { return relic.grade <= grade; }));
}

int GameTables::GetRelicsSpecCnt(int grade) const {
    return static_cast<int>(std::ranges::count(_spec.spec_relics, grade, &RelicsSpecData::grade));
}

// The first row above exp is the next level. With need_exp 0, 100 and 300, an exp of 100 gives the
// row of 300, and from 300 on the answer is null.
const CloverSpecData* GameTables::GetCloverNeedExp(CloverSlot slot, int exp) const {
    for (auto level : _cloverSlots.All(SlotColumn(slot)))
        if (level->need_exp > exp) return level;
    return nullptr;
}

// The last row at or below exp wins: with need_exp 0, 100 and 300, both 100 and 299 give the row
// of 100. Below the first row's need it is null.
const CloverSpecData* GameTables::GetExpToCloverSpecData(CloverSlot slot, int exp) const {
    const CloverSpecData* reached = nullptr;
    for (auto level : _cloverSlots.All(SlotColumn(slot)))
        if (level->need_exp <= exp) reached = level;
    return reached;
}

// Collects the speeds of all slots up to this level, each value once. Only the number of speeds is
// compared, so other values in equal number give false.
bool GameTables::LoadGameSpeedList(int cloverLevel) {
    auto before = _gameSpeedList.size();
    _gameSpeedList.clear();
    for (const auto& level : _spec.spec_clover)
        if (level.stat_key == "game_speed" && level.lv <= cloverLevel &&
            !std::ranges::count(_gameSpeedList, level.stat_value))
            _gameSpeedList.push_back(level.stat_value);
    return _gameSpeedList.size() != before;
}

const MonsterCardSpecData* GameTables::GetMonsterCardSpecData(const std::string& typeGradeStar) const {
    int type, grade, star, length = -1;
    // %n is stored only after all three numbers are read and tells how far the text was used.
    // "12_3_1" gives 6, its whole length; "12_3" leaves -1 and "12_3_1x" gives 6 of 7, so neither
    // finds a card.
    std::sscanf(typeGradeStar.c_str(), "%d_%d_%d%n", &type, &grade, &star, &length);
    auto card = length == std::ssize(typeGradeStar) ? _cardForms.First(type, grade, star) : nullptr;
    if (!card) LogError("spec not exist : {}", typeGradeStar);
    return card;
}

const MateElementSpecData* GameTables::GetMateElementSpecDataByType(int elemType) const {
    // The column holds names, so the number is turned into its name first; 0 gives null without a
    // search.
    return elemType ? _mateElements.First(NameOf(static_cast<eMateElemType>(elemType))) : nullptr;
}

WaveSpecData GameTables::GetWaveSpecData(int64_t wave) const {
    if (auto row = RowAt(_spec.spec_wave, wave)) return *row;
    // Clamped before the cast, or a negative wave would become a huge unsigned number.
    auto strength = static_cast<uint64_t>(std::max<int64_t>(wave, 1));
    return {wave, wave, Utils::GetWaveMonsterHp(strength), Utils::GetWaveMonsterDamage(strength)};
}

const WaveRewardSpecData* GameTables::GetWaveReward(int stage) const {
    const auto& map = _spec.spec_wave_reward;
    if (map.empty()) return nullptr;
    // First row whose wave is not below the stage: with rows 10, 20 and 30, stages 11 and 20 both
    // give 20, and 31 gives the last row.
    auto row = std::ranges::lower_bound(map, stage, {}, &WaveRewardSpecData::wave);
    return row == map.end() ? &map.back() : &*row;
}

const WaveRewardSpecData* GameTables::GetWaveRewardPrev(int stage) const {
    const auto& map = _spec.spec_wave_reward;
    auto row = std::ranges::lower_bound(map, stage, {}, &WaveRewardSpecData::wave);
    // With rows 10, 20 and 30, stage 11 gives 10. Stage 5 has nothing before it and 31 lies beyond
    // the table, so both give null.
    return row == map.begin() || row == map.end() ? nullptr : &*(row - 1);
}

std::vector<const ShopSpecData*> GameTables::GetShopTimeProductSpecData(std::string_view productType, int eqBuy1,
                                                                        int eqBuy2, int etcIdx1, int etcIdx2,
                                                                        bool isMatePackTurn) const {
    constexpr int matePack = 33;
    return Filter(_spec.spec_shop, [&](auto& product) {
        int id = product.id;
        return product.live && product.product_type == productType && id != eqBuy1 && id != eqBuy2 && id != etcIdx1 &&
               id != etcIdx2 && (id != matePack || isMatePackTurn);
    });
}

const VipSpecData* GameTables::GetVipSpecData(int vip) const {
    // With 10 levels, 12 becomes 10; level 0 gives null, since rows count from 1.
    return RowAt(_spec.spec_vip, std::min(vip, GetVipSpecDataLength()));
}

GameTables::Rows<SeasonPassSpecData> GameTables::GetSeasonPassSpecDatas(int season) const {
    return _seasons.All(std::min(season, _lastSeason));
}
}
