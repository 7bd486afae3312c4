// The glyph cache and its fonts: a letter is drawn to the atlas when it is first used at a size.
//
// A line of the list is one face of a font. A letter is looked up in their order, but those that name the player's
// language come first: so a Chinese text takes all its letters from one face, though the others have some of them.
#pragma once
#include <SDL2/SDL_ttf.h>

#include <filesystem>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>
#include "pages.h"

namespace Orvane::inline Engine {

struct Glyph {
    Patch patch;
    Vec2 corner;  // from the pen on the base line to the picture's upper left corner, pixels, y upwards
};

char32_t NextLetter(std::string_view text, size_t& at);  // the one that begins at this byte, and on to the next

class Glyphs {
public:
    // Faces are named by absolute paths, or below this folder. Each is opened when a letter is looked for in it: those
    // with Chinese letters are large. One that is missing is logged; without any, letters are plain boxes.
    Glyphs(Pages& pages, const std::filesystem::path& list, const std::filesystem::path& folder);
    ~Glyphs();
    Glyphs(const Glyphs&) = delete;

    void SetLanguage(std::string language);  // "en", "zh-CN"; texts follow at their next drawing
    int Font(std::string_view name);         // its number; an unknown one is logged and gives the first

    float Advance(int font, char32_t letter) { return Find(font, letter).advance; }  // of a letter of size 1
    bool CanWrite(std::string_view text);  // in each font, whatever the language: no letter of it is a mere box
    const Glyph& At(int font, char32_t letter, int pixels, int outline);

    void Trim();                              // for black screens: what no text has shown since the last call
    int Version() const { return _version; }  // changes when what was given out before is no longer valid

private:
    struct CloseFont {
        void operator()(TTF_Font* font) const { TTF_CloseFont(font); }
    };
    using FontFile = std::unique_ptr<TTF_Font, CloseFont>;
    struct Face {
        int font;
        std::string languages, file;
        int number;
        FontFile ruler = nullptr, pen = nullptr;  // the same: changing a size throws away all that was measured
        bool isMissing = false;
        int size = 0, outline = 0;
    };
    struct Letter {
        Face* face;
        float advance;
        bool isBox = false;
    };
    struct Drawn {
        Glyph glyph;
        int lastUse;  // the version in which a text has asked for it
    };
    static bool Open(Face& face);  // false: it is missing
    const Letter& Find(int font, char32_t letter);
    Glyph Draw(Face& face, char32_t letter, int pixels, int outline);

    Pages& _pages;
    std::vector<std::string> _fonts;
    std::vector<Face> _faces;
    std::string _language;
    std::unordered_map<uint64_t, Letter> _letters;
    std::unordered_map<uint64_t, Drawn> _glyphs;
    int _version = 1;
};
}
