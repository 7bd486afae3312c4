// A text on a canvas or in the world, given by itself or by its key in the player's language.
#pragma once
#include "engine/drawing/text_layout.h"
#include "engine/scene/prefab.h"

namespace Orvane::inline Engine {

class Text : public Component, public Content {
public:
    std::string text, key;
    std::string face;  // font by name
    float font = 32;   // size of the letters
    Color color = White, outlineColor = Color::Hex(0x3A2342);
    float outline = 0, shadow = 0;
    Vec2 align{.5f, .5f};
    bool wrap = false, squeeze = true, italic = false;
    FIELDS(text, key, face, font, color, outlineColor, outline, shadow, align, wrap, squeeze, italic)

    void Set(const std::string& text);                    // as it stands
    void SetKey(std::string key);                         // follows the language
    void SetSource(std::function<std::string()> source);  // made anew when the language changes
    void SetColor(Color to) { color = to, Restyle(); }
    void SetOutline(float width) { outline = width, Restyle(); }
    void SetFont(float size) { font = size, Restyle(); }
    const std::string& Shown() const { return _layout->Text(); }
    int FontNumber() const { return _layout->Style().font; }
    int CountLetters() { return _layout->CountLetters(); }
    int shownLetters = TextLayout::All;  // a typewriter raises it; the box keeps its size

    float Wish(Axis axis, float width) override;

protected:
    void OnMade() override;
    void OnCopied() override;
    void OnDraw(Painter& painter) override;

private:
    void Restyle();
    std::optional<TextLayout> _layout;
    std::function<std::string()> _source;
};
}
