// Canvases and the world, drawn from back to front. One whose `isDrawn` is off is neither drawn nor touched; its
// components run on. No canvas lies in another: a part of one is hidden with a Group (alpha 0, not touchable).
//
// On a canvas the tree's order counts. The world is seen by a camera, and what lies in it is sorted: by layer, then by
// order. A node without a sorting of its own is drawn with the one above it.
#pragma once
#include "engine/drawing/camera.h"
#include "engine/drawing/draw_order.h"
#include "engine/scene/prefab.h"

namespace Orvane::inline Engine {

class Canvas : public Component {
public:
    int order = 0;
    bool isDrawn = true;
    FIELDS(order, isDrawn)

    virtual void DrawAll(Painter& painter);
    // From its own points to those of the screen's canvas.
    virtual Affine View() const { return {}; }

    // An open list or a tooltip lies above all else on its canvas, and nothing cuts it off.
    void Raise(Node& node);
    void Lower(Node& node);
    const std::vector<Ref<Node>>& Raised() const { return _raised; }

protected:
    void OnMade() override;
    void OnCreated() override;
    void DrawRaised(Painter& painter);

private:
    std::vector<Ref<Node>> _raised;
};

class World : public Canvas {
public:
    Camera camera;
    FIELDS_OF(Canvas)

    void DrawAll(Painter& painter) override;
    Affine View() const override { return camera.Place(); }

protected:
    void OnMade() override { GetNode().canvas = this; }  // no box: its places are world units

private:
    struct Entry {
        Node* node;
        Affine above;
    };
    void Collect(Node& node, const Affine& above, bool isTop);
    DrawOrder<Entry> _order;
};

// The canvases of the running game, as they are drawn and touched. None lies in another.
const std::vector<Canvas*>& CanvasesFromBackToFront();  // until the next call
// The canvas that a node lies on; none while it lies on no canvas.
Canvas* CanvasOf(const Node& node);

// Where something of one canvas lies on another: a coin that flies from a fallen monster to the counter.
Vec2 PlaceOnScreen(const Node& node, Vec2 point = {});  // canvas units of the screen
void PutAt(Node& node, Vec2 screenPoint);               // of any canvas
inline void PutOver(Node& node, const Node& target) { PutAt(node, PlaceOnScreen(target)); }
Rect AreaOnScreen(const Node& node);
}
