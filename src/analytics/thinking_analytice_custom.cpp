/*
 * Sends events and player properties to the analytics service. Events go through Track, which
 * first refreshes the common properties from the loaded player, so that each event carries the
 * player's state at that moment; lasting facts go through UserSet, which overwrites, adds or sets
 * once. Without the component's instance both do nothing. OnStarted subscribes to changes of the
 * player, while the rest is called by the game directly. Login, Enter_Game and Logout share the
 * times kept in the save, so their order decides what counts as a new day.
 */
#include "thinking_analytice_custom.h"

#include <unistd.h>

#include "backend/environment.h"
#include "backend/game_configuration.h"
#include "backend/irv_manager.h"
#include "core/dates.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "core/user_configuration.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/equipment_rows.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"
#include "engine/time/game_clock.h"
#include "game_event_manager.h"
#include "player_summary.h"

namespace Orvane {
COMPONENT(ThinkingAnalyticeCustom)

namespace {
DateTime Now() { return GameClock::Get().Date(); }  // of this machine, UTC

// A day of play begins with the first login after midnight.
bool IsDailyFirstLogin(const PlayerData& save) {
    // A stored time that can't be read as a date counts as no login yet, so a fresh save gives
    // true.
    auto lastLogin = Utils::TryConvertStringToDateTime(save.LastLoginTimeStr);
    return !lastLogin || !Utils::IsSameDay(*lastLogin, Now());
}

// Weapons are described by their weaponClass, all other equipment by its equipType. An item
// without a row in the tables goes unreported; item itself must not be null.
void ReportAcquisition(const EquipmentItem* item) {
    auto* row = item->Spec();
    if (!row) return;

    std::string rowId = std::to_string(row->id);
    if (item->equipType == EquipmentItem::eEquipType::Weapon)
        ThinkingAnalyticeCustom::Get_Weapon(rowId, item->Name(), std::string(NameOf(item->weaponClass)));
    else
        ThinkingAnalyticeCustom::Get_Equipment(rowId, item->Name(), std::string(NameOf(item->equipType)));
}
}

void ThinkingAnalyticeCustom::OnCreated() {
    MonoSingleton::OnCreated();
    AnalyticsService& service = OutsideServices::Get().analytics;
    constexpr int appStart = 1, appEnd = 2, appInstall = 32;
    // The flags share no bits, so they combine to 35 and each can still be told apart.
    service.EnableAutomaticEvents(appStart | appEnd | appInstall);
    // Calibration needs the time server, so it is left out when the network is known to be
    // offline. Without an IRVManager it is tried anyway.
    if (auto reach = IRVManager::Instance(); !reach || reach->CurrentNetStatus() != NetStatus::Offline)
        service.CalibrateTime(Environment::Get().timeServer);
    // Starting values, so that events sent before the save is loaded already carry every key.
    // Track later overwrites all but "debug". The VIP level starts at the lowest int, which can't
    // be mistaken for a real level 0.
    _common = {{"debug", false},
               {"current_diamond", 0},
               {"current_coin", 0},
               {"current_level", 0},
               {"current_VIP_level", std::numeric_limits<int>::min()},
               {"current_attack", 0},
               {"current_equip_quality", ""}};
    service.SetCommonProperties(_common);
}

void ThinkingAnalyticeCustom::OnStarted() {
    if (auto events = OrvaneGameEventManager::Instance())
        _abilityLevelUps = events->RegisterEventHandler(
            PlayerEvent::AbilityLevelUp, [](std::shared_ptr<Ability> ability) { Upgrade_Skill(ability.get()); });

    auto player = PlayerDataController::Instance();
    // Without the controller there is nothing to listen to, and only the ability handler above
    // stays bound.
    if (!player) return;
    // A change from 100 to 130 goes out as "increase", 30, 100, 130. The direction stands in the
    // text and not in the sign, for the amounts are unsigned.
    Hear(player->OnItemChange, [](const ItemChange& change) {
        Item_Change(static_cast<int>(change.item), std::string(NameOf(change.item)),
                    change.isGain ? "increase" : "reduce", change.amount, change.before, change.after, change.where);
    });
    Hear(player->OnDailyReward, [](int step, int inARow) { Seven_Day(step, inARow); });
    // This handler and the next ignore the number they are given and read the player's points or
    // level afresh, so the controller must have changed them before it raises the event.
    Hear(player->OnGetVipPoint, [](int) { Vip_Num_Up(); });
    Hear(player->OnVipLevelUp, [](int) { Vip_Up(); });
    Hear(player->OnEquipmentAdded, ReportAcquisition);
    Hear(player->OnEquipmentStrengthened, Equipment_Strengthen);
}

void ThinkingAnalyticeCustom::Track(const char* eventName, const EventParameters& properties) {
    auto self = Instance();
    if (!self) return;
    AnalyticsService& service = OutsideServices::Get().analytics;
    // Until a save is loaded the common properties keep their last values, and the event is still
    // sent.
    if (auto player = PlayerDataController::Instance(); player && player->HasPlayerData()) {
        for (const EventParameters::One& fact :
             {EventParameters::One{"current_diamond", player->GetCurrency(CurrencyType::GEM)},
              {"current_coin", player->GetCurrency(CurrencyType::GOLD)},
              {"current_level", player->GetLevel()},
              {"current_VIP_level", player->GetVipLevel()},
              {"current_attack", GameEventManager::RoleForce()},
              {"current_equip_quality", HighestEquipmentQuality(*player)}})
            self->_common.Set(fact);
        // The service must have the refreshed set before the event below, or the event would carry
        // the state of the one before it.
        service.SetCommonProperties(self->_common);
    }
    service.Track(eventName, properties);
}

// Has the same signature as Track, so a Report can take it as its sender. Each call also raises
// the player's count of finished tasks by one.
void ThinkingAnalyticeCustom::TrackTask(const char* eventName, const EventParameters& properties) {
    Track(eventName, properties);
    UserSet({{"total_task_completed", 1}}, UserSetType::Add);
}

void ThinkingAnalyticeCustom::UserSet(const EventParameters& properties, UserSetType type) {
    if (Instance()) OutsideServices::Get().analytics.SetUser(properties, type);
}

// Needs the player's controller with its save and the MainController to exist, for none of them is
// checked here.
void ThinkingAnalyticeCustom::Login() {
    auto player = PlayerDataController::Instance();
    PlayerData& save = player->GetPlayerData();
    Track("login", {{"is_first_enter", MainController::Instance()->IsNewUser}});
    OutsideServices::Get().analytics.Login(player->UID);

    // last_login_time here is still the previous login, or "0" if there was none, because the save
    // takes the new time further down. player_last_online_time is likewise what the last Logout
    // stored.
    EventParameters facts = {{"player_name", player->NickName},
                             {"player_id", player->UID},
                             {"current_level", player->GetLevel()},
                             {"player_max_stage", player->GetBestStage()},
                             {"current_stage", player->GetStage()},
                             {"last_login_time", save.LastLoginTimeStr.empty() ? "0" : save.LastLoginTimeStr},
                             {"is_recharge", player->GetPayCount() > 0},
                             {"total_recharge", player->GetTotalPayment()},
                             {"country", NameOf(UserConfiguration::Language())},
                             {"platform", "Linux"},
                             {"app_version", fmt::format("v{}({})", AppSettings::version, AppSettings::buildNumber)},
                             {"is_test", false},
                             {"today_rebirth_count", player->GetRebirthCount()},
                             {"today_sprint_count", player->GetRushCount()},
                             {"max_rush_count", player->GetMaxCountOfRushAlready()},
                             {"current_attack", GameEventManager::RoleForce()},
                             {"player_last_online_time", Utils::ConvertSeconds(save.LastOnlineTime)}};
    facts.Add(SummarizeProgress(*player));
    facts.Add(SummarizeBelongings(*player));
    facts.Add({{"current_coin", player->GetCurrency(CurrencyType::GOLD)}, {"map_id", save.CurrentMapID}});
    UserSet(facts);

    // Must come before the save takes the new time, after which the day no longer counts as new.
    // With a last login yesterday at 23:50, one at 00:10 adds a day, and another at 09:00 adds
    // none.
    if (IsDailyFirstLogin(save)) UserSet({{"total_login_day", 1}}, UserSetType::Add);
    save.LastLoginTimeStr = Utils::ConvertDateTimeToString(Now());
    // Sent at each login, but with Once the first value stays. The line after it overwrites, so
    // that property follows the latest login.
    UserSet({{"first_login_time", Now()}}, UserSetType::Once);
    UserSet({{"last_login_time", Now()}});
    UserSet({{"total_login", 1}}, UserSetType::Add);
}

void ThinkingAnalyticeCustom::Register() {
    Track("register", {});
    // Once keeps the device and language of the first registration, even if the player later
    // changes the language.
    UserSet({{"device_id", DeviceId()}, {"language", NameOf(UserConfiguration::Language())}}, UserSetType::Once);
}

void ThinkingAnalyticeCustom::Enter_Game() {
    auto player = PlayerDataController::Instance();
    const PlayerData& save = player->GetPlayerData();
    // The day is judged by the time that Login moves, so this is true only if no Login has run yet
    // today.
    Track("enter_game", {{"is_daily_first_enter", IsDailyFirstLogin(save)},
                         {"current_stage", player->GetStage()},
                         {"current_relic_piece", std::ssize(save.relicsDataSet.relicDatas)}});
}

void ThinkingAnalyticeCustom::Logout() {
    auto self = Instance();
    if (!self) return;
    int time = static_cast<int>(GameClock::Get().RealNow());
    // The first call counts from the start of the game, later ones from the call before. Calls at
    // 600 and 1500 seconds add 600 and then 900, together the 1500 that have passed.
    int session = self->_lastLogoutTime < 0 ? time : time - self->_lastLogoutTime;
    UserSet({{"total_play_time", session}}, UserSetType::Add);
    self->_lastLogoutTime = time;
    self->UserSetDeviceRam();

    auto player = PlayerDataController::Instance();
    // Play time and memory are reported even without a save; everything below reads or writes it.
    if (!player || !player->HasPlayerData()) return;
    PlayerData& save = player->GetPlayerData();
    EventParameters facts = {{"current_level", player->GetLevel()},
                             {"current_stage", player->GetStage()},
                             {"current_diamond", player->GetCurrency(CurrencyType::GEM)},
                             {"player_last_online_time", Utils::ConvertSeconds(session)},
                             {"current_VIP_level", player->GetVipLevel()}};
    facts.Add(SummarizeProgress(*player));
    facts.Add({{"current_coin", player->GetCurrency(CurrencyType::GOLD)}, {"map_id", save.CurrentMapID}});
    UserSet(facts);
    save.LastOnlineTime = session;
    // The record is measured in seconds since the start, not since the last call. With 1200
    // stored, a time of 900 ends here, while 1500 is saved and reported.
    if (save.MaxOnlineTime >= time) return;
    save.MaxOnlineTime = time;
    UserSet({{"max_online_time", Utils::ConvertSeconds(time)}});
}

// Takes the first size that is not below the given amount, so the list must stay ascending. 1400
// MB is more than 1024 but within 1536, which gives the class of 1.5. Anything above 32768 MB fits
// no class.
std::string MemoryClass(int megabytes) {
    for (float size : {1.f, 1.5f, 2.f, 2.5f, 3.f, 3.5f, 4.f, 6.f, 8.f, 10.f, 12.f, 14.f, 16.f, 24.f, 32.f})
        if (size * 1024 >= static_cast<float>(megabytes)) return fmt::format("{}G", size);
    return "";
}

void ThinkingAnalyticeCustom::UserSetDeviceRam() {
    // Pages are divided by 1024 before the multiplication, which keeps the product small and costs
    // a little precision. A million pages of 4096 bytes become 976, then 3997696 KB-sized units of
    // bytes, and at last 3904 MB.
    std::string size = MemoryClass(static_cast<int>(sysconf(_SC_PHYS_PAGES) / 1024 * sysconf(_SC_PAGESIZE) / 1024));
    // Logout comes here on each return to the game, yet the class is sent once in the component's
    // life. An amount without a class is not marked as told.
    if (_memoryTold || size.empty()) return;
    _memoryTold = true;
    UserSet({{"device_ram", size}});
}

void ThinkingAnalyticeCustom::Level_Up() {
    Track("level_up", {{"level_after", PlayerDataController::Instance()->GetLevel()}});
}

void ThinkingAnalyticeCustom::Map_Progress(int id, DateTime startTime) {
    Track("map_progress", {{"map_id", id}, {"current_StartTime", startTime}, {"current_EndTime", Now()}});
    // Finishing the first map again sends the event again, but Once leaves the date of the first
    // time.
    if (id == 1) UserSet({{"first_completed_map1", Now()}}, UserSetType::Once);
}

void ThinkingAnalyticeCustom::Stage_Progress() {
    Track("stage_progress", {{"stage_id", PlayerDataController::Instance()->GetStage()}});
}

// The analytics event goes out on every call and carries the player's current stage, whatever
// number its name holds. The milestones service gets it once, as the flag in the settings store
// shows.
void ThinkingAnalyticeCustom::StageMilestone(const char* eventName, const char* property) {
    Track(eventName, {{property, PlayerDataController::Instance()->GetStage()}});
    // Without an instance Track has sent nothing, so the milestone must not be marked as done
    // either. The event's name is also the key of the flag, and a new name would report the
    // milestone again.
    if (!Instance() || SettingsStore().GetInt(eventName)) return;
    OutsideServices::Get().milestones.LogEvent(eventName);
    SettingsStore().SetInt(eventName, 1);
}

void ThinkingAnalyticeCustom::Tutorial_Complete_Trigger(TATutorialType name) {
    Track("tutorial_complete", {{"tutorial_name", NameOf(name)}});
}

// Shared by both payment events, so that they can be compared field by field. is_first_pay holds
// only while no payment is counted, so the events have to be sent before the count goes up.
static EventParameters Payment(const std::string& orderId, float payAmount, const std::string& payReason) {
    auto player = PlayerDataController::Instance();
    return {{"order_id", orderId},
            {"pay_amount", payAmount},
            {"pay_reason", payReason},
            {"is_first_pay", player->GetPayCount() == 0},
            {"map_id", player->GetPlayerData().CurrentMapID},
            {"current_stage", player->GetStage()}};
}

void ThinkingAnalyticeCustom::Recharge(const Text& orderId, float payAmount, const Text& payReason) {
    Track("recharge", Payment(orderId, payAmount, payReason));
}

void ThinkingAnalyticeCustom::Recharge_Success(const Text& orderId, float payAmount, const Text& payReason) {
    Track("recharge_success", Payment(orderId, payAmount, payReason));
    // After payments of 5 and 10 the total is 15, the first amount stays 5, and the last time is
    // that of the second.
    UserSet({{"total_recharge_money", payAmount}}, UserSetType::Add);
    UserSet({{"first_recharge_money", payAmount}, {"first_recharge_time", Now()}}, UserSetType::Once);
    UserSet({{"last_recharge_time", Now()}});
}

void ThinkingAnalyticeCustom::Draw_Reward(DrawType name, int num) {
    UserSet({{NameOf(name), 1}});
    UserSet({{"draw_total", num}}, UserSetType::Add);
}

void ThinkingAnalyticeCustom::Vip_Num_Up() {
    Track("VIP_num_after", {{"VIP_num_after", PlayerDataController::Instance()->GetVipPoint()}});
}

void ThinkingAnalyticeCustom::Vip_Up() {
    Track("VIP_level_after", {{"VIP_level_after", PlayerDataController::Instance()->GetVipLevel()}});
}

void ThinkingAnalyticeCustom::Equipment_Strengthen(const EquipmentItem* eq, EqChangeType type) {
    auto* row = eq ? eq->Spec() : nullptr;
    if (!row) return;

    // Any change other than Level or Grade is read as a change of stars. The item must already
    // hold its new value, since the one before is taken as one less: a star of 3 is sent as 2 to
    // 3.
    int after = type == EqChangeType::Level ? eq->level : type == EqChangeType::Grade ? eq->grade : eq->star;
    bool isWeapon = eq->equipType == EquipmentItem::eEquipType::Weapon;
    // The prefix makes the keys differ by kind, as in "weapon_id" and "equipment_id", to match the
    // event chosen below.
    std::string prefix = isWeapon ? "weapon_" : "equipment_";
    Track(isWeapon ? "weapon_strengthen" : "equipment_strengthen",
          {{prefix + "id", row->id},
           {prefix + "name", eq->Name()},
           {prefix + "type", isWeapon ? NameOf(eq->weaponClass) : NameOf(eq->equipType)},
           {prefix + "level_before", after - 1},
           {prefix + "level_after", after},
           {"strengthen_type", NameOf(type)}});
}

// To be called after the level has gone up by one: an ability now at level 5 is reported as going
// from 4 to 5.
void ThinkingAnalyticeCustom::Upgrade_Skill(const Ability* ability) {
    if (!ability) return;
    Track("upgrade_skill", {{"skill_id", std::to_string(ability->id)},
                            {"skill_name", ability->Name()},
                            {"skill_level_before", ability->level - 1},
                            {"skill_level_after", ability->level}});
}
}
