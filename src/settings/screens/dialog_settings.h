// The settings dialog, in three pages: the player and the ways to everything around the game; sound and switches; what
// the automatic mode may use. Its account section stands in dialog_settings_account.cpp.
#pragma once
#include "dialog_account_check.h"
#include "dialog_data_sync.h"
#include "dialog_language.h"
#include "engine/ui/gauge.h"
#include "engine/ui/switch.h"
#include "settings/logins.h"
#include "stage/screens/button_element_swap.h"
#include "ui/ability_slot.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class UICoupon;

class DialogSettings : public DialogModel {
public:
    void UpdateView();
    void OnClickBackKey() override;

protected:
    void OnCreated() override;
    void OnDisabled() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    // General
    void BindGeneral();
    void UpdateCommunityKey();
    void OnClickUIDCopy();
    void OnClickLanguage();
    Task<> OnClickSave();
    void OnClickSync();
    void OnClickDiscord();
    void OnClickSafeModeController();
    void SendCSMail();
    void OpenSyncCompleteDialog(bool success);

    // Options
    void BindOptions();
    void UpdateOptions();
    void UpdateSliderIcons();
    void OnClickAbilityPosChange();

    // Auto-use
    void BindAutoUse();
    void UpdateAutoUse();
    eWeaponClass ShownClass() const;
    void Flip(const std::string& key);

    // Account
    void BindAccount();
    void RefreshAccountUI();
    Task<> FollowAccount();
    Task<> OnClickLogin(std::string provider);
    Task<> LinkAccount();
    Task<> SetAsSecondaryDevice();
    Task<> LogOut();

    bool saveDelay = false;      // a save has just gone to the server
    int _logoutStep = 0;         // 1: the next tap signs out
    ProviderIdentity _authTemp;  // of the last sign-in

    Ref<SelectTeam> selectGroup;
    std::vector<Ref<Node>> contents;

    Ref<Text> nameText, TxtUID, TxtVersion, _txtLangBtn;
    Ref<Button> _profile, _rename, BtnUIDCopy, buttonLanguage, _save, _sync, _goCouponRoot, _help, _mail, _credits;
    Ref<Button> _nap, buttonExit, _restart;
    Ref<Button> _goDiscordBtn;
    Ref<Node> _discordLock, _dicordGem, _dicordIconImg;
    Ref<Text> _txtDiscordgemCnt, _txtDiscordLv;

    Ref<Gauge> bgmVolume, sfxVolume;
    std::vector<Ref<Image>> sliderIcons;
    std::vector<std::string> sliderSprites;  // muted, and on
    std::vector<Ref<Switch>> toggles;        // each names its option: option_switch.cpp
    Ref<Button> _buttonLayout;

    Ref<SelectTeam> weaponSelectTeam;
    std::vector<Ref<AbilitySlot>> abilitySlots;
    std::vector<Ref<Text>> _abilityNames;
    Ref<ButtonElementSwap> swapButtonElement;
    std::vector<Ref<Switch>> autoAbilityOnOff;  // of the four abilities, then of the swap

    Ref<Node> _goLogin, _goLoginOut;
    Ref<Button> _google, _apple, _facebook, _logOut;
    Ref<Text> _linkedWith;

    std::vector<Ref<SettingsPanel>> _panels;  // all of them
    Ref<DialogLanguage> dialogLanguage;
    Ref<DialogDataSync> dialogDataSync;
    Ref<DialogAccountCheck> _dialogAccountCheck;
    Ref<SettingsPanel> _couponPanel, _creditsPanel;
    Ref<UICoupon> _coupon;
    Ref<Node> dialogSyncComplete;

    FIELDS_OF(DialogModel, selectGroup, contents, nameText, TxtUID, TxtVersion, _txtLangBtn, _profile, _rename,
              BtnUIDCopy, buttonLanguage, _save, _sync, _goCouponRoot, _help, _mail, _credits, _nap, buttonExit,
              _restart, _goDiscordBtn, _discordLock, _dicordGem, _dicordIconImg, _txtDiscordgemCnt, _txtDiscordLv,
              bgmVolume, sfxVolume, sliderIcons, sliderSprites, toggles, _buttonLayout, weaponSelectTeam, abilitySlots,
              _abilityNames, swapButtonElement, autoAbilityOnOff, _goLogin, _goLoginOut, _google, _apple, _facebook,
              _logOut, _linkedWith, _panels, dialogLanguage, dialogDataSync, _dialogAccountCheck, _couponPanel, _coupon,
              _creditsPanel, dialogSyncComplete)
};
}
