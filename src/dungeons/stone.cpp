#include "stone.h"

#include "battle/orv_entity.h"
#include "core/texts.h"
#include "dungeon_formulas.h"
#include "effects/camera_shake.h"
#include "effects/effect_controller.h"
#include "effects/orv_sound.h"
#include "enemies/monsters.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/battle_bars.h"

namespace Orvane {
COMPONENT(Stone)

void Stone::ResetEntity() {
    Entity::ResetEntity();
    _hpBar->GetNode().SetActive(false);

    int gems = Utils::GetStoneDungeonReward(ORVGame::Instance()->_diff);
    BattleBars::SetNote(eSliderInGameType::Stone, Utils::GetThousandCommaText(gems));
}

void Stone::RefreshHealthPointBar() {
    std::string health = Utils::GetThousandCommaText(GetHp()) + " / " + Utils::GetThousandCommaText(GetMaxHp());
    if (auto controls = GameController::Instance())
        controls->ValueChangeSlider(eSliderInGameType::Stone, GetHpPer(), health);
    RefreshStone();
}

void Stone::RefreshStone() {
    enum Look { Whole = 1, Cracked, Crumbling };

    constexpr float wholeAbove = .7f, crackedAbove = .3f;
    Utils::SetMonsterSkin(*this, GetHpPer() > wholeAbove ? Whole : GetHpPer() > crackedAbove ? Cracked : Crumbling);
}

bool Stone::BeHit(HitInfo& hit) {
    if (IsDeath()) return false;

    EffectController::CreateFx("FXStone_Hit", &GetNode(), *this).SetWorldPosition(GetCenterPos());
    return Entity::BeHit(hit);
}

void Stone::Death(bool force) {
    constexpr float shakeSeconds = .5f, shake = .25f;
    if (!force) {
        EffectController::CreateFx("FXBossDeath").SetWorldPosition(GetCenterPos());
        ORVSound::PlaySingleSound("yinxiao_guaiwu_laoban_siwang");
        Utils::StartNewEarthQuake(shakeSeconds, /*delay=*/0, shake);
    }

    Entity::Death(force);
    RemoveObject();
}

void Stone::RemoveObject() {
    ORVEntity::Instance()->PopEntity(*this);
    ORVPool::PushToPool(GetNode());
}
}
