// A curtain: the canvas that it joins fills the window and stands still, which saves the work of drawing. While it is
// opaque nothing behind it is drawn, and the window gets a new picture only when it was told of a change, or while
// something is shown in front of it.
#pragma once
#include <span>
#include "canvas.h"

namespace Orvane::inline Engine {

class Curtain : public Component {
public:
    void SetOpaque(bool isOpaque);
    void MarkChanged(int pictures = 1) { _picturesDue = std::max(_picturesDue, pictures); }
    // Work behind it gets on by one answer a frame: for a moment, frames follow each other without waiting for
    // pictures.
    void Hurry();

    static Curtain* Current();                       // the opaque one that lies in front, if any
    static std::span<Canvas* const> SeenCanvases();  // from back to front

    struct Frame {
        std::span<Canvas* const> canvases;  // from back to front
        bool hurries = false;               // its picture may be left out, and stays due
        bool needsPicture = true;
    };
    static Frame TakeFrame();  // asked once a frame

protected:
    void OnEnabled() override { MarkChanged(); }

private:
    static Curtain* Behind(std::span<Canvas* const> seen);

    bool _isOpaque = true;
    int _picturesDue = 0;
    int _hurriedFrames = 0;
    FIELDS()
};
}
