// Auto battle, the weapon swap, and which abilities the buttons carry.
#include "abilities/ability_formulas.h"
#include "abilities/ability_range.h"
#include "battle/orv_entity.h"
#include "core/chance.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "data/save/abilities/ability.h"
#include "data/save/abilities/weapon_proficiency.h"
#include "data/save/equipment/equipment_item.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "debug/game_debug_helper.h"
#include "effects/orv_sound.h"
#include "engine/stores/data_folder.h"
#include "game_controller.h"
#include "missions/tutorial_controller.h"
#include "orv_game.h"
#include "screens/hud_keys.h"
#include "screens/variable_joystick.h"
#include "stats/bonuses.h"
#include "stats/cc_type.h"
#include "stats/role_stat_system.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
namespace {
constexpr int SlotCount = 4;

// The order in which auto battle tries the buttons, by class from the greatsword on.
constexpr int AUTO_ABILITY_LIST[][SlotCount] = {{3, 0, 2, 1}, {0, 1, 2, 3}, {0, 2, 1, 3}, {0, 2, 1, 3}};
constexpr float AutoPause = .25f;  // seconds, at its start and after a charge
constexpr int LastBeginnerLevel = 4;

int ClassIndex(eWeaponClass weaponClass) { return int(weaponClass) - int(eWeaponClass::Greatsword); }

// By the attack that the status screen shows with each. The weapons alone would tell little: a bow's attack is twice
// that of a staff as good, and most of a trained hero's is his own.
bool IsOtherWeaponWorthASwap() {
    constexpr double MuchStronger = 2;
    auto attackWith = [](int hand) {
        Stat stat = MainController::Instance()->GetRoleStatSystem().GetStatPreview(hand);
        return double(stat.attack_damage) * (1 + stat.attack_damage_per);
    };
    int inHand = PlayerDataController::Instance()->WeaponIndex() == 1 ? 1 : 0;
    return attackWith(inHand) <= attackWith(1 - inHand) * MuchStronger;
}
}

eWeaponClass GameController::HeroClass() {
    RoleEntity* hero = ORVGame::Hero();
    bool hasClass = hero && hero->_weaponType != eWeaponClass::None;
    return hasClass ? hero->_weaponType : PlayerDataController::Instance()->WeaponClass();
}

// --- Auto battle

// Between two talks a dash would carry him away from what the next one points at. The player's own presses go first.
bool GameController::MayPlayByItself() const {
    bool isSpokenTo = TutorialController::IsFightTalkDue() && GameUIController::IsScreenFree();
    return _auto && !_isCharge && ORVGame::StageType() != eStageType::Master && !ORVGame::IsHeroAway() &&
           !ORVGame::Hero()->_updateLock && !GameClock::Get().scale.IsPaused() && !isSpokenTo && !IsOneDue();
}

void GameController::UpdateAutoAbility() {
    if (!MayPlayByItself() || ORVGame::Hero()->IsJoystickMove()) return;

    _autoAbilityTick += GameClock::Get().Delta();
    bool hasEnemies = !ORVEntity::Instance()->_enemyTeamList.empty();
    if (!ORVGame::IsPlaying() || _curStick || !hasEnemies || _autoAbilityTick < AutoPause) return;

    for (int slot : AUTO_ABILITY_LIST[ClassIndex(HeroClass())]) {
        if (!IsUsedOnAuto(slot)) continue;

        VariableJoystick& stick = *_joysticks[slot];
        CallBackOnPointerDown(stick, /*isAuto=*/true);
        if (_abilityRange && _abilityRange->_abilityRangeType == eAbilityRangeType::Charge) {
            _isCharge = true;
            _autoAbilityTick = 0;
            return;
        }
        CallBackOnPointerUp(stick, /*isAuto=*/true);
    }
}

bool GameController::IsUsedOnAuto(int slot) const {
    const VariableJoystick& stick = *_joysticks[slot];
    return !stick.Locked() &&
           FileStore().GetInt(fmt::format("AUTO_ABILITY_TOGGLE{}", int(stick._abilityType) + 1), /*absent=*/1) != 0;
}

// --- The weapon swap

void GameController::UpdateSwap() {
    bool isInTrial = ORVGame::StageType() == eStageType::Master;  // with one weapon, while the time stands still
    if (!isInTrial) _swapCoolTime = std::max(0.f, _swapCoolTime - GameClock::Get().Delta());
    if (GameDebugHelper::Instance().CoolTimeCheat) _swapCoolTime = 0;

    bool isCooling = !isInTrial && _swapCoolTime > 0;
    _imgSwapCool->SetFill(isCooling ? _swapCoolTime / Utils::GetSwapCoolTime() : 0);
    _txtSwapCool->GetNode().SetActive(isCooling);
    if (int seconds = int(_swapCoolTime); std::exchange(_shownSwapSeconds, seconds) != seconds)
        _txtSwapCool->Set(std::to_string(seconds));

    if (isInTrial || isCooling || !ORVGame::IsPlaying() || IsAiming() || !MayPlayByItself()) return;
    if (!ORVGame::Hero()->_target) return;  // mates and relics strike at a swap
    bool isWanted = FileStore().GetInt(fmt::format("AUTO_SWAP_TOGGLE_{}", int(HeroClass())), /*absent=*/1) == 1;
    if (isWanted && IsOtherWeaponWorthASwap()) OnClickChangeWeapon(Swap::Auto);
}

