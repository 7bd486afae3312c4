// The batching renderer: triangles lie over each other in the order in which they are given. What touches nothing that
// came between joins an earlier call of its page, so that a picture takes few calls however its pages alternate.
//
// A tree is drawn by changing `now` on the way down and putting it back on the way up:
//   auto kept = painter.Keep();
//   painter.now.place = painter.now.place * node.Place();
//   painter.Draw(patch, {0, 0, 100, 100});
#pragma once
#include <functional>
#include <span>
#include <vector>
#include "pages.h"
#include "screen.h"

namespace Orvane::inline Engine {

// How much of an image is there: bars grow from one side, cooldown pies around the centre.
enum class FillFrom { Left, Right, Bottom, Top, Clockwise, CounterClockwise };

struct Edges {
    float left = 0, top = 0, right = 0, bottom = 0;
};

struct Corner {
    Vec2 at;
    Color color = White;
    Vec2 on{.5f, .5f};  // of the patch, 0 to 1, y downwards
};

// How a backdrop lies over what is there. Opaque ignores every alpha, and is the cheapest.
enum class Cover { Blended, Opaque };

class Painter {
public:
    // What holds for everything that is drawn next.
    struct State {
        Affine place;  // from the units of the calls below to the canvas
        float alpha = 1;
        Color tint = White;  // of a whole branch
        bool light = false;  // adds its colour to what is there: glows, sparks
        bool crisp = false;  // on whole pixels: for what stands still, as interfaces do
        Rect clip;           // canvas units; at first all that the window shows
    } now;

    Painter(Screen& screen, Pages& pages);
    ~Painter();
    Painter(const Painter&) = delete;

    void Begin();  // a new picture on the screen
    void End();    // everything is on it, ready to be taken or shown

    // Puts `now` back when it goes.
    struct Kept {
        Painter& painter;
        State state;
        ~Kept() { painter.now = state; }
    };
    [[nodiscard]] Kept Keep() { return {*this, now}; }
    void ClipTo(const Rect& rect) { now.clip = now.clip.Cut(now.place.Bounds(rect)); }  // a scroll view's opening

    void Draw(const Patch& patch, const Rect& to, Color color = White);
    // A panel of any size: its corners keep theirs, or shrink together where the place is smaller than they are.
    // `natural` is the drawing's own size, `edges` how much of it keeps its size.
    void DrawSliced(const Patch& patch, Vec2 natural, const Edges& edges, const Rect& to, Color color = White);
    // Repeats tiles of a size from the upper left corner; `shift` moves them on, in tiles, for belts and aiming lines.
    void DrawTiled(const Patch& patch, Vec2 tile, Vec2 shift, const Rect& to, Color color = White);
    void DrawFilled(const Patch& patch, FillFrom from, float amount, const Rect& to, Color color = White);
    void Fill(const Rect& to, Color color);
    // Free shapes: three indices a triangle. Without a patch they are plain.
    void DrawTriangles(std::span<const Corner> corners, std::span<const int> triangles, const Patch& patch = {});
    // Plain triangles that fill much of the window. They take a call of their own, without a page: where there is no
    // graphics card, that is several times faster for each pixel.
    void DrawBackdrop(std::span<const Corner> corners, std::span<const int> triangles, Cover cover);

    // For much that stands still: `draw` paints more than the window shows, and that picture is laid down until the
    // view leaves it. `painting` is the caller's and tells which one is kept; 0 asks for a new one. An opaque one must
    // cover the view.
    void DrawStill(int& painting, Cover cover, const std::function<void()>& draw);

    // What is drawn between the two becomes one picture and is laid over the rest with this alpha.
    void BeginGroup();
    void EndGroup(float alpha);

    float Detail() const { return _screen.Detail(); }  // pixels per canvas unit
    const Screen& Target() const { return _screen; }
    // Keeps what is handed to the graphics library from now on, to measure it by itself; null ends it.
    struct Recording {
        std::vector<SDL_Vertex> corners;
        std::vector<int> indices;
    };
    void Record(Recording* recording) { _recording = recording; }
    // Of the picture that was begun last.
    int Calls() const { return _calls; }
    int Triangles() const { return _triangles; }

private:
    void AddFan(std::span<const SDL_Vertex> polygon);  // pixels, on the page that is turned to
    void AddCut(std::span<const SDL_Vertex> polygon, const Rect& clip);
    void AddTriangles(std::span<const Corner> corners, std::span<const int> triangles, const Patch& from);
    void Turn(int page);
    struct Batch;
    Batch& BatchFor(std::span<const SDL_Vertex> shape);  // the first one that is drawn after all that lies below it
    void Flush();
    SDL_Color Tint(Color color) const;
    Affine ToPixels() const;  // from the units of a call
    Rect ClipPixels() const;  // y downwards

    Screen& _screen;
    Pages& _pages;
    // What a call draws with: a page, or for a backdrop none.
    struct Paint {
        int page = 0;
        std::optional<Cover> backdrop;
        bool operator==(const Paint&) const = default;
    } _paint;
    struct Batch {
        Paint paint;
        std::vector<SDL_Vertex> corners;
        std::vector<int> indices;
    };
    std::vector<Batch> _batches;  // the first `_gathered` wait to be drawn; all keep their memory
    int _gathered = 0;
    std::vector<uint16_t> _topmost{0};  // for each tile of the window, the last batch that touches it
    int _columns = 1, _rows = 1;
    std::vector<SDL_Vertex> _free;
    int _calls = 0, _triangles = 0;
    Recording* _recording = nullptr;

    struct Sheet {
        SDL_Texture* texture = nullptr;
        int width = 0, height = 0;
    };
    void AimAt(Sheet& sheet, int width, int height);  // empty, and of this size
    void AimAtGroup();                                // back to the innermost one, or to the screen
    // Over all that is clipped to; the window's corner shows the sheet's pixel `from`.
    void LayDown(const Sheet& sheet, Vec2 from, Cover cover);

    struct Group {
        Sheet sheet;
        State outside;
    };
    std::vector<Group> _groups;  // one for each depth, kept for the next time
    int _depth = 0;

    void PaintStill(const std::function<void()>& draw);
    struct Still {
        Sheet sheet;
        int painting = 0;  // counts them
        Affine place;      // from the units of `draw` to its pixels
        float detail = 0;
    } _still;
    float _lastStillScale = 0;
};
}
