// What each kind of offer looks like, on its key and in its dialog.
#pragma once
#include <string>

#include "data/save/game_play_data.h"
#include "data/tables/shop_rows.h"

namespace Orvane::Offers {

enum class Shelf { Goods, SeasonPass, Vip };  // the places of a bar of keys

struct Look {
    SpecialPackageType type;
    const char* panel;  // address of its prefab
    const char* picture;
    Shelf shelf = Shelf::Goods;
};

const Look* LookOf(std::string_view pid);                                // null for a product that is no offer
std::string TimeLeft(const GamePlayData::SpecialPackageHistory& offer);  // 19:59:07; days are left out
}
