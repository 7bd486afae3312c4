#include "pages.h"

#include <algorithm>
#include <array>
#include <span>

namespace Orvane::inline Engine {

namespace {
constexpr int SpotSide = 6;              // the white spot in the first cell of each page
constexpr int LargestSmall = 128 * 128;  // pixels

// It repeats the edge of a picture: neighbours do not shine in, and tiles meet without a seam.
constexpr int Border = 1;

int CellsFor(int pixels) { return (pixels + 2 * Border + Pages::CellSide - 1) / Pages::CellSide; }

uint32_t Premultiplied(uint32_t pixel) {
    uint32_t alpha = pixel >> 24;
    // Red and blue in one multiplication; the added eighth bit makes 255 leave a colour as it is.
    uint32_t factor = alpha + (alpha >> 7);
    return alpha << 24 | (((pixel & 0xFF00FF) * factor >> 8) & 0xFF00FF) |
           (((pixel & 0x00FF00) * factor >> 8) & 0x00FF00);
}

// Rows of a picture with its border, which begins above the first.
void CopyRows(const SDL_Surface& picture, int first, int count, bool premultiplies, uint32_t* to) {
    int width = picture.w + 2 * Border;
    for (int y = first; y < first + count; ++y, to += width) {
        auto* from = reinterpret_cast<const uint32_t*>(static_cast<const char*>(picture.pixels) +
                                                       std::clamp(y - Border, 0, picture.h - 1) * picture.pitch);
        if (premultiplies)
            std::transform(from, from + picture.w, to + Border, Premultiplied);
        else
            std::copy(from, from + picture.w, to + Border);
        to[0] = to[1];
        to[width - 1] = to[width - 2];
    }
}
}

const int Pages::UsualCount = 4;

Pages::Pages(SDL_Renderer* renderer) : _renderer(renderer) {
    while (Count() < UsualCount) Open();
}

Pages::~Pages() {
    for (auto& page : _pages) SDL_DestroyTexture(page.texture);
}

void Pages::Open() {
    // SDL 3 accepts such blending for its own renderer, too, and then blends nothing. There it also packs a static page
    // anew after each picture that is added, which takes longer than a frame.
    SDL_RendererInfo renderer{};
    SDL_GetRendererInfo(_renderer, &renderer);
    _premultiplied = !(renderer.flags & SDL_RENDERER_SOFTWARE);

    int access = _premultiplied ? SDL_TEXTUREACCESS_STATIC : SDL_TEXTUREACCESS_STREAMING;
    auto* texture = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, access, Side, Side);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    SDL_SetTextureBlendMode(texture, _premultiplied ? OverBlending() : SDL_BLENDMODE_BLEND);
    uint32_t white[SpotSide * SpotSide];
    std::fill(std::begin(white), std::end(white), ~0u);
    SDL_Rect spot{0, 0, SpotSide, SpotSide};
    SDL_UpdateTexture(texture, &spot, white, SpotSide * 4);

    _pages.push_back({texture, std::vector<Row>(CellsAcross, ~Row())});
    _pages.back().rows[0][0] = false;
}

SDL_BlendMode Pages::OverBlending() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

Patch Pages::Spot(int page) const { return {page, {2.f / Side, 2.f / Side, 2.f / Side, 2.f / Side}, 2, 2}; }

// The first page is kept for small ones, which a screen mixes most: one that lies elsewhere costs two calls wherever it
// comes between them.
std::optional<Pages::Place> Pages::FindPlace(const SDL_Surface& picture) const {
    bool isSmall = picture.w * picture.h <= LargestSmall;
    for (int page = isSmall ? 0 : 1; page < Count(); ++page)
        if (auto place = FindPlaceOn(page, CellsFor(picture.w), CellsFor(picture.h))) return place;
    return {};
}

std::optional<Pages::Place> Pages::FindPlaceOn(int page, int columns, int rows) const {
    // A cell stays set where a block of that size can begin. Each step doubles the block that it stands for.
    std::vector<Row> corners = _pages[page].rows;
    for (int width = 1, step; width < columns; width += step) {
        step = std::min(width, columns - width);
        for (Row& row : corners) row &= row >> step;
    }
    for (int height = 1, step; height < rows; height += step) {
        step = std::min(height, rows - height);
        for (size_t y = 0; y + step < corners.size(); ++y) corners[y] &= corners[y + step];
        corners.resize(corners.size() - step);
    }

    auto row = std::ranges::find_if(corners, &Row::any);
    if (row == corners.end()) return {};

    int x = 0;
    while (!(*row)[x]) ++x;
    return Place{page, {x, int(row - corners.begin()), columns, rows}};
}

void Pages::SetFree(const Place& place, bool isFree) {
    auto [x, y, columns, rows] = place.cells;
    Row cells = ~Row() >> (CellsAcross - columns) << x;
    for (Row& row : std::span(_pages[place.page].rows).subspan(y, rows)) row = isFree ? row | cells : row & ~cells;
}

Patch Pages::Add(const SDL_Surface& picture) {
    if (picture.w < 1 || picture.h < 1 || picture.w > Largest || picture.h > Largest) return {};
    if (picture.format->format != SDL_PIXELFORMAT_ARGB8888) {
        Surface converted(SDL_ConvertSurfaceFormat(const_cast<SDL_Surface*>(&picture), SDL_PIXELFORMAT_ARGB8888, 0));
        return converted ? Add(*converted) : Patch{};
    }

    std::optional<Place> place = FindPlace(picture);
    if (!place) {
        Open();
        place = FindPlace(picture);
    }
    SetFree(*place, false);

    SDL_Rect to{place->cells.x * CellSide, place->cells.y * CellSide, picture.w + 2 * Border, picture.h + 2 * Border};
    // In strips: fresh memory for a whole picture takes longer than the copying.
    std::array<uint32_t, 1 << 16> pixels;
    SDL_Rect strip = to;
    for (int left = to.h; left > 0; left -= strip.h, strip.y += strip.h) {
        strip.h = std::min(left, int(pixels.size()) / to.w);
        CopyRows(picture, strip.y - to.y, strip.h, _premultiplied, pixels.data());
        SDL_UpdateTexture(At(place->page), &strip, pixels.data(), strip.w * 4);
    }

    float side = Side;
    Rect on{(to.x + Border) / side, (to.y + Border) / side, picture.w / side, picture.h / side};
    return {place->page, on, picture.w, picture.h};
}

void Pages::Remove(const Patch& patch) {
    SDL_Point cell{int(patch.on.x * CellsAcross), int(patch.on.y * CellsAcross)};
    bool isSpot = cell.x == 0 && cell.y == 0;
    if (patch.page < 0 || isSpot) return;

    SetFree({patch.page, {cell.x, cell.y, CellsFor(patch.width), CellsFor(patch.height)}}, true);
}
}
