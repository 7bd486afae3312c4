#include "event_manager.h"

#include <typeindex>

#include "engine/base/log.h"
#include "engine/scene/prefab.h"
#include "weapon_class.h"

namespace Orvane {
enum class SpecialPackageType;
struct Ability;
struct EquipmentItem;
struct Mission;
struct Rune;

COMPONENT(OrvaneGameEventManager)

namespace {
using Types = std::vector<std::type_index>;

const Types* ArgumentsOf(std::string_view event) {
    static const auto declared = [] {
        std::map<std::string_view, Types> all;
        auto add = [&](std::initializer_list<OrvaneGameEventManager::EventId> events, Types types) {
            for (auto event : events) all[event.name] = types;
        };
        using enum TriggerEvent;
        add({MateEvent::EquipMate, MateEvent::RefreshMate, RoleActionEvent::Attack, RoleActionEvent::Ability,
             RoleActionEvent::Hit, WaveEvent::WaveStart, WaveEvent::WaveEnd, UIEvent::BottomTab, FirstEnterStage,
             DialogueEnd, FirstEquipEquipment, DungeonFail, MissionComplete, RoleLevelUp, MiddleBossKillCount,
             FirstAcquireEquipment, ReturningCount},
            {typeid(int)});
        add({UIEvent::Navigate, EncounterBoss, FirstCurrencyAcquisition}, {typeid(std::string)});
        add({WorldEvent::UpdateLock, WorldEvent::UpdateUnlock, UIEvent::BossJump, UnlockShop, UnlockMate,
             UnlockMonsterCard, UnlockClover, FirstGetTitle, SpecialPacakgeEvent::Update},
            {});
        add({UIEvent::UpdateMission}, {typeid(std::shared_ptr<Mission>)});
        add({PlayerEvent::AbilityLevelUp}, {typeid(std::shared_ptr<Ability>)});
        add({PlayerEvent::RuneUnlocked}, {typeid(std::shared_ptr<Rune>)});
        add({WeaponProficiencyLevelUp}, {typeid(eWeaponClass), typeid(int)});
        add({GatherSameGradeEquipment}, {typeid(std::shared_ptr<EquipmentItem>)});
        add({SpecialPacakgeEvent::Enroll}, {typeid(SpecialPackageType)});
        return all;
    }();
    auto found = declared.find(event);
    return found == declared.end() ? nullptr : &found->second;
}

bool IsAsDeclared(std::string_view event, const OrvaneGameEventManager::EventData& data) {
    const Types* types = ArgumentsOf(event);
    if (!types) {
        LogError("[EventManager] Event Id does not exists in the data types dictionary, eventId: {}", event);
        return false;
    }
    if (types->size() != data.size()) {
        LogError(
            "[EventManager] Number of data items does not match number of types the event is expecting, eventId: {} "
            "({} came, {} expected)",
            event, data.size(), types->size());
        return false;
    }
    for (size_t i = 0; i < data.size(); ++i) {
        if (!data[i].has_value() || data[i].type() == (*types)[i]) continue;
        LogError("[EventManager] Mismatched data type for event, eventId: {} ({} came, {} expected)", event,
                 data[i].type().name(), (*types)[i].name());
        return false;
    }
    return true;
}
}

void OrvaneGameEventManager::Listeners::DropLeavers() {
    if (!walks) std::erase_if(entries, [](auto& entry) { return !entry->active || entry->leaves; });
}

Subscription OrvaneGameEventManager::Join(EventId event, Handler handler) {
    auto& listeners = _listeners[std::string(event.name)];
    listeners.DropLeavers();
    auto entry = std::make_shared<Entry>(Entry{.handler = std::move(handler)});
    listeners.entries.push_back(entry);
    return Subscription(std::shared_ptr<bool>(entry, &entry->active));
}

void OrvaneGameEventManager::UnRegisterEventHandler(EventId event, Subscription& handler) {
    auto active = handler.Release();
    auto& listeners = _listeners[std::string(event.name)];
    for (auto& entry : listeners.entries)
        if (&entry->active == active.get()) entry->leaves = true;
    listeners.DropLeavers();
}

void OrvaneGameEventManager::Send(EventId event, EventData data) {
    auto found = _listeners.find(event.name);
    if (found == _listeners.end() || !IsAsDeclared(event.name, data)) return;
    if (!_isRunning) {
        _early.emplace_back(event.name, std::move(data));
        return;
    }
    auto& [entries, walks] = found->second;
    ++walks;
    for (size_t i = 0; i < entries.size(); ++i) {
        auto entry = entries[i];
        if (!entry->active) continue;
        try {
            entry->handler(data);
        } catch (...) {
            ReportFailure(std::current_exception(), event.name);
        }
    }
    --walks;
    found->second.DropLeavers();
}

void OrvaneGameEventManager::OnFrame() {
    if (std::exchange(_isRunning, true)) return;
    for (auto& [event, data] : std::exchange(_early, {})) Send(event, std::move(data));
}
}
