// The fixture for the equipment screens: a hero with his first sword, whose dialog is open to him, in a battle that
// stands still, so that nothing drops.
#pragma once
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "equipment/merging.h"
#include "played_game.h"

namespace Orvane {

class DressingRoom : public PlayedGame {
protected:
    using Piece = EquipmentInventory::Item;
    enum Series { Sword = 1, GoldenSword, Bow = 4, Helmet = 13, Armour = 16, Boots = 19, Necklace = 22, Ring = 25 };
    enum Grade { C = 1, B, A, S, SS, SSS };

    void SetUp() override {
        StartWithoutMonsters();
        Save().SetLevel(2);
    }

    static EquipmentInventory& Bag() { return Save().GetEquipmentInventory(); }

    static Piece Own(Series series, Grade grade, int level = 1) {
        auto piece = std::make_shared<EquipmentItem>(series, grade, /*star=*/0);
        piece->SetLevel(level);
        Bag().Add(piece);
        return piece;
    }

    static void Wear(const Piece& piece, int hand = EquipmentInventory::FirstHand) {
        Bag().TryEquipItem(piece, hand);
        Bag().SavePresets();
    }
};
}
