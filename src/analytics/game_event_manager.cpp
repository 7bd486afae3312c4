/*
 * Turns what happens in the game into analytics events and attribution tokens. An event method
 * gathers its parameters, joins them with shared facts through OfDevice, Common or WithStats, and
 * ends in Bare, which hands them to OrvaneGameEvent; the dungeon start and end events use a second
 * set of facts with lower-case names. OnStarted subscribes to the player's signals and checks
 * retention, while KeepReporting sends the button counts at intervals. Since EventParameters keeps
 * the first value of a name, the order of joining decides who wins.
 */
#include "game_event_manager.h"

#include "abilities/ability_formulas.h"
#include "core/dates.h"
#include "core/main_controller.h"
#include "core/timer.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/base/enum_names.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"
#include "orvane_game_event.h"
#include "outside_services.h"
#include "stats/role_stat_system.h"

namespace Orvane {
COMPONENT(GameEventManager)
using eEquipType = EquipmentItem::eEquipType;

// Until this holds, the role's stats cannot be read; methods that need them leave them out or give
// 0.
static bool IsInitialized() {
    auto main = MainController::Instance();
    return main && main->Initialized;
}

// Gives 0 when no title is selected.
static int MasterDungeonWeaponClass() {
    auto main = MainController::Instance();
    auto* title = main ? main->session._sellectedDungeonMasterTitleSpec : nullptr;
    return title ? title->weapon_class : 0;
}

int64_t GameEventManager::RoleForce() {
    return IsInitialized() ? MainController::Instance()->GetRoleStatSystem().GetRoleForce() : 0;
}

void GameEventManager::Bare(const char* name, const EventParameters& parameters) {
    OrvaneGameEvent::Event(parameters, name);
}

void GameEventManager::OfDevice(const char* name, const EventParameters& parameters) {
    // Added first, so a caller cannot replace the time or the device under these names.
    EventParameters all = {{"CURRENT_TIME", Timer::TimeString()}, {"DEVICE_INFO", DeviceId()}};
    all.Add(parameters);
    Bare(name, all);
}

void GameEventManager::Common(const char* name, const EventParameters& parameters) {
    EventParameters all = GetCommonParametersDic();
    all.Add(parameters);
    Bare(name, all);
}

void GameEventManager::WithStats(const char* name, const EventParameters& parameters) {
    // The caller's values come before the stats and win over them; Common then puts its own facts
    // before both.
    EventParameters all = parameters;
    all.Add(GetStatsDic());
    Common(name, all);
}

EventParameters GameEventManager::GetCommonParametersDic() {
    auto player = PlayerDataController::Instance();
    // Without player data the set is empty, and Common still sends the event with the caller's
    // parameters alone.
    if (!player || !player->HasPlayerData()) return {};
    const auto& profile = player->GetPlayerData().profile;
    auto mission = player->GetCurrentMission();
    EventParameters facts = {{"ID", player->UID},
                             {"TOTAL_PLAY_TIME", player->GetGamePlayData().playtime / 60},
                             {"CURRENT_TIME", Timer::TimeString()},
                             {"DEVICE_INFO", DeviceId()},
                             {"ROLE_LEVEL", player->GetLevel()},
                             {"BEST_STAGE", player->GetBestStage()},
                             {"MISISON_STEP", mission ? mission->step : 0},
                             {"GOLD", player->GetCurrency(CurrencyType::GOLD)},
                             {"JEWEL", player->GetCurrency(CurrencyType::GEM)},
                             {"VISIT_COUNT", profile.dayCount},
                             {"PAYMENT_COUNT", profile.payCount},
                             {"PAYMENT_AMOUNT", profile.totalPayment}};
    // Left out rather than sent as 0 while the role is not ready, so that a missing power is not
    // taken for a real one.
    if (IsInitialized()) facts.Add({"STAT_POWER", RoleForce()});
    for (int hand : {0, 1})
        if (auto weapon = player->GetEquipmentInventory().GetEquipment(eEquipType::Weapon, hand))
            facts.Add({fmt::format("EQ_WEAPON_TYPE_{}", hand + 1), NameOf(weapon->weaponClass)});
    // Counts the equipped mates from 1, so two of them give EQ_FAIRY_1 and EQ_FAIRY_2.
    int place = 0;
    for (const auto& mate : player->GetCurrentEquippedMateDatas())
        facts.Add({fmt::format("EQ_FAIRY_{}", ++place), mate->Name()});
    return facts;
}

// The facts for DUNGEON_START and DUNGEON_END. Many repeat those of GetCommonParametersDic under
// other names, so a change to one set does not reach the other.
EventParameters GameEventManager::GetNewCommonParametersDic() {
    auto player = PlayerDataController::Instance();
    if (!player || !player->HasPlayerData()) return {};
    const auto& profile = player->GetPlayerData().profile;
    EventParameters facts = {{"user_id", player->UID},
                             {"pay_count", profile.payCount},
                             {"pay_amount", profile.totalPayment},
                             {"total_play_time", player->GetGamePlayData().playtime / 60},
                             {"daily_visit_count", profile.dayCount}};
    if (auto lastDay = Utils::TryConvertStringToDateTime(profile.lastDay)) {
        auto sinceJoin = *lastDay - player->SignUpDate;
        // Whole days from sign-up to the stored last day, not to now, cut down: 47 hours give 1.
        // If the stored text is no date, the key is missing.
        facts.Add({"since_join_date", std::chrono::duration_cast<std::chrono::days>(sinceJoin).count()});
    }
    facts.Add({{"user_level", player->GetLevel()}, {"total_session_count", profile.sessionCount}});
    if (IsInitialized()) facts.Add({"user_power", RoleForce()});
    facts.Add({{"best_stage", player->GetBestStage()},
               {"current_stage", player->GetStage()},
               {"vip_level", player->GetVipLevel()},
               {"current_hard_currency", player->GetCurrency(CurrencyType::GEM)}});
    return facts;
}

EventParameters GameEventManager::GetStatsDic() {
    if (!IsInitialized()) return {};
    // The ability's critical values and the weapon swap time come from Utils, the others from this
    // one copy of the stats.
    const Stat stat = MainController::Instance()->GetRoleStatSystem().IndependentStat();
    return {{"STAT_ATTCK_DAMAGE", static_cast<float>(stat.attack_damage)},
            {"STAT_ATTACK_SPEED", stat.attack_speed},
            {"STAT_DEFENSE", static_cast<float>(stat.defense)},
            {"STAT_HP", static_cast<float>(stat.hp)},
            {"STAT_HP_RECOVER_RATE", stat.hp_recover_rate},
            {"STAT_CRITICAL_RATE", stat.critical_rate},
            {"STAT_CRITICAL_POWER", stat.critical_power},
            {"STAT_ABILITY_CRITICAL_RATE", Utils::GetAbilityCriticalRate()},
            {"STAT_ABILITY_CRITICAL_POWER", Utils::GetAbilityCriticalDamage()},
            {"STAT_ABILITY_DAMAGE", stat.ability_damage},
            {"STAT_ABILITY_COOLTIME", stat.ability_cooltime_reduce},
            {"STAT_WEAPON_CHANGE_COOLTIME", Utils::GetSwapCoolTime()},
            {"STAT_MOVE_SPEED", stat.move_speed}};
}

void GameEventManager::FirstLogin() {
    auto player = PlayerDataController::Instance();
    // Sent bare, with an empty ID if there is no player, so it does not depend on loaded player
    // data.
    Bare("FIRST_LOGIN",
         {{"ID", player ? player->UID : ""}, {"CURRENT_TIME", Timer::TimeString()}, {"DEVICE_INFO", DeviceId()}});
}

// These names are what the reports carry, and some differ from the enum: Eq is "equipment", Stone
// "jewel", Relics "scroll". A type not listed gives an empty name.
std::string GameEventManager::DungeonName(eStageType type) {
    switch (type) {
        case eStageType::Gold:
            return "gold";
        case eStageType::Eq:
            return "equipment";
        case eStageType::Stone:
            return "jewel";
        case eStageType::Relics:
            return "scroll";
        case eStageType::Master:
            // Read from the title selected now, so the event must be sent while the selection
            // stands; without one the name is "master_0".
            return fmt::format("master_{}", MasterDungeonWeaponClass());
        default:
            return "";
    }
}

void GameEventManager::EnterDungeon(eStageType type, int number) {
    Common("ENTER_DUNGEON", {{"DUNGEON_TYPE", DungeonName(type)}, {"DUNGEON_NUMBER", number}});
}

void GameEventManager::ExitDungeon(eStageType type, int number, const Text& dungeonResult) {
    Common("EXIT_DUNGEON",
           {{"DUNGEON_TYPE", DungeonName(type)}, {"DUNGEON_NUMBER", number}, {"PLAY_RESULT", dungeonResult}});
}

void GameEventManager::DUNGEON_START(eStageType dungeonType, int level, const Text& ad) {
    LogInfo("<color=yellow>DUNGEON_START :: {}, {}</color>", DungeonName(dungeonType), level);
    EventParameters all = GetNewCommonParametersDic();
    // The level goes out as text here, while ENTER_DUNGEON sends its number as it is.
    all.Add({{"at", DungeonName(dungeonType)}, {"level", std::to_string(level)}, {"ad", ad}});
    Bare("DUNGEON_START", all);
}

void GameEventManager::DUNGEON_END(eStageType dungeonType, int level, const Text& type, const Text& ad) {
    LogInfo("<color=yellow>DUNGEON_END :: {}, {}</color>", DungeonName(dungeonType), level);
    EventParameters all = GetNewCommonParametersDic();
    all.Add({{"at", DungeonName(dungeonType)}, {"level", std::to_string(level)}, {"type", type}, {"ad", ad}});

    struct Place {
        const char* key;
        eEquipType type;
        int hand = 0;
    };

    // Only the second weapon names a hand; the other places use hand 0.
    for (auto [key, type, hand] : {Place{"equip_weapon_1", eEquipType::Weapon},
                                   {"equip_weapon_2", eEquipType::Weapon, 1},
                                   {"equip_helmet", eEquipType::Helmet},
                                   {"equip_armor", eEquipType::Armor},
                                   {"equip_shoes", eEquipType::Shoes},
                                   {"equip_necklace", eEquipType::Neckless},
                                   {"equip_ring", eEquipType::Rings}}) {
        auto player = PlayerDataController::Instance();
        auto item = player ? player->GetEquipmentInventory().GetEquipment(type, hand) : nullptr;
        // An item with id 12, grade 3 and level 40 gives its class name followed by "_12_3_40". An
        // empty place sends the text "null", so the event carries the same keys whatever is worn.
        all.Add({key, item ? fmt::format("{}_{}_{}_{}", NameOf(item->weaponClass), item->id, item->grade, item->level)
                           : "null"});
    }
    Bare("DUNGEON_END", all);
}

void GameEventManager::GetJewel(const Text& acquisitionFrom, uint64_t amount, const Text& category) {
    auto tables = SpecDataController::Instance();
    // The option set to 1 silences this event; without the tables it is sent.
    if (tables && tables->GetOptionValue("MISSION_CLEAR_BLOCKING") == 1) return;
    Common("GET_JEWEL",
           {{"ACQUISITION_ROUTE", acquisitionFrom}, {"ACQUISITION_QUANTITY", amount}, {"CATEGORY", category}});
}

// One product sells the pass of every two weeks: the report says which it was.
void GameEventManager::InAppPurchase(const Text& purchaseId) {
    auto player = PlayerDataController::Instance();
    int event = player ? player->GetBiweeklyEventDataSet()._id : 0;
    bool isOfEvent = event > 0 && purchaseId.find("biweekly") != purchaseId.npos;
    // With event 7, "biweekly_pass" is reported as "biweekly_pass_by_7". Other products, or an
    // event id of 0, leave the purchase id as it is.
    Text reported = isOfEvent ? fmt::format("{}_by_{}", purchaseId, event) : purchaseId;
    LogInfo("#### GetPurchaseID :: {}", reported);
    Common("IN_APP_PURCHASE_SUCCESS", {{"PURCHASE_ID", reported}});
}

void GameEventManager::BUTTON_CLICKED_MIN() {
    auto events = Instance();
    // Two minutes without a press send nothing.
    if (!events || events->buttonInteractionData.datas.empty()) return;
    // The counts are taken out and reset in one step, so a press is reported once and the next
    // event starts from zero.
    Common("BUTTON_CLICKED_MIN", {{"JSON", ToJson(std::exchange(events->buttonInteractionData, {}))}});
}

void GameEventManager::AdjustCustomEvent::Token::operator()() const {
    // Tokens are dropped, not kept for later, while there is no manager.
    if (Instance()) OutsideServices::Get().attribution.TrackEvent(token);
}

// Sends a token once, at the first check made at least the given time after the stored start. Both
// retention checks share that start but keep their own sent mark, so a player who returns only
// after 8 days sends both in the same run.
static void CheckRetention(const char* token, const char* sentKey, std::chrono::hours after) {
    constexpr const char* startKey = "sign_up_date_time";
    auto& settings = SettingsStore();
    if (settings.GetInt(sentKey) == 1) return;

    auto start = Utils::TryConvertStringToDateTime(settings.GetText(startKey));
    // A missing or unreadable start is set to now, and the check ends there: the first run can
    // send nothing.
    if (!start) settings.SetText(startKey, Timer::TimeString());
    if (!start || Timer::Time() - *start < after) return;

    GameEventManager::AdjustCustomEvent::Token{token}();
    // Marked in the settings so that later runs stop at the top.
    settings.SetInt(sentKey, 1);
}

void GameEventManager::AdjustCustomEvent::D1Retention() {
    CheckRetention("r4tq0m", "d1_event", std::chrono::hours(24));
}

void GameEventManager::AdjustCustomEvent::D7Retention() {
    CheckRetention("zb7hwe", "d7_event", std::chrono::hours(168));
}

void GameEventManager::OnStarted() {
    // Subscribes before the session and retention tokens are sent.
    HearPlayer();
    if (auto tables = SpecDataController::Instance())
        Hear(tables->OnOptionMissing, [](const std::string& key) { SPEC_OPTION_NULL(key); });
    AdjustCustomEvent::Session();
    AdjustCustomEvent::D1Retention();
    AdjustCustomEvent::D7Retention();
}

void GameEventManager::OnPause(bool paused) {
    // Coming back counts as a new session for attribution even before the game is ready; the
    // game's own events wait for that.
    if (!paused) AdjustCustomEvent::Session();
    if (IsInitialized()) paused ? LoseFocus() : SessionStart();
}

// Call it only once the player's data is there: KeepReporting reads it without a check.
void GameEventManager::UpdateAppEventSystem() {
    life.Start([this] { return KeepReporting(); });
}

Routine GameEventManager::KeepReporting() {
    const auto& training = PlayerDataController::Instance()->GetPlayerData().reinforceDataSet;
    // The training levels are reported once, when the routine starts, and are not repeated in the
    // loop.
    TRAINING_INFO(std::to_string(training.attack_damage.obscuredLevel), std::to_string(training.hp.obscuredLevel),
                  std::to_string(training.hp_recover_rate.obscuredLevel));
    for (;;) {
        // The wait comes first, so the first button report follows two minutes after the start. It
        // counts real seconds.
        co_await RealSeconds(120);
        BUTTON_CLICKED_MIN();
    }
}

void GameEventManager::HearPlayer() {
    auto player = PlayerDataController::Instance();
    // Without a player controller at this moment none of the signals below are heard.
    if (!player) return;
    Hear(player->OnMilestone, [](Milestone reached) {
        using To = AdjustCustomEvent;
        // The milestone's number is the index, so 0 sends Level3 and 8 sends ShopOpen. The order
        // must match the enum, and a new milestone needs its token here, or the lookup reads past
        // the end.
        constexpr To::Token tokens[] = {To::Level3,        To::Level5,        To::Level6,        To::StageClear200,
                                        To::StageClear400, To::StageClear600, To::StageClear800, To::StageClear1000,
                                        To::ShopOpen,      To::RoyalUser};  // by Milestone
        tokens[static_cast<int>(reached)]();
    });
    // The new stage itself is not passed on.
    Hear(player->OnNewBestStage, [](uint64_t) { UpdateBestStage(); });
    Hear(player->OnMissionRewarded, [] { MissionComplete(); });
    Hear(player->OnNewDay, [] { WeaponInfo(); });
    Hear(player->OnGetJewel, [](const GemChange& gems) { GetJewel(gems.where, gems.amount, gems.category); });
    Hear(player->OnUseJewel,
         [](const GemChange& gems) { UseJewel(gems.where, gems.detail, gems.amount, gems.category); });
}
}
