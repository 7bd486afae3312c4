#include "glyphs.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iterator>
#include "engine/base/csv.h"
#include "engine/base/log.h"

namespace Orvane::inline Engine {

constexpr int RulerSize = 512;  // pixels: advances are whole ones

namespace {
// Names are separated by spaces.
bool IsFor(std::string_view languages, std::string_view language) {
    return !language.empty() &&
           (" " + std::string(languages) + " ").find(" " + std::string(language) + " ") != std::string::npos;
}

// Faces draw Korean letters small for their size, and so high that they would hang above the middle of a key.
constexpr float KoreanScale = 1.15f, KoreanDrop = .07f;

bool IsKorean(char32_t letter) { return letter >= 0xAC00 && letter < 0xD7B0; }

float ScaleOf(char32_t letter) { return IsKorean(letter) ? KoreanScale : 1; }

struct FaceRow {
    std::string font, face;
    int number = 0;  // in a file of several
    std::string languages;
    FIELDS(font, face, number, languages)
};
}

char32_t NextLetter(std::string_view text, size_t& at) {
    unsigned char lead = text[at++];
    int more = lead >= 0xF0 ? 3 : lead >= 0xE0 ? 2 : lead >= 0xC0 ? 1 : 0;
    char32_t letter = more ? lead & (0x3F >> more) : lead;
    for (; more && at < text.size(); --more) letter = letter << 6 | (text[at++] & 0x3F);
    return letter;
}

Glyphs::Glyphs(Pages& pages, const std::filesystem::path& list, const std::filesystem::path& folder) : _pages(pages) {
    TTF_Init();
    std::ifstream stream(list, std::ios::binary);
    std::string text(std::istreambuf_iterator<char>(stream), {});
    Mistakes mistakes;
    for (auto& row : ReadTable<FaceRow>(list.string(), text, mistakes)) {
        auto known = std::ranges::find(_fonts, row.font);
        int font = int(known - _fonts.begin());
        if (known == _fonts.end()) _fonts.push_back(row.font);
        _faces.push_back({font, row.languages, folder / row.face, row.number});
    }
    for (auto& mistake : mistakes) LogError("{}", mistake);
}

Glyphs::~Glyphs() {
    _faces.clear();
    TTF_Quit();
}

bool Glyphs::Open(Face& face) {
    if (face.ruler || face.isMissing) return !face.isMissing;

    for (FontFile* opened : {&face.ruler, &face.pen}) {
        opened->reset(TTF_OpenFontIndex(face.file.c_str(), RulerSize, face.number));
        if (*opened) TTF_SetFontHinting(opened->get(), TTF_HINTING_NONE);
    }
    face.isMissing = !face.ruler || !face.pen;
    if (face.isMissing) LogError("Cannot open the font {}: {}", face.file, TTF_GetError());
    return !face.isMissing;
}

void Glyphs::SetLanguage(std::string language) {
    if (language == _language) return;
    _language = std::move(language);
    _letters.clear();
    ++_version;
}

int Glyphs::Font(std::string_view name) {
    auto known = std::ranges::find(_fonts, name);
    if (known != _fonts.end()) return int(known - _fonts.begin());
    LogError("No font is named \"{}\"", name);
    return 0;
}

const Glyphs::Letter& Glyphs::Find(int font, char32_t letter) {
    auto [known, fresh] = _letters.try_emplace(uint64_t(font) << 32 | letter);
    auto& found = known->second;
    if (!fresh) return found;
    found = {.face = nullptr, .advance = .6f};
    auto provides = [&](Face& face) {
        return face.font == font && Open(face) && TTF_GlyphIsProvided32(face.ruler.get(), letter);
    };
    for (bool preferred : {true, false})
        for (auto& face : _faces)
            if (!found.face && (!preferred || IsFor(face.languages, _language)) && provides(face)) found.face = &face;
    if (!found.face)  // what none has is drawn as the last one's box for it
        for (auto& face : _faces)
            if (face.font == font && Open(face)) {
                found.face = &face;
                found.isBox = true;
            }
    int advance = 0;
    if (found.face &&
        !TTF_GlyphMetrics32(found.face->ruler.get(), letter, nullptr, nullptr, nullptr, nullptr, &advance))
        found.advance = ScaleOf(letter) * float(advance) / RulerSize;
    return found;
}

bool Glyphs::CanWrite(std::string_view text) {
    for (size_t at = 0; at < text.size();) {
        char32_t letter = NextLetter(text, at);
        for (int font = 0; font < std::ssize(_fonts); ++font)
            if (Find(font, letter).isBox) return false;
    }
    return true;
}

const Glyph& Glyphs::At(int font, char32_t letter, int pixels, int outline) {
    auto* face = Find(font, letter).face;
    uint64_t key = uint64_t(face ? face - _faces.data() + 1 : 0) << 48 | uint64_t(outline & 255) << 40 |
                   uint64_t(pixels & 0xFFFF) << 24 | letter;
    auto [known, fresh] = _glyphs.try_emplace(key);
    auto& [glyph, lastUse] = known->second;
    lastUse = _version;
    if (!fresh) return glyph;
    if (face) {
        glyph = Draw(*face, letter, int(ScaleOf(letter) * float(pixels) + .5f), outline);
        if (IsKorean(letter)) glyph.corner.y -= std::round(KoreanDrop * float(pixels));
        return glyph;
    }
    glyph = {_pages.Spot(0), {pixels * .05f, pixels * .7f}};
    glyph.patch.width = pixels / 2;
    glyph.patch.height = pixels * 7 / 10;
    return glyph;
}

Glyph Glyphs::Draw(Face& face, char32_t letter, int pixels, int outline) {
    TTF_Font* font = face.pen.get();
    if (face.size != pixels) TTF_SetFontSize(font, face.size = pixels);
    if (face.outline != outline) TTF_SetFontOutline(font, face.outline = outline);
    int left = 0;
    TTF_GlyphMetrics32(font, letter, &left, nullptr, nullptr, nullptr, nullptr);
    Surface drawn(TTF_RenderGlyph32_Blended(font, letter, {255, 255, 255, 255}));
    if (!drawn) return {};
    // Faces leave much air around a letter: only what is drawn goes to the page, with one clear pixel around it.
    auto row = [&](int y) {
        return reinterpret_cast<const uint32_t*>(static_cast<const char*>(drawn->pixels) + y * drawn->pitch);
    };
    int x0 = drawn->w, x1 = -1, y0 = drawn->h, y1 = -1;
    for (int y = 0; y < drawn->h; ++y)
        for (int x = 0; x < drawn->w; ++x)
            if (row(y)[x] >> 24) {
                x0 = std::min(x0, x);
                x1 = std::max(x1, x);
                y0 = std::min(y0, y);
                y1 = y;
            }
    if (x1 < 0) return {};
    Surface cut(SDL_CreateRGBSurfaceWithFormat(0, x1 - x0 + 3, y1 - y0 + 3, 32, SDL_PIXELFORMAT_ARGB8888));
    for (int y = y0; y <= y1; ++y)
        std::copy(row(y) + x0, row(y) + x1 + 1,
                  reinterpret_cast<uint32_t*>(static_cast<char*>(cut->pixels) + (y - y0 + 1) * cut->pitch) + 1);
    int pen = std::min(0, left) - outline, ascent = TTF_FontAscent(font) - outline;
    return {_pages.Add(*cut), {float(pen + x0 - 1), float(ascent - y0 + 1)}};
}

// All that is shown asks anew in each version.
void Glyphs::Trim() {
    std::erase_if(_glyphs, [this](const auto& known) {
        const auto& [glyph, lastUse] = known.second;
        if (lastUse == _version) return false;
        _pages.Remove(glyph.patch);
        return true;
    });
    ++_version;
}
}
