/*
 * Logs an address and opens it through SDL, unless the clock is stepped by hand.
 */
#include "open_url.h"

#include <SDL2/SDL.h>

#include "engine/base/log.h"
#include "engine/time/game_clock.h"

namespace Orvane::inline Engine {
void OpenUrl(const std::string& address) {
    LogInfo("Open {}", address);
    if (!GameClock::Get().IsSteppedByHand() && SDL_OpenURL(address.c_str())) LogWarning("{}", SDL_GetError());
}
}
