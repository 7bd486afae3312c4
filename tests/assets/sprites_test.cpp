#include <SDL_image.h>
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <memory>
#include <regex>

namespace {

namespace fs = std::filesystem;
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

struct Ink {
    int painted = 0;
    int onEdge = 0;
};

// Counts what can be seen of a picture, and how much of that lies on its outermost pixels.
Ink Measure(const SDL_Surface& picture) {
    Ink ink;
    for (int y = 0; y < picture.h; ++y)
        for (int x = 0; x < picture.w; ++x) {
            const int alpha = static_cast<const uint8_t*>(picture.pixels)[y * picture.pitch + x * 4 + 3];  // R, G, B, A
            if (alpha < 40) continue;
            ++ink.painted;
            if (x == 0 || y == 0 || x == picture.w - 1 || y == picture.h - 1) ++ink.onEdge;
        }
    return ink;
}

// What the game's SVG reader leaves out without a word, or paints in one flat colour.
const std::regex notDrawn(R"(<(use|mask|filter|text|image|clipPath|style)\b| (class|style|clip-path|mask|filter)=)"
                          R"(|<linearGradient(?![^>]* x2="[\d.]+%")|\bNaN\b|undefined|\{\w+\})");

TEST(Sprites, EachOneDrawsWholeInTheGamesReader) {
    int count = 0;
    for (const auto& entry : fs::recursive_directory_iterator(MADE_FOLDER "/sprites")) {
        if (entry.path().extension() != ".svg") continue;
        ++count;
        const std::string name = fs::relative(entry.path(), MADE_FOLDER "/sprites");
        std::stringstream text;
        text << std::ifstream(entry.path()).rdbuf();
        std::smatch found;
        const std::string source = text.str();
        EXPECT_FALSE(std::regex_search(source, found, notDrawn)) << name << " uses " << found.str();

        SDL_RWops* file = SDL_RWFromConstMem(source.data(), static_cast<int>(source.size()));
        const Surface picture(IMG_LoadSizedSVG_RW(file, 96, 96), SDL_FreeSurface);
        SDL_RWclose(file);
        ASSERT_TRUE(picture) << name << ": " << SDL_GetError();
        const Ink ink = Measure(*picture);
        EXPECT_GT(ink.painted, 20) << name << " is empty";
        // Layers of a map, pieces that stretch, the bottom bar, curtains and light that fades reach their edges by
        // design.
        const bool bleeds = name.starts_with("maps/") || name.starts_with("particles/") ||
                            name.starts_with("expeditions/") || name.starts_with("ui/bar-fill") ||
                            name.starts_with("hud/bar") || name.starts_with("hud/tab") ||
                            name.starts_with("story/curtain");
        if (!bleeds) EXPECT_EQ(ink.onEdge, 0) << name << " is cut off at its edge";
    }
    EXPECT_GT(count, 100);
}

}  // namespace
