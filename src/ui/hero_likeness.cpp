// A likeness of the hero: the image or puppet that it joins shows the one whose weapon is in hand, or was as it came.
//
//   <Image picture="heads/sword" size="104 104"><HeroLikeness/></Image>
#include "battle/costume.h"
#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "engine/ui/image.h"
#include "engine/ui/puppet_view.h"

namespace Orvane {
namespace {

const std::map<eWeaponClass, const char*> heads = {{eWeaponClass::Greatsword, "heads/sword"},
                                                   {eWeaponClass::Bow, "heads/bow"},
                                                   {eWeaponClass::Dagger, "heads/dagger"},
                                                   {eWeaponClass::Staff, "heads/staff"}};

eWeaponClass ClassInHand() {
    auto main = MainController::Instance();
    return main && main->Initialized ? PlayerDataController::Instance()->WeaponClass() : eWeaponClass::None;
}

class HeroLikeness : public Component {
    void OnEnabled() override { Show(ClassInHand()); }  // the costume may be another than last time

    void OnFrame() override {
        if (staysAsItCame && _shown != eWeaponClass::None) return;
        if (eWeaponClass inHand = ClassInHand(); inHand != _shown) Show(inHand);
    }

    void Show(eWeaponClass weaponClass) {
        _shown = weaponClass;
        if (weaponClass == eWeaponClass::None) return;

        if (auto* head = Find<Image>()) head->SetPicture(heads.at(weaponClass));
        if (auto* figure = Find<PuppetView>()) {
            bool sleeps = figure->Playing() == "Death";
            Utils::SetSkin(weaponClass, *figure);
            figure->SetPuppet(Utils::GetSkeletonDataAsset(weaponClass));
            if (sleeps) figure->Play("Death", /*loop=*/false);
            if (!figure->greeting.empty()) figure->PlayOnce(figure->greeting, "Idle");
        }
    }

    bool staysAsItCame = false;
    eWeaponClass _shown = eWeaponClass::None;
    FIELDS(staysAsItCame)
};

TRAIT(HeroLikeness)
}
}
