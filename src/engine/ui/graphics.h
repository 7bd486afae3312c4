// The graphics context, opened once a program. Without a screen texts can still be measured, so the game runs on.
#pragma once
#include "engine/drawing/glyphs.h"
#include "engine/drawing/painter.h"
#include "engine/drawing/particles.h"
#include "engine/drawing/pictures.h"
#include "engine/drawing/puppet_data.h"
#include "engine/drawing/screen.h"

namespace Orvane::inline Engine {

class Graphics {
public:
    struct Options {
        std::optional<Screen::Options> screen = Screen::Options{};
        std::vector<std::filesystem::path> pictures = {};  // folders
        std::filesystem::path fonts = {};                  // the list of faces
        std::filesystem::path fontFolder = {};
        std::string puppets = {}, effects = {};  // folders
    };
    explicit Graphics(const Options& options)
        : _screen(options.screen ? std::make_unique<Screen>(*options.screen) : nullptr),
          pages(_screen ? _screen->Renderer() : nullptr),
          pictures(pages, options.pictures, _screen ? _screen->Detail() : 1),
          glyphs(pages, options.fonts, options.fontFolder),
          puppets(options.puppets.empty() ? PuppetShelf() : ReadPuppets(options.puppets)),
          effects(options.effects.empty() ? EffectShelf() : ReadEffects(options.effects)),
          _painter(_screen ? std::make_unique<Painter>(*_screen, pages) : nullptr),
          _outer(std::exchange(_current, this)) {
        if (!_screen || options.screen->icon.empty()) return;
        if (Surface icon = pictures.Render(options.screen->icon, IconPixels)) _screen->SetIcon(*icon);
    }
    ~Graphics() { _current = _outer; }
    Graphics(const Graphics&) = delete;
    static Graphics& Get() { return *_current; }

    bool HasScreen() const { return _screen != nullptr; }
    Screen& GetScreen() { return *_screen; }
    Painter& GetPainter() { return *_painter; }

private:
    static constexpr int IconPixels = 128;
    std::unique_ptr<Screen> _screen;

public:
    Pages pages;
    Pictures pictures;
    Glyphs glyphs;
    const PuppetShelf puppets;
    const EffectShelf effects;

private:
    std::unique_ptr<Painter> _painter;
    Graphics* _outer;
    static inline Graphics* _current = nullptr;
};
}
