// An image on a canvas: plain, sliced, tiled or partly filled.
#pragma once
#include "engine/drawing/painter.h"
#include "engine/drawing/pictures.h"
#include "engine/scene/prefab.h"
#include "touches.h"

namespace Orvane::inline Engine {

class Image : public Component, public Content, public Touchable {
public:
    std::string picture;  // address; none: a plain rectangle
    Color color = White;
    std::vector<float> slice;  // left, top, right and bottom edge that keep their size
    Vec2 tile;                 // size of a repeated picture
    Vec2 scroll;               // how fast it moves on, tiles a second
    float fill = 1;            // how much of it is there
    FillFrom fillFrom = FillFrom::Left;
    bool grey = false;  // the disabled look
    bool keepAspect = false;
    bool touchable = true;
    FIELDS(picture, color, slice, tile, scroll, fill, fillFrom, grey, keepAspect, touchable)

    void SetPicture(const std::string& address);
    void SetFill(float amount) { fill = std::clamp(amount, 0.f, 1.f); }
    void SetNaturalSize();
    Vec2 NaturalSize() const;

    float Wish(Axis axis, float width) override;
    bool IsSolid() const override { return touchable; }

protected:
    void OnMade() override;
    void OnCopied() override {
        _picture = nullptr;
        SetPicture(picture);
    }
    void OnDraw(Painter& painter) override { DrawIn(painter, GetNode().Area()); }
    void DrawIn(Painter& painter, Rect to);

private:
    Picture* _picture = nullptr;
};
}
