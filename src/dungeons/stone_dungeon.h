// The run controller of the gem dungeon: ten waves of ten attackers walk to a stone, and all must fall before it does.
#pragma once
#include "side_run.h"

namespace Orvane {

class Stone;

class StoneDungeon : public SideRun {
public:
    Task<> Init() override;
    void Stop() override;

private:
    void OnFrame() override;
    void RefreshWaveText();
    void StoneSummonEntityEnemy();  // one wave
    void AnnounceAttacker();
    void RaiseAttacker(Vec2 place);
    void OnAttackerDead();
    void OnStoneBroken();

    Lease<Stone> _stone;
    float summonTime = 0;    // seconds since the last wave
    int summonCnt = 0;       // waves so far
    int _attackersLeft = 0;  // of all waves, also those that are still to come
    FIELDS_OF(Dungeon)
};
}
