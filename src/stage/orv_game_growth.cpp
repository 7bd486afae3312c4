// What kills bring the hero: gold, ability stones, experience, and the levels that follow.
#include "abilities/ability_formulas.h"
#include "analytics/thinking_analytice_custom.h"
#include "battle/entity_enemy.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/abilities/ability.h"
#include "data/save/abilities/ability_counts.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "down_gold.h"
#include "dungeon_wave.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "game_controller.h"
#include "missions/offline_reward_system.h"
#include "missions/task_kinds.h"
#include "orv_game.h"
#include "rewards/screens/dialog_reward.h"
#include "shop/screens/dialog_shop.h"
#include "stage_formulas.h"
#include "stats/clover_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/bar_bottom.h"
#include "ui/screens/bar_top.h"

namespace Orvane {
namespace {
constexpr int BossCoins = 6;
constexpr float SecondsBetweenCoins = .1f;
constexpr float MusicSeconds = 8;  // the next piece finds it soft, but not yet silent: a strong hero hears no gaps

void DropCoin(Vec2 place, uint64_t gold = 0) {
    if (auto* coin = EffectController::CreateFx("DownGold").Find<DownGold>()) coin->Init(place, gold);
}

int& UntoldLevel() { return PlayerDataController::Instance()->GetPlayerData().untoldLevel; }

void RefreshAbilityButtons() {
    if (auto controls = GameController::Instance()) controls->RefreshUnlockAbility();
}
}

void ORVGame::PayKill(const EntityEnemy& enemy, eStageType stageType) {
    constexpr int anyMonster = 0;
    auto player = PlayerDataController::Instance();
    int exp = SpecDataController::GetOptionValue(enemy.IsBoss() ? "BOSS_EXP" : "MONSTER_EXP");
    enemy.IsBoss() ? player->AddMidBossKillCnt(1) : player->AddMonsterKillCnt(1);
    AddExp(exp);
    Utils::CloverAddExp(enemy.IsBoss() ? exp : 1);
    player->AddWeaponProficiency();
    player->AddKillCount(anyMonster);
    player->saveCalled = true;
    if (stageType != eStageType::Wave) return;

    if (enemy.IsBoss()) {
        if (EntityEnemy::HaveBossesBegun()) AddAbilityPoint(enemy);
        ORVSound::StopBgm(MusicSeconds);
    }
    Vec2 place = enemy.GetCenterPos();
    DropCoin(place, AddGold(enemy));
    for (int i = 1; enemy.IsBoss() && i < BossCoins; ++i)
        After(float(i) * SecondsBetweenCoins, [place] { DropCoin(place); });

    CountDeed(&Deeds::OnNormalMonsterKillCountAdded);
    if (enemy.IsBoss()) CountDeed(&Deeds::OnBeastKillCountAdded);
}

uint64_t ORVGame::AddGold(const Entity& entity) {
    auto player = PlayerDataController::Instance();
    uint64_t gold = Utils::GetWaveGold(player->GetStage()) * (entity.IsBoss() ? Utils::BOSS_GOLD_FACTOR : 1);
    player->AddGold(gold);
    return gold;
}

void ORVGame::AddAbilityPoint(const Entity& entity) {
    constexpr int flights = 7;
    constexpr float secondsApart = .048f;
    PlayerDataController::Instance()->AddAbilityStone(Utils::GetAbilityPoint(), "BossWaveDead");
    if (!_mainCamera) return;

    Vec2 from = _mainCamera->camera.ToViewport(entity.GetCenterPos());
    for (int i = 0; i < flights; ++i) {
        After(float(i) * secondsApart, [from] {
            if (DialogManager::IsAnyOpened()) return;  // it would fly across it
            GameUIController::CreateAbilityGetFX(from);
            ORVSound::PlaySingleSound("yinxiao_ETC_dedao_gui");
        }).Of(*this);
    }
}

void ORVGame::AddExp(int addExp) {
    auto player = PlayerDataController::Instance();
    if (_stageType == eStageType::Tutorial || player->IsHighestLevel()) return;

    // The save takes one level at a time, and keeps the rest for the next.
    while (!player->IsHighestLevel() && player->AddExp(std::exchange(addExp, 0))) {
        LevelUp();
        OnEventLevelUp.Raise();
    }
    if (auto bar = BarTop::Instance()) bar->RefreshExp();
}

void ORVGame::LevelUp() {
    auto level = int(PlayerDataController::Instance()->GetLevel());
    std::vector<RewardData> rewards = Utils::GetLevelUpReward(level);
    if (!IsLevelUpDue()) UntoldLevel() = level;

    if (auto* shop = DialogShop::Instance()) shop->LevelPackRefresh(/*tween=*/false);
    RefreshShopNoti();
    RefreshAbilityButtons();
    life.Start([=, this] { return TellLevelUp(level, rewards); });

    if (auto bar = BarBottom::Instance()) bar->UpdateTabs();
    if (auto bar = BarTop::Instance()) bar->UpdateUserProfile();
    ThinkingAnalyticeCustom::Level_Up();
}

// Whoever leaps or falls from boss to boss rests as the next one comes, or he would hear of nothing for minutes.
bool ORVGame::IsAtRest() const {
    auto wave = DungeonWave::Instance();
    bool isBossDue = wave->IsBossComing() && !IsBossStage(_endedStage);
    bool isRewardDue = MainController::Instance()->GetOfflineRewardSystem().IsAwaitingRun();
    bool isOnTheWay = _stageType == eStageType::Wave && IsPlaying() && !IsHeroAway();
    return isOnTheWay && !isRewardDue && !isBossDue && !wave->IsBossFighting();
}

bool ORVGame::IsLevelUpDue() { return UntoldLevel() != 0; }

// The kill that ends a stage is seen first: a king's fall, and the land behind it. And nobody is disturbed in a dialog,
// or in a fight against the clock.
Routine ORVGame::TellLevelUp(int level, std::vector<RewardData> rewards) {
    if (_afterClear.IsRunning()) co_await Until(IsPlaying);

    ORVSound::PlaySingleSound("yinxiao_juese_shengji");
    OrvaneGameEventManager::SendEvent(TriggerEvent::RoleLevelUp, level);
    co_await Until([this] { return _levelUpStartLv != 0 || (IsAtRest() && !DialogManager::IsPlayerBusy()); });
    ShowLevelUp(level, std::move(rewards));
}

// The game was closed before they were celebrated. The reward for the time away may bring more before the first run.
Routine ORVGame::TellUntoldLevels() {
    if (!IsLevelUpDue()) co_return;

    int first = UntoldLevel(), last = int(PlayerDataController::Instance()->GetLevel());
    co_await Until(IsPlaying);
    for (int level = first; level <= last; ++level)
        life.Start([=, this] { return TellLevelUp(level, Utils::PaidLevelUpReward(level)); });
}

// One dialog for all the levels that come until it is closed.
void ORVGame::ShowLevelUp(int level, std::vector<RewardData> rewards) {
    int first = std::exchange(UntoldLevel(), 0);
    _levelUpJewel += rewards.front().cnt;
    ++_levelUpPoint;
    if (_levelUpStartLv != 0) {
        DialogReward::Get().RefreshLevelUpUI();
        return;
    }

    _levelUpStartLv = (first == 0 ? level : first) - 1;
    bool isHighest = PlayerDataController::Instance()->IsHighestLevel();
    std::string title = ToLocalizedString(isHighest ? "DialogLevelUpMaxLevel" : "local_1");
    GameUIController::ShowReward(eRewardDialogType::LevelUp, title, std::to_string(level), std::move(rewards), [this] {
        _levelUpStartLv = 0;
        _levelUpJewel = 0;
        _levelUpPoint = 0;
    });
}

void ORVGame::OnWeaponLevelUp(const WeaponProficiency& proficiency) {
    ORVSound::PlaySingleSound("yinxiao_juese_shengji");
    if (proficiency.level > AbilitiesOfOneClass) return;

    auto player = PlayerDataController::Instance();
    auto ability = player->GetAbility((int(proficiency.weaponClass) - 1) * AbilitiesOfOneClass + proficiency.level);
    bool isKnown = ability->level > 0;  // a reset of the abilities makes all of them known
    if (isKnown || !player->TryLevelupAbility(*ability)) return;

    RefreshAbilityButtons();
    ThinkingAnalyticeCustom::Get_Skill(std::to_string(ability->id), ability->Name());
}
}
