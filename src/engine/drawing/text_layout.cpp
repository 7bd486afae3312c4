#include "text_layout.h"

#include <algorithm>
#include <string_view>

namespace Orvane::inline Engine {

constexpr float BaseLine = .28f;  // of the size, above the lower end of a line
constexpr float Slant = .2f;
constexpr float StubShare = .3f;       // of the longest line
constexpr float LeastFull = .45f;      // of a line, that no word is divided for it
constexpr int StrayLetters = 2;        // as one and its full stop
constexpr char32_t SoftHyphen = 0xAD;  // where a long word may be divided: unseen unless a line ends there

enum class Seam { None, InWord, BetweenWords };

// Chinese and Japanese have no spaces: a line may end before any letter, but for these, within a word of katakana, and
// between a number and what it counts. A word is known to end at a mark, and where hiragana, the letters of endings,
// give way to others.
static Seam SeamBefore(char32_t letter, char32_t previous) {
    constexpr std::u32string_view neverFirst =
                                      U"、。，．・：；！？）」』】〕〉》”’…ー々ぁぃぅぇぉっゃゅょァィゥェォッャュョ％℃",
                                  neverLast = U"（「『【〔〈《“‘￥＄";
    constexpr std::u32string_view endsPhrase = U"、。，：；！？", closes = U"）」』”";
    constexpr std::u32string_view endsNoWord = U"おごっ";  // prefixes, and a sound that goes on
    auto isOneOf = [](char32_t c, std::u32string_view letters) { return letters.find(c) != letters.npos; };
    auto isWide = [](char32_t c) { return (c >= 0x2E80 && c < 0xAC00) || (c >= 0xF900 && c < 0xFFEF) || c >= 0x20000; };
    auto isKatakana = [](char32_t c) { return (c >= 0x30A1 && c <= 0x30FA) || c == U'ー'; };
    auto isHiragana = [](char32_t c) { return c >= 0x3041 && c <= 0x3096; };
    if (letter == ' ') return Seam::BetweenWords;
    if (isKatakana(previous) && isKatakana(letter)) return Seam::None;
    if (previous >= '0' && previous <= '9') return Seam::None;
    if (previous == '-' && letter >= 'A') return Seam::BetweenWords;  // within a name, never behind a minus
    if (!isWide(letter) && !isWide(previous)) return Seam::None;
    if (isOneOf(letter, neverFirst) || isOneOf(previous, neverLast)) return Seam::None;
    if (isOneOf(previous, endsPhrase)) return Seam::BetweenWords;
    bool endsWord = isOneOf(previous, closes) || (isHiragana(previous) && !isOneOf(previous, endsNoWord));
    return endsWord && !isHiragana(letter) ? Seam::BetweenWords : Seam::InWord;
}

// The least width at which something still holds that holds at `width`.
static float Narrowest(float width, auto holds) {
    constexpr float closeEnough = 4;
    for (float tooNarrow = 0; width - tooNarrow > closeEnough;) {
        float middle = (tooNarrow + width) / 2;
        (holds(middle) ? width : tooNarrow) = middle;
    }
    return width;
}

void TextLayout::SetText(std::string_view text) {
    if (text == _text) return;
    _text = text;
    _isRead = false;
}

void TextLayout::SetStyle(const TextStyle& style) {
    if (style == _style) return;
    _style.color.a = style.color.a;  // used when drawing: fading builds nothing anew
    if (style == _style) return;
    _style = style;
    _isRead = false;
}

void TextLayout::Read() {
    if (_isRead && _version == _glyphs->Version()) return;
    _isRead = true;
    _isBuilt = false;
    _version = _glyphs->Version();
    _letters.clear();
    // Tags lie in each other, rarely more than two deep.
    constexpr size_t Deepest = 8;
    Color colors[Deepest]{_style.color.WithAlpha(1)};
    float sizes[Deepest]{_style.size};
    size_t color = 0, size = 0;
    std::string_view text = _text;
    for (size_t at = 0; at < text.size();) {
        size_t end = _style.readsTags && text[at] == '<' ? text.find('>', at) : text.npos;
        if (end != text.npos) {
            std::string_view tag = text.substr(at + 1, end - at - 1);
            bool known = true;
            if (tag.starts_with("color=")) {
                if (color + 1 < Deepest) {
                    ++color;
                    colors[color] = ParseColor(tag.substr(6)).value_or(colors[color - 1]);
                }
            } else if (tag.starts_with("size=")) {
                std::string_view number = tag.substr(tag.starts_with("size=\"") ? 6 : 5);
                if (size + 1 < Deepest) {
                    ++size;
                    sizes[size] = std::max(1.f, float(std::atof(number.data())));
                }
            } else if (tag == "/color") {
                color -= color > 0;
            } else if (tag == "/size") {
                size -= size > 0;
            } else {
                known = false;
            }
            if (known) {
                at = end + 1;
                continue;
            }
        }
        char32_t code = NextLetter(text, at);
        if (code == '\r') continue;
        float advance = code == '\n' || code == SoftHyphen ? 0 : _glyphs->Advance(_style.font, code) * sizes[size];
        if (code == ' ') advance += _style.outline / 2;  // outlines take from the gap between words
        _letters.push_back({code, sizes[size], advance, colors[color]});
    }
}

// Returns the size of all lines.
Vec2 TextLayout::Break(float width) {
    struct End {
        int letter;
        float width;
    };

    _lines.clear();
    Vec2 size;
    int count = int(_letters.size());
    for (int first = 0, end = 0; first < count || _lines.empty(); first = end) {
        End chance{first, 0}, wordEnd = chance;
        float x = 0;
        for (end = first; end < count && _letters[end].code != '\n'; ++end) {
            const Letter& letter = _letters[end];
            Seam seam = end > first ? SeamBefore(letter.code, _letters[end - 1].code) : Seam::None;
            if (seam != Seam::None) chance = {end, x};
            if (seam == Seam::BetweenWords) wordEnd = chance;
            if (letter.code == SoftHyphen) {
                float withHyphen = x + _glyphs->Advance(_style.font, '-') * letter.size;
                if (withHyphen <= width) wordEnd = chance = {end + 1, withHyphen};
            }
            if (x + letter.advance > width + .01f && end > first && letter.code != ' ') {
                if (wordEnd.width >= width * LeastFull) chance = wordEnd;
                if (chance.letter > first) {
                    end = chance.letter;
                    x = chance.width;
                }
                break;
            }
            x += letter.advance;
        }
        Line line{first, end, x, 0, first == end ? _style.size : 0};
        for (int i = first; i < end; ++i) line.size = std::max(line.size, _letters[i].size);
        line.height = line.size * _style.lineHeight;
        size = {std::max(size.x, line.width), size.y + line.height};
        _lines.push_back(line);
        if (end < count && (_letters[end].code == '\n' || _letters[end].code == ' ')) ++end;
    }
    return size;
}

Vec2 TextLayout::Measure(float width) {
    Read();
    return Break(_style.wraps ? width : 1e9f);
}

int TextLayout::CountLetters() {
    Read();
    return int(_letters.size());
}

void TextLayout::Build(Vec2 room, float detail) {
    _isBuilt = true;
    _room = room;
    _detail = detail;
    _quads.clear();
    Vec2 size = Break(_style.wraps ? room.x : 1e9f);
    float squeeze = 1;
    if (_style.squeezes && !_style.wraps) squeeze = std::min(1.f, room.x / std::max(1.f, size.x));
    if (_style.squeezes && _style.wraps)
        while (size.y * squeeze > room.y + 1 && squeeze > .5f) {
            squeeze -= .05f;
            size = Break(room.x / squeeze);
        }

    // A paragraph's last word alone under centred lines looks lost, and its last letter under any: the lines are evened
    // out, if that divides no further word.
    auto isStub = [&](const Line& line) {
        bool isWrapped = line.first > 0 && _letters[line.first - 1].code != '\n';
        bool endsParagraph = line.end == std::ssize(_letters) || _letters[line.end].code == '\n';
        bool isShort = _style.align.x == .5f ? line.width < size.x * StubShare : line.end - line.first <= StrayLetters;
        return isWrapped && endsParagraph && isShort;
    };
    auto endsInWord = [&](const Line& line) {
        if (line.end == line.first || line.end == std::ssize(_letters)) return false;
        char32_t next = _letters[line.end].code;
        return next != '\n' && SeamBefore(next, _letters[line.end - 1].code) != Seam::BetweenWords;
    };
    if (std::ranges::any_of(_lines, isStub)) {
        auto lines = _lines.size();
        auto divided = std::ranges::count_if(_lines, endsInWord);
        Break(Narrowest(room.x / squeeze, [&](float width) {
            Break(width);
            return _lines.size() == lines && std::ranges::count_if(_lines, endsInWord) <= divided;
        }));
    }

    size_t layers = 1 + (_style.shadow > 0) + (_style.outline > 0);
    _quads.reserve(_letters.size() * layers);
    if (_style.shadow > 0) AddLetters(squeeze, room, detail, _style.outline, _style.shadow, &_style.shadowColor);
    if (_style.outline > 0) AddLetters(squeeze, room, detail, _style.outline, 0, &_style.outlineColor);
    AddLetters(squeeze, room, detail, 0, 0, nullptr);
}

void TextLayout::AddLetters(float squeeze, Vec2 room, float detail, float outline, float drop, const Color* color) {
    float height = 0, scale = squeeze * detail;
    for (auto& line : _lines) height += line.height * squeeze;
    float y = height + (room.y - height) * _style.align.y - drop;
    int rim = outline > 0 ? std::max(1, int(outline * scale + .5f)) : 0;
    for (auto& line : _lines) {
        float x = (room.x - line.width * squeeze) * _style.align.x;
        float base = y - (line.height - line.size * BaseLine) * squeeze;
        for (int i = line.first; i < line.end; ++i) {
            const Letter& letter = _letters[i];
            if (letter.code == SoftHyphen && i + 1 < line.end) continue;

            char32_t code = letter.code == SoftHyphen ? '-' : letter.code;
            int pixels = std::max(1, int(letter.size * scale + .5f));
            if (pixels > 64) pixels = (pixels + 2) & ~3;  // growing letters would fill the pages
            const Glyph& glyph = _glyphs->At(_style.font, code, pixels, rim);
            if (glyph.patch.page >= 0) {
                float w = glyph.patch.width / detail, h = glyph.patch.height / detail;
                Rect to{x + glyph.corner.x / detail, base + glyph.corner.y / detail - h, w, h};
                _quads.push_back({glyph.patch, to, color ? *color : letter.color, i});
            }
            x += letter.advance * squeeze;
        }
        y -= line.height * squeeze;
    }
}

void TextLayout::Draw(Painter& painter, const Rect& place, int shown) {
    Read();
    if (!_isBuilt || _room != place.Size() || _detail != painter.Detail()) Build(place.Size(), painter.Detail());
    auto kept = painter.Keep();
    painter.now.alpha *= _style.color.a;
    painter.now.place = painter.now.place * Affine::Of({place.x, place.y});
    if (_style.italic) painter.now.place = painter.now.place * Affine{1, 0, Slant, 1, -Slant * place.h / 2, 0};
    for (auto& quad : _quads)
        if (quad.letter < shown) painter.Draw(quad.patch, quad.to, quad.color);
}
}
