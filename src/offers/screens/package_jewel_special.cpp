/*
 * Adds the picture and the number of gems to the common offer panel, provided that the product has
 * a row.
 */
#include "package_jewel_special.h"

#include "core/texts.h"
#include "offer_looks.h"

namespace Orvane {
COMPONENT(PackageJewelSpecial)

void PackageJewelSpecial::UpdateView() {
    SpecialPackageElement::UpdateView();
    if (!Spec()) return;

    _imgGems->SetPicture(Offers::LookOf(Spec()->pid)->picture);
    _txtRewardCnt->SetSource([gems = Spec()->reward] { return Utils::GetThousandCommaText(gems); });
}
}
