#include "tutorial_level_set_view.h"

namespace Orvane {
COMPONENT(TutorialLevelSetView)
}
