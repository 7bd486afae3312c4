// The cell of the store-only equipment or mate package. Its button opens the popup in which the player chooses and
// buys.
#pragma once
#include "store_only_cell.h"

namespace Orvane {

class GoogleOnlyPackageEqAndMateElement : public StoreOnlyCell {
protected:
    void OnCreated() override;

private:
    FIELDS_OF(StoreOnlyCell)
};
}
