// A text label on a canvas or in the world, given by itself or by its key in the player's language.
//
// Letters are measured in canvas points wherever they stand; its box, like a sprite's size, in the units around it.
#pragma once
#include "engine/drawing/text_layout.h"
#include "view.h"

namespace Orvane::inline Engine {

class Text : public View, public Content {
public:
    void Set(const std::string& text);                    // as it stands
    void SetKey(std::string key);                         // follows the language
    void SetSource(std::function<std::string()> source);  // made anew when the language changes
    const std::string& Shown() const { return _layout->Text(); }
    const std::string& GetKey() const { return key; }  // empty unless it is given by one

    void SetColor(Color to);
    void SetOutline(float width);
    void SetOutlineColor(Color to);
    void SetFont(float size);
    void SetItalic(bool isItalic);
    const TextStyle& Style() const { return _layout->Style(); }

    int CountLetters() { return _layout->CountLetters(); }
    int shownLetters = TextLayout::All;  // a typewriter raises it; the box keeps its size

    float Wish(Axis axis, float width) override;
    bool CanNarrow() const override { return squeeze || wrap; }

protected:
    void OnMade() override;
    void OnCopied() override;
    void OnEnabled() override;
    void OnDraw(Painter& painter) override;

private:
    std::string text, key;
    std::string face;  // font by name
    float font = 32;   // size of the letters
    Color color = White, outlineColor = Color::Hex(0x3A2342);
    float outline = 0, shadow = 0;
    Vec2 align{.5f, .5f};
    bool wrap = false, squeeze = true, italic = false;
    bool tags = true;  // false for what players have written: <size=400> in a name is only text
    FIELDS(text, key, face, font, color, outlineColor, outline, shadow, align, wrap, squeeze, italic, tags)

    void Restyle();
    std::optional<TextLayout> _layout;
    std::function<std::string()> _source;
};
}
