#include "pagination.h"

namespace Orvane {

Pagination::Pagination(int min, int max, Button* prev, Button* next, std::function<void()> onUpdate)
    : Min(min), Current(min), Max(max), OnUpdatePage(std::move(onUpdate)) {
    if (prev) prev->OnClick([this] { OnEventPrev(); });
    if (next) next->OnClick([this] { OnEventNext(); });
}

void Pagination::OnEventNext() {
    if (!IsLast()) TurnTo(Current + 1);
}

void Pagination::OnEventPrev() {
    if (!IsFirst()) TurnTo(Current - 1);
}

void Pagination::TurnTo(int page) {
    Current = page;
    if (OnUpdatePage) OnUpdatePage();
}
}
