#include "dialog_settings.h"

#include "analytics/button_log.h"
#include "analytics/example_helpshift_script.h"
#include "backend/environment.h"
#include "backend/game_configuration.h"
#include "backend/nakama_storage_api.h"
#include "backend/network_manager.h"
#include "backend/screens/community.h"
#include "backend/sign_in_service.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/open_url.h"
#include "engine/stores/data_folder.h"
#include "engine/this_machine.h"
#include "inbox/screens/ui_coupon.h"
#include "settings/linked_account.h"
#include "settings/nickname.h"
#include "settings/support_mail.h"
#include "ui/common_loading_controller.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/bar_top.h"
#include "ui/screens/safe_mode_controller.h"
#include "ui/server_wait.h"

namespace Orvane {
COMPONENT(DialogSettings)

namespace {
using GameEventDataContainer::LogButtonInteractionDetail;

PlayerOption& ChosenOptions() { return PlayerDataController::Instance()->Option(); }

int CommunityLevel() { return SpecDataController::GetOptionValue("DISCORD_LEVEL"); }

bool IsCommunityLocked() { return PlayerDataController::Instance()->GetLevel() < CommunityLevel(); }

bool HasTakenCommunityGift() { return PlayerDataController::Instance()->GetPlayerData().discordCheck != 0; }

std::string AutoUseKey(const AbilitySlot& slot) { return fmt::format("AUTO_ABILITY_TOGGLE{}", slot.BindedData()->id); }

std::string AutoSwapKey(eWeaponClass weaponClass) { return fmt::format("AUTO_SWAP_TOGGLE_{}", int(weaponClass)); }

int ReadAutoKey(const std::string& key) { return FileStore().GetInt(key, /*absent=*/1); }
}

void DialogSettings::OnCreated() {
    selectGroup->SetPages(contents);
    for (auto tabs : {selectGroup, weaponSelectTeam}) {
        tabs->SelectSilently(1);
        tabs->OnEventChangeIndex = [this] { UpdateView(); };
    }

    BindGeneral();
    BindOptions();
    BindAutoUse();
    BindAccount();
}

void DialogSettings::OnOpened() {
    TxtUID->Set("UID:" + PlayerDataController::Instance()->UID);
    UpdateView();
    FollowAccount();
}

void DialogSettings::UpdateView() {
    if (auto bar = BarTop::Instance()) bar->UpdateUserProfile();
    Nickname::Show(*nameText, PlayerDataController::Instance()->NickName);
    _goCouponRoot->GetNode().SetActive(SpecDataController::GetOptionValue("COUPON_UI_VISIBLE_ANDROID") == 1);
    _coupon->UpdateView();

    UpdateCommunityKey();
    UpdateOptions();
    UpdateAutoUse();
}

void DialogSettings::OnClickBackKey() {
    if (dialogSyncComplete->IsSwitchedOn() || SignInService::Instance()->Cancel()) return;

    auto panel = std::ranges::find_if(_panels, [](auto& one) { return one->IsOpened(); });
    if (panel != _panels.end())
        (*panel)->Dismiss();
    else
        Close();
}

void DialogSettings::OnClosed() {
    for (auto& panel : _panels) panel->Close();

    // A sheet that stayed would cover the game, out of the back key's reach.
    if (auto providers = SignInService::Instance()) providers->Cancel();
}

void DialogSettings::OnDisabled() {
    if (auto player = PlayerDataController::Instance()) player->AppendSave();
    DialogModel::OnDisabled();
}

// --- General

void DialogSettings::BindGeneral() {
    _profile->OnClick([] { GameUIController::ShowAlert("world_map_coming_soon"); });
    _rename->OnClick([] { DialogManager::Instance()->Open(DialogType::DialogNickname); });
    BtnUIDCopy->OnClick([this] { OnClickUIDCopy(); });

    buttonLanguage->OnClick([this] { OnClickLanguage(); });
    _save->OnClick([this] { OnClickSave(); });
    _sync->OnClick([this] { OnClickSync(); });
    _goCouponRoot->OnClick([this] { _couponPanel->Open(); });
    _goDiscordBtn->OnClick([this] { OnClickDiscord(); });
    _help->OnClick(Utils::GoFBHelp);
    _mail->OnClick([this] { SendCSMail(); });
    _credits->OnClick([this] { _creditsPanel->Open(); });

    _nap->OnClick([this] { OnClickSafeModeController(); });
    buttonExit->OnClick(MainController::QuitGame);
    _restart->OnClick(MainController::QuitGame);
    Hear(dialogDataSync->OnSyncComplete, [this](bool success) { OpenSyncCompleteDialog(success); });

    _txtLangBtn->SetSource([] { return ToLocalizedString(DialogLanguage::NameKey(DialogLanguage::Spoken())); });
    TxtVersion->SetSource([] { return ToLocalizedString("Version_name") + AppSettings::VersionText(); });
}

void DialogSettings::UpdateCommunityKey() {
    bool isLocked = IsCommunityLocked();
    _discordLock->SetActive(isLocked);
    _dicordIconImg->SetActive(!isLocked);
    _dicordGem->SetActive(!isLocked && !HasTakenCommunityGift());

    _txtDiscordgemCnt->Set(std::to_string(SpecDataController::GetOptionValue("DISCORD_REWARD_CNT")));
    _txtDiscordLv->SetSource([] { return ToLocalizedString("label_level_number", CommunityLevel()); });
}

void DialogSettings::OnClickUIDCopy() {
    bool isCopied = CopyToClipboard(PlayerDataController::Instance()->UID);
    GameUIController::ShowAlert(isCopied ? "copy_desc" : "Network_Error_Dialog_title");
}

void DialogSettings::OnClickLanguage() {
    LogButtonInteractionDetail("language", "settings", "");
    dialogLanguage->Open();
}

Task<> DialogSettings::OnClickSave() {
    constexpr float AnswerSeconds = 7, RestSeconds = 5;
    if (!Utils::NetWorkCheck(/*showDialog=*/true)) co_return;
    if (saveDelay) co_return GameUIController::ShowAlert("dialog_settings_save_delay");

    ServerWait wait(AnswerSeconds, "dialog_settings_save_error");
    GameUIController::ShowAlert("dialog_settings_save_on");
    saveDelay = true;
    After(RestSeconds, [this] { saveDelay = false; }).Real().Of(*this);
    LogButtonInteractionDetail("save_game", "settings", "");

    auto answer = co_await NetRequestSetUserData::Request();
    if (!answer && NakamaStorageApi::Instance()->IsPlayedElsewhere) co_return wait.Fail("save_played_elsewhere");
    if (!answer) co_return wait.Fail();

    wait.End();
    GameUIController::ShowAlert("dialog_settings_save_succ");
}

// The code for it comes from those who help the players.
void DialogSettings::OnClickSync() {
    constexpr float timeToNote = 8;
    if (Environment::Get().supportMail.empty()) return GameUIController::ShowAlert("sync_closed", timeToNote);

    dialogDataSync->Open();
}

void DialogSettings::OnClickDiscord() {
    if (_discordLock->IsSwitchedOn())
        return GameUIController::ShowAlertText(ToLocalizedString("alert_unlock_level", CommunityLevel()));

    if (HasTakenCommunityGift())
        Utils::GoDiscord();
    else
        DialogManager::Instance()->Open(DialogType::DialogDiscord);
    LogButtonInteractionDetail("discord", "settings", "");
}

void DialogSettings::OnClickSafeModeController() {
    SafeModeController::Instance()->OnSafeModeControllerTouch(/*safeModeActive=*/true);
    Close();
}

void DialogSettings::SendCSMail() {
    const std::string& mailbox = Environment::Get().supportMail;
    if (mailbox.empty()) return ExampleHelpshiftScript::Instance()->ShowConversation();

    OpenUrl(SupportMailUrl(mailbox));
}

void DialogSettings::OpenSyncCompleteDialog(bool success) {
    dialogDataSync->Close();
    if (!success) return GameUIController::ShowAlert("ui_failed_to_sync");

    LinkedAccount::MakeWayForSyncedSave();

    // Nothing that is played from now on is saved, so it lies above all, and stays whatever closes the dialogs.
    dialogSyncComplete->SetParent(&CommonLoadingController::Instance()->GetNode());
    dialogSyncComplete->SetActive(true);
    ORVSound::PlaySound(UiSound::LevelUp);
}

// --- Options

void DialogSettings::BindOptions() {
    for (auto [slider, volume] : {std::pair{bgmVolume, &PlayerOption::bgm}, {sfxVolume, &PlayerOption::sfx}})
        Hear(slider->onChanged, [this, volume](float value) {
            ChosenOptions().*volume = value;
            ORVSound::RefreshSoundCheck();
            UpdateSliderIcons();
        });

    _buttonLayout->OnClick([this] { OnClickAbilityPosChange(); });
}

void DialogSettings::UpdateOptions() {
    bgmVolume->SetValue(ChosenOptions().bgm);
    sfxVolume->SetValue(ChosenOptions().sfx);
    UpdateSliderIcons();
}

void DialogSettings::UpdateSliderIcons() {
    sliderIcons[0]->SetPicture(sliderSprites.at(ChosenOptions().bgm != 0));
    sliderIcons[1]->SetPicture(sliderSprites.at(ChosenOptions().sfx != 0));
}

void DialogSettings::OnClickAbilityPosChange() {
    Close();
    DialogManager::Instance()->Open(DialogType::DialogButtonSetting);
}

// --- Auto-use

void DialogSettings::BindAutoUse() {
    for (size_t i = 0; i < abilitySlots.size(); ++i) {
        abilitySlots[i]->OnSlotClicked = [marker = autoAbilityOnOff[i]](AbilitySlot&) {
            marker->SetValue(!marker->on);
        };
        Hear(autoAbilityOnOff[i]->onChanged, [this, i](bool) { Flip(AutoUseKey(*abilitySlots[i])); });
    }
    Hear(autoAbilityOnOff.back()->onChanged, [this](bool) { Flip(AutoSwapKey(ShownClass())); });
}

eWeaponClass DialogSettings::ShownClass() const { return eWeaponClass(weaponSelectTeam->CurrentSelectedTabIndex()); }

void DialogSettings::UpdateAutoUse() {
    const auto& abilities = PlayerDataController::Instance()->GetActiveAbilityList(ShownClass());
    for (size_t i = 0; i < abilitySlots.size(); ++i) {
        abilitySlots[i]->SetSlot(abilities.at(i));
        _abilityNames[i]->SetSource([ability = abilities[i]] { return ability->Name(); });
        autoAbilityOnOff[i]->SetValueSilently(ReadAutoKey(AutoUseKey(*abilitySlots[i])) == 1);
    }

    swapButtonElement->SetWeapon(ShownClass());
    swapButtonElement->UpdateUI();
    autoAbilityOnOff.back()->SetValueSilently(ReadAutoKey(AutoSwapKey(ShownClass())) == 1);
}

void DialogSettings::Flip(const std::string& key) {
    FileStore().SetInt(key, ReadAutoKey(key) == 0 ? 1 : 0);
    ORVSound::PlaySound(UiSound::Press);
}
}
