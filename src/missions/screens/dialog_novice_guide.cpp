#include "dialog_novice_guide.h"

#include "core/texts.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "data/tables/spec_data_controller.h"
#include "growth/screens/dialog_role.h"
#include "shop/screens/dialog_shop.h"
#include "stage/rebirth_rules.h"
#include "stage/screens/hud_keys.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
COMPONENT(DialogNoviceGuide)

namespace {
int Threshold(std::string_view key) { return SpecDataController::GetOptionValue(key); }

std::string OpensAt(int stage) { return ToLocalizedString("alert_unlock_stage", Utils::GetThousandCommaText(stage)); }

bool IsReturnActived() { return HudKeys::Instance()->buttonRebirthRoot->IsActive() && Utils::MayBeReborn(); }

std::string WhyNoReturn() {
    return Utils::IsFarEnoughForRebirth() ? ToLocalizedString("not_return")
                                          : OpensAt(Threshold("MIN_STAGE_FOR_RETURINING"));
}

bool IsReinforceActived() { return PlayerDataController::Instance()->Option().reinforceOpened; }

bool IsAbilityActived() {
    auto player = PlayerDataController::Instance();
    return player->GetGamePlayData().maxReachedStage >= Threshold("FIRST_BOSS_OPEN_STAGE") &&
           player->GetLevel() >= Threshold("ROLE_TAP_UNLOCK_LV");
}

bool IsShopActived() { return PlayerDataController::Instance()->Option().shopOpened; }

template <class Dialog> Dialog* OpenByTab(BarBottom::TabIndex tab, DialogType type) {
    BarBottom::LeadTo(tab);
    return DialogManager::IsOpened(type) ? DialogManager::Instance()->GetDialog<Dialog>(type) : nullptr;
}

void GoToAbilities() {
    if (auto* role = OpenByTab<DialogRole>(BarBottom::RoleTab, DialogType::DialogRole))
        role->SetPage(DialogRole::Tab::Ability);
}

void GoToShop() {
    if (auto* shop = OpenByTab<DialogShop>(BarBottom::ShopTab, DialogType::DialogShop)) shop->SetFocus();
}

struct Guide {
    bool (*isOpen)();
    std::string (*whyLocked)();
    void (*go)();
};

const Guide guides[] = {
    {IsReturnActived, WhyNoReturn, [] { DialogManager::Instance()->Open(DialogType::DialogRebirth); }},
    {IsReinforceActived, [] { return ToLocalizedString("ui_alert_reinforce_locked"); },
     [] { DialogManager::Instance()->Open(DialogType::DialogReinforce); }},
    {IsAbilityActived, [] { return OpensAt(Threshold("FIRST_BOSS_OPEN_STAGE")); }, GoToAbilities},
    {IsShopActived, [] { return OpensAt(Threshold("MIN_STAGE_SHOP_OPEN") + 1); }, GoToShop},
};
}

void DialogNoviceGuide::OnCreated() {
    for (size_t place = 0; place < std::size(guides); ++place)
        guideButtons.at(place)->OnClick([this, place] { OnClickGuide(place); });
}

void DialogNoviceGuide::OnOpened() {
    CheckButtonLockCondition();
    enabled.Start([this] { return CloseTimer(); });
}

void DialogNoviceGuide::CheckButtonLockCondition() {
    for (size_t place = 0; place < std::size(guides); ++place) {
        bool isLocked = !guides[place].isOpen();
        guideButtons[place]->SetGrey(isLocked);
        _pictures[place]->grey = isLocked;
        _locks[place]->SetActive(isLocked);
    }
}

void DialogNoviceGuide::OnClickGuide(size_t place) {
    const Guide& guide = guides[place];
    if (!guide.isOpen()) return GameUIController::ShowAlertText(guide.whyLocked());

    Close();
    guide.go();
}

Routine DialogNoviceGuide::CloseTimer() {
    constexpr int quietSeconds = 5, countedSeconds = 5;

    countDownText->Set("");
    co_await Seconds(quietSeconds);

    for (int left = countedSeconds; left > 0; --left) {
        countDownText->Set(ToLocalizedString("dialog_close_timer", left));
        co_await Seconds(1);
    }
    Close();
}
}
