#include "dungeon_master_boss.h"

#include "battle/orv_pool.h"
#include "battle/timer_bar.h"
#include "effects/orv_sound.h"
#include "enemies/ability_entity_boss.h"
#include "master_band.h"

namespace Orvane {

// --- Start and end

void DungeonMasterBoss::OnStartBattle() {
    StopBattle();
    _abilitySequenceDic.clear();
    clones.clear();

    InitializeAbilitySequence();
    _entity->CallBackDeath([this](Entity&) { OnEntityEnemyDead(); });
    enabled.Start([this] { return PlaySequence(); });
}

void DungeonMasterBoss::StopBattle() {
    enabled.StopAll();
    _flight.Kill();
    ORVPool::PushToPool(fxStun);

    if (auto* timeBar = GetNode().FindBelow<TimerBar>()) timeBar->GetNode().SetActive(false);
    if (_entity->fxMove) _entity->fxMove->SetActive(false);
    if (_rushLane) _rushLane->GetNode().SetActive(false);
}

void DungeonMasterBoss::OnEntityEnemyDead() {
    ORVSound::PlaySingleSound(GetDeathSound());
    StopBattle();
}

void DungeonMasterBoss::OnDisabled() {
    _flight.Kill();
    ExtendBehaviour::OnDisabled();
}

// --- Scripts

void DungeonMasterBoss::AddPattern(const std::string& key, std::vector<AbilityPattern> patterns) {
    if (patterns.empty()) throw std::invalid_argument("the sequence " + key + " has no pattern");
    if (!_abilitySequenceDic.emplace(key, std::move(patterns)).second)
        throw std::invalid_argument("the sequence " + key + " is there already");
}

void DungeonMasterBoss::AddPhases(std::string_view master, const std::array<std::vector<AbilityPattern>, 3>& byBand) {
    for (size_t i = 0; i < byBand.size(); ++i) AddPattern(fmt::format("{}_phase_{}", master, i + 1), byBand[i]);
}

std::string DungeonMasterBoss::PhaseOf(std::string_view master) {
    return fmt::format("{}_phase_{}", master, Utils::GetMasterBand());
}

float DungeonMasterBoss::GetAmount(std::string_view stem) { return float(Utils::GetMasterOption(stem)); }

float DungeonMasterBoss::GetInterval(std::string_view stem) { return GetAmount(stem) / 100; }

void DungeonMasterBoss::SetAttackSpeed(std::string_view stem) { _entity->_stats.attack_speed = GetAmount(stem); }

// --- The loop

Routine DungeonMasterBoss::PlaySequence() {
    while (true) {
        AbilitySequence& sequence = _abilitySequenceDic.at(GetTargetSequenceName());
        sequence.StartSequence();

        while (auto pattern = sequence.GetNextPattern()) {
            if (_entity->IsDeath()) co_return;
            ExecuteAbility(*pattern);

            float duration = pattern->GetDuration();
            if (duration == 0) co_return;
            co_await Seconds(duration);
            Find<AbilityEntityBoss>()->SetUpdateAbilityLock(false);
        }
    }
}

void DungeonMasterBoss::ExecuteAbility(const AbilityPattern& pattern) {
    auto seconds = [&] { return pattern.AbilityParams().at(0); };
    auto count = [&](size_t place) { return ToWhole<int>(std::ceil(pattern.AbilityParams().at(place))); };
    auto start = [this]<class... Values>(Routine (DungeonMasterBoss::*ability)(Values...), Values... values) {
        enabled.Start([&] { return (this->*ability)(values...); });
    };

    switch (pattern.AbilityType()) {
        case Wait:
            return;
        case CloningTrick:
            return start(&DungeonMasterBoss::SummonClones, count(0));
        case SummonHalfClone:
            return SummonGoats(count(0));
        case RecoverableBarrier:
            return RaiseBarrier();
        case Rush:
            return start(&DungeonMasterBoss::ProcessRush, seconds());
        case SummonStone:
            return start(&DungeonMasterBoss::Stomp, seconds(), count(1));
        case SummonColumn:
            return start(&DungeonMasterBoss::SummonPilar, seconds());
        case SummonNormalBee:
            return SummonNormalBees(count(1));
        case SummonArcherBee:
            return SummonArcherBees(count(1));
        case SummonPoisonBee:
            return SummonPoisonBees(count(1));
        case SummonCombHoney:
            return SummonCombs(count(1));
        case SummonEggs:
            return start(&DungeonMasterBoss::FlyWithEggs, count(1));
        case SummonFieldMagnetic:
            return start(&DungeonMasterBoss::RaiseFieldMagnetic, seconds());
        case WindStorm:
            return start(&DungeonMasterBoss::RaiseWindStorm, seconds());
        case TrapBear:
            return start(&DungeonMasterBoss::SpawnTrapBear, count(0));
    }
}

// --- Poses

void DungeonMasterBoss::Hold(eState state, Pose pose) {
    _entity->animationLock = false;
    _entity->SetAnimation(state, {.loop = pose == Pose::Looped, .force = true});
    _entity->animationLock = true;
}

void DungeonMasterBoss::Release() {
    _entity->animationLock = false;
    _entity->SetAnimation(eState::Idle);
}

bool DungeonMasterBoss::Halt(const std::string& cause) {
    return _entity->_slowDic.emplace(cause, _entity->GetStat().move_speed).second;
}
}
