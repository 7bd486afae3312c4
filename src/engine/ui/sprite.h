// A sprite, a picture in the world: a shadow, an arrow, a warning on the ground. On screens that is an Image.
#pragma once
#include "engine/drawing/pictures.h"
#include "view.h"

namespace Orvane::inline Engine {

class Sprite : public View {
public:
    std::string picture;  // address; none: a plain rectangle
    Vec2 size;            // in the units around it; 0: the picture's own
    Vec2 pivot{.5f, .5f};
    Color color = White;
    std::vector<float> slice;  // left, top, right and bottom edge that keep their size, in points
    Vec2 tile;                 // size of a repeated picture
    Vec2 scroll;               // how fast it moves on, tiles a second
    bool mirrored = false, grey = false, light = false;
    FIELDS(picture, size, pivot, color, slice, tile, scroll, mirrored, grey, light)

    void SetPicture(const std::string& address) {
        picture = address;
        _picture = nullptr;
    }
    Vec2 Size();  // as it is drawn

protected:
    void OnFrame() override;
    void OnDraw(Painter& painter) override;

private:
    Picture* Find();
    Picture* _picture = nullptr;
    Vec2 _scrolled;
};
}
