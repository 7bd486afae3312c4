// The shop's panel of the three packs that mail tickets every day. It comes with the cards.
#pragma once
#include "engine/ui/text.h"

namespace Orvane {

class PackageCardPointElement;

class DailyCardPointPackageUI : public Component {
public:
    void UpdateView();

protected:
    void OnCreated() override;

private:
    std::vector<Ref<PackageCardPointElement>> products;
    Ref<Text> title;
    FIELDS(products, title)
};
}
