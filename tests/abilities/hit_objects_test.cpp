// What abilities leave on the field to strike for them.
#include "abilities/archer/archer_ability_a.h"
#include "abilities/archer/archer_ability_b.h"
#include "abilities/archer/fx_charge_shot.h"
#include "abilities/rogue/fx_poison_explo.h"
#include "abilities/rogue/rogue_ability_a.h"
#include "abilities/rogue/rogue_ability_b.h"
#include "abilities/wizard/wizard_ability_d.h"
#include "effects/fx_rolling_spear.h"
#include "effects/fx_wave_slash.h"
#include "support/casting_hero.h"

namespace Orvane {
namespace {

struct HitObjects : CastingHero {
    template <class T> T& Take(const std::string& prefab) {
        T& object = *ORVObjectPool::Instance()->PopComponentFromPool<T>(prefab);
        object.GetNode().SetActive(true);
        return object;
    }

    template <class T> void ExpectOneHit(const std::string& prefab, double seconds, int64_t damage = 10) {
        SCOPED_TRACE(prefab);
        Entity& enemy = Enemy({0, 1.5f});
        Take<T>(prefab).Init(*hero, Hit(10, hero));
        PlayFor(seconds - .04);
        EXPECT_EQ(Lost(enemy), 0);
        PlayFor(.08);
        EXPECT_EQ(Lost(enemy), damage);
        PlayFor(2);
        EXPECT_EQ(Lost(enemy), damage);
    }
};

TEST_F(HitObjects, EachStrikesOnceAtItsMoment) {
    ExpectOneHit<FXRollingSpear>("FXRollingSpear", .05);
    ExpectOneHit<ArcherAbilityA>("archer_ability_1", .15);
    ExpectOneHit<RogueAbilityA>("rogue_ability_1", .41);
    ExpectOneHit<RogueAbilityB>("rogue_ability_3", .56);
    ExpectOneHit<FXChargeShot>("Orvane_Archer_Ability_3_1", 1, 3000);
    ExpectOneHit<FXPoisonExplo>("Orvane_Rogue_Ability_4", 1.06);

    for (auto* prefab : {"archer_ability_1", "rogue_ability_3", "Orvane_Rogue_Ability_4", "ColliderAttackController"})
        EXPECT_EQ(CountOut(prefab), 0) << prefab;
}

TEST_F(HitObjects, ACostumeWidensTheSwarm) {
    OwnSkinAbility(70, 20);
    Entity& inside = Enemy({5.1f, 0});
    Entity& outside = Enemy({5.6f, 0});
    Take<ArcherAbilityB>("archer_ability_4").Init(*hero, /*size=*/4, Hit(10, hero), /*attackDelay=*/.5f);
    PlayFor(2.9);
    EXPECT_EQ(Lost(inside), 30);
    EXPECT_EQ(Lost(outside), 0);
    EXPECT_EQ(CountOut("archer_ability_4") + CountOut("ColliderAttackController"), 0);
}

TEST_F(HitObjects, TheFrostFieldStrikesForFiveSeconds) {
    Entity& enemy = Enemy({1, 0});
    Take<WizardAbilityD>("wizard_ability_4").Init(*hero, Hit(10, hero));
    PlayFor(4.9);
    EXPECT_NEAR(double(Lost(enemy)), 160, 10);
    EXPECT_EQ(CountOut("wizard_ability_4"), 1);
    PlayFor(.2);
    EXPECT_EQ(CountOut("wizard_ability_4"), 0);
}

TEST_F(HitObjects, TheWaveSlashTakesItsAreaAlong) {
    Entity& ahead = Enemy({0, 5});
    Take<FXWaveSlash>("FXWaveSlash").Init(*hero, Hit(10, hero));
    PlayFor(.7);
    EXPECT_GE(Lost(ahead), 20);
    EXPECT_EQ(CountOut("FXWaveSlash") + CountOut("ColliderAttackController"), 0);
}
}
}
