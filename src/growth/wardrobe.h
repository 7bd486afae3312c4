// Costumes: buying them, at the full price or for less once their task is done, and wearing them.
#pragma once
#include <cstdint>

#include "data/save/currency_type.h"

namespace Orvane {

struct SkinSpecData;

class Wardrobe {
public:
    enum class Price { Full, Sale };

    static bool IsOwned(const SkinSpecData& costume);
    static bool IsWorn(const SkinSpecData& costume);
    static bool IsEventSkin(const SkinSpecData& costume);  // the season event that runs now trades it

    static void Equip(const SkinSpecData& costume);
    static void Unequip(const SkinSpecData& costume);

    static CurrencyType CurrencyOf(const SkinSpecData& costume);
    static uint64_t PriceOf(const SkinSpecData& costume, Price price);
    static float TaskProgress(const SkinSpecData& costume);  // 0 to 1
    static bool IsTaskDone(const SkinSpecData& costume);
    static bool Buy(const SkinSpecData& costume, Price price);  // and puts it on, or says why not
};
}
