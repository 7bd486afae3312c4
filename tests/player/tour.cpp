#include "tour.h"

#include "engine/base/log.h"
#include "engine/ui/tabs.h"
#include "support/screen_faults.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"

namespace Orvane {
namespace {
constexpr double Settling = 1;  // seconds

void Keep(Node& screen, const std::filesystem::path& folder, const std::string& name) {
    Player::PlayFor(Settling);
    Player::Picture(folder / (name + ".png"));
    for (const std::string& fault : FaultsOf(screen)) LogError("{}: {}", name, fault);
}

void Reach(Player& player, DialogType type) {
    const auto& ways = AllLessons().ways;
    try {
        if (ways.contains(type)) return player.GoTo(type);
    } catch (const std::runtime_error& error) {
        LogWarning("The way to {} is shut: {}", NameOf(type), error.what());
    }
    DialogManager::Instance()->Open(type);
}

// A tab may show further tabs: those are walked while it is chosen.
void WalkTabs(Node& dialog, const std::filesystem::path& folder, const std::string& name, std::set<Tabs*>& walked) {
    std::vector<Tabs*> bars;
    dialog.CollectBelow(bars);
    std::erase_if(bars, [&](Tabs* bar) { return !bar->IsActive() || !walked.insert(bar).second; });

    int number = 0;
    for (Tabs* bar : bars) {
        for (const auto& tab : bar->_tabs) {
            std::string page = fmt::format("{}-{}", name, ++number);
            if (!tab->IsActive() || !Player::WhyUnreachable(tab->GetNode()).empty()) continue;

            Player::Click(tab->GetNode());
            Keep(dialog, folder, page);
            WalkTabs(dialog, folder, page, walked);
        }
    }
}
}

void TakeTour(Player& player, const std::filesystem::path& folder) {
    Player::PlayFor(Settling);  // the title fades
    player.LeaveDialogs();
    Player::PlayFor(Settling);
    Player::Picture(folder / "Battle.png");

    for (int number = 0; !NameOf(DialogType(number)).empty(); ++number) {
        auto type = DialogType(number);
        DialogModel* dialog = DialogManager::Instance()->GetDialog(type);
        if (!dialog) continue;

        // No level-up may come between the dialog and its picture.
        Reach(player, type);
        auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);

        std::set<Tabs*> walked;
        Keep(dialog->GetNode(), folder, dialog->DialogKey());
        WalkTabs(dialog->GetNode(), folder, dialog->DialogKey(), walked);
        player.LeaveDialogs();
    }
}
}
