// Shows the background of the stage that is fought, one at a time. Each is made when it is first needed, and kept.
#pragma once
#include <array>

#include "background.h"
#include "battle/stage_type.h"

namespace Orvane {

class BGSpawner : public Component {
public:
    std::vector<std::string> backgroundPrefabs;               // by id
    std::vector<std::string> masterDungeonBackgroundPrefabs;  // by weapon class
    FIELDS(backgroundPrefabs, masterDungeonBackgroundPrefabs)

    // `backgroundIndex` is the land of a wave, from 0. The other kinds of stage have grounds of their own.
    Task<> Show(eStageType stageType, int backgroundIndex);
    Ref<Background> Current() const { return _current; }

protected:
    void OnStarted() override;

private:
    Background& Spawn(int id);

    std::array<Ref<Background>, 30> spawned;  // by id
    Ref<Background> _current;
};
}
