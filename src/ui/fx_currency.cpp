#include "fx_currency.h"

#include "engine/ui/canvas.h"
#include "engine/ui/motions.h"

namespace Orvane {
TRAIT(FXCurrency)

void FXCurrency::OnStarted() {
    constexpr float DriftSeconds = 5;
    PutOver(GetNode(), *from);
    MoveWorldTo(GetNode(), to->WorldPosition(), DriftSeconds).Ease(Ease::Linear);
}
}
