// The developer's store panel: a button for every product. Only --store-test brings it up.
#pragma once
#include "engine/ui/button.h"

namespace Orvane {

class UIIapTest : public Component {
protected:
    void OnCreated() override;

private:
    Routine ListProducts();
    static void OnClickBtn(const std::string& pid);

    Ref<Button> _cell;
    FIELDS(_cell)
};
}
