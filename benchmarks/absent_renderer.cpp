#include "absent_renderer.h"

#include <SDL2/SDL.h>
#include <dlfcn.h>

static bool isAbsent = false;

namespace Orvane {

AbsentRenderer::AbsentRenderer() { isAbsent = true; }

AbsentRenderer::~AbsentRenderer() { isAbsent = false; }
}

// All that the game draws goes through this function. Within this program it takes the place of the library's own.
int SDL_RenderGeometry(SDL_Renderer* renderer, SDL_Texture* texture, const SDL_Vertex* corners, int cornerCount,
                       const int* indices, int indexCount) {
    static const auto libraryOwn =
        reinterpret_cast<decltype(&SDL_RenderGeometry)>(dlsym(RTLD_NEXT, "SDL_RenderGeometry"));
    return isAbsent ? 0 : libraryOwn(renderer, texture, corners, cornerCount, indices, indexCount);
}
