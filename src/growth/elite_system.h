// Mastery points: one for each level of the hero, spent on the nodes of the tree, and taken back for gems.
#pragma once

namespace Orvane {

struct EliteData;

class EliteSystem {
public:
    static constexpr int MaxLevel = 5;  // of a node
    static constexpr int Tiers = 4;

    static int TierOf(int id);  // from 1; 0: the node is in no tier
    static int UnlockLevel(int tier);
    static bool IsTierLocked(int tier);

    static int SpentPoints();
    static int FreePoints();
    static void RefreshNotification();
    static bool LevelUp(EliteData& node);  // which nodes lead to it is the tree's to know

    static int ResetPrice();  // gems
    static bool ResetPoints();
};
}
