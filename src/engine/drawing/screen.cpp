#include "screen.h"

#include <SDL2/SDL_image.h>
#include <fmt/core.h>
#include "engine/base/log.h"

namespace Orvane::inline Engine {

Color Snapshot::At(int x, int y) const {
    uint32_t pixel = pixels.at(size_t(y) * width + x);
    return Color::Hex(pixel & 0xFFFFFF, float(pixel >> 24) / 255);
}

void Snapshot::Save(const std::filesystem::path& png) const {
    auto* surface = SDL_CreateRGBSurfaceWithFormatFrom(const_cast<uint32_t*>(pixels.data()), width, height, 32,
                                                       width * 4, SDL_PIXELFORMAT_ARGB8888);
    int failed = surface ? IMG_SavePNG(surface, png.c_str()) : -1;
    SDL_FreeSurface(surface);
    if (failed) throw std::runtime_error(fmt::format("cannot write {}: {}", png.string(), SDL_GetError()));
}

Screen::Screen(const Options& options) {
    const char* driver = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    _offscreen = options.offscreen || (driver && std::string_view(driver) == "offscreen");
    try {
        Open(options);
    } catch (...) {
        Close();
        throw;
    }
}

Screen::~Screen() { Close(); }

SDL_Rect Screen::PlaceWindow(const Options& options, std::span<const SDL_Rect> desktops) {
    constexpr int TitleBar = 48;  // its real height is known only once the window is there
    constexpr int Handle = 100;   // so much of the bar is enough to drag it
    const auto& left = options.lastPlace;
    auto showsBar = [&](const SDL_Rect& desktop) {
        SDL_Rect bar{left->x, left->y, options.width, TitleBar}, seen;
        return SDL_IntersectRect(&bar, &desktop, &seen) && seen.w >= Handle && seen.h > TitleBar / 2;
    };
    const auto none = desktops.end();
    auto shown = left ? std::ranges::find_if(desktops, showsBar) : none;
    auto known = shown != none ? std::ranges::find(desktops, left->desktop, NameOf) : none;
    const SDL_Rect& desktop = known != none ? *known : shown != none ? *shown : desktops.front();

    int room = std::max(1, desktop.h - TitleBar);
    constexpr double FirstShare = .7;  // of the usable height: two thirds of the whole
    double largest = options.isSizeChosen ? 1 : std::max(1., FirstShare * desktop.h / options.height);
    double scale = std::min({largest, double(desktop.w) / options.width, double(room) / options.height});
    int w = int(std::lround(options.width * scale)), h = int(std::lround(options.height * scale));
    if (known != none) return {left->x, left->y, w, h};  // a part of it may be outside, as the player wanted it

    int mostX = desktop.x + desktop.w - w, mostY = desktop.y + room - h;
    if (shown == none) return {(desktop.x + mostX) / 2, (desktop.y + mostY) / 2, w, h};
    return {std::clamp(left->x, desktop.x, mostX), std::clamp(left->y, desktop.y, mostY), w, h};
}

std::string Screen::NameOf(const SDL_Rect& desktop) {
    return fmt::format("{}x{}+{}+{}", desktop.w, desktop.h, desktop.x, desktop.y);
}

Screen::Place Screen::WindowPlace() const {
    SDL_Rect desktop{};
    SDL_GetDisplayUsableBounds(SDL_GetWindowDisplayIndex(_window), &desktop);
    if (Spread()) return {desktop.x, desktop.y, NameOf(desktop)};

    int x = 0, y = 0, top = 0, left = 0;
    SDL_GetWindowPosition(_window, &x, &y);
    SDL_GetWindowBordersSize(_window, &top, &left, nullptr, nullptr);
    return {x - left, y - top, NameOf(desktop)};
}

void Screen::Open(const Options& options) {
    // In SDL 2's order. SDL 3 prefers Wayland, which tells no program that its window is minimised, or where it is.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "x11,wayland,KMSDRM,offscreen");
    // On Wayland it would take the desktop's points for pixels.
    SDL_SetHintWithPriority("SDL_VIDEO_WAYLAND_SCALE_TO_DISPLAY", "0", SDL_HINT_OVERRIDE);
    if (_offscreen) SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    if (SDL_InitSubSystem(SDL_INIT_VIDEO))
        throw NoScreen(fmt::format("There is no display to open a window on ({}).", SDL_GetError()));
    // Without a display SDL may choose by itself a driver that shows nothing.
    std::string_view driver = SDL_GetCurrentVideoDriver();
    if (!_offscreen && (driver == "offscreen" || driver == "dummy"))
        throw NoScreen("There is no display to open a window on.");
    SDL_StopTextInput();  // until somebody writes: an input method would keep the keys that steer
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");  // else only the end of what it puts together arrives

    // It runs beside other work: the click that brings it to the front counts, and the desktop keeps its effects.
    SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
    SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0");

    // Nothing is sorted by depth. Without that buffer a software renderer takes its short way for upright pictures.
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 0);

