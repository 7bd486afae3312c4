// The base of item slots: a cell that shows one item of its kind, or none, and can be pressed.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

template <class Kind> class GameItemSlot : public Button {
public:
    virtual void SetItem(std::shared_ptr<Kind> item) { Item = std::move(item); }

    std::shared_ptr<Kind> Item;
};
}
