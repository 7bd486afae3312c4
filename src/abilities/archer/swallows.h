// The archer's arrows: the guided ones, which several of his abilities send, and how two abilities join in with each
// other. Each guided arrow that hits may hasten Swallow Flight.
#pragma once
#include "abilities/ability_bonuses.h"
#include "battle/role_arrow_emissive.h"

namespace Orvane {

constexpr char PlainArrow[] = "Orvane_Archer_Base", TwinArrow[] = "archer_ability_2";

RoleArrowEmissive* LooseGuidedArrow(Entity& hero, const std::string& arrowName, HitInfo hit, Vec2 endPos,
                                    GuidedShot shot = {});

// At his target of this moment, as strong as Swallow Flight. Nothing flies while he has none.
RoleArrowEmissive* SendSwallow(Entity& hero, const std::string& arrowName);

// Faster ones, which fly along with another ability.
constexpr float EscortSeconds = .08f;  // between two of them
void SendEscort(Entity& hero, const std::string& arrowName);
void SendEscorts(Entity& hero, int arrows, const std::string& arrowName);

// With one rune Woodpecker joins in with Swallow Flight, with another it is the other way round. Both times the first
// rune says how many of the usual shots come.
constexpr RuneBonus WoodpeckerJoins{84};
float JoiningShare();
int ShareOfShots(int count, std::optional<float> share);  // none: all
}
