#include "ui_mission.h"

#include "analytics/button_log.h"
#include "core/event_manager.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "effects/orv_sound.h"
#include "engine/base/log.h"
#include "engine/ui/motions.h"
#include "missions/mission_system.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"
#include "ui/navigator.h"
#include "ui_element_tutorial.h"

namespace Orvane {
COMPONENT(UIMission)

namespace {
constexpr float SlideSeconds = .2f, GrowSeconds = .1f, SecondsUntilHand = 13;

void LogPress(const std::string& button) {
    GameEventDataContainer::LogButtonInteractionDetail(button, "main_ui", "mission");
}
}

void UIMission::OnCreated() {
    MonoSingleton::OnCreated();
    if (!IsAlive()) return;

    _card->OnClick([this] { OnClickCard(); });
    touchArea->OnClick([this] { Fold(); });
}

void UIMission::RegisterEvent() {
    auto events = OrvaneGameEventManager::Instance();
    if (!events) return LogError("Game Event Manager Instance is not exist");

    _updates = events->RegisterEventHandler(
        UIEvent::UpdateMission, [this](std::shared_ptr<Mission> mission) { OnUpdateUI(std::move(mission)); });
}

const MissionSpecData& UIMission::Spec() const {
    return *SpecDataController::Instance()->GetMissionSpecData(bindedData->step);
}

// --- What it shows

void UIMission::OnUpdateUI(std::shared_ptr<Mission> mission) {
    root->SetActive(true);
    if (std::exchange(bindedData, mission) != mission) {
        for (const Ref<Text>& text : {msg, _doneDesc}) text->SetSource([this] { return Description(); });
        SetReward();
        _growing.Kill();
        progressBar->SetValue(0);
        GameUIController::UpdateTaskButtonState();
    }

    bool isComplete = mission->IsCompleted;
    if (isComplete && std::exchange(lastComplete, mission->step) != mission->step) {
        Unfold();
        Navigator::Instance()->StopNavigate();
    }

    for (const Ref<Node>& part : {buttonReward, goFxComplte, _goTextComplete}) part->SetActive(isComplete);
    msg->GetNode().SetActive(!isComplete);
    progressRect->SetActive(!isComplete);
    navigateButton->SetActive(!isComplete && !GetNavigateionKeyList().empty());
    _goNoti->SetActive(isComplete && fold);

    val->Set(fmt::format("{}/{}", mission->GetCurrentValue(), mission->targetValue));
    UpdateProgressRect();
    RefreshHand();
}

std::string UIMission::Description() const {
    std::vector<std::string> words;
    for (const auto& [word, isKey] : bindedData->SubObjectStrings)
        words.push_back(isKey ? ToLocalizedString(word) : word);
    return FillPlaces(FindText(bindedData->missionDesc), words);
}

void UIMission::SetReward() {
    using namespace GameResourceController;
    const std::string& kind = Spec().reward_key_1;

    if (kind == "gold" || kind == "gem") {
        rewardIcon->SetPicture(GetCurrencyIcon(kind == "gold" ? CurrencyType::GOLD : CurrencyType::GEM));
        int amount = ToNumber(Spec().reward_param_1);
        rewardDesc->SetSource([amount] { return Utils::GetThousandCommaText(amount); });
    } else if (kind == "equipment") {
        std::string piece = "qingshang_" + Spec().reward_param_1;
        rewardIcon->SetPicture(GetSprite(piece));
        rewardDesc->SetKey(piece);
    } else if (kind == "vipPoint") {
        rewardIcon->SetPicture(_vipSprite);
        rewardDesc->Set("Vip");
    }
}

void UIMission::UpdateProgressRect() {
    _growing.Kill();
    _growing = progressBar->SetValue(bindedData->Progress(), GrowSeconds).Ease(Ease::OutCirc).Real();
}

void UIMission::RefreshHand() {
    if (!bindedData->IsCompleted) {
        _goHandRoot->SetActive(false);
        _handTimer.reset();
    } else if (!_handTimer) {
        _handTimer = 0;
    }
}

void UIMission::OnFrame() {
    if (!_handTimer) return;

    *_handTimer += GameClock::Get().Delta();
    bool isDue = *_handTimer >= SecondsUntilHand;
    _goHandRoot->SetActive(isDue && !UIElementTutorial::IsTalking());  // a lesson points with a hand of its own
}

void UIMission::ShowNudge() {
    constexpr float fadeSeconds = .1f, shownSeconds = 2;
    if (nudge->GetNode().IsSwitchedOn()) return;

    nudge->GetNode().SetActive(true);
    FadeTo(*nudge, 1, fadeSeconds).Real();
    FadeTo(*nudge, 0, fadeSeconds).Delay(shownSeconds).Real().OnComplete([this] { nudge->GetNode().SetActive(false); });
}

// --- Coming and going

void UIMission::Show() { _shown->SetActive(!MissionSystem::IsChainOver()); }

void UIMission::Hide() { _shown->SetActive(false); }

void UIMission::Fold() { Slide(!fold); }

void UIMission::Unfold() { Slide(/*folded=*/false); }

void UIMission::Slide(bool folded) {
    fold = folded;
    _slide.Kill();
    _slide = MoveXTo(*root, fold ? foldedX : 0, SlideSeconds).Ease(Ease::OutCirc).Real();

    arrowIcon->SetScale({fold ? -1.f : 1.f, 1});
    _goHands[0]->SetActive(!fold);
    _goHands[1]->SetActive(fold);
    _goNoti->SetActive(fold && _goTextComplete->IsSwitchedOn());
}

// --- Taps

void UIMission::OnClickCard() {
    if (!bindedData) return;

    if (bindedData->IsCompleted)
        ProcessReward();
    else if (navigateButton->IsSwitchedOn())
        OnClickNavigate();
}

void UIMission::ProcessReward() {
    constexpr float popScale = .8f, popSeconds = .35f;

    std::optional<RewardData> reward = MainController::Instance()->GetMissionSystem().ProcessReward();
    if (!reward) return;

    GameUIController::HideMissionAlert();
    FlyToCounter(*reward);
    _pop.Kill();
    _pop = SpringFrom(_card->GetNode(), {1, popScale}, popSeconds);

    // The next mission may be complete already, and then waits for its own hand.
    _goHandRoot->SetActive(false);
    _handTimer.reset();
    RefreshHand();
    LogPress("claim_mission_reward");
}

void UIMission::FlyToCounter(const RewardData& reward) const {
    constexpr int handful = 10;
    const Node& from = rewardIcon->GetNode();

    if (reward.itemType == eItemType::Gold) {
        ORVSound::PlaySingleSound("yinxiao_yingbi_dedao");
        GameUIController::SpawnFXGet("gold", handful, from, reward.cnt);
    }
    if (reward.itemType == eItemType::Jewel) GameUIController::SpawnFXGet("gem", handful, from, reward.cnt);
    if (reward.itemType == eItemType::Eq) GameUIController::SpawnFXGet("equipment", 1, from, reward.itemIdx);
}

GuideRoute UIMission::GetNavigateionKeyList() const {
    const MissionKind* kind = bindedData ? FindMissionKind(Spec().object_key) : nullptr;
    return kind && kind->route ? kind->route(Spec()) : GuideRoute();
}

void UIMission::OnClickNavigate() {
    LogPress("navigate_mission");

    auto clearWay = FindMissionKind(Spec().object_key)->clearWay;
    if (!clearWay || clearWay(Spec())) Navigator::Instance()->StartNavigate(GetNavigateionKeyList());
}
}
