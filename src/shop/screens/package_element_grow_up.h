// A product cell of the grow-up package: so many days more.
#pragma once
#include "part_product.h"

namespace Orvane {

class PackageElementGrowUp : public PartProduct {
protected:
    void OnCreated() override;

private:
    Ref<Text> desc;
    FIELDS_OF(PartProduct, desc)
};
}
