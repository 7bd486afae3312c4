// The settings: the player knows the ways there, and is content with how things are.
#include "player/player.h"

namespace Orvane {
namespace {
const Taught settings({
    .ways = {{DialogType::DialogSettings, {"buttonShow", "buttonSettings"}},
             {DialogType::DialogNickname, {"_profileButton"}}},
});
}
}
