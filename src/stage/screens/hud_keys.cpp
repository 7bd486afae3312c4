#include "hud_keys.h"

#include "backend/network_manager.h"
#include "button_tabs_left_side.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/dialogues.h"
#include "data/tables/spec_data_controller.h"
#include "engine/stores/data_folder.h"
#include "engine/ui/button.h"
#include "events/biweekly/screens/event_canvas_icon.h"
#include "inbox/notices.h"
#include "inbox/post_handler.h"
#include "missions/tutorial_controller.h"
#include "offers/due_offers.h"
#include "passes/clover_rules.h"
#include "passes/season_pass_rules.h"
#include "passes/vip_rules.h"
#include "progress_root_wave.h"
#include "rewards/gifts.h"
#include "rewards/screens/dialog_daily_reward.h"
#include "rewards/special_package_system.h"
#include "stage/game_controller.h"
#include "stage/orv_game.h"
#include "stage/stage_formulas.h"
#include "stats/clover_stat_system.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(HudKeys)

namespace {
constexpr int HighestVipShown = 20;

void Open(DialogType type) { DialogManager::Instance()->Open(type); }

// An offer that runs comes first, with the dialog beneath it.
bool OpenIfOffered(SpecialPackageType type) {
    if (!MainController::Instance()->GetSpecialPackageSystem().IsActiveSpecialPack(type)) return false;

    SpecialPackageSystem::OpenSpecialPackage(type);
    return true;
}

void OnClickVip() {
    for (const Offers::VipJump& jump : Offers::VipJumps())
        if (OpenIfOffered(jump.type)) return;
    Open(DialogType::DialogVip);
}

void OnClickSeasonPass() {
    if (!OpenIfOffered(SpecialPackageType::SeasonPass)) Open(DialogType::DialogSeasonPass);
}

void OnClickRush() {
    if (ORVGame::RushLocked() || TutorialController::HoldsKeys() || HudKeys::IsEntryOnItsWay() || !HudKeys::MayRush())
        return;

    MainController::Instance()->SetNotification(NotificationPath::Rush, false);
    FileStore().SetInt("RUSH_BTN_NOTI", 1);
    ORVGame::Instance()->Rush();
}

bool Reaches(int64_t stage, std::string_view option) { return stage >= SpecDataController::GetOptionValue(option); }

int64_t BestStage() { return int64_t(PlayerDataController::Instance()->GetBestStage()); }

std::string StageTitle(eStageType stageType) {
    std::string level = std::to_string(ORVGame::Instance()->_diff + 1);
    std::string floor = level + ToLocalizedString("reward_5");
    switch (stageType) {
        case eStageType::Gold:
            return ToLocalizedString("reward_2") + level;
        case eStageType::Eq:
            return ToLocalizedString("reward_7") + level;
        case eStageType::Stone:
            return ToLocalizedString("reward_3") + level;
        case eStageType::Relics:
            return ToLocalizedString("reward_4") + floor;
        case eStageType::Master:
            return ToLocalizedString("reward_8") + floor;
        default:
            return ToLocalizedString("local_6") + std::to_string(PlayerDataController::Instance()->GetStage());
    }
}

std::string RebirthPreview() {
    uint64_t stage = PlayerDataController::Instance()->GetNowBestStage();
    bool isPossible = Reaches(int64_t(stage), "MIN_STAGE_FOR_RETURINING");
    return isPossible ? std::to_string(Utils::GetRebirthStone(stage)) : ToLocalizedString("local_5");
}

void PostViewCheck() {
    PlayerData& data = PlayerDataController::Instance()->GetPlayerData();
    if (!data.option.shopOpened) return;

    MainController::Instance()->SetNotification(NotificationPath::Inbox, PostHandler::HasMail());
}

void NoteViewCheck() {
    PlayerData& data = PlayerDataController::Instance()->GetPlayerData();
    if (!data.option.shopOpened) return;

    MainController::Instance()->SetNotification(NotificationPath::Notices, Notices::HasNews());
}

void UpdateDailyReward() {
    auto dialogs = DialogManager::Instance();
    if (!dialogs || !Gifts::CanCollect()) return;

    dialogs->GetDialog<DialogDailyReward>(DialogType::DialogDailyReward)->RefreshUI();
}
}

