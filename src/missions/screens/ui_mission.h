// The mission card of the HUD: the current guide mission, how far it is, and its reward. A tap on it claims a mission
// that is complete, and leads the way to one that is not. It folds away to the edge of the screen.
#pragma once
#include "core/mono_singleton.h"
#include "data/save/game_play_data.h"
#include "engine/ui/button.h"
#include "engine/ui/gauge.h"
#include "missions/mission_kinds.h"
#include "rewards/reward_data.h"

namespace Orvane {

class UIMission : public MonoSingleton<UIMission> {
public:
    void RegisterEvent();

    void Show();  // unless the chain is over
    void Hide();
    void Fold();  // or unfolds, if it is folded
    void Unfold();
    bool IsFolded() const { return fold; }
    void ShowNudge();  // a flash that draws the eye

    GuideRoute GetNavigateionKeyList() const;  // empty for a mission that needs no screen

protected:
    void OnCreated() override;

private:
    void OnFrame() override;
    const MissionSpecData& Spec() const;

    void OnUpdateUI(std::shared_ptr<Mission> mission);
    std::string Description() const;
    void SetReward();
    void UpdateProgressRect();
    void RefreshHand();
    void Slide(bool folded);

    void OnClickCard();
    void ProcessReward();
    void FlyToCounter(const RewardData& reward) const;
    void OnClickNavigate();

    std::shared_ptr<Mission> bindedData;
    int lastComplete = 0;             // the last step whose completion has unfolded the card
    std::optional<float> _handTimer;  // seconds for which the reward has been waiting, until the hand comes
    bool fold = true;
    Tween _slide, _growing, _pop;
    Subscription _updates;

    float foldedX = 0;  // canvas units by which it slides out
    Ref<Node> _shown, root, arrowIcon;
    Ref<Button> _card, touchArea;
    Ref<Text> msg, _doneDesc, val, rewardDesc;
    Ref<Gauge> progressBar;
    Ref<Image> rewardIcon, nudge;
    Ref<Node> buttonReward, navigateButton, progressRect, goFxComplte, _goTextComplete, _goNoti, _goHandRoot;
    std::vector<Ref<Node>> _goHands;  // at the card; at the folded card
    FIELDS(foldedX, _shown, root, arrowIcon, _card, touchArea, msg, _doneDesc, val, rewardDesc, progressBar, rewardIcon,
           nudge, buttonReward, navigateButton, progressRect, goFxComplte, _goTextComplete, _goNoti, _goHandRoot,
           _goHands)
};
}
