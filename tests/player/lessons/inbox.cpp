// Mail, news and the daily gift: the player takes whatever waits for him.
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "inbox/post_handler.h"
#include "player/player.h"
#include "rewards/gifts.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
bool HasMail(const Player&) { return PlayerDataController::Instance()->Option().shopOpened && PostHandler::HasMail(); }

void OpenInbox(Player& player) {
    if (!player.IsShown("buttonPosts")) player.Tap("ButtonTabsLeftSide/buttonShow");
    player.Tap("buttonPosts");
    player.Await("the inbox does not open", [] { return DialogManager::IsOpened(DialogType::DialogInbox); });
}

void ClaimMail(Player& player) {
    constexpr int mostPosts = 20;

    OpenInbox(player);
    for (int posts = 0; posts < mostPosts && PostHandler::HasMail(); ++posts) player.Tap("DialogInbox/_posts/_claim");

    player.Tap("DialogInbox/_tabs", /*place=*/1);
    if (player.IsShown("DialogInbox/_notes/_claim")) {
        player.Tap("DialogInbox/_notes/_claim");
        player.Tap("DialogNoti/_claim");
    }
}

void OpenNote(Player& player) {
    OpenInbox(player);
    player.Tap("DialogInbox/_tabs", /*place=*/1);
    player.Tap(player.IsShown("DialogInbox/_notes/_claim") ? "DialogInbox/_notes/_claim" : "DialogInbox/_notes/_read");
}

bool HasGift(const Player& player) { return Gifts::CanCollect() && player.IsShown("_goDailyRewardBtn/notiImage"); }

void TakeGift(Player& player) {
    player.GoTo(DialogType::DialogDailyReward);
    player.Tap("DialogDailyReward/_btnCollect");
    if (Gifts::CanCollect()) throw std::runtime_error("today's gift is still there");
}

const Taught inbox({
    .ways = {{DialogType::DialogInbox, {"ButtonTabsLeftSide/buttonShow", "buttonPosts"}},
             {DialogType::DialogDailyReward, {"_goDailyRewardBtn"}},
             {DialogType::DialogCloverBuff, {"_goCloverBtn"}},
             {DialogType::DialogRanking, {"ButtonNewbieRanking/_button"}},
             {DialogType::DialogRankingGlobal, {"_goRankingBtn"}}},
    .detours = {{DialogType::DialogNoti, OpenNote}},
    .habits = {{"claims his mail", Urge::Claim, 120, HasMail, ClaimMail},
               {"takes the daily gift", Urge::Claim, 60, HasGift, TakeGift}},
    .milestones = {{"first_daily_gift", [](const Chronicle&) { return Gifts::DaysCollected() > 0; }}},
});
}
}