void HudKeys::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    auto bind = [](const Ref<Node>& key, std::function<void()> onClick) {
        key->Find<Button>()->OnClick(std::move(onClick));
    };
    bind(_goReinforce, OnClickReinforce);
    bind(buttonRebirthRoot, OnClickRebirth);
    bind(rushButtonRoot, OnClickRush);
    bind(_goVipBtn, OnClickVip);
    bind(_goSeasonPassBtn, OnClickSeasonPass);

    using enum DialogType;
    const std::pair<Ref<Node>, DialogType> doors[] = {{_goRankingBtn, DialogRankingGlobal},
                                                      {_goDailyRewardBtn, DialogDailyReward},
                                                      {_goCloverBtn, DialogCloverBuff},
                                                      {_goEventBtn, DialogSeasonSpring},
                                                      {_goBiweeklyEventBtn, DialogEvent}};
    for (auto [key, dialog] : doors) bind(key, [dialog] { Open(dialog); });
}

void HudKeys::OnStarted() {
    GameController::Instance()->_tsSeasonPassDropPos = _goSeasonPassBtn.Get();
    MainController::Instance()->WhenInitialized(*this, [this] { Init(); });
}

void HudKeys::Init() {
    auto player = PlayerDataController::Instance();
    Hear(player->OnShopOpened, NoteViewCheck);
    Hear(player->OnUpdateSeasonPass, [this](eSeasonTaskType, int) {
        RefreshSeassonPassText();
        SeasonPassRules::CheckNoti();
    });
    Hear(player->OnVipLevelUp, [this](int) {
        RefreshVipText();
        VipRules::NotiCheck();
    });
    BiweeklyEventDataSet& event = player->GetBiweeklyEventDataSet();
    Hear(event.OnEventStateChange, [this] { OnBiweeklyEventStateChange(); });
    Hear(event.OnNeedUpdateUI, [this] { UpdateBiweeklyEventIcon(); });

    UpdateDailyReward();
    NoteViewCheck();
    UpdateBiweeklyEventIcon();
}

void HudKeys::OnFrame() {
    if (!MainController::Instance()->Initialized) return;

    _cloverTick += GameClock::Get().RealDelta();
    if (_cloverTick < 1) return;

    _cloverTick = 0;
    UpdateCloverBuffIcon();
    SeasonPassRules::SeasonEndCheck();  // points that went to a month which is over would be lost with it
}

// --- What they open

void HudKeys::OnClickReinforce() { Open(DialogType::DialogReinforce); }

void HudKeys::OnClickRebirth() { Open(DialogType::DialogRebirth); }

// It is paid for, and would begin in the air.
bool HudKeys::IsEntryOnItsWay() {
    bool isOnItsWay = ORVGame::Instance()->_isCoroutine;
    if (isOnItsWay) GameUIController::ShowAlert("dungeon_alert_on_the_way");
    return isOnItsWay;
}

bool HudKeys::MayRush() {
    auto player = PlayerDataController::Instance();
    bool isAtBest = player->GetStage() >= player->GetBestStage();
    if (!isAtBest && player->GetPlayerData().rushCnt > 0) return true;

    GameUIController::ShowAlert(isAtBest ? "temp10" : "temp11");
    return false;
}

// --- When they show

void HudKeys::RefreshDungeonTitleUI(eStageType stageType) {
    PostViewCheck();

    bool isWave = stageType == eStageType::Wave;
    _goBottomRoot->SetActive(stageType != eStageType::Relics);
    if (auto panel = ProgressRootWave::Instance()) panel->RefreshUI();
    _goStageRoot->SetActive(!isWave);
    _txtStageCount->SetSource([stageType] { return StageTitle(stageType); });

    auto player = PlayerDataController::Instance();
    rushButtonRoot->SetActive(isWave && player->GetReturningCount() > 0);
    _txtReturnCnt->SetSource(RebirthPreview);

    RefreshDailyRwdBtn();
    if (_goDailyRewardBtn->IsSwitchedOn()) UpdateDailyReward();
}

