// How many things of the highest grades the hero has. Relics and card synergies raise the attack for each.
#pragma once

namespace Orvane {

int CountTopEquipment();          // worn, both weapons included: SS or better
int CountTopMates(int presetId);  // SS or better
int CountTopCards(int presetId);  // S or better
int CountTopSkins();              // owned: SS
}
