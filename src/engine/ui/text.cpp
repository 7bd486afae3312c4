#include "text.h"
#include "graphics.h"
#include "user_interface.h"

namespace Orvane::inline Engine {

COMPONENT(Text)

void Text::OnMade() {
    _layout.emplace(Graphics::Get().glyphs);
    GetNode().GetBox().Show(this);
    OnCopied();
    Hear(UserInterface::Get().language.onChanged, [this] {
        if (_source) _layout->SetText(_source());
        GetNode().GetBox().Mark();
    });
}

void Text::OnCopied() {
    Restyle();
    key.empty() ? Set(text) : SetKey(key);
}

void Text::OnEnabled() {
    float before = PointsPerUnit();
    View::OnEnabled();
    if (PointsPerUnit() != before) GetNode().GetBox().Mark();
}

void Text::SetColor(Color to) {
    color = to;
    Restyle();
}

void Text::SetOutline(float width) {
    outline = width;
    Restyle();
}

void Text::SetOutlineColor(Color to) {
    outlineColor = to;
    Restyle();
}

void Text::SetFont(float size) {
    font = size;
    Restyle();
}

void Text::SetItalic(bool isItalic) {
    italic = isItalic;
    Restyle();
}

void Text::Restyle() {
    TextStyle style = _layout->Style();
    style.font = face.empty() ? 0 : Graphics::Get().glyphs.Font(face);
    style.size = font;
    style.color = color;
    style.outline = outline;
    style.outlineColor = outlineColor;
    style.shadow = shadow;
    style.align = align;
    style.wraps = wrap;
    style.squeezes = squeeze;
    style.italic = italic;
    style.readsTags = tags;
    if (style == _layout->Style()) return;
    _layout->SetStyle(style);
    GetNode().GetBox().Mark();
}

void Text::Set(const std::string& to) {
    _source = nullptr;
    text = to;
    key.clear();
    if (to == _layout->Text()) return;
    _layout->SetText(to);
    GetNode().GetBox().Mark();
}

void Text::SetKey(std::string to) {
    SetSource([to] { return UserInterface::Get().language.Find(to); });
    key = std::move(to);
}

void Text::SetSource(std::function<std::string()> source) {
    Set(source());
    _source = std::move(source);
}

float Text::Wish(Axis axis, float width) {
    return _layout->Measure(wrap && axis == Axis::Y && width > 0 ? width * PointsPerUnit() : 1e9f)[axis] /
           PointsPerUnit();
}

void Text::OnDraw(Painter& painter) {
    Rect area = GetNode().Area();
    float points = PointsPerUnit();
    auto kept = painter.Keep();
    painter.now.place = painter.now.place * FromPoints();
    _layout->Draw(painter, {area.x * points, area.y * points, area.w * points, area.h * points}, shownLetters);
}
}
