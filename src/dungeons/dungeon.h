// The base of the run controllers: one for each kind of stage, the endless waves included. It has the rules of its run
// (what is summoned, the clock, the score) and tells ORVGame the outcome with StageClear or OnFailStage.
#pragma once
#include "core/task_behaviour.h"
#include "engine/scene/prefab.h"

namespace Orvane {

class Dungeon : public TaskBehaviour {
public:
    // Sets the run up and makes it live, when the hero has walked in.
    virtual Task<> Init() { co_return; }
    // Ends the run and all that it has scheduled. Every stage reset calls it on every run controller, live or not.
    virtual void Stop() { play = false; }
    void Play() { play = true; }

    bool play = false;  // the run is live; its handlers do nothing otherwise
    FIELDS()
};
}
