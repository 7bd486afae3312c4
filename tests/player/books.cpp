#include "books.h"

#include "core/main_controller.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_entry.h"
#include "engine/game_loop.h"
#include "events/season_event_system.h"
#include "missions/offline_reward_system.h"
#include "stage/orv_game.h"

namespace Orvane {
namespace {
bool CostsToken(eStageType kind) { return kind != eStageType::Wave && kind != eStageType::Master; }

bool HasKing(uint64_t stage) {
    return std::ranges::any_of(SpecDataController::Instance()->GetWaveRewardSpecDatas(),
                               [stage](const auto& row) { return std::cmp_equal(row.wave, stage); });
}
}

// What was under way in the game before is over.
void Books::Open() {
    CheckOfflineRewards();  // the last one may have been paid on the way out
    _last.reset();
    _tokens = _wins = _offlineRewards = 0;
    _events.clear();
    _frameEnd = GameLoop::Get().onFrameEnd.Subscribe([this] { OnFrame(); });
}

void Books::OnFrame() {
    auto main = MainController::Instance();
    if (!main || !main->Initialized) return;

    auto player = PlayerDataController::Instance();
    const ORVGame& game = *ORVGame::Instance();
    const GamePlayData& played = player->GetGamePlayData();
    Page now{.stage = player->GetStage(),
             .best = player->GetBestStage(),
             .kind = game._stageType,
             .isPlaying = game._isPlaying,
             .isChanging = game._isChangeStage,
             .isRush = game._isRush,
             .rewards = played.repeatAbleDungeonGoldClearCount + played.repeatAbleJewelDungeonClearCount +
                        played.repeatAbleEquipmentDungeonClearCount + played.repeatAbleScrollDungeonClearCount,
             .charges = player->GetPlayerData().rushCnt};
    for (SideDungeon dungeon : sideDungeons) now.tokens += DungeonEntry::Token(dungeon).count;

    CheckTimeAway();
    if (!_last) {
        _events.push_back(MainController::EventSystem().OnStageClearCountAdded.Subscribe(
            [this](int) { _cleared = PlayerDataController::Instance()->GetStage(); }));
        _events.push_back(player->OnItemChange.Subscribe(
            [this](const ItemChange& change) { _offlineRewards += change.where.starts_with("offline_reward"); }));
    } else {
        CheckStage(*_last, now);
        CheckDungeons(*_last, now);
    }
    _last = now;
    _cleared.reset();
    _offlineRewards = 0;
}

// One reward may be for several absences.
void Books::CheckTimeAway() {
    DateTime now = GameClock::Get().Date(), before = std::exchange(_lastSeen, now);
    bool wasAway = before != DateTime() && now - before >= OfflineRewardSystem::MIN_TIME_FOR_PROCESS_OFFLINE_PROGRESS;
    if (wasAway && OfflineRewardSystem::IsOpen()) _isOwedForAbsence = true;
    CheckOfflineRewards();
}

void Books::CheckOfflineRewards() {
    if (_offlineRewards == 0) return;
    if (!std::exchange(_isOwedForAbsence, false) || _offlineRewards > 1) Note("an absence was paid twice");
}

void Books::CheckStage(const Page& before, const Page& now) {
    bool isSameWave = before.isPlaying && now.isPlaying && before.kind == eStageType::Wave && now.kind == before.kind;
    if (isSameWave && now.stage != before.stage)
        Note("stage {} became {} under a running wave", before.stage, now.stage);

    bool isEarned = _cleared || _offlineRewards || before.isRush;
    if (now.stage > before.stage && !isEarned) Note("stage {} became {} by itself", before.stage, now.stage);
    if (now.charges < before.charges && !before.isRush) Note("a charge was spent for no rush");
    if (now.best <= before.best) return;

    if (!_cleared) Note("the best stage {} became {} without a win", before.best, now.best);
    for (uint64_t stage = before.best; stage < now.best; ++stage)
        if (HasKing(stage) && stage != _cleared) Note("the king of stage {} was skipped", stage);
}

void Books::CheckDungeons(const Page& before, const Page& now) {
    _tokens += std::max(before.tokens - now.tokens, 0);
    bool hasEntered = now.isChanging && (!before.isChanging || now.kind != before.kind);
    if (hasEntered && CostsToken(now.kind) && --_tokens < 0) Note("an entry has cost no token");

    bool hasWon = before.isPlaying && !now.isPlaying && !now.isChanging && !ORVGame::IsHeroAway();
    if (hasWon && CostsToken(now.kind)) ++_wins;
    _wins = std::max(_wins - (now.rewards - before.rewards), 0);
}

std::set<std::string> Books::Close() {
    if (_isOwedForAbsence) Note("an absence was not paid");
    if (_tokens > 0) Note("a token was spent for no entry");
    if (_wins > 0) Note("the reward of a side dungeon was not paid");
    return _faults;
}
}
