#include "special_package_team.h"

#include "core/event_manager.h"
#include "core/main_controller.h"
#include "engine/time/waiting.h"
#include "engine/ui/curtain.h"
#include "rewards/special_package_system.h"

namespace Orvane {
COMPONENT(SpecialPackageTeam)

void SpecialPackageTeam::OnEnabled() {
    if (auto events = OrvaneGameEventManager::Instance())
        HearWhileEnabled(events->RegisterEventHandler(SpecialPacakgeEvent::Update, [this] { UpdateButtons(); }));
    enabled.Start([&] { return KeepUpToDate(); });
}

// Several times a second, so that the clocks leave none out.
Routine SpecialPackageTeam::KeepUpToDate() {
    constexpr float seconds = .25f;
    for (;;) {
        UpdateButtons();
        co_await RealSeconds(seconds);
    }
}

void SpecialPackageTeam::UpdateButtons() {
    auto main = MainController::Instance();
    if (!main || !main->Initialized) return;

    SpecialPackageSystem& system = main->GetSpecialPackageSystem();
    system.ActiveExpiredCheck();
    SpecialPackageSystem::Histories running = system.CurrentActivated;
    std::ranges::stable_sort(running, std::greater(), &SpecialPackageSystem::History::elapsedTime);

    for (const auto& key : spawned) {
        if (std::erase(running, key->BindedData) > 0) {
            if (key->RefreshUI()) MarkChanged();
        } else {
            key->GetNode().Destroy();
            MarkChanged();
        }
    }
    std::erase_if(spawned, [](const auto& key) { return !key; });

    for (const auto& offer : running) AddButton(offer);
}

void SpecialPackageTeam::AddButton(const std::shared_ptr<GamePlayData::SpecialPackageHistory>& offer) {
    const Offers::Look* look = Offers::LookOf(offer->_id);
    if (!look || std::ssize(spawned) >= _maxCnt) return;

    Node* root = buttonRoots.at(buttonRoots.size() == 1 ? 0 : size_t(look->shelf)).Get();
    auto& key = Prefabs::Get().Make<ButtonSpecialPackage>(keyPrefab, root);
    key.Init(*look, offer);
    spawned.push_back(key);
    MarkChanged();
}

// The idle screen is drawn only when it is told of a change.
void SpecialPackageTeam::MarkChanged() const {
    if (auto* curtain = GetNode().FindAbove<Curtain>()) curtain->MarkChanged();
}
}
