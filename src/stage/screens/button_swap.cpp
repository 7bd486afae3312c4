#include "button_swap.h"

#include "core/main_controller.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/equipment/equipment_inventory.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "engine/ui/motions.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"

namespace Orvane {
COMPONENT(ButtonSwap)

void ButtonSwap::OnStarted() {
    MainController::Instance()->WhenInitialized(*this, [this] { OnGameInitialized(); });
}

void ButtonSwap::OnGameInitialized() {
    auto player = PlayerDataController::Instance();
    Hear(ORVGame::Instance()->_roleEntity->OnWeaponChanged, [this] { SetButtons(); });
    Hear(ORVGame::Instance()->_roleEntity->OnRefreshWeaponEquipInfo, [this] { SetButtons(); });
    Hear(player->GetEquipmentInventory().OnUpdateEquipInfo, [this] { return OnEquipInfoChanged(); });
    for (eWeaponClass weaponClass : GameController::WeaponClasses)
        Hear(player->GetWeaponProficiency(weaponClass)->OnChangeWeaponProficiency, [this] { OnLevelUp(); });

    SetButtons();
}

Task<> ButtonSwap::OnEquipInfoChanged() {
    SetButtons();
    co_return;
}

void ButtonSwap::OnFrame() {
    for (auto& element : swapButtonElements) element->UpdateUI();
}

void ButtonSwap::SetButtons() {
    auto first = PlayerDataController::Instance()->Weapon1();
    auto second = PlayerDataController::Instance()->Weapon2();
    if (!first && !second) return;

    bool soleWeapon = !first || !second;
    eWeaponClass inHand = soleWeapon ? eWeaponClass::None : GameController::HeroClass();
    auto other = first && inHand != first->weaponClass ? first : second;
    swapButtonElements[0]->SetWeapon(inHand);
    swapButtonElements[1]->SetWeapon(other->weaponClass);

    for (auto& part : hideOnSoleWeapon) part->SetActive(!soleWeapon);
}

void ButtonSwap::OnLevelUp() {
    constexpr Vec2 Start{77, 50};
    constexpr float Risen = 100, Gone = 110;
    constexpr float PopSeconds = .15f, FadeInSeconds = .05f, RiseSeconds = .8f, FadeOutSeconds = .8f;
    FXLevelup->Play();

    Node& note = textLevelUp->GetNode();
    Tweens::Get().KillAllOf(note);
    Tweens::Get().KillAllOf(*textLevelUp);
    note.SetScale(0);
    note.SetPosition(Start);

    ScaleTo(note, 1, PopSeconds).Ease(Ease::OutBack).Real();
    Sequence()
        .Append(MoveYTo(note, Risen, RiseSeconds).Ease(Ease::OutCirc))
        .Join(FadeTo(*textLevelUp, 1, FadeInSeconds))
        .Append(MoveYTo(note, Gone, FadeOutSeconds).Ease(Ease::Linear))
        .Join(FadeTo(*textLevelUp, 0, FadeOutSeconds).Ease(Ease::Linear))
        .Real();
}
}
