#include "bar_bottom.h"

#include "cards/screens/freak_card_summon_ui.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/cards/monster_card.h"
#include "data/save/mates/mate.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_master.h"
#include "engine/stores/data_folder.h"
#include "engine/ui/motions.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/screens/hud_keys.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(BarBottom)

namespace {
constexpr Color LockedTint = Color::Hex(0xD2E9FF, 178.f / 255), LockedLabel = Color::Hex(0xC9B6DA);
constexpr float FadeInSeconds = .3f, FadeOutSeconds = .13f, SlideSeconds = .3f, PopSeconds = .2f;

int Option(std::string_view key) { return SpecDataController::GetOptionValue(key); }

const PlayerData::Option& Reached() { return PlayerDataController::Instance()->Option(); }

bool HasLevel(int level) { return PlayerDataController::Instance()->GetLevel() >= level; }

bool IsInMasterDungeon() { return ORVGame::StageType() == eStageType::Master; }

int AutoLevel() { return Option("AUTO_ABILITY_UNLOCK_LEVEL"); }

int FirstDungeonLevel() {
    return std::min({Option("GOLD_DUNGEON_UNLOCK_LEVEL"), Option("JEWEL_DUNGEON_UNLOCK_LEVEL"),
                     Option("EQUIPMENT_DUNGEON_UNLOCK_LEVEL"), Option("SCROLL_DUNGEON_UNLOCK_LEVEL")});
}

std::string OpensAtStage(uint64_t stage) {
    return ToLocalizedString("alert_unlock_stage", Utils::GetThousandCommaText(stage));
}

struct TabRule {
    DialogType dialog;
    bool (*isReached)();
    std::string (*whyLocked)();
};

const TabRule tabs[BarBottom::TabCount] = {
    {DialogType::DialogShop, [] { return Reached().shopOpened; },
     [] { return OpensAtStage(Option("MIN_STAGE_SHOP_OPEN") + 1); }},
    {DialogType::DialogMonsterCard, [] { return Reached().monsterCardOpened; },
     [] { return ToLocalizedString("ui_alert_monsterCard_locked", Utils::GetThousandCommaText(FirstCardStage())); }},
    {DialogType::DialogRole, [] { return HasLevel(Option("ROLE_TAP_UNLOCK_LV")); },
     [] { return ToLocalizedString("alert_unlock_level", Option("ROLE_TAP_UNLOCK_LV")); }},
    {DialogType::DialogMate, [] { return Reached().mateOpened; }, [] { return OpensAtStage(FirstMateStage()); }},
    {DialogType::DialogDungeon, [] { return HasLevel(FirstDungeonLevel()); },
     [] { return ToLocalizedString("alert_unlock_level", FirstDungeonLevel()); }},
};

bool IsTab(int idx) { return idx >= 0 && idx < BarBottom::TabCount; }

bool IsLocked(int idx) { return IsTab(idx) && (IsInMasterDungeon() || !tabs[idx].isReached()); }

bool IsOpen(int idx) { return IsTab(idx) && DialogManager::IsOpened(tabs[idx].dialog); }

int FirstOpenTab() {
    for (int idx = 0; idx < BarBottom::TabCount; ++idx)
        if (IsOpen(idx)) return idx;
    return BarBottom::NoTab;
}

// True when the dialog has begun to open.
bool Toggle(int idx) {
    auto dialogs = DialogManager::Instance();
    try {
        if (!IsOpen(idx)) return dialogs->Open(tabs[idx].dialog) != nullptr;
        dialogs->Close(tabs[idx].dialog);
    } catch (...) {
        ReportFailure(std::current_exception(), "a bottom tab");
    }
    return false;
}
}

void BarBottom::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    for (int idx = 0; idx < TabCount; ++idx) buttons[idx]->OnClick([this, idx] { ProcessClickBtn(idx); });
    CloseButton->OnClick([this] { OnClickCloseButton(); });
    _autoButton->OnClick([this] { OnClickAuto(); });
}

void BarBottom::OnStarted() {
    auto controls = GameController::Instance();
    controls->buttonAutoRoot = &_autoButton->GetNode();
    controls->_tsAbilityStoneDropPos = &bottomTabImages[RoleTab]->GetNode();

    auto player = PlayerDataController::Instance();
    for (auto* unlocking :
         {&player->OnShopOpened, &player->OnMonsterCardsOpened, &player->OnMatesOpened, &player->OnMissionRewarded})
        Hear(*unlocking, [this] { UpdateTabs(); });

    MainController::Instance()->WhenInitialized(*this, [this] { OnGameInitialized(); });
}

void BarBottom::OnGameInitialized() {
    UpdateTabs();
    _txtAutoUnlock->SetSource([] { return ToLocalizedString("label_level_number", AutoLevel()); });

    GameController::Instance()->_auto = FileStore().GetInt("AUTO_BUTTON") != 0;
    UpdateAuto();
}

// --- Tabs

