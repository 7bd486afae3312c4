#include "pages.h"

#include <algorithm>
#include <cstring>

namespace Orvane::inline Engine {

constexpr int SpotSide = 6;              // the white spot in the upper left corner of each page
constexpr int LargestSmall = 128 * 128;  // pixels

Pages::Pages(SDL_Renderer* renderer) : _renderer(renderer) {
    Open();
    Open();
}

Pages::~Pages() {
    for (auto& page : _pages) SDL_DestroyTexture(page.texture);
}

void Pages::Open() {
    auto* texture = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_STATIC, Side, Side);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
    _premultiplied = SDL_SetTextureBlendMode(texture, OverBlending()) == 0;
    if (!_premultiplied) SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    uint32_t white[SpotSide * SpotSide];
    std::fill(std::begin(white), std::end(white), ~0u);
    SDL_Rect spot{0, 0, SpotSide, SpotSide};
    SDL_UpdateTexture(texture, &spot, white, SpotSide * 4);
    _pages.push_back({texture, {{0, SpotSide, {{SpotSide, Side - SpotSide}}}}});
}

SDL_BlendMode Pages::OverBlending() {
    return SDL_ComposeCustomBlendMode(SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD,
                                      SDL_BLENDFACTOR_ONE, SDL_BLENDFACTOR_ONE_MINUS_SRC_ALPHA, SDL_BLENDOPERATION_ADD);
}

void Pages::Reserve() {
    if (std::none_of(_pages.begin(), _pages.end(), [](const Page& page) { return page.rows.size() == 1; })) Open();
}

Patch Pages::Spot(int page) const { return {page, {2.f / Side, 2.f / Side, 2.f / Side, 2.f / Side}, 2, 2}; }

std::optional<SDL_Point> Pages::FindPlace(Page& page, int width, int height, bool waste) {
    auto& rows = page.rows;
    auto fits = [&](const Gap& gap) { return gap.width >= width; };
    auto best = rows.end();
    for (auto row = rows.begin(); row != rows.end(); ++row)
        if (row->height >= height && (waste || IsEmpty(*row) || row->height <= height * 5 / 4 + 4) &&
            (best == rows.end() || row->height < best->height) && std::any_of(row->gaps.begin(), row->gaps.end(), fits))
            best = row;
    if (best == rows.end()) {
        int y = rows.back().y + rows.back().height;
        if (y + height > Side) return {};
        best = rows.insert(best, {y, height, {{0, Side}}});
    } else if (IsEmpty(*best) && best->height > height) {
        Row rest{best->y + height, best->height - height, {{0, Side}}};
        best->height = height;
        best = rows.insert(best + 1, rest) - 1;
    }
    auto gap = std::find_if(best->gaps.begin(), best->gaps.end(), fits);
    SDL_Point place{gap->x, best->y};
    gap->x += width;
    gap->width -= width;
    if (!gap->width) best->gaps.erase(gap);
    return place;
}

Patch Pages::Add(const SDL_Surface& picture) {
    Surface pixels(SDL_ConvertSurfaceFormat(const_cast<SDL_Surface*>(&picture), SDL_PIXELFORMAT_ARGB8888, 0));
    if (!pixels || pixels->w < 1 || pixels->h < 1 || pixels->w > Largest || pixels->h > Largest) return {};
    // A border of one pixel repeats the edge: neighbours do not shine in, and tiles meet without a seam.
    int width = pixels->w + 2, height = pixels->h + 2;
    std::vector<uint32_t> bordered(size_t(width) * height);
    for (int y = 0; y < height; ++y) {
        auto* from = reinterpret_cast<const uint32_t*>(static_cast<const char*>(pixels->pixels) +
                                                       std::clamp(y - 1, 0, pixels->h - 1) * pixels->pitch);
        uint32_t* to = &bordered[size_t(y) * width];
        std::memcpy(to + 1, from, size_t(pixels->w) * 4);
        if (_premultiplied)
            for (int x = 1; x <= pixels->w; ++x) {
                uint32_t pixel = to[x], alpha = pixel >> 24;
                // Red and blue in one multiplication; the added eighth bit makes 255 leave a colour as it is.
                uint32_t factor = alpha + (alpha >> 7);
                to[x] = alpha << 24 | (((pixel & 0xFF00FF) * factor >> 8) & 0xFF00FF) |
                        (((pixel & 0x00FF00) * factor >> 8) & 0x00FF00);
            }
        to[0] = to[1];
        to[width - 1] = to[width - 2];
    }

    // The first page is kept for small ones, which a screen mixes most: one that lies elsewhere costs two calls
    // wherever it comes between them. Large ones fill the others from the last on.
    bool large = width * height > LargestSmall;
    std::optional<SDL_Point> place;
    size_t at = 0;
    for (bool waste : {false, true})
        if (!large && !place) place = FindPlace(_pages[0], width, height, waste);
    for (bool waste : {false, true})
        for (size_t i = 1; i < _pages.size() && !place; ++i) {
            at = large ? _pages.size() - i : i;
            place = FindPlace(_pages[at], width, height, waste);
        }
    if (!place) {
        Open();
        at = _pages.size() - 1;
        place = FindPlace(_pages[at], width, height, true);
    }
    SDL_Rect to{place->x, place->y, width, height};
    SDL_UpdateTexture(_pages[at].texture, &to, bordered.data(), width * 4);
    float side = Side;
    return {int(at), {(to.x + 1) / side, (to.y + 1) / side, pixels->w / side, pixels->h / side}, pixels->w, pixels->h};
}

void Pages::Remove(const Patch& patch) {
    if (patch.page < 0) return;
    auto& rows = _pages[patch.page].rows;
    int x = int(patch.on.x * Side + .5f) - 1, y = int(patch.on.y * Side + .5f) - 1, width = patch.width + 2;
    auto row = std::find_if(rows.begin(), rows.end(), [&](const Row& row) { return row.y == y; });
    if (row == rows.end()) return;  // a spot
    auto& gaps = row->gaps;
    auto next = std::find_if(gaps.begin(), gaps.end(), [&](const Gap& gap) { return gap.x > x; });
    auto gap = gaps.insert(next, {x, width});
    if (gap + 1 != gaps.end() && gap->x + gap->width == gap[1].x) {
        gap->width += gap[1].width;
        gaps.erase(gap + 1);
    }
    if (gap != gaps.begin() && gap[-1].x + gap[-1].width == gap->x) {
        gap[-1].width += gap->width;
        gaps.erase(gap);
    }

    for (size_t i = rows.size() - 1; i > 1; --i)  // empty rows side by side become one, and the last one open space
        if (IsEmpty(rows[i]) && IsEmpty(rows[i - 1])) {
            rows[i - 1].height += rows[i].height;
            rows.erase(rows.begin() + i);
        }
    if (rows.size() > 1 && IsEmpty(rows.back())) rows.pop_back();
}
}
