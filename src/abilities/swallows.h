// The archer's guided arrows, which several of his abilities send. Each that hits may hasten Swallow Flight.
#pragma once
#include "battle/role_arrow_emissive.h"

namespace Orvane {

constexpr float EscortSeconds = .08f;  // between two that fly along with another ability

RoleArrowEmissive* LooseGuidedArrow(Entity& hero, const std::string& arrowName, HitInfo hit, Vec2 endPos,
                                    GuidedShot shot = {});

// At his target of this moment, as strong as Swallow Flight. Nothing flies while he has none.
RoleArrowEmissive* SendSwallow(Entity& hero, const std::string& arrowName);
void SendEscort(Entity& hero, const std::string& arrowName);  // a faster one
}
