/*
 * Checks the drawn figures and effects against what the game asks of them. Puppets and effects are
 * read from the source assets, their picture names are looked up among the made sprites, and then
 * fresh instances are advanced by hand to see how they move, strike and end. The reading tests
 * compare the count of logged errors before and after, so a file that is read with a complaint
 * fails even when the data looks complete.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/base/log.h"
#include "engine/drawing/particles.h"
#include "engine/drawing/puppet.h"

using namespace Orvane;

namespace {

// Turns an address into a file name: "hero[arm]" becomes "hero/arm" by writing a slash over the
// opening bracket and dropping the last character, which must be the closing one. An address
// without a bracket is used as it stands.
bool IsDrawn(const std::string& address) {
    std::string path = address;
    if (auto group = path.find('['); group != path.npos) {
        path[group] = '/';
        path.pop_back();
    }
    return std::filesystem::exists(MADE_FOLDER "/sprites/" + path + ".svg");
}

TEST(Motion, EveryFigureHasItsPicturesAndMovesWithoutAJump) {
    auto errors = CountLoggedErrors();
    auto puppets = ReadPuppets(SOURCE_FOLDER "/assets/puppets");
    // The count runs on from whatever was logged earlier in the process, so the difference matters
    // and not the number itself.
    EXPECT_EQ(CountLoggedErrors(), errors);
    for (auto& [name, data] : puppets) {
        for (auto& part : data->parts) {
            if (part.picture.empty()) continue;
            EXPECT_TRUE(IsDrawn(part.picture)) << name << ": " << part.picture;
            if (part.outlined) EXPECT_TRUE(IsDrawn(part.picture + "-outline")) << name << ": " << part.picture;
            for (auto& look : part.looks) EXPECT_TRUE(IsDrawn(part.picture + "-" + look)) << name << ": " << look;
        }
        for (auto& [skin, pictures] : data->skins)
            for (auto& [part, picture] : pictures)
                EXPECT_TRUE(IsDrawn(picture)) << name << ", " << skin << ": " << picture;
        for (std::string_view loop : {"Idle", "Move", "Stun", "Return_Loop"}) {
            auto animation = data->Find(loop);
            if (!animation) continue;
            // A new puppet for each loop, so no pose left by the one before can hide or cause a
            // jump.
            Puppet puppet(data);
            puppet.Play(loop, false);
            std::vector<Affine> start;
            for (auto& part : data->parts) start.push_back(puppet.PlaceOf(part.name));
            puppet.Advance(animation->length);
            for (auto& part : data->parts) {
                // The index of the part comes from its address within the vector, which matches
                // the order in which start was filled. A point away from the origin is compared
                // because a part that only turns or scales would leave its origin in place.
                Vec2 from = start[&part - data->parts.data()] * Vec2{50, 50},
                     to = puppet.PlaceOf(part.name) * Vec2{50, 50};
                EXPECT_LT(Distance(from, to), .5f) << name << ", " << loop << ": " << part.name << " jumps";
            }
        }
    }
}

// What the rules of the battle play; a blow that no animation tells would never land.
TEST(Motion, EveryUnitPlaysItsStates) {
    const std::vector<std::string> fights{"Idle", "Move", "Attack", "Stun", "Death", "Hit", "Spawn"};
    const std::vector<std::string> casts{"Ready",        "Death2",  "Spell_1", "Spell_1_Success",
                                         "Spell_1_Fail", "Spell_2", "Spell_3"};
    auto puppets = ReadPuppets(SOURCE_FOLDER "/assets/puppets");
    auto expect = [&](const std::string& kind, int count, std::vector<std::string> states) {
        // The states come by value, so the common ones are appended to a copy of the list.
        states.insert(states.end(), fights.begin(), fights.end());
        for (int i = 1; i <= count; ++i) {
            auto unit = puppets.find(kind + std::to_string(i));
            // A failed assertion leaves the lambda and not the test: later units of this kind are
            // skipped, but the next kinds are still checked.
            ASSERT_NE(unit, puppets.end()) << kind << i;
            for (auto& state : states) EXPECT_TRUE(unit->second->Find(state)) << unit->first << " lacks " << state;
            int blows = 0;
            Puppet puppet(unit->second);
            auto heard = puppet.onEvent.Subscribe([&](std::string_view event) { blows += event == "Attack_Hit"; });
            puppet.Play("Attack", true);
            // With one blow a second, six fit into 5.5 seconds only if the first lands within the
            // first half second, for example at .4, 1.4 and so on to 5.4.
            puppet.Advance(5.5f);
            EXPECT_EQ(blows, 6) << unit->first << " strikes once a second";
        }
    };
    expect("Hero", 4, {"Return", "Return_Loop"});
    expect("EntityEnemy", 10, {});
    expect("Boss", 10, casts);
    expect("BossEq", 7, casts);
    expect("BossMaster", 4, casts);
    expect("Ghost", 15, {});
}

TEST(Motion, EveryEffectHasItsPicturesAndComesToItsEnd) {
    auto errors = CountLoggedErrors();
    auto effects = ReadEffects(SOURCE_FOLDER "/assets/effects");
    EXPECT_EQ(CountLoggedErrors(), errors);
    EXPECT_GE(effects.size(), 30u);
    for (auto& [name, data] : effects) {
        for (auto& kind : data->kinds)
            for (auto& picture : kind.picture) EXPECT_TRUE(IsDrawn(picture)) << name << ": " << picture;
        Particles effect(data);
        size_t most = 0;
        // Twelve seconds in steps of a thirtieth. By then an effect that does not loop must be
        // over and a looping one must not be. The highest count on the way shows that something
        // appeared and that it stayed below 400 particles.
        for (float time = 0; time < 12; time += 1 / 30.f) {
            effect.Advance(1 / 30.f);
            most = std::max(most, effect.Count());
        }
        EXPECT_GT(most, 0u) << name;
        EXPECT_LT(most, 400u) << name;
        EXPECT_EQ(effect.IsOver(), !data->loops) << name;
    }
}

}
