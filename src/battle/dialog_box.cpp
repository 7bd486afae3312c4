#include "dialog_box.h"

namespace Orvane {
COMPONENT(DialogBox)

void DialogBox::Show(std::string, float, float) {
    // TODO: pop in, follow, and count the seconds down.
}
}
