/*
 * Walks through the dialogs that EveryDialog names and logs or pictures what it meets. TakeTour
 * loops over them: Reach brings one onto the screen by its taught route, or opens it directly
 * where that fails, LookThrough stops the game time and passes it to Keep and WalkTabs, and
 * LeaveDialogs clears the way for the next. A shut way costs a log line, while a dialog without a
 * prefab ends the tour with an exception.
 */
#include "tour.h"

#include "engine/base/log.h"
#include "engine/ui/tabs.h"
#include "support/every_dialog.h"
#include "support/screen_faults.h"
#include "ui/dialog_manager.h"
#include "ui/dialog_model.h"

namespace Orvane {
namespace {
constexpr double Settling = 1;  // seconds

const std::set<DialogType> TabsOfTheHero{DialogType::DialogRelics, DialogType::DialogSkin};

// Nothing opens the first three. The last comes only to a beginner who loses twice: the missions' tests play that.
const std::set<DialogType> OffTheWays{DialogType::DialogAutoSetting, DialogType::DialogInputField,
                                      DialogType::DialogReview, DialogType::DialogNoviceGuide};

// The wait applies without a folder too, since the callers click on right afterwards; the
// proofreading, like the picture, needs a folder.
void Keep(Node& screen, const std::filesystem::path& folder, const std::string& name) {
    Player::PlayFor(Settling);
    if (folder.empty()) return;

    Player::Picture(folder / (name + ".png"));
    for (const std::string& fault : FaultsOf(screen)) LogError("{}: {}", name, fault);
}

void Walk(Player& player, DialogType type) {
    const Lesson& lessons = AllLessons();
    if (lessons.ways.contains(type)) return player.GoTo(type);
    if (!lessons.detours.contains(type)) throw std::runtime_error("no lesson teaches it");

    lessons.detours.at(type)(player);
    Player::Await("the detour ends elsewhere", [type] { return DialogManager::IsOpened(type); });
}

// Walk leaves through the return, so the Open below serves the dialogs off the ways and those
// whose walk threw.
void Reach(Player& player, DialogType type, ShutWays shutWays) {
    try {
        if (!OffTheWays.contains(type)) return Walk(player, type);
    } catch (const std::runtime_error& error) {
        WriteLog(shutWays == ShutWays::AreErrors ? LogLevel::Error : LogLevel::Warning,
                 fmt::format("The way to {} is shut: {}", NameOf(type), error.what()));
    }
    DialogManager::Instance()->Open(type);
}

// A tab may show further tabs: those are walked while it is chosen.
void WalkTabs(Node& dialog, const std::filesystem::path& folder, const std::string& name, std::set<Tabs*>& walked) {
    std::vector<Tabs*> bars;
    dialog.CollectBelow(bars);
    // The order of the two tests matters: an inactive bar is not marked as walked, so a deeper
    // call can still take it once a tab has shown it.
    std::erase_if(bars, [&](Tabs* bar) { return !bar->IsActive() || !walked.insert(bar).second; });

    int number = 0;
    for (Tabs* bar : bars) {
        for (const auto& tab : bar->_tabs) {
            // Counted before the skip, so a locked second tab of three leaves pages 1 and 3.
            std::string page = fmt::format("{}-{}", name, ++number);
            if (!tab->IsActive() || !Player::WhyUnreachable(tab->GetNode()).empty()) continue;

            Player::Click(tab->GetNode());
            Keep(dialog, folder, page);
            WalkTabs(dialog, folder, page, walked);
        }
    }
}

void LookThrough(DialogModel& dialog, const std::filesystem::path& folder) {
    // No level-up may come between the dialog and its picture.
    auto stillBattle = GameClock::Get().scale.Ask(TimePriority::Pause, 0);

    std::set<Tabs*> walked;
    Keep(dialog.GetNode(), folder, dialog.DialogKey());
    WalkTabs(dialog.GetNode(), folder, dialog.DialogKey(), walked);
}
}

void TakeTour(Player& player, const std::filesystem::path& folder, ShutWays shutWays) {
    Player::PlayFor(Settling);  // the title fades
    player.LeaveDialogs();
    Player::PlayFor(Settling);
    if (!folder.empty()) Player::Picture(folder / "Battle.png");

    for (DialogType type : EveryDialog()) {
        if (TabsOfTheHero.contains(type)) continue;

        DialogModel* dialog = DialogManager::Instance()->GetDialog(type);
        if (!dialog) throw std::runtime_error(fmt::format("{} has no prefab", NameOf(type)));

        Reach(player, type, shutWays);
        LookThrough(*dialog, folder);
        player.LeaveDialogs();
    }
}
}
