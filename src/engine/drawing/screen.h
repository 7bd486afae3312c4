// The window, or without a display the picture in memory that stands for it.
//
// What is drawn lies on a canvas of 1080 x 1920 units, centre (0, 0), y upwards, 96 units to the unit of the world.
// It is always seen whole. A wider window shows more of the world to both sides; a higher one has bars above and below,
// because no map goes on there.
#pragma once
#include <SDL2/SDL.h>

#include <filesystem>
#include <optional>
#include <span>
#include <stdexcept>
#include <string>
#include <vector>
#include "engine/base/geometry.h"

namespace Orvane::inline Engine {

constexpr float UnitsPerWorldUnit = 96;

// What was drawn, as pixels from the upper left corner.
struct Snapshot {
    int width = 0, height = 0;
    std::vector<uint32_t> pixels;  // 0xAARRGGBB

    Color At(int x, int y) const;
    void Save(const std::filesystem::path& png) const;  // throws std::runtime_error when it cannot be written
};

// Nothing can be drawn on this machine; the message says what was tried.
struct NoScreen : std::runtime_error {
    using runtime_error::runtime_error;
};

class Screen {
public:
    static constexpr Rect Canvas{-540, -960, 1080, 1920};
    struct Place {
        int x = 0, y = 0;     // of the frame's upper left corner
        std::string desktop;  // the usable part of the screen on which that is
    };
    struct Options {
        std::string title = "";
        std::string icon = "";           // address of a picture
        int width = 540, height = 960;   // of the window, in the desktop's points; less where the desktop is smaller
        bool isSizeChosen = false;       // by the player; else it grows with a large desktop
        std::optional<Place> lastPlace;  // where it was left; none: it opens in the middle
        bool offscreen = false;          // no window, also where there is a display; its points are pixels
        uint32_t spread = 0;             // over the desktop, as Spread() tells it; its size is what it shrinks to
    };

    explicit Screen(const Options& options);  // throws NoScreen
    ~Screen();
    Screen(const Screen&) = delete;

    void Begin();           // a new picture: takes over the window's present size and clears it
    void Aim() const;       // back to the screen, after something was drawn to a texture
    Snapshot Take() const;  // what has been drawn since Begin
    void End();             // shows it

    // Where a window opens, given the usable part of each screen: in its shape, with room for its title bar. That is
    // where it was left, while enough of that bar is seen there.
    static SDL_Rect PlaceWindow(const Options& options, std::span<const SDL_Rect> desktops);
    static std::string NameOf(const SDL_Rect& desktop);
    bool HasWindow() const { return !_offscreen; }
    Place WindowPlace() const;
    void SetIcon(SDL_Surface& icon) { SDL_SetWindowIcon(_window, &icon); }
    void Resize(int width, int height);
    void SetFullscreen(bool on);
    bool IsFullscreen() const;
    static constexpr uint32_t AllSpreads = SDL_WINDOW_MAXIMIZED | SDL_WINDOW_FULLSCREEN_DESKTOP;
    uint32_t Spread() const;  // those of them that hold

    // The part of the canvas that the window shows: the canvas itself and what there is beside it.
    const Rect& Visible() const { return _visible; }
    float Scale() const { return _scale; }  // pixels per canvas unit
    // The scale that pictures and letters are made for. It waits until the window has kept its size for a moment, so
    // that dragging an edge does not draw everything anew at each step.
    float Detail() const { return _detail; }

    // Window points are what mouse events hold; where pixels are smaller than points, the two differ.
    Vec2 ToCanvas(Vec2 windowPoint) const;
    Vec2 ToWindow(Vec2 canvasPoint) const;
    Vec2 ToPixels(Vec2 canvasPoint) const;

    SDL_Window* Window() const { return _window; }
    SDL_Renderer* Renderer() const { return _renderer; }
    SDL_Texture* Target() const { return _target; }         // what is drawn to while there is no window
    SDL_Rect View() const { return _view; }                 // the window without its bars, pixels
    bool HasGraphicsLibrary() const { return _hasOpenGl; }  // false: SDL's own slow renderer stands in

private:
    void Open(const Options& options);
    void Close();
    void Fit(int width, int height);

    bool _offscreen;
    SDL_Window* _window = nullptr;
    SDL_Renderer* _renderer = nullptr;
    SDL_Texture* _target = nullptr;  // what is drawn to while there is no window
    bool _hasOpenGl = false;
    uint32_t _spreadBefore = 0;   // full screen, during which SDL 3 does not tell it
    int _width = 0, _height = 0;  // pixels
    SDL_Rect _view{};
    Rect _visible;
    float _scale = 1, _detail = 0;
    int _picturesAtThisSize = 0;
};
}
