// The fixture for offers: a game in which they come, and no monster does.
#pragma once
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "played_game.h"
#include "rewards/special_package_system.h"

namespace Orvane {

class OfferedPlayer : public PlayedGame {
protected:
    OfferedPlayer() { withGemOffers = true; }

    void ComeBackAfter(std::chrono::seconds time) {
        Save().Save();
        PlayFor(.1);
        options.date = GameClock::Get().Date() + time;
        StartWithoutMonsters();
    }

    // Beside those that run, as older saves have them.
    static void Offer(SpecialPackageType type) {
        auto running = std::exchange(System().CurrentActivated, {});
        OrvaneGameEventManager::SendEvent(SpecialPacakgeEvent::Enroll, type);
        std::ranges::move(System().CurrentActivated, std::back_inserter(running));
        System().CurrentActivated = std::move(running);
        PlayFor(.5);
    }

    static SpecialPackageSystem& System() { return MainController::Instance()->GetSpecialPackageSystem(); }
    static size_t Keys() { return FindAll("specialPackageGroupTransform/_button").size(); }
    static bool IsOffering() { return DialogManager::IsOpened(DialogType::DialogSpecialPackage); }
};
}
