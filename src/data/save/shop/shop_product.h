// The player's shop record: one-time packages, claimed steps, the two packs on offer, and when an advertisement pays
// again. Ids are rows of the shop's table, times are "yyyy/MM/dd HH:mm:ss".
#pragma once
#include <vector>

#include "engine/base/json.h"

namespace Orvane {

struct ShopProduct {
    // Steps of the two level packs and of the card pack. What is no such pack counts as claimed.
    void LevelPackReceive(int id, int packType);
    bool IsLevelPackReceived(int id, int packType) const;
    void CardPackReceive(int id, int packType);
    bool IsCardPackReceived(int id, int packType) const;

    // The two packs on offer change together.
    DateTime GetRandPackEndTime(bool updateCheck);
    void UpdatePackageTime();
    void ResetPackTime();
    void FirstUserSetting();

    // Until when an advertisement pays nothing; long ago when there is no such time.
    DateTime GetAdEqEndTime() const;
    DateTime GetAdGemEndTime() const;
    DateTime GetAdEventSpringEndTime() const;
    void ResetAdEqTime(int seconds);
    void ResetAdGemTime(int seconds);
    void ResetAdEventProductTime(int seconds);
    bool IsAdEventProductEndTimeCheck() const;

    std::vector<int> eqSpPack1, eqSpPack2, mateSpPack1, mateSpPack2;  // chosen for the special packs
    int _levelPackPurchase = 0, _levelPackPurchase2 = 0, _cardPackPurchased = 0;
    std::vector<int> _levelPackStep, _levelPackStep2, _cardPackStep;  // claimed
    int _randPackCostumeId = 0;
    int _randPackEquipmentId = 0;  // series, drawn once
    int _randPackId1 = 0, _randPackId2 = 0;
    int _packPurchaseComplete1 = 0, _packPurchaseComplete2 = 0;  // bought since the packs last changed
    NullableText _randPackEndTime;                               // when the two packs change
    NullableText _adEqEndTime, _adGemEndTime, _adEventSpringEndTime;
    int _eqPurchaseComplte1 = 0, _eqPurchaseComplte2 = 0;  // never on offer again
    int _matePackBuy = 0;
    int _googleOnlyPackagGem1Purchase = 0, _googleOnlyPackagGem2Purchase = 0;
    int _googleOnlyPackagEqPurchase = 0, _googleOnlyPackagMatePurchase = 0;

private:
    void BeginPackTime();
    void TellNewPacks() const;

    FIELDS(eqSpPack1, eqSpPack2, mateSpPack1, mateSpPack2, _levelPackPurchase, _levelPackPurchase2, _cardPackPurchased,
           _levelPackStep, _levelPackStep2, _cardPackStep, _randPackCostumeId, _randPackEquipmentId, _randPackId1,
           _randPackId2, _packPurchaseComplete1, _packPurchaseComplete2, _randPackEndTime, _adEqEndTime, _adGemEndTime,
           _adEventSpringEndTime, _eqPurchaseComplte1, _eqPurchaseComplte2, _matePackBuy, _googleOnlyPackagGem1Purchase,
           _googleOnlyPackagGem2Purchase, _googleOnlyPackagEqPurchase, _googleOnlyPackagMatePurchase)
};
}
