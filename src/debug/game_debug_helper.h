// The developer's switch board, for a debugger or a test. Nothing in the game throws a switch.
#pragma once

namespace Orvane {

class GameDebugHelper {
public:
    static GameDebugHelper& Instance();

    bool CoolTimeCheat = false;  // abilities and the weapon swap are always ready
    bool DoubleCheat = false;    // every throw on the season's board is a double, and costs no die

    // On: the wave stops and the field is emptied, for what is summoned here. Off: the stage begins anew.
    void SetMonsterDebug(bool isOn);
    bool MonsterDebug() const { return monsterDebug; }

    // They rise around the hero, as strong as the stage makes them. What fails is logged.
    void SummonMonster(int id, int count);
    void SummonNormalBoss(int id);
    void SummonBoss(int id);  // a king

private:
    bool monsterDebug = false;
};
}
