// The fixture for the equipment screens: a hero with his first sword, whose dialog is open to him, in a battle that
// stands still, so that nothing drops.
#pragma once
#include "data/save/player_data_controller.h"
#include "engine/ui/text.h"
#include "played_game.h"

namespace Orvane {

class DressingRoom : public PlayedGame {
protected:
    using Piece = EquipmentInventory::Item;
    enum Series { Sword = 1, GoldenSword, Bow = 4, Helmet = 13, Armour = 16, Boots = 19, Necklace = 22, Ring = 25 };
    enum Grade { C = 1, B, A, S, SS, SSS };

    void SetUp() override {
        StartWithoutMonsters();
        player = PlayerDataController::Instance();
        player->SetLevel(2);
    }

    EquipmentInventory& Bag() const { return player->GetEquipmentInventory(); }

    Piece Own(Series series, Grade grade, int level = 1) const {
        auto piece = std::make_shared<EquipmentItem>(series, grade, /*star=*/0);
        piece->SetLevel(level);
        Bag().Add(piece);
        return piece;
    }

    void Wear(const Piece& piece, int hand = EquipmentInventory::FirstHand) const {
        Bag().TryEquipItem(piece, hand);
        Bag().SavePresets();
    }

    // And waits for what it opens.
    static void Tap(std::string_view path) {
        Click(path);
        PlayFor(.3);
    }

    static std::string Shown(std::string_view path) { return IsShown(path) ? Find<Text>(path).Shown() : ""; }

    Ref<PlayerDataController> player;
};
}
