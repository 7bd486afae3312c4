#include "mouse_cursor.h"

#include "engine/drawing/screen.h"
#include "text_input.h"

namespace Orvane::inline Engine {
namespace {
constexpr double LookSeconds = .08, RestingLookSeconds = .5;
constexpr float TallestButton = Screen::Canvas.h / 2;  // what is taller is a dialog's shade, or the ground that steers

bool Clicks(const Node& node) {
    return std::ranges::any_of(node.Components(), [](const Component* one) {
        auto* touchable = dynamic_cast<const Touchable*>(one);
        return touchable && one->IsActive() && touchable->Clicks();
    });
}
}

MouseCursor::~MouseCursor() {
    for (auto [shape, cursor] : _cursors) SDL_FreeCursor(cursor);
}

void MouseCursor::Update(double now) {
    Vec2 pointer = Touches::Get().pointer;
    if (now - _lastLook < (pointer == _lookedAt ? RestingLookSeconds : LookSeconds) || !SDL_GetMouseFocus()) return;
    _lastLook = now;
    _lookedAt = pointer;

    SDL_SystemCursor shape = ShapeAt(pointer);
    if (std::exchange(_shape, shape) == shape) return;

    SDL_Cursor*& cursor = _cursors[shape];
    if (!cursor) cursor = SDL_CreateSystemCursor(shape);
    SDL_SetCursor(cursor);
}

SDL_SystemCursor MouseCursor::ShapeAt(Vec2 place) {
    Node* node = Touches::Get().Hit(place);
    while (node && !Clicks(*node)) node = node->Parent();

    if (!node || node->Area().h > TallestButton) return SDL_SYSTEM_CURSOR_ARROW;
    if (node->Find<TextInput>()) return SDL_SYSTEM_CURSOR_IBEAM;

    auto* button = node->Find<Button>();
    return button && !button->isEnabled ? SDL_SYSTEM_CURSOR_ARROW : SDL_SYSTEM_CURSOR_HAND;
}
}
