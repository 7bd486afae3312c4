// The texture atlas: pages that all pictures and letters share, so that a whole screen is drawn in a few calls.
//
// Colours are multiplied by their alpha: light can then be added in the same call as everything else. A page takes tens
// of milliseconds to create without a graphics card, so those that the first stage needs are opened at the start.
#pragma once
#include <SDL2/SDL.h>

#include <bitset>
#include <memory>
#include <optional>
#include <vector>
#include "engine/base/geometry.h"

namespace Orvane::inline Engine {

// A place on a page.
struct Patch {
    int page = -1;              // -1: nothing to draw
    Rect on;                    // 0 to 1, y downwards: x, y is the upper left corner
    int width = 0, height = 0;  // pixels; 0 for a part

    // `part` is in shares of the whole, y downwards.
    Patch Part(const Rect& part) const {
        return {page, {on.x + part.x * on.w, on.y + part.y * on.h, part.w * on.w, part.h * on.h}};
    }
};

struct FreeSurface {
    void operator()(SDL_Surface* surface) const { SDL_FreeSurface(surface); }
};
using Surface = std::unique_ptr<SDL_Surface, FreeSurface>;

class Pages {
public:
    static constexpr int Side = 2048, CellSide = 8;      // pixels; a picture takes whole cells
    static constexpr int Largest = Side - CellSide - 2;  // the longest side of a picture
    static const int UsualCount;

    // How colours that are multiplied by their alpha lie over others.
    static SDL_BlendMode OverBlending();

    explicit Pages(SDL_Renderer* renderer);
    ~Pages();
    Pages(const Pages&) = delete;

    bool HasRoom(const SDL_Surface& picture) const { return FindPlace(picture).has_value(); }
    Patch Add(const SDL_Surface& picture);  // straight alpha, any format; opens a page where none has room
    void Remove(const Patch& patch);        // its place may be taken by the next Add
    // A white spot of this page, for plain shapes between its pictures.
    Patch Spot(int page) const;
    SDL_Texture* At(int page) const { return _pages[page].texture; }
    int Count() const { return int(_pages.size()); }
    // False with SDL's own renderer, which cannot blend such colours: pages then hold straight alpha.
    bool ArePremultiplied() const { return _premultiplied; }

private:
    static constexpr int CellsAcross = Side / CellSide;
    using Row = std::bitset<CellsAcross>;  // set: the cell is free
    struct Page {
        SDL_Texture* texture;
        std::vector<Row> rows;
    };
    struct Place {
        int page;
        SDL_Rect cells;
    };
    void Open();
    std::optional<Place> FindPlace(const SDL_Surface& picture) const;
    std::optional<Place> FindPlaceOn(int page, int columns, int rows) const;  // the uppermost, and there the leftmost
    void SetFree(const Place& place, bool isFree);

    SDL_Renderer* _renderer;
    std::vector<Page> _pages;
    bool _premultiplied = true;
};
}
