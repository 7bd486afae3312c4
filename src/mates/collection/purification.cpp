#include "purification.h"

#include <algorithm>

#include "analytics/ad_manager.h"
#include "analytics/button_log.h"
#include "backend/network_manager.h"
#include "core/chance.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "core/texts.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/game_play_data.h"
#include "data/save/mates/mate_box_item.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/player.h"
#include "data/save/shop/season_points.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "missions/task_kinds.h"
#include "rewards/reward_payments.h"
#include "ui/game_ui_controller.h"

namespace Orvane::Purification {
namespace {
bool IsOwnedIn(const Box& box, CountDownState state) {
    return std::ranges::count(Player().GetAllMateBoxes(), box) && box->State() == state;
}

void Report(const char* deed) { GameEventDataContainer::LogButtonInteractionDetail(deed, "mate", "cage"); }

void OnTargetMoved(MateBoxItem& box) {
    box.CheckState();
    MainController::Instance()->UpdateCountDownSystemOne();
    Player().AppendSave();
}

void CountOpening() {
    CountDeed(&Deeds::OnPurificationCountAdded);
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::MateCageOpen);
    Utils::AddSeasonPoint(eSeasonTaskType::GhostCage);
    ++Player().GetGamePlayData().mateOpenCnt;
}

void OnMatesSeen() {
    struct Offer {
        int afterBoxes;
        SpecialPackageType package;
    };

    constexpr Offer offers[] = {{3, SpecialPackageType::Mate1}, {8, SpecialPackageType::Mate2}};
    constexpr float offerDelay = .5f;

    for (Offer offer : offers)
        if (Player().GetGamePlayData().mateOpenCnt > offer.afterBoxes)
            After(offerDelay,
                  [offer] { OrvaneGameEventManager::SendEvent(SpecialPacakgeEvent::Enroll, offer.package); });
}
}

RewardDatas LetOutMates(const CageSpecData& cage, const std::string& category) {
    constexpr int regions = 3;
    constexpr int firstMate = 1;

    auto odds = SpecDataController::Instance()->GetCageProbabilitySpec(cage.probability_id);
    std::vector<float> weights;
    for (auto* chance : odds) weights.push_back(float(chance->probability));
    if (weights.empty()) throw std::runtime_error(fmt::format("Mate box {} has no odds", cage.id));

    RewardDatas mates;
    for (int left = cage.GetRerwardCnt(/*realData=*/true); left > 0; --left) {
        int grade = odds[Utils::GetRandomProbIndex(weights)]->grade;
        int region = cage.region ? cage.region : GameLoop::Get().random.Range(1, regions + 1);
        RewardData mate{.itemType = eItemType::RandomMate, .itemIdx = region, .cnt = 1, .grade = grade};
        if (cage.id == MateBoxItem::TutorialId) mate = {.itemType = eItemType::Mate, .itemIdx = firstMate, .grade = 1};

        std::ranges::copy(Utils::RewardPayments(mate, "MateBoxOpen", category), std::back_inserter(mates));
    }
    return mates;
}

bool Start(Box box) {
    if (!IsOwnedIn(box, CountDownState::WAIT)) return false;
    Report("start_purification");

    int slot = Player().GetAvailablePurificationSlotIndex();
    if (slot < 0) {
        GameUIController::ShowAlert("purification_failed_lack_capacity");
        return false;
    }

    box->StartPurifty(slot);
    ORVSound::PlaySingleSound("yinxiao_gui_kaisuo_kaishi");
    MainController::Instance()->SetNotification(NotificationPath::MateBoxReady(slot), false);
    OnTargetMoved(*box);
    Player().GetMateDataSet().OnUpdateMateBox.Raise();
    return true;
}

void Accelerate(Box box) {
    if (!IsOwnedIn(box, CountDownState::UPDATE)) return;
    if (!box->CanWatchAd()) return GameUIController::ShowAlert("ui_watch_ad_failed_wait");
    if (!Utils::NetWorkCheck(/*showDialog=*/true)) return;

    auto onAnswer = [box](bool rewarded) {
        if (rewarded) {
            box->AccleratePurify();
            OnTargetMoved(*box);
        }
        Report("accelerate_purification");
    };
    AdManager::ShowRewardAVIAd(onAnswer, "accelerate_purification");
}

void Skip(Box box) {
    if (!IsOwnedIn(box, CountDownState::UPDATE) || !Utils::NetWorkCheck(/*showDialog=*/true)) return;

    constexpr const char* reason = "immediate_purification";
    if (!Player().SubCurrency(CurrencyType::GEM, box->GetPrice(), reason, reason, reason))
        return GameUIController::ShowAlert("local_17");

    box->ImmediatePurify();
    ORVSound::PlaySound(UiSound::Trade);
    OnTargetMoved(*box);
    Report("skip_purification");
}

// The box is gone and its mates are saved before anything is shown.
void ProcessReward(Box box) {
    if (!IsOwnedIn(box, CountDownState::EXPIRE)) return;

    RewardDatas shown = LetOutMates(box->CageSpec(), "Purification");
    Player().RemoveMateBox(box, "openBox");
    MainController::Instance()->SetNotification(NotificationPath::MateBoxFinished(box->slotIndex), false);
    CountOpening();
    Player().Save();
    MainController::Instance()->ForceSaveUserData();

    shown.insert(shown.begin(), {.itemType = eItemType::Cage, .itemIdx = box->id});  // the dialog's picture
    GameUIController::ShowReward(eRewardDialogType::Mate, ToLocalizedString("reward_title_mate"), "", std::move(shown),
                                 OnMatesSeen);
}
}
