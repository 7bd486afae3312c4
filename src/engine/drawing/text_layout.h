// Text layout: lines, colours and sizes by tags, outline and shadow, in all languages of the game.
//
// Letters are measured in canvas units, so a line breaks at the same word in every window. All outlines lie below all
// letters, or each would cut into its neighbour. What is drawn is kept until something changes.
#pragma once
#include <string>
#include <vector>
#include "glyphs.h"
#include "painter.h"

namespace Orvane::inline Engine {

struct TextStyle {
    int font = 0;  // see Glyphs::Font
    float size = 32;
    Color color = White;  // its alpha holds for tags, outline and shadow too
    float outline = 0;
    Color outlineColor = Color::Hex(0x3A2342);
    float shadow = 0;  // how far below
    Color shadowColor = Color::Hex(0x3A2342, .26f);
    Vec2 align{.5f, .5f};  // 0 left and bottom, 1 right and top
    bool wraps = false;
    bool squeezes = true;  // smaller letters where the place is too small
    bool italic = false;
    bool readsTags = true;
    float lineHeight = 1.25f;  // of the letters' size

    bool operator==(const TextStyle&) const = default;
};

class TextLayout {
public:
    static constexpr int All = 1 << 30;

    explicit TextLayout(Glyphs& glyphs) : _glyphs(&glyphs) {}

    // <color=#rrggbb>, <color=red> and <size=28> count up to their closing tags and may lie in each other. Other tags
    // are text.
    void SetText(std::string_view text);
    const std::string& Text() const { return _text; }
    void SetStyle(const TextStyle& style);
    const TextStyle& Style() const { return _style; }

    Vec2 Measure(float width = 1e9f);  // the room it needs; where it wraps, in this width
    int CountLetters();                // without tags: what a typewriter counts up to
    // `shown`: only the first letters; the others keep their place.
    void Draw(Painter& painter, const Rect& place, int shown = All);

private:
    struct Letter {
        char32_t code;
        float size, advance;
        Color color;
    };
    struct Line {
        int first, end;
        float width, height, size;
    };
    struct Quad {
        Patch patch;
        Rect to;  // from the place's lower left corner
        Color color;
        int letter;
    };
    void Read();
    Vec2 Break(float width);
    void Build(Vec2 room, float detail);
    void AddLetters(float squeeze, Vec2 room, float detail, float outline, float drop, const Color* color);

    Glyphs* _glyphs;
    std::string _text;
    TextStyle _style;
    std::vector<Letter> _letters;
    std::vector<Line> _lines;
    std::vector<Quad> _quads;
    bool _isRead = false, _isBuilt = false;
    int _version = 0;  // of the glyphs
    Vec2 _room;        // what the quads were built for
    float _detail = 0;
};
}