void BarBottom::ProcessClickBtn(int idx) {
    if (IsLocked(idx))
        return GameUIController::ShowAlertText(IsInMasterDungeon() ? ToLocalizedString("local_4")
                                                                   : tabs[idx].whyLocked());
    if (IsTab(idx) && DungeonMaster::WearsClassPresets()) {
        if (!_changing || _changing->IsOver()) _changing = life.Start([=, this] { return OpenOnceChanged(idx); });
        return;
    }
    if (buttonLock) return;
    if (auto summons = FreakCardSummonUI::Instance(); summons && summons->IsAnimating()) return;

    buttonLock = true;
    _idx = idx;
    bool isOpening = IsTab(idx) && Toggle(idx);
    if (!isOpening) buttonLock = false;  // else the dialog frees it
    CloseOtherPanel(idx);
}

// For half a second after a master's trial he still has the outfit, mates and cards that it has lent him.
Routine BarBottom::OpenOnceChanged(int idx) {
    co_await Until([] { return !DungeonMaster::WearsClassPresets(); });
    ProcessClickBtn(idx);
}

void BarBottom::LeadTo(TabIndex tab) {
    ReleaseButtonLock();
    Instance()->ProcessClickBtn(tab);
}

// A lock keeps the player out, never in.
void BarBottom::OnClickCloseButton() { ProcessClickBtn(IsLocked(_idx) ? NoTab : _idx); }

// Only those that are open: the shop takes its closing as a sign that its offers were seen.
void BarBottom::CloseOtherPanel(int idx) {
    for (int other = 0; other < TabCount; ++other)
        if (other != idx && IsOpen(other)) DialogManager::Instance()->Close(tabs[other].dialog);
}

bool BarBottom::IsAnyDialogOpened() { return FirstOpenTab() != NoTab; }

Rect BarBottom::HiddenArea() const {
    constexpr float roundEnd = 40;
    if (!CanvasOf(_bar->GetNode())->isDrawn) return {};
    Rect area = AreaOnScreen(_bar->GetNode());
    return {area.x + roundEnd, area.y, area.w - 2 * roundEnd, area.h};
}

void BarBottom::UpdateView() {
    for (int idx = 0; idx < TabCount; ++idx) {
        Group& face = *_canvasGroupList[idx];
        face.touchable = !IsOpen(idx);
        Tweens::Get().KillAllOf(face);
        FadeTo(face, face.touchable ? 1 : 0, face.touchable ? FadeInSeconds : FadeOutSeconds).Real();
    }
    ShowCloseButton();
}

void BarBottom::ShowCloseButton() {
    Node& key = CloseButton->GetNode();
    bool wasShown = key.IsSwitchedOn();
    key.SetActive(IsAnyDialogOpened());
    if (!key.IsSwitchedOn()) return;

    if (!IsOpen(_idx)) _idx = FirstOpenTab();  // it was opened without a press
    float x = buttons[_idx]->GetNode().Position().x;
    if (wasShown) {
        Tweens::Get().Kill("BottomCloseSlide");
        MoveXTo(key, x, SlideSeconds).Real().Id("BottomCloseSlide");
        return;
    }

    Tweens::Get().KillAllOf(key);
    key.SetPosition({x, key.Position().y});
    SpringFrom(key, {1, .6f}, PopSeconds);
}

void BarBottom::UpdateTabs() {
    for (int idx = 0; idx < TabCount; ++idx) {
        bool isLocked = IsLocked(idx);
        bottomTabImages[idx]->grey = isLocked;
        bottomTabImages[idx]->color = isLocked ? LockedTint : White;
        bottomLockerImages[idx]->SetActive(isLocked);
        _tabLabels[idx]->SetColor(isLocked ? LockedLabel : White);
    }
    _autoLock->SetActive(!HasLevel(AutoLevel()));
    HudKeys::Instance()->UpdateReinforceButton();
}

// --- Auto battle

void BarBottom::OnClickAuto() {
    if (!HasLevel(AutoLevel()))
        return GameUIController::ShowAlertText(ToLocalizedString("alert_unlock_level", AutoLevel()));

    FileStore().SetInt("AUTO_BTN_NOTI", 1);
    MainController::Instance()->SetNotification(NotificationPath::AutoButton, false);

    bool& isAuto = GameController::Instance()->_auto;
    isAuto = !isAuto;
    Touches::Get().TurnOver(_autoButton->GetNode());  // the second half of a double click must not take it back
    UpdateAuto();

    FileStore().SetInt("AUTO_BUTTON", isAuto);
    SettingsStore().SetInt("AutoButtonClicked", 1);
    GameUIController::Instance()->OnAutoButtonClicked.Raise();
}

void BarBottom::UpdateAuto() {
    bool isAuto = GameController::Instance()->_auto;
    autoObject->SetActive(!isAuto);
    autoActiveObject->SetActive(isAuto && !IsInMasterDungeon());
}
}
