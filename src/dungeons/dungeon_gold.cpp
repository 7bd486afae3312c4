#include "dungeon_gold.h"

#include "core/texts.h"
#include "dungeon_formulas.h"
#include "effects/effect_controller.h"
#include "enemies/gold_entity_enemy.h"
#include "enemies/monsters.h"
#include "engine/time/game_clock.h"
#include "stage/down_gold.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/battle_bars.h"

namespace Orvane {
COMPONENT(DungeonGold)

namespace {
constexpr int GoldRunSeconds = 30, MoneyBags = 10;
constexpr int GoldPerHit = 35, GoldPerHitAndLevel = 5, GoldPerKill = 500;
constexpr float SecondsPerKill = 1;

void CountGold(int gold) {
    int count = ORVGame::Instance()->_goldStageCount += gold;
    BattleBars::SetNote(eSliderInGameType::Gold, Utils::GetThousandCommaText(count));
}

bool IsAboveCap() {
    auto game = ORVGame::Instance();
    return game->_goldStageCount > Utils::GetDungeonGoldReward(game->_diff);
}
}

Task<> DungeonGold::Init() {
    goldStageTime = 0;
    ORVGame::Instance()->_goldStageCount = 0;
    GameController::Instance()->SetActiveSlider(eSliderInGameType::Gold, true);
    BattleBars::SetNote(eSliderInGameType::Gold, "0");

    for (int i = 0; i < MoneyBags; ++i) GoldSummonEntityEnemyOne();
    Play();
    co_return;
}

void DungeonGold::OnFrame() {
    if (!play) return;
    goldStageTime += GameClock::Get().Delta();

    int secondsLeft = std::max(GoldRunSeconds - int(goldStageTime), 0);
    GameController::Instance()->ValueChangeSlider(eSliderInGameType::Gold, 1 - goldStageTime / GoldRunSeconds,
                                                  fmt::format("00:{:02}", secondsLeft));
    if (secondsLeft == 0) EndGame();
}

void DungeonGold::GoldSummonEntityEnemyOne() {
    Vec2 place = NearPlace();
    Announce(place, Rank::Monster, [this, place] { SummonGoldEntityEnemy(place); });
}

void DungeonGold::SummonGoldEntityEnemy(Vec2 place) {
    auto [hp, attack] = StrengthOf(eStageType::Gold, Rank::Monster);
    Entity& monster = Utils::CreateMonster("GoldEntityEnemy", hp, attack, place);
    monster.CallBackDeath([this](Entity&) { CallBackDeath(); });
    if (auto* bag = monster.Find<GoldEntityEnemy>()) bag->WhenHit([this](Entity& hit) { HitGoldEntityEnemy(hit); });
}

void DungeonGold::HitGoldEntityEnemy(const Entity& entity) {
    if (!play) return;
    if (auto* coin = EffectController::CreateFx("DownGold").Find<DownGold>()) coin->Init(entity.GetCenterPos());

    CountGold(GoldPerHit + GoldPerHitAndLevel * ORVGame::Instance()->_diff);
    if (IsAboveCap()) EndGame();
}

void DungeonGold::CallBackDeath() {
    if (!play) return;

    CountGold(GoldPerKill);
    if (IsAboveCap()) goldStageTime = GoldRunSeconds;
    goldStageTime = std::max(goldStageTime - SecondsPerKill, 0.f);
    GoldSummonEntityEnemyOne();
}

void DungeonGold::EndGame() {
    Stop();
    ORVGame::Hero()->_updateLock = true;
    ORVGame::Hero()->SetAnimation(eState::Idle, {.force = true});
    ORVGame::Instance()->StageClear({});
}

void DungeonGold::Stop() {
    if (play) GameController::Instance()->SetActiveSlider(eSliderInGameType::Gold, false);
    SideRun::Stop();
}
}
