#include "dungeon_wave.h"

#include "analytics/thinking_analytice_custom.h"
#include "battle/orv_entity.h"
#include "battle/technique.h"
#include "core/chance.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "enemies/monsters.h"
#include "engine/base/log.h"
#include "engine/time/game_clock.h"
#include "field/follower_controller.h"
#include "game_controller.h"
#include "missions/tutorial_controller.h"
#include "orv_game.h"
#include "rewards/reward_payments.h"
#include "screens/boss_clock.h"
#include "stage_formulas.h"
#include "stage_music.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"
#include "stats/role_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/bar_bottom.h"
#include "ui/screens/safe_mode_controller.h"

namespace Orvane {
COMPONENT(DungeonWave)

namespace {
constexpr float RisingSeconds = 1;  // from the ring on the ground to the monster
constexpr int GroupReach = 10;      // of a group or a boss from the hero
constexpr int GroupSpread = 5;      // of a monster from its group
constexpr Vec2 KingsPlace{8, 0};    // from the hero
constexpr float FallSeconds = .7f;  // of a boss, with a moment after it
constexpr float PickUpDelay = 1.11f;
constexpr float SecondsUntilTriumph = .9f;  // after a king has roared his last

Random& Chance() { return GameLoop::Get().random; }

Vec2 PlaceAround(Vec2 centre, int reach) {
    Vec2 offset{float(Chance().Range(-reach, reach)), float(Chance().Range(-reach, reach))};
    return Utils::EndPosCheck(centre + offset);
}

void ShowRing(Vec2 position, float scale) {
    Node& ring = EffectController::CreateFx("FXReturn");
    ring.SetWorldPosition(position);
    ring.SetScale(scale);
}

MonsterColorData DrawLook() {
    auto looks = Utils::GetMonsterColorData(ORVGame::Instance()->_targetBossIdx);
    if (looks.empty()) throw std::runtime_error("this land has no monsters");
    return Utils::RandomPick(looks);
}

bool HasMetBosses() {
    return std::cmp_greater_equal(PlayerDataController::Instance()->GetBestStage(),
                                  SpecDataController::GetOptionValue("FIRST_BOSS_OPEN_STAGE"));
}

// The stage ends a piece of the map, and the player has never come further.
bool IsAtKing() {
    auto player = PlayerDataController::Instance();
    auto end = uint64_t(ORVGame::CurrentSegment().wave);
    return end == player->GetStage() && end >= player->GetBestStage();
}

std::string KingsName() { return fmt::format("BossEq{}", ORVGame::CurrentSegment().monster_id); }

void RollWaveStartBuff() {
    if (Utils::Happens(Relic(RelicEffect::WaveStartDamageBuffChance))) {
        ORVGame::Instance()->_roleEntity->_ccEntity->PushBuff(
            {._rNo = 10062, ._ccType = eCCType::DamagePerUp, ._duration = 10, ._value1 = .2f});
    }
}

// Left or right of the middle, and if it can be had not too near to the others.
Vec2 DrawPickUpPlace(std::span<const Vec2> others) {
    constexpr float tooNear = 3, farEnough = 4;
    constexpr int mostDraws = 16;
    auto draw = [] {
        float side = Chance().Coin() ? -1 : 1;
        return Vec2{side * Chance().Range(5.f, 8.5f), Chance().Range(-5.f, 5.f)};
    };

    Vec2 place = draw();
    for (Vec2 other : others) {
        if ((place - other).Length() >= tooNear) continue;
        for (int draws = 0; draws < mostDraws && (place - other).Length() < farEnough; ++draws) place = draw();
    }
    return place;
}

bool IsHeard(int lesson) { return PlayerDataController::Instance()->CheckDialogueHistory(lesson); }

// Who is away keeps the windows that he has left open.
bool IsLessonDue(int lesson) { return HasMetBosses() && !IsHeard(lesson) && !SafeModeController::IsPlayerAway(); }

bool IsPickUpLessonDue() { return IsHeard(Dialogue::FirstBoss) && IsLessonDue(Dialogue::PickUps); }

void ReportSegmentEnd() {
    if (!IsAtKing()) return;

    auto player = PlayerDataController::Instance();
    PlayerData& data = player->GetPlayerData();
    bool wasLocked = std::exchange(GameController::Instance()->lockLevelChange, false);
    bool isLast = std::cmp_equal(player->GetStage(), data.LockBestLevel);
    if (isLast ? data.RepeatBestLevelNumber != 0 : wasLocked) return;

    ThinkingAnalyticeCustom::Map_Progress(ORVGame::CurrentSegment().id, data.MapStartTime);
    data.MapStartTime = GameClock::Get().Date();
}
}

bool DungeonWave::IsBossWave() {
    uint64_t stage = PlayerDataController::Instance()->GetStage();
    return ORVGame::IsBossStage(stage) || (IsAtKing() && !ORVGame::IsBeatenEnd(stage));
}

bool DungeonWave::IsTalkComing() const {
    if (!IsBossComing()) return false;

    bool isKingNew = IsAtKing() && PlayerDataController::Instance()->IsFirstEncounter(KingsName());
    return isKingNew || IsLessonDue(Dialogue::FirstBoss) || IsLessonDue(Dialogue::PickUps);
}

void DungeonWave::ClaimBossWaveReward(int id, int wave, std::vector<RewardData> rewardDatas) {
    for (RewardData& reward : rewardDatas) Utils::RewardPayments(reward, "WAVE_BOSS_REWARD", "Dungeon");
    PlayerDataController::Instance()->AddRewardedWave(id);

    GameUIController::ShowReward(eRewardDialogType::DefeatBoss, ToLocalizedString("local_21"),
                                 ToLocalizedString("local_6") + std::to_string(wave), std::move(rewardDatas));
    MainController::Instance()->SetNotification(NotificationPath::WorldMap, false);
}

// --- The run

Task<> DungeonWave::Init() {
    isBoss = IsBossWave();
    maxSummonCnt = isBoss ? 1 : Utils::GetWaveMonsterCnt(PlayerDataController::Instance()->GetStage());
    killCount = 0;
    summonCnt = 0;
    summonTime = 0;
    summonCoolTime = 0;
    _bossTimer.reset();
    Play();

    if (isBoss)
        ORVSound::PlayBgm(MusicTrack::Boss);
    else
        GameController::Instance()->SetActiveWaveBar(true);
    ShowKillsLeft();

    RollWaveStartBuff();
    if (isBoss && HasMetBosses()) TechniqueCreate();
    co_return;
}

void DungeonWave::Stop() {
    if (play) TutorialController::OnFightOver();
    Dungeon::Stop();
    for (Tween& rising : std::exchange(_risings, {})) rising.Kill();
    if (auto boss = std::exchange(_hiddenBoss, {})) ORVPool::PushToPool(boss->GetNode());
    if (auto clock = BossClock::Instance()) clock->Stop();
    if (auto follower = FollowerController::Instance()) follower->ShowNoMore();
}

void DungeonWave::TechniqueCreate() {
    int wanted = SpecDataController::GetOptionValue("Technique_CNT") + HeroStat().add_gimmick_cnt;
    std::vector<TechniqueType> kinds;
    for (const PickUpKind& kind : PickUpKinds()) kinds.push_back(kind.type);

    for (std::vector<Vec2> places; std::ssize(places) < wanted && !kinds.empty();) {
        places.push_back(DrawPickUpPlace(places));
        TechniqueType kind = Utils::RandomPick(kinds);
        std::erase(kinds, kind);
        if (auto* pickUp = ORVObjectPool::Instance()->PopComponentFromPool<Technique>("Technique"))
            pickUp->Init(kind, PickUpDelay, GetNode().WorldPosition() + places.back());
    }

    if (IsPickUpLessonDue()) TutorialController::ClearScreen();
    _risings.push_back(After(PickUpDelay + .3f, [] {
                           if (IsPickUpLessonDue()) TutorialController::TeachPickUps();
                       }).Of(*this));
}

void DungeonWave::OnFrame() {
    if (play) UpdateBossTimer();
    if (play) UpdateSummon();
}

void DungeonWave::AddBossTimer(float timer) {
    if (_bossTimer) *_bossTimer -= timer;
}

void DungeonWave::UpdateBossTimer() {
    if (!_bossTimer || ORVEntity::LockEntities()) return;
    *_bossTimer += GameClock::Get().Delta();
    _elapsed += GameClock::Get().Delta();

    float maxTime = Utils::GetBossMaxTime();
    if (*_bossTimer >= maxTime) {
        Stop();
        ORVGame::Instance()->OnFailStage(eStageType::Wave, FailReason::TimeOut);
        GameUIController::ShowAlert("local_24");
    }
    BossClock::Instance()->Show(maxTime - *_bossTimer, maxTime);
}

// --- Summoning

void DungeonWave::UpdateSummon() {
    if (!summonTime) return;
    *summonTime += GameClock::Get().Delta();

    // Monsters join the field a second after their ring, so an empty field calls all the rest of the wave at once.
    bool isFieldEmpty = killCount != 0 && ORVEntity::Instance()->_enemyTeamList.empty();
    if (*summonTime < summonCoolTime && !isFieldEmpty) return;

    if (isBoss) {
        summonTime.reset();
        SummonBoss();
    } else {
        summonTime = 0;
        summonCoolTime = Chance().Range(2.5f, 6.5f);
        SummonMonster();
    }
    if (auto bar = BarBottom::Instance()) bar->UpdateAuto();
}

void DungeonWave::SummonMonster(const std::string& forcedName, std::optional<int> forcedCount) {
    constexpr uint64_t stagesForOneMore = 50, mostMore = 7;
    uint64_t stage = PlayerDataController::Instance()->GetStage();
    Vec2 centre = PlaceAround(ORVGame::Instance()->_roleEntity->GetPosition(), GroupReach);
    int size = Chance().Range(3, 5) + int(std::min(stage / stagesForOneMore, mostMore));
    size = forcedCount.value_or(std::min(size, maxSummonCnt - summonCnt));

    for (int i = 0; i < size; ++i) {
        Vec2 position = PlaceAround(centre, GroupSpread);
        ++summonCnt;
        _risings.push_back(After(RisingSeconds, [=, this] { RaiseMonster(position, forcedName); }).Of(*this));
        ShowRing(position, .5f);
    }
}

void DungeonWave::RaiseMonster(Vec2 position, const std::string& forcedName) {
    uint64_t stage = PlayerDataController::Instance()->GetStage();
    try {
        MonsterColorData look = DrawLook();
        Entity& monster =
            Utils::CreateMonster(forcedName.empty() ? fmt::format("EntityEnemy{}", look.monsterIdx) : forcedName,
                                 Utils::GetMonsterHp(eStageType::Wave, stage, /*isBoss=*/false),
                                 Utils::GetMonsterAtkDamage(eStageType::Wave, stage, /*isBoss=*/false), position);
        Utils::SetMonsterSkin(monster, look.colorIdx);
        monster.CallBackDeath([this](Entity& dead) { CallBackDeathEenemy(dead); });
    } catch (...) {
        --summonCnt;  // another comes in its place, or the wave could never be cleared
        ReportFailure(std::current_exception(), "a monster's summoning");
    }
}

void DungeonWave::SummonBoss(const std::string& forcedName) {
    if (_hiddenBoss) return;  // one rises at a time

    auto named = [&](const std::string& chosen) { return forcedName.empty() ? chosen : forcedName; };
    const WaveRewardSpecData& segment = ORVGame::CurrentSegment();
    bool isKing = IsAtKing();
    Vec2 hero = ORVGame::Instance()->_roleEntity->GetPosition();
    Vec2 position = isKing ? hero + KingsPlace : PlaceAround(hero, GroupReach);

    // Before all that can fail: its clock ends the wave also when no boss comes.
    std::string kingName = isKing ? named(KingsName()) : "";
    _risings.push_back(After(RisingSeconds, [this, kingName] { RaiseBoss(kingName); }).Of(*this));
    ShowRing(position, 1);

    if (isKing) {
        _hiddenBoss = Utils::CreateHiddenMonster(kingName, segment.hp, segment.atk, position);
    } else {
        uint64_t stage = PlayerDataController::Instance()->GetStage();
        MonsterColorData look = DrawLook();
        _hiddenBoss =
            Utils::CreateHiddenMonster(named(fmt::format("Boss{}", look.monsterIdx)),
                                       Utils::GetMonsterHp(eStageType::Wave, stage, /*isBoss=*/true),
                                       Utils::GetMonsterAtkDamage(eStageType::Wave, stage, /*isBoss=*/true), position);
        Utils::SetMonsterSkin(*_hiddenBoss, look.colorIdx);
    }
    if (auto follower = FollowerController::Instance()) follower->ShowToo(*_hiddenBoss);

    auto controls = GameController::Instance();
    controls->SetActiveBossHealthPointBar(true);
    controls->RefreshBossThum(*_hiddenBoss);
    controls->RefreshBossHealthPointBar(*_hiddenBoss);
    BossClock::Instance()->Begin(Utils::GetBossMaxTime());
}

// Who has something to say first lets the player see what he has just been given.
void DungeonWave::RaiseBoss(const std::string& kingName, float waited) {
    constexpr float glance = .2f, patience = 10;
    if (IsTalkComing() && DialogManager::IsOpened(DialogType::DialogReward) && waited < patience) {
        _risings.push_back(After(glance, [=, this] { RaiseBoss(kingName, waited + glance); }).Of(*this));
        return;
    }

    _bossTimer = 0;
    _elapsed = 0;
    if (auto follower = FollowerController::Instance())
        _risings.push_back(After(FallSeconds, [follower] { follower->ShowNoMore(); }).Of(*this));

    Entity& boss = *std::exchange(_hiddenBoss, {});
    boss.GetNode().SetActive(true);
    boss.CallBackDeath([this](Entity& dead) { CallBackDeathEenemy(dead); });

    if (!kingName.empty() && PlayerDataController::Instance()->IsFirstEncounter(kingName)) {
        if (!GameUIController::IsSafeMode()) {
            TutorialController::ClearScreen();
            OrvaneGameEventManager::SendEvent(TriggerEvent::EncounterBoss, kingName);
        }
        if (!TutorialController::IsFightTalkDue()) CountKingAsMet();
    }

    if (IsLessonDue(Dialogue::FirstBoss)) {
        TutorialController::ClearScreen();
        TutorialController::StartInFight(Dialogue::FirstBoss);
    }
}

void DungeonWave::CountKingAsMet() {
    auto player = PlayerDataController::Instance();
    if (IsAtKing() && player->IsFirstEncounter(KingsName())) player->AddEncounterHistory(KingsName());
}

// --- Kills

void DungeonWave::CallBackDeathEenemy(Entity& entity) {
    if (!play || (isBoss && !entity.IsBoss())) return;

    ++killCount;
    if (killCount >= maxSummonCnt) return ClearWave();
    ShowKillsLeft();
}

void DungeonWave::ShowKillsLeft() const {
    auto controls = GameController::Instance();
    if (!isBoss && killCount > 0) controls->RefreshWaveBar(float(killCount) / float(maxSummonCnt));
    controls->RefreshKillsLeft(maxSummonCnt - killCount);
}

void DungeonWave::ClearWave() {
    WaveClearInfo info{.IsBossWave = isBoss};
    if (_bossTimer) {
        LogInfo("#Elapsed Boss Timer :: {}", _elapsed);
        info.RemainedBossTime = Utils::GetBossMaxTime() - *_bossTimer;
        info.ElapsedBossTime = _elapsed;
    }
    ShowKillsLeft();
    ReportSegmentEnd();
    if (isBoss && IsAtKing()) After(SecondsUntilTriumph, [] { ORVSound::PlaySingleSound(UiSound::Triumph); }).Real();

    Stop();
    ORVGame::Instance()->StageClear(info);
    ORVEntity::Instance()->EntityEnemyAllKill();
}
}
