// Rebirth: gold and training are given up for stones, and the hero flies back to an earlier stage.
#include "analytics/game_event_manager.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/season_points.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/stores/data_folder.h"
#include "missions/task_kinds.h"
#include "orv_game.h"
#include "rebirth_rules.h"
#include "screens/journey.h"
#include "screens/rebirth_dream.h"
#include "stage_formulas.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
constexpr float DuskSeconds = 3.3f;

void CountRebirth() {
    auto player = PlayerDataController::Instance();
    GameEventManager::ReturningStage(player->GetStage());
    player->AddReturnCnt(1);
    player->AddRebirthCount();

    GamePlayData& played = player->GetGamePlayData();
    ++played.returningCount;
    ++played.repeatableReturningCount;
    CountDeed(&Deeds::OnReturnCountAdded);
    Utils::AddSeasonPoint(eSeasonTaskType::Return);
}

void BeginNewRun() {
    auto player = PlayerDataController::Instance();
    player->GetPlayerData().SetReturnTime(SpecDataController::GetOptionValue("RETURN_WAIT_TIME"));
    player->SetGold(0);
    player->GetReinforceDataSet().Levelreset();

    uint64_t start = Utils::RebirthStartStage();
    player->GetPlayerData()._nowBestStageObscured = start;
    player->SetStage(start);
    player->AppendSave();
}
}

// The save has all of it when this returns: only the show waits for a stage change.
void ORVGame::Rebirth() {
    if (IsHeroAway()) return;
    _isRebirthing = true;
    rushLock = true;
    RefreshTempBgIdx();
    bool isToBeRebuilt = _isChangeStage && !_nextWave.IsRunning();
    if (isToBeRebuilt && _journey) _journey->Find<Journey>()->End();  // as another land
    Fly(RebirthWait());

    auto player = PlayerDataController::Instance();
    CountRebirth();
    _rebirthStoneCnt = Utils::GetRebirthStone(player->GetNowBestStage());
    player->AddReinforceStone(_rebirthStoneCnt, "Rebirth");
    BeginNewRun();

    if (FileStore().GetInt("RUSH_BTN_NOTI") == 0)
        MainController::Instance()->SetNotification(NotificationPath::Rush, true);
}

Task<> ORVGame::RebirthWait() {
    enum { Gathering, Sky, Wake };

    constexpr Course back{.way = -75, .seconds = 6, .lift = 4.7f, .takeOffSeconds = 2.56f};
    co_await LeaveBattle();

    ORVSound::StopBgm();
    TakeOff(back);
    _goReturnFx[Gathering]->SetActive(true);
    ORVSound::PlaySingleSound("yinxiao_juese_chongsheng_01");
    co_await Seconds(back.takeOffSeconds);

    FlyOff(back);
    _goReturnFx[Sky]->SetActive(true);
    _goReturnFx[Wake]->SetActive(true);
    InGameFade(Opaque, DuskSeconds);
    _fade.Ease(Ease::InExpo);  // night falls late, so that the flight is seen
    _dream->Find<RebirthDream>()->ShowAfter(DuskSeconds);
    co_await Seconds(back.seconds);
}

void ORVGame::ShowRebirthReward() {
    int stones = int(std::min<uint64_t>(std::exchange(_rebirthStoneCnt, 0), INT_MAX));
    auto onClosed = [] {
        int rebirths = PlayerDataController::Instance()->GetReturningCount();
        OrvaneGameEventManager::SendEvent(TriggerEvent::ReturningCount, rebirths);
    };
    GameUIController::ShowReward(eRewardDialogType::Dungeon, ToLocalizedString("local_10"), /*subTitle=*/"",
                                 {{.itemType = eItemType::Stone, .cnt = stones}}, onClosed);

    OnEventRebirth.Raise();
    rushLock = false;
}
}