void HudKeys::RefreshDailyRwdBtn() {
    auto player = PlayerDataController::Instance();
    if (auto tabs = ButtonTabsLeftSide::Instance()) tabs->UpdateButtonState();
    auto network = NetworkManager::Instance();
    _goRankingBtn->SetActive(network && network->game.beginnerRankView != 0);
    _goDailyRewardBtn->SetActive(Gifts::AreLeft());

    bool hasClovers = BestStage() > SpecDataController::GetOptionValue("CLOVER_UNLOCK_STAGE");
    _goCloverBtn->SetActive(hasClovers);
    if (hasClovers && !player->CheckDialogueHistory(Dialogue::Clovers))
        OrvaneGameEventManager::SendEvent(TriggerEvent::UnlockClover);

    RefreshVipText();
    RefreshSeassonPassText();
    _goVipBtn->SetActive(player->IsSeasonPassOpen());
    _goSeasonPassBtn->SetActive(player->IsSeasonPassOpen());

    UpdateSeasonEventIcon();
    UpdateBiweeklyEventIcon();
}

void HudKeys::UpdateReinforceButton() {
    bool isOpen = PlayerDataController::Instance()->Option().reinforceOpened;
    _goReinforce->SetActive(isOpen && ORVGame::StageType() != eStageType::Master);
}

void HudKeys::UpdateSeasonEventIcon() {
    bool isRunning = PlayerDataController::Instance()->GetSeasonEventData().Cur() != nullptr;
    _goEventBtn->SetActive(isRunning && ORVGame::StageType() == eStageType::Wave &&
                           Reaches(BestStage(), "EVENT_SPRING_UNLOCK_STAGE"));
}

void HudKeys::OnBiweeklyEventStateChange() {
    if (DialogManager::IsOpened(DialogType::DialogEvent)) DialogManager::Instance()->Close(DialogType::DialogEvent);
    UpdateBiweeklyEventIcon();
    PostViewCheck();  // what was left of the currency is in the mail
}

void HudKeys::UpdateBiweeklyEventIcon() {
    bool isRunning = PlayerDataController::Instance()->GetBiweeklyEventDataSet().IsRunning();
    _goBiweeklyEventBtn->SetActive(isRunning && Utils::IsBiweeklyEventStageConditionOpen());
    if (_goBiweeklyEventBtn->IsSwitchedOn()) _goBiweeklyEventBtn->FindBelow<EventCanvasIcon>()->Initialize();
}

void HudKeys::ShowPackageGroup() { specialPackageGroupTransform->SetScale(1); }

void HudKeys::HidePackageGroup() { specialPackageGroupTransform->SetScale(0); }

// --- What they say

void HudKeys::RefreshVipText() {
    int level = std::min(PlayerDataController::Instance()->GetVipLevel() + 1, HighestVipShown);
    _txtVip->Set(fmt::format("VIP {}", level));
}

void HudKeys::RefreshSeassonPassText() {
    if (Utils::NowSeason() < 1) return;

    SeasonPassInfo& pass = PlayerDataController::Instance()->GetSeasonPassInfo();
    if (pass._obscuredStep + 1 >= pass.GetSeasonPassSpecCnt()) {
        _txtSeasonPass->Set("MAX ");
        _sldSeasonPass->SetScale(1);
        return;
    }

    int condition = pass.GetSeasonPassSpecData(pass._obscuredStep)->condition;
    _txtSeasonPass->Set(fmt::format("{}/{}", pass._obscuredCnt, condition));
    _sldSeasonPass->SetScale({std::clamp(float(pass._obscuredCnt) / float(std::max(condition, 1)), 0.f, 1.f), 1});
}

void HudKeys::RefreshRushKey(int secondsToNextCharge) {
    const Color ready = Color::Hex(0xF9F871), spent = Color::Hex(0xD0C0BD);
    int most = Utils::GetRushMaxCnt();
    int charges = std::min(PlayerDataController::Instance()->GetPlayerData().rushCnt, most);

    _txtRushCnt->Set(fmt::format("{}/{}", charges, most));
    _txtRushCnt->SetColor(charges > 0 ? ready : spent);
    _goRoushIcon[0]->SetActive(charges > 0);
    _goRoushIcon[1]->SetActive(charges <= 0);

    _goRushCoolBg->SetActive(charges < most);
    _txtRushCool->Set(Utils::GetReplaceTime3(secondsToNextCharge));
}

void HudKeys::UpdateCloverBuffIcon() {
    bool canRise = false;
    for (size_t slot = 0; slot < _goCloverBuffOnList.size(); ++slot) {
        canRise = canRise || Utils::CloverLevelUpCheck(CloverSlot(slot));
        _goCloverBuffOnList[slot]->SetActive(Utils::IsCloverActive(CloverSlot(slot)));
    }
    _goCloverBuffLevelUpIcon->SetActive(canRise);

    CloverRules::CountDownOneSecond();
}
}
