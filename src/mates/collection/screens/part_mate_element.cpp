/*
 * Shows an element of mates by its icon, and withholds its name and description until the player's
 * history holds that element.
 */
#include "part_mate_element.h"

#include "core/texts.h"
#include "data/save/game_play_data.h"
#include "data/save/mates/mate.h"
#include "data/save/player_data_controller.h"
#include "ui/game_resource_controller.h"

namespace Orvane {
COMPONENT(PartMateElement)

bool PartMateElement::isLocked(int element) {
    return !std::ranges::count(PlayerDataController::Instance()->GetGamePlayData().mateElementAccHistory, element);
}

void PartMateElement::InitializeCell(int element) {
    bool locked = isLocked(element);
    elemIcon->SetPicture(GameResourceController::GetMateElementIcon(element));
    bgLock->SetActive(locked);

    std::string name = ToLocalizedString(fmt::format("mate_element_name_{}", element));
    textTitle->Set(locked ? "" : fmt::format("<color=#f9f871>[{}]</color>", name));
    // ElemDesc belongs to a mate, so a temporary one is made for it with nothing but its element
    // set.
    textDesc->Set(locked ? "" : Mate{.element = element}.ElemDesc());
}
}
