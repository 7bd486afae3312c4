#include "nickname.h"

#include "core/slang_filter.h"
#include "data/save/player_data_controller.h"
#include "engine/base/trimmed.h"
#include "engine/ui/graphics.h"
#include "ui/game_resource_controller.h"

namespace Orvane::Nickname {
namespace {
bool BeginsLetter(char byte) { return (byte & 0xC0) != 0x80; }
}

int CountLetters(std::string_view name) { return int(std::ranges::count_if(name, BeginsLetter)); }

std::string Cut(std::string name) {
    int letters = 0;
    name.erase(std::ranges::find_if(name, [&](char byte) { return BeginsLetter(byte) && ++letters > MostLetters; }),
               name.end());
    return name;
}

const char* FindObjection(const std::string& name) {
    if (Trimmed(name).empty() || name == PlayerDataController::Instance()->NickName) return "local_365";
    if (CountLetters(name) > MostLetters) return "local_372";
    if (!Graphics::Get().glyphs.CanWrite(name)) return "local_365";

    // Words of the list that honest names hold have a blank where a word must begin or end.
    bool isMasked = GameResourceController::TextFilter().Filter(" " + name + " ").find('*') != name.npos;
    return isMasked ? "local_365" : nullptr;
}

void Show(Text& label, const std::string& name) {
    if (name.empty())
        label.SetKey("tab_hero");
    else
        label.Set(Cut(name));
}
}