    std::vector<SDL_Rect> desktops;
    for (int i = 0; i < SDL_GetNumVideoDisplays(); ++i)
        if (SDL_Rect desktop; SDL_GetDisplayUsableBounds(i, &desktop) == 0) desktops.push_back(desktop);

    SDL_Rect place{SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, options.width, options.height};
    if (_offscreen)
        place.w = place.h = 16;  // never seen: a texture stands for it
    else if (!desktops.empty())
        place = PlaceWindow(options, desktops);
    _window = SDL_CreateWindow(options.title.c_str(), place.x, place.y, place.w, place.h,
                               _offscreen ? SDL_WINDOW_HIDDEN : SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!_window) throw NoScreen(fmt::format("The window cannot be opened: {}.", SDL_GetError()));

    // Else SDL hands each call over at once to a renderer that was chosen by its number.
    SDL_SetHint(SDL_HINT_RENDER_BATCHING, "1");

    // In this order; whoever sets SDL_RENDER_DRIVER has chosen.
    std::string tried;
    const char* chosen = SDL_GetHint(SDL_HINT_RENDER_DRIVER);
    for (std::string_view name : {"opengl", "opengles2", "software"}) {
        if (_renderer || (chosen && *chosen && name != chosen)) continue;
        for (int i = 0; i < SDL_GetNumRenderDrivers() && !_renderer; ++i) {
            SDL_RendererInfo info;
            if (SDL_GetRenderDriverInfo(i, &info) || info.name != name) continue;
            _renderer = SDL_CreateRenderer(_window, i, _offscreen ? 0 : SDL_RENDERER_PRESENTVSYNC);
            if (!_renderer) tried += fmt::format(" {}: {}.", name, SDL_GetError());
        }
        _hasOpenGl = _renderer && name != "software";
    }
    if (!_renderer) throw NoScreen("Nothing on this machine can draw the game." + tried);
    if (!_hasOpenGl && !chosen) LogWarning("Drawing without OpenGL, which is slow.{}", tried);
    if (_offscreen) return Resize(options.width, options.height);

    SDL_SetWindowMinimumSize(_window, 270, 480);
    // SDL 3 has put the picture there, not its frame. Openbox passes over the move that mends it, unless another one
    // comes before.
    int x = 0, y = 0, top = 0, left = 0;
    SDL_GetWindowPosition(_window, &x, &y);
    SDL_GetWindowBordersSize(_window, &top, &left, nullptr, nullptr);
    if (!desktops.empty() && (x - left != place.x || y - top != place.y))
        for (int off : {1, 0}) SDL_SetWindowPosition(_window, place.x + left, place.y + top + off);

    // Not before: SDL 3 makes the window anew for its renderer, and takes its size then for that to shrink to.
    if (options.spread & SDL_WINDOW_MAXIMIZED) SDL_MaximizeWindow(_window);
    if (options.spread & SDL_WINDOW_FULLSCREEN) SetFullscreen(true);
}

