// The event bus, which delivers events by name: battle, rewards and the save send, missions, triggers, the tutorial and
// screens listen.
//
//   _heard = events->RegisterEventHandler(TriggerEvent::RoleLevelUp, [this](int level) { Praise(level); });
//   OrvaneGameEventManager::SendEvent(TriggerEvent::RoleLevelUp, level);
//
// The source file lists the arguments of each event. One that is sent with others is logged and heard by nobody.
// Whole numbers of any width travel as int, records as the shared_ptr in which their list holds them.
#pragma once
#include <any>
#include <climits>
#include <map>
#include <utility>

#include "engine/base/enum_names.h"
#include "engine/base/fields.h"
#include "mono_singleton.h"

namespace Orvane {

enum class MateEvent { EquipMate, RefreshMate };
enum class RoleActionEvent { Attack, Ability, Hit };
enum class WaveEvent { WaveStart, WaveEnd };
enum class WorldEvent { UpdateLock, UpdateUnlock };
enum class UIEvent { BottomTab, UpdateMission, Navigate, BossJump };
enum class PlayerEvent { AbilityLevelUp, RuneUnlocked };
enum class SpecialPacakgeEvent { Enroll, Update };
enum class TriggerEvent {  // what the table of triggers waits for, by these names
    FirstEnterStage,       // the new highest stage
    WeaponProficiencyLevelUp,
    DialogueEnd,          // group of the dialogue
    FirstEquipEquipment,  // id of the item
    DungeonFail,          // how many waves were lost so far
    MissionComplete,      // step of the mission
    RoleLevelUp,          // the new level
    MiddleBossKillCount,
    FirstAcquireEquipment,  // id of the item
    ReturningCount,
    EncounterBoss,             // its name
    FirstCurrencyAcquisition,  // "scroll"
    UnlockShop,
    GatherSameGradeEquipment,
    UnlockMate,
    UnlockMonsterCard,
    UnlockClover,
    FirstGetTitle
};

class OrvaneGameEventManager : public MonoSingleton<OrvaneGameEventManager> {
public:
    struct EventId {
        template <class Family>
            requires std::is_enum_v<Family>
        EventId(Family event) : name(NameOf(event)) {}
        template <std::convertible_to<std::string_view> Text> EventId(const Text& name) : name(name) {}
        std::string_view name;
    };
    using EventData = std::vector<std::any>;

    // The handler takes the event's arguments, or the first of them, or all as EventData. It is called as long as the
    // subscription is held, also in a walk that began before it.
    template <class Call> [[nodiscard]] Subscription RegisterEventHandler(EventId event, Call handler) {
        return Join(event, Taking(std::function(std::move(handler))));
    }
    // Takes a handler off by hand: a walk that is under way still calls it.
    void UnRegisterEventHandler(EventId event, Subscription& handler);

    // What is sent before the first frame is heard in it. Without a game nobody hears.
    template <class... Values> static void SendEvent(EventId event, const Values&... values) {
        if (auto events = Instance()) events->Send(event, {Packed(values)...});
    }

protected:
    void OnFrame() override;

private:
    using Handler = std::function<void(const EventData&)>;
    struct Entry {
        bool active = true;
        bool leaves = false;
        Handler handler;
    };
    struct Listeners {
        std::vector<std::shared_ptr<Entry>> entries;
        int walks = 0;
        void DropLeavers();
    };

    Subscription Join(EventId event, Handler handler);
    void Send(EventId event, EventData data);

    static std::any Packed(const char* text) { return std::string(text); }
    template <class T> static std::any Packed(const T& value) {
        if constexpr (std::integral<T> && !std::same_as<T, bool>)
            return std::in_range<int>(value) ? static_cast<int>(value) : value > 0 ? INT_MAX : INT_MIN;
        else
            return value;
    }
    template <class T> static T Unpacked(const EventData& data, size_t place) {
        return place < data.size() && data[place].has_value() ? std::any_cast<T>(data[place]) : T();
    }
    static Handler Taking(std::function<void(const EventData&)> handler) { return handler; }
    template <class... Args> static Handler Taking(std::function<void(Args...)> handler) {
        return [handler = std::move(handler)](const EventData& data) {
            [&]<size_t... place>(std::index_sequence<place...>) {
                handler(Unpacked<std::decay_t<Args>>(data, place)...);
            }(std::index_sequence_for<Args...>());
        };
    }

    std::map<std::string, Listeners, std::less<>> _listeners;
    std::vector<std::pair<std::string, EventData>> _early;
    bool _isRunning = false;
    FIELDS()
};
}
