// Rush: the hero flies over stages that were beaten before.
#include "battle/orv_entity.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/save/shop/season_points.h"
#include "effects/camera_shake.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "field/follower_controller.h"
#include "game_controller.h"
#include "orv_game.h"
#include "screens/hud_keys.h"
#include "screens/rush_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
namespace {
enum RushFx { Gathering, Sky, Wake, Burst };

constexpr int GoldenRushVip = 12;
constexpr float CountDelay = 2.2f;                      // of the first totals
constexpr float FadeDelay = 2.5f, LandingDelay = 5.5f;  // both begin anew with each extra rush

// While it lives the camera is close behind the hero, and nothing stands in his way.
class RushView {
public:
    RushView(World& world, Ref<Background> land)
        : _world(world),
          _land(land),
          _size(FollowerController::Instance()->UsualSize()),
          _tracking(std::exchange(FollowerController::Instance()->cameraTrackingSpeed, CloseTracking)),
          _zoom(ZoomTo(world, CloseSize, ZoomSeconds)) {
        ShowSides(false);
    }

    ~RushView() {
        _zoom.Kill();
        ShowSides(true);
        if (_world) _world->camera.size = _size;
        if (auto follower = FollowerController::Instance()) follower->cameraTrackingSpeed = _tracking;
    }

private:
    static constexpr float CloseSize = 11, CloseTracking = .15f, ZoomSeconds = 2;

    void ShowSides(bool areShown) {
        if (!_land) return;
        for (const auto& side : _land->sideBg) side->GetNode().SetActive(areShown);
    }

    Ref<World> _world;
    Ref<Background> _land;
    float _size, _tracking;
    Tween _zoom;
};
}

void ORVGame::Rush() {
    if (IsHeroAway()) return;
    _isRush = true;
    _rush = {};
    PlayerDataController::Instance()->AddRushCount();
    Fly(RushWait());
}

Task<> ORVGame::RushWait() {
    constexpr Course ahead{.way = 75, .seconds = 9, .lift = 4.2f, .takeOffSeconds = 2.15f};
    co_await LeaveBattle();  // first, or the enemies that fall would count as beaten
    ORVEntity::Instance()->EntityEnemyAllKill();
    RushView view(*_mainCamera, backgroundSpawner->Current());

    _rush = RushFlight::Begin();
    _rushCnt = _rush._normalRush;
    _cvsRush = Prefabs::Get().Make<RushController>("Rush_Canvas", &GetNode());
    _cvsRush->Init(CountDelay);
    GameUIController::ShowAll();  // the rush screen takes all touches from here on

    TakeOff(ahead);
    RestartRushFx(Gathering);
    ORVSound::PlaySingleSound("yinxiao_juese_congmang_jieduan");
    _rushLanding = After(LandingDelay, [] {}).Of(*this);
    co_await Seconds(ahead.takeOffSeconds);

    GameController::Instance()->ResetCoolTimes();
    FlyOff(ahead);
    for (RushFx effect : {Sky, Wake, Burst}) RestartRushFx(effect);
    _cvsRush->ShowButton(true);
    _rushFade = After(FadeDelay, [this] { FadeOutOfRush(); }).Of(*this);
    co_await _rushLanding;
}

// The HUD comes back where the card has been.
void ORVGame::CloseRushScreen() {
    auto showHud = [this] { SetActiveUiCanvas(true); };
    _cvsRush ? std::exchange(_cvsRush, {})->Close(showHud) : showHud();
    RushBgFade->GetNode().SetActive(false);
}

void ORVGame::FadeOutOfRush() {
    _cvsRush->ShowButton(false);
    InGameFade(Opaque, 1);
    _fade.Ease(Ease::InQuad);
}

bool ORVGame::ExtraRush(RushKind kind) {
    bool lacksCharge = kind == RushKind::Paid && _rush.ChargesLeft() < 1;
    if (_rush.IsAtBestStage() || lacksCharge) {
        GameUIController::ShowAlert(_rush.IsAtBestStage() ? "temp10" : "temp11");
        return false;
    }

    _rush.Extend(kind);
    _rushCnt = _rush._normalRush + _rush._bonusRush;
    ResetartRush();
    Surge();
    return true;
}

void ORVGame::ResetartRush() {
    if (_rushFade.IsRunning()) _rushFade.Restart();
    _rushLanding.Restart();
}

Task<> ORVGame::SettleRush() {
    if (_rushCnt == 0) co_return;
    _rush.Settle();
    Utils::AddSeasonPoint(eSeasonTaskType::Rush, _rush._rushCnt2);
    co_await PlayerDataController::Instance()->AddStage(std::exchange(_rushCnt, 0));
}

void ORVGame::Surge() {
    constexpr float way = 3.5f, outSeconds = .25f, backSeconds = .5f, jolt = .25f;
    ORVSound::PlaySingleSound("yinxiao_juese_chongsheng_02");
    ORVSound::PlaySingleSound("shengyin_02");
    Utils::StartNewEarthQuake(outSeconds, /*delay=*/0, jolt);
    RestartRushFx(Burst);

    Node& figure = _roleEntity->_skeleton->GetNode();
    _surge.Kill();
    _surge = Sequence().Append(MoveXTo(figure, way, outSeconds)).Append(MoveXTo(figure, 0, backSeconds));

    if (RushBgFade->GetNode().IsSwitchedOn()) return;
    RushBgFade->color.a = 0;
    RushBgFade->GetNode().SetActive(true);
    FadeTo(*RushBgFade, Opaque, 1);
}

void ORVGame::RestartRushFx(int index) {
    bool isGolden = PlayerDataController::Instance()->GetVipLevel() >= GoldenRushVip;
    Node& effect = *(isGolden ? _goRushFx : _goRushFxOld)[index];
    effect.SetActive(false);
    effect.SetActive(true);
}

// The save has had it since the landing.
void ORVGame::ShowRushReward() {
    constexpr int flyingCoins = 10;
    GameUIController::SpawnFXGet("gold", flyingCoins, _roleEntity->GetNode());

    AddExp(0);  // the levels
    OnEventRebirth.Raise();
}

Routine ORVGame::UpdateRushCool() {
    for (;;) {
        int secondsLeft = Utils::UpdateRushCool();
        if (auto keys = HudKeys::Instance()) keys->RefreshRushKey(secondsLeft);
        co_await RealSeconds(1);
        DungeonCountCheck();
    }
}
}
