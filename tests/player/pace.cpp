/*
 * Measures how fast a playtest gets on. Watch subscribes OnFrame to the end of each frame, where
 * the save and the chronicle are compared with what was last seen and the report is kept up to
 * date. Climb does the timing for stages and missions alike: it restarts when its figure changes
 * and keeps the longest wait. EndVisit looks for anything new to show, and StandingNow sums up the
 * first hour and each day. Times are minutes of the chronicle's play.
 */
#include "pace.h"

#include <fmt/ranges.h>

#include "chronicle.h"
#include "core/main_controller.h"
#include "data/save/cards/monster_card.h"
#include "data/save/game_play_data.h"
#include "data/save/growth/relics_data_set.h"
#include "data/save/growth/title_data_set.h"
#include "data/save/mates/mate.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "stage/rush_rules.h"
#include "stats/role_stat_system.h"

namespace Orvane {
namespace {
constexpr double MinutesAnHour = 60;

double InTenths(double minutes) { return std::round(minutes * 10) / 10; }

// Each entry is a line of text, and news is a line never seen before. So a mate's higher grade
// counts as new, while a card's stars are left out.
std::vector<std::string> AllToShow() {
    auto save = PlayerDataController::Instance();
    std::vector<std::string> all{fmt::format("stage {}", save->GetBestStage()),
                                 fmt::format("level {}", save->GetLevel())};
    for (const std::string& piece : save->GetGamePlayData().equipmentCollections) all.push_back("piece " + piece);
    for (const auto& relic : save->GetRelicsDataSet().relicDatas) all.push_back(fmt::format("relic {}", relic->id));
    for (const auto& title : save->GetTitleDataSet()._titleDatas) all.push_back(fmt::format("title {}", title->_id));
    for (const auto& mate : save->GetAllMates()) all.push_back(fmt::format("mate {} of {}", mate->id, mate->grade));
    for (const auto& card : save->GetMonsterCards())  // another star is hardly news
        all.push_back(fmt::format("card {} of {}", card->monsterType, card->grade));
    return all;
}
}

void Pace::Climb::Follow(uint64_t figure, double minute) {
    // Any change restarts the wait, even a fall. A figure that reaches 50 at minute 10 and is
    // still there at minute 14 gives a halt of 4 minutes at 50.
    if (std::exchange(reached, figure) != figure) since = minute;
    if (minute - since > longest.minutes) longest = {reached, InTenths(minute - since)};
}

void Pace::Watch() {
    // The callback holds this, so the Pace must stay where it is while subscribed.
    _frameEnd = GameLoop::Get().onFrameEnd.Subscribe([this] { OnFrame(); });
}

void Pace::OnFrame() {
    if (auto game = MainController::Instance(); !game || !game->Initialized) return;

    auto save = PlayerDataController::Instance();
    // Must come before WatchFirstDefeat, which reads the stage reached from _stages.
    WatchStages();
    WatchRebirths();
    WatchFirstDefeat();

    // The guide's last mission opens the tasks.
    if (!save->Option().taskOpened) _missions.Follow(save->GetCurrentMission()->step, Minute());
    report.longest_mission = _missions.longest;

    if (!report.first_hour && Minute() >= MinutesAnHour) report.first_hour = StandingNow();
}

void Pace::WatchStages() {
    auto save = PlayerDataController::Instance();
    double passed = Minute() - std::exchange(_lastFrameAt, Minute());
    // Below the record of earlier lives, the time since the last frame counts as way back.
    if (save->GetNowBestStage() < save->GetBestStage()) _wayBack += passed;

    _stages.Follow(save->GetBestStage(), Minute());
    // This clock stands still on the way back: 30 minutes without a new best, 12 of them spent
    // returning, count as 18.
    _stagesAtTheFront.Follow(save->GetBestStage(), Minute() - _wayBack);
    report.longest_wall = _stages.longest;
}

void Pace::WatchRebirths() {
    uint64_t stage = PlayerDataController::Instance()->GetNowBestStage(), before = std::exchange(_bestOfLife, stage);
    // A fall of this life's best is the sign of a rebirth, and it keeps the divisor above zero.
    // From 400 down to 100, three rushes of 50 stages bring back 150 of 300, or .5.
    if (stage < before)
        _rushedBack = double(Utils::GetRushMaxCnt() * Utils::GetRushStageCnt()) / double(before - stage);
}

void Pace::WatchFirstDefeat() {
    if (_chronicle.defeats == 0) return;

    if (!report.first_defeat) {
        report.first_defeat = Halt{.at = _stages.reached};
        _firstDefeatAt = Minute();
    }
    // Grows while the best stage is still that of the first defeat, and stays as it is once he
    // gets further.
    if (report.first_defeat->at == _stages.reached) report.first_defeat->minutes = InTenths(Minute() - _firstDefeatAt);
}

void Pace::EndVisit() {
    ++_visits;
    std::vector<std::string> news = AllToShow();
    // The test also records: insert reports false for a line already known, which is then dropped,
    // and the others are remembered for later visits.
    std::erase_if(news, [this](const std::string& one) { return !_firsts.insert(one).second; });
    LogInfo("Visit {} brings {}", _visits, fmt::join(news, ", "));

    // News at visit 3 starts a lull of 0 after it; visits 4 and 5 without any make it 2. Of
    // equally long lulls the report keeps the first.
    _lull = !news.empty() ? Lull{.after_visit = _visits} : Lull{_lull.after_visit, _lull.visits + 1};
    if (_lull.visits > report.longest_lull.visits) report.longest_lull = _lull;
}

double Pace::Minute() const { return _chronicle.Seconds() / 60; }

Standing Pace::StandingNow() const {
    auto save = PlayerDataController::Instance();
    return {.minute = InTenths(Minute()),
            .best_stage = save->GetBestStage(),
            .level = save->GetLevel(),
            .power = MainController::Instance()->GetRoleStatSystem().GetRoleForce(),
            .gold = save->GetCurrency(CurrencyType::GOLD),
            .defeats = _chronicle.defeats,
            .rebirths = _chronicle.rebirths,
            .longest_wall = _stages.longest,
            .longest_wall_itself = _stagesAtTheFront.longest,
            .rushed_back = _rushedBack};
}
}
