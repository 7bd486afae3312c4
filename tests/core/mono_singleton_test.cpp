/*
 * Puts two components of one singleton type into a game and checks that the first stays while the
 * second loses its node, twice over.
 */
#include "core/mono_singleton.h"

#include <gtest/gtest.h>

#include "engine/game_loop.h"

namespace Orvane {
namespace {
struct Manager : MonoSingleton<Manager> {
    FIELDS()
};

TEST(MonoSingleton, TheFirstStaysAsLongAsItsGame) {
    for (int game = 0; game < 2; ++game) {
        // In the second round this shows that the instance went with the previous loop.
        EXPECT_FALSE(Manager::Instance());
        GameLoop loop({.date = DateTime()});
        auto make = [&](const char* name) -> Ref<Node> {
            // The node starts inactive, so the component is in place before activation.
            auto* node = new Node(name, &loop.Root(), false);
            Ref<Node> made = node;
            node->Add(MakeComponent<Manager>());
            node->SetActive(true);
            return made;
        };
        Ref<Node> first = make("first"), second = make("second");
        EXPECT_FALSE(second);
        EXPECT_EQ(Manager::Instance()->GetNode().name, "first");
    }
}
}
}
