#include "this_machine.h"

#include <SDL2/SDL.h>
#include <sys/utsname.h>

namespace Orvane::inline Engine {
namespace {
utsname AboutThisMachine() {
    utsname about{};
    uname(&about);
    return about;
}
}

bool CopyToClipboard(const std::string& text) { return SDL_SetClipboardText(text.c_str()) == 0; }

void ShowMessage(const std::string& title, const std::string& text) {
    SDL_ShowSimpleMessageBox(SDL_MESSAGEBOX_ERROR, title.c_str(), text.c_str(), /*window=*/nullptr);
}

std::string DeviceModel() { return AboutThisMachine().machine; }

std::string OperatingSystem() {
    utsname about = AboutThisMachine();
    return std::string(about.sysname) + " " + about.release;
}
}