void Screen::Close() {
    if (_target) SDL_DestroyTexture(_target);
    if (_renderer) SDL_DestroyRenderer(_renderer);
    if (_window) SDL_DestroyWindow(_window);
    SDL_QuitSubSystem(SDL_INIT_VIDEO);
    SDL_ResetHint(SDL_HINT_VIDEODRIVER);
}

void Screen::Resize(int width, int height) {
    if (!_offscreen) return SDL_SetWindowSize(_window, width, height);
    if (_target) SDL_DestroyTexture(_target);
    _target = SDL_CreateTexture(_renderer, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width, height);
    if (!_target) throw NoScreen(fmt::format("No picture of {} x {} can be drawn: {}.", width, height, SDL_GetError()));
    Fit(width, height);
}

void Screen::SetFullscreen(bool on) {
    _spreadBefore = Spread();
    SDL_SetWindowFullscreen(_window, on ? SDL_WINDOW_FULLSCREEN_DESKTOP : 0);
}

bool Screen::IsFullscreen() const { return SDL_GetWindowFlags(_window) & SDL_WINDOW_FULLSCREEN; }

uint32_t Screen::Spread() const {
    return (SDL_GetWindowFlags(_window) | (IsFullscreen() ? _spreadBefore : 0)) & AllSpreads;
}

void Screen::Fit(int width, int height) {
    if (width <= 0 || height <= 0) return;  // minimised
    _picturesAtThisSize = width == _width && height == _height ? _picturesAtThisSize + 1 : 0;
    _width = width;
    _height = height;
    _scale = std::min(width / Canvas.w, height / Canvas.h);
    int seen = std::min(height, int(std::ceil(Canvas.h * _scale)));
    _view = {0, (height - seen) / 2, width, seen};
    _visible = Rect::Around(Canvas.Centre(), {width / _scale, seen / _scale});
    if (_offscreen || _detail == 0 || _picturesAtThisSize == 12) _detail = _scale;
}

void Screen::Begin() {
    if (!_offscreen) {
        int width = 0, height = 0;
        SDL_GetRendererOutputSize(_renderer, &width, &height);
        Fit(width, height);
    }
    SDL_SetRenderTarget(_renderer, _target);
    SDL_RenderSetViewport(_renderer, nullptr);
    SDL_SetRenderDrawColor(_renderer, 0x1E, 0x12, 0x24, 255);  // the bars
    SDL_RenderClear(_renderer);
    Aim();
}

void Screen::Aim() const {
    SDL_SetRenderTarget(_renderer, _target);
    SDL_RenderSetViewport(_renderer, &_view);
}

Snapshot Screen::Take() const {
    Snapshot taken{_width, _height, std::vector<uint32_t>(size_t(_width) * _height)};
    SDL_RenderSetViewport(_renderer, nullptr);  // or only its part would be read
    SDL_RenderReadPixels(_renderer, nullptr, SDL_PIXELFORMAT_ARGB8888, taken.pixels.data(), _width * 4);
    SDL_RenderSetViewport(_renderer, &_view);
    for (auto& pixel : taken.pixels) pixel |= 0xFF000000;
    return taken;
}

void Screen::End() {
    if (_offscreen)
        SDL_RenderFlush(_renderer);
    else
        SDL_RenderPresent(_renderer);
}

Vec2 Screen::ToPixels(Vec2 canvas) const {
    return {(canvas.x - _visible.x) * _scale + _view.x, (_visible.Top() - canvas.y) * _scale + _view.y};
}

Vec2 Screen::ToWindow(Vec2 canvas) const {
    int width = _width, height = _height;
    if (!_offscreen) SDL_GetWindowSize(_window, &width, &height);
    return ToPixels(canvas) * Vec2{float(width) / _width, float(height) / _height};
}

Vec2 Screen::ToCanvas(Vec2 window) const {
    int width = _width, height = _height;
    if (!_offscreen) SDL_GetWindowSize(_window, &width, &height);
    Vec2 pixel = window * Vec2{float(_width) / std::max(1, width), float(_height) / std::max(1, height)};
    return {(pixel.x - _view.x) / _scale + _visible.x, _visible.Top() - (pixel.y - _view.y) / _scale};
}
}
