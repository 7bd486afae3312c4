// Side dungeons and their entries, and what every kill counts for.
#pragma once

namespace Orvane {

class DungeonSystem {
public:
    void OnEntityEnemyDead();  // on any kind of stage
};
}
