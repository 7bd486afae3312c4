// Stats from all costumes that the player owns, and their skin abilities: numbered effects that abilities read.
#pragma once
#include <map>

#include "stat_system.h"

namespace Orvane {

struct SkinAbilityData {
    float GetValue() const { return _value; }  // 0 for one that the player does not have

    bool _have = false;
    float _value = 0;
};

class SkinStatSystem : public UnitStatSystem {
public:
    void UpdateValue() override;

    static SkinAbilityData GetSkinAbilityData(int number);  // 25 for the table's "ability_25"

private:
    void Add(std::string_view key, float amount);
    void AddSetBonuses(int setId);

    std::map<int, float> skinAbilityDic;
};
}
