// Steps through numbered pages, with a button for each direction.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class Pagination {
public:
    // Either button may be absent. Neither may outlive this.
    Pagination(int min, int max, Button* prev, Button* next, std::function<void()> onUpdate);
    Pagination(const Pagination&) = delete;

    void OnEventNext();
    void OnEventPrev();
    void SetPage(int page) { Current = std::clamp(page, Min, Max); }  // nobody is told
    bool IsFirst() const { return Current == Min; }
    bool IsLast() const { return Current == Max; }

    int Min, Current, Max;

private:
    void TurnTo(int page);

    std::function<void()> OnUpdatePage;
};
}
