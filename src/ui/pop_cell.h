// The pop of a cell to whose content something has happened: it swells at once and springs back.
#pragma once
#include "engine/scene/component.h"

namespace Orvane {

void PopCell(Component& cell);
}
