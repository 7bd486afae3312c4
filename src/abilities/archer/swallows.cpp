#include "swallows.h"

#include "abilities/ability_entity.h"
#include "abilities/cast_effects.h"

namespace Orvane {

RoleArrowEmissive* LooseGuidedArrow(Entity& hero, const std::string& arrowName, HitInfo hit, Vec2 endPos,
                                    GuidedShot shot) {
    auto* arrow = ShowAt(hero.GetCenterPos(), arrowName).Find<RoleArrowEmissive>();
    if (!arrow) return nullptr;

    hit._hitCallBack = [abilities = Ref<AbilityEntity>(hero.Find<AbilityEntity>())] {
        if (abilities) abilities->GuidShotCallBack();
    };
    arrow->InitGuidShot(hero, std::move(hit), endPos, shot);
    if (arrow->_goGuid) arrow->_goGuid->SetActive(true);
    return arrow;
}

RoleArrowEmissive* SendSwallow(Entity& hero, const std::string& arrowName) {
    if (!hero._target) return nullptr;

    Tremble(/*strength=*/.05f);
    return LooseGuidedArrow(hero, arrowName, AbilityHit(hero, eAbilityType::DashShot), hero._target->GetCenterPos());
}

void SendEscort(Entity& hero, const std::string& arrowName) {
    if (auto* arrow = SendSwallow(hero, arrowName)) arrow->_speed = 35;
}

void SendEscorts(Entity& hero, int arrows, const std::string& arrowName) {
    for (int i = 0; i < arrows; ++i)
        After(float(i) * EscortSeconds, [=, hero = Ref(hero)] { SendEscort(*hero, arrowName); }).Of(hero);
}

float JoiningShare() { return WoodpeckerJoins.TableValue() * .01f; }

int ShareOfShots(int count, std::optional<float> share) { return share ? ToWhole<int>(float(count) * *share) : count; }
}
