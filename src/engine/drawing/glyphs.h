// Letters on the pages, each drawn when it is first used at a size, and the faces that they come from.
//
// A line of assets/fonts.csv names the files of one font for one language, in the order in which a letter is looked up:
// so a Chinese text takes all its letters from one face, though others have some of them.
#pragma once
#include <SDL2/SDL_ttf.h>

#include <filesystem>
#include <map>
#include <string>
#include <unordered_map>
#include <vector>

#include "pages.h"

namespace Orvane::inline Engine {

struct Glyph {
    Patch patch;
    Vec2 corner;  // from the pen on the base line to the picture's upper left corner, pixels, y upwards
};

class Glyphs {
public:
    // Relative file names are looked up in these folders. Throws std::runtime_error when not one face can be opened.
    Glyphs(Pages& pages, const std::filesystem::path& list, std::vector<std::filesystem::path> folders);
    ~Glyphs();
    Glyphs(const Glyphs&) = delete;

    // "" stands for all languages that have no line of their own. Texts follow at their next drawing.
    void SetLanguage(std::string_view language);
    int Font(std::string_view name);  // the number of a font; an unknown one is logged and is the first

    float Advance(int font, char32_t letter);  // of a letter of size 1
    const Glyph& At(int font, char32_t letter, int pixels, int outline);

    // Lets go of all letters, on a black screen; those that are still shown come back.
    void Trim();
    int Version() const {
        return _version;
    }  // changes when glyphs and measures that were given out are no longer valid

private:
    struct Face {
        std::filesystem::path file;
        TTF_Font* font = nullptr;
        int size = 0, outline = 0;
    };
    struct FontFaces {
        std::string name;
        std::map<std::string, std::vector<int>, std::less<>> faces;  // by language
    };
    struct Key {
        uint32_t letter;
        uint16_t pixels;
        uint8_t face, outline;
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        size_t operator()(const Key& key) const;
    };
    int FaceOf(int font, char32_t letter);

    Pages& _pages;
    std::vector<Face> _faces;
    std::vector<FontFaces> _fonts;
    std::string _language;
    std::unordered_map<Key, Glyph, Hash> _glyphs;
    std::unordered_map<uint64_t, float> _advances;
    int _version = 1;
};
}
