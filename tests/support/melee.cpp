#include "melee.h"

#include "battle/emissive.h"
#include "battle/orv_entity.h"
#include "enemies/monsters.h"
#include "engine/game_loop.h"
#include "stage/orv_game.h"
#include "stats/cc_type.h"

namespace Orvane {
namespace {
const std::string Shot = "EntityEnemyB_Emissive";
constexpr int64_t Mortal = 3'000, Immortal = 1'000'000'000, Damage = 100;
}

Melee::Melee(int units) : _units(size_t(units)), _radius(1.2f * std::sqrt(float(units))) {
    GameLoop& loop = GameLoop::Get();
    while (!ORVGame::IsPlaying()) loop.Frame(GameLoop::FrameLength);
    ORVGame::Instance()->StopDungeon();
    ORVEntity::Instance()->EntityEnemyAllKill();
    ORVGame::Hero()->_protected = true;
    loop.Advance(1);

    for (size_t place = 0; place < _units.size(); ++place) Raise(place);
    for (size_t i = 0; i < _units.size() / 3; ++i) {
        Entity& maker = Any(i);
        AreaAttack lasting{.collSize = 1.5f, .update = true, .duration = 2.f};
        _areas.push_back(ColliderAttackController::CreateCollider(maker, maker.GetHitInfo(), lasting));
        _areas.back()->GetNode().SetPosition(loop.random.InCircle(_radius));
    }
}

// A monster keeps its side for good, so each side has kinds of its own. The stage would be lost with a fallen friend.
// The tenth kind is a mortal one, since its hurricanes last as long as it does.
void Melee::Raise(size_t place) {
    bool isFriend = place % 2 == 0;
    std::string kind = "EntityEnemy" + std::to_string(1 + place / 2 % 5 * 2 + !isFriend);
    Vec2 position = GameLoop::Get().random.InCircle(_radius);
    Entity& unit = Utils::CreateHiddenMonster(kind, isFriend ? Immortal : Mortal, Damage, position);
    unit._teamType = isFriend ? eTeamType::My : eTeamType::EntityEnemy;
    unit.GetNode().SetActive(true);
    unit.CallBackDeath([this](Entity&) { ++deaths; });
    _units[place] = unit;
}

void Melee::Frame() {
    for (size_t place = 0; place < _units.size(); ++place)
        if (!_units[place] || _units[place]->IsDeath()) Raise(place);
    if (Pools::Get().CountOut(Shot) < std::ssize(_units) * 2 / 3) Shoot();
    if (++_frames % 6 == 0) Afflict();
    GameLoop::Get().Frame(GameLoop::FrameLength);
}

void Melee::Shoot() {
    ++_shots;
    auto* shot = ORVObjectPool::Instance()->PopComponentFromPool<Emissive>(Shot);
    shot->GetNode().SetPosition(GameLoop::Get().random.Direction() * (_radius + 2));
    shot->Init(Any(_shots), Any(_shots + 1));
}

void Melee::Afflict() {
    size_t turn = _frames / 6;
    auto kind = eCCType(turn % CCTypeCount);
    Entity& victim = Any(turn * 7 + turn / CCTypeCount);
    Entity& attacker = Any(turn * 7 + turn / CCTypeCount + 1);

    if (kind == eCCType::Invincible) {
        victim._ccEntity->PushCnt(kind, 1);
        After(1, [use = Lease<Entity>(victim)] {
            if (use) use->_ccEntity->PopCnt(eCCType::Invincible, 1);
        });
    } else {
        auto lasting = std::make_shared<HitInfo>(attacker.GetHitInfo());
        lasting->_shield = 3 * Damage;
        lasting->_shieldCnt = 1;
        victim.BeHit({._entity = attacker, ._damage = Damage, ._knockBackValue = 1, ._ccData = {{kind, 2, lasting}}});
        if (!victim.IsDeath()) victim._ccEntity->PushBuff({int(kind), kind, 3, .1f, 1});
    }
    if (victim.Has(kind)) statusesSeen.insert(kind);
}

void Melee::End() {
    for (auto& area : _areas) area->RemoveCollider();
    ORVEntity::Instance()->EntityEnemyAllKill();
    for (auto& unit : _units) {
        if (!unit || unit->IsEnemy()) continue;
        ORVEntity::Instance()->PopEntity(*unit);
        ORVPool::PushToPool(unit->GetNode());
    }
}
}
