#include "enemies/warning_mark.h"

#include "enemies/ability_entity_boss.h"
#include "support/hero_field.h"

namespace Orvane {
namespace {
using enum eBossAbility;

// What a mark covers on the ground.
struct Outline {
    explicit Outline(const WarningMark& mark) {
        constexpr float Drawn = .94f;  // of the picture, which has a margin
        auto& rim = *mark.GetNode().FindBelow<Sprite>();
        Affine place = rim.GetNode().WorldPlace();
        middle = place * Vec2{};
        half = place * (rim.size * (Drawn / 2)) - middle;
        isRound = rim.slice.empty();
    }

    bool Covers(Vec2 place, float margin) const {
        Vec2 way = place - middle;
        way = {std::abs(way.x) / (std::abs(half.x) + margin), std::abs(way.y) / (half.y + margin)};
        return isRound ? way.Length() <= 1 : std::max(way.x, way.y) <= 1;
    }

    Vec2 middle, half;
    bool isRound;
};

// Among a crowd that stands on the whole field, each as wide as the hero.
class WarningMarks : public HeroField {
protected:
    WarningMarks() {
        constexpr float Apart = .7f;
        game._isPlaying = true;
        hero._protected = true;
        for (Vec2 place{-10, -7}; place.x <= 10; place.x += Apart)
            for (place.y = -7; place.y <= 7; place.y += Apart) {
                auto& unit = *ORVMonsterPool::Instance()->PopComponentFromPool<Entity>("Hero");
                unit._stats = {.hp = HeroHp};
                unit._ccProtected = true;
                unit._hitColl->radius = hero._hitColl->radius;
                unit._hitColl->GetNode().SetPosition(hero._hitColl->GetNode().Position());
                unit.GetNode().SetPosition(place);
                unit.GetNode().SetActive(true);
                crowd.emplace_back(unit);
            }
    }

    // Everything that is announced until then has struck.
    std::vector<Outline> MarksWithin(float seconds) {
        std::vector<Outline> outlines;
        std::set<WarningMark*> seen;
        for (double end = GameClock::Get().Now() + seconds; GameClock::Get().Now() < end;) {
            loop.Advance(GameLoop::FrameLength);
            std::vector<WarningMark*> marks;
            ORVObjectPool::Instance()->GetNode().CollectBelow(marks);
            for (WarningMark* mark : marks)
                if (mark->IsActive() && seen.insert(mark).second) outlines.emplace_back(*mark);
        }
        return outlines;
    }

    void ExpectBlowsWhere(const std::vector<Outline>& marks) {
        constexpr float Tolerance = .5f;
        EXPECT_FALSE(marks.empty());
        for (auto& unit : crowd) {
            Vec2 place = unit->GetPosition();
            auto isMarked = [&](float margin) {
                return std::ranges::any_of(marks, [&](const Outline& mark) { return mark.Covers(place, margin); });
            };
            bool isStruck = unit->GetHpPer() < 1;
            EXPECT_TRUE(isStruck ? isMarked(Tolerance) : !isMarked(-Tolerance))
                << (isStruck ? "struck at " : "spared at ") << place.x << ", " << place.y;
            unit->Heal(HeroHp);
        }
    }

    std::vector<Lease<Entity>> crowd;
};

TEST_F(WarningMarks, ShowWhereBossesStrike) {
    Entity& boss = Summon("Boss1", {.2f, 0});
    boss._stats.move_speed = boss._stats.attack_speed = 0;
    AbilityDataBoss& row = *boss.Find<AbilityEntityBoss>()->_bossAbilityList[0];
    row._coolTimeMax = 100;
    row._range = 5;
    row._value1 = 1;
    row._value2 = 4;

    // Spikes come ahead of the boss and around it in turn.
    for (auto [skill, name] :
         {std::pair{Thorn, "ahead"}, {Thorn, "around"}, {Thorn3, "rows"}, {Nova, "balls"}, {FireWall, "wall"}}) {
        SCOPED_TRACE(name);
        row._bossAbilityType = skill;
        row._coolTime = 0;
        ExpectBlowsWhere(MarksWithin(5.5f));
    }
}

TEST_F(WarningMarks, ShowWhereSporesComeDown) {
    Summon("EntityEnemy3", {.2f, 0})._stats.move_speed = 0;
    ExpectBlowsWhere(MarksWithin(2.5f));
}
}
}