void GameController::OnClickChangeWeapon(Swap swap) {
    auto player = PlayerDataController::Instance();
    auto first = player->Weapon1();
    auto second = player->Weapon2();
    if (bool(first) != bool(second)) return;

    if (_swapCoolTime > 0) {
        if (swap == Swap::ByHand) GameUIController::ShowAlert("swap_cool_desc");
        return;
    }

    _swapCoolTime = Utils::GetSwapCoolTime();
    Touches::Get().TurnOver(_swapButton->GetNode());  // the second half of a double click would be told to wait
    ORVSound::PlaySingleSound("yinxiao_jiaohuan");
    SwapRelicAbility();
    if (!first) return;

    ORVGame::Hero()->RefreshWeaponType(HeroClass() == second->weaponClass ? first->weaponClass : second->weaponClass);
    for (auto& effect : _FXAbilityUnlock) effect->SetActive(false);

    player->AddWeaponSwapCount();
    ORVGame::Hero()->OnWeaponChanged.Raise();
    MainController::Instance()->GetRoleStatSystem().UpdateEquipmentStatSystem();
}

void GameController::SwapRelicAbility() {
    using enum RelicEffect;
    constexpr int FixedBuff = 10063, GrowingBuff = 10064;
    constexpr float BuffSeconds = 10, FixedShare = .1f, GrowingBuffPercent = 10;

    auto strengthen = [](int number, float share) {
        ORVGame::Hero()->_ccEntity->PushBuff(
            {._rNo = number, ._ccType = eCCType::DamagePerUp, ._duration = BuffSeconds, ._value1 = share});
    };

    if (Utils::Happens(Relic(SwapDamageBuffChance))) strengthen(FixedBuff, FixedShare);
    if (float percent = Relic(SwapDamageBuffPer); percent > 0 && Utils::Happens(GrowingBuffPercent))
        strengthen(GrowingBuff, percent * .01f);
    if (Utils::Happens(Relic(AroundStunChance))) _abilityEntity->RelicsAbilityAroundStun();
    if (Utils::Happens(Relic(BringChance))) _abilityEntity->RelicsAbilityBring();
}

void GameController::ForceMissionWeaponChange(eWeaponClass weaponClass) {
    if (weaponClass == eWeaponClass::None || weaponClass == eWeaponClass::Bow) return;
    if (PlayerDataController::Instance()->GetLevel() > LastBeginnerLevel) return;

    _swapCoolTime = 0;
    if (HeroClass() != weaponClass) OnClickChangeWeapon(Swap::Auto);
}

// --- What the buttons carry

void GameController::RefreshAbility() {
    eWeaponClass weaponClass = HeroClass();
    if (weaponClass == eWeaponClass::None) return;

    int first = ClassIndex(weaponClass) * SlotCount;
    if (int(_joysticks.front()->_abilityType) != first) ClearInput();  // he may be aiming with the other weapon
    for (int slot = 0; slot < SlotCount; ++slot)
        _joysticks[slot]->ChangeAbilityType(eAbilityType(first + slot), weaponClass);
}

void GameController::ResetCoolTimes() {
    _swapCoolTime = 0;
    _abilityEntity->AllAbilityCoolTimeReset();
}

bool GameController::IsAsleep(const Node& key) const {
    if (key.IsIn(_swapButton->GetNode())) return _swapCoolTime > 0;

    auto stick = std::ranges::find_if(_joysticks, [&](const auto& one) { return key.IsIn(one->GetNode()); });
    return stick != _joysticks.end() &&
           (!ORVGame::IsPlaying() || _abilityEntity->GetCoolTime((*stick)->_abilityType).left > 0);
}

void GameController::RefreshUnlockAbility() {
    HudKeys::Instance()->RefreshDailyRwdBtn();

    auto player = PlayerDataController::Instance();
    if (auto bar = BarBottom::Instance()) bar->UpdateTabs();
    bool isAutoNew = player->GetLevel() == SpecDataController::GetOptionValue("AUTO_ABILITY_UNLOCK_LEVEL");
    if (isAutoNew && FileStore().GetInt("AUTO_BTN_NOTI") == 0)
        MainController::Instance()->SetNotification(NotificationPath::AutoButton, true);

    auto& abilities = player->GetActiveAbilityList(HeroClass());
    for (int slot = 1; slot < std::min<int>(SlotCount, std::ssize(abilities)); ++slot) {
        bool isLocked = abilities[slot]->level < 1;
        if (isLocked && _curStick.Get() == _joysticks[slot].Get()) ClearInput();
        _abilityLock[slot]->SetActive(isLocked);
        _lockedClass[slot]->SetPicture(GameResourceController::GetWeaponClassIcon(HeroClass()));
        _joysticks[slot]->SetLocked(isLocked);
    }
}

// Each of the first levels opens the button of its number.
void GameController::OnLevelUpWeaponProficiency() {
    RefreshUnlockAbility();

    int slot = PlayerDataController::Instance()->GetWeaponProficiency(HeroClass())->level - 1;
    if (slot < 1 || slot >= SlotCount) return;
    _FXAbilityUnlock[slot]->SetActive(false);
    _FXAbilityUnlock[slot]->SetActive(true);
}
}
