// The summon page: three packs, each for tickets of its own, with their odds and the mileage gauge.
// The cards are drawn and saved at the press; what follows is only their show.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/tabs.h"
#include "freak_card_mileage_reward_ui.h"
#include "freak_card_summon_button.h"
#include "summon_animator.h"

namespace Orvane {

class FreakCardSummonUI : public MonoSingleton<FreakCardSummonUI> {
public:
    static const MonsterCardPack& SelectedPack();

    void UpdateView();
    void OnClickSummonButton(int type, bool animation);
    void CloseMiniDialogs();
    bool IsAnimating() const { return animating; }

protected:
    void OnCreated() override;

private:
    void OnClickSummonTab(int type);
    void StartAnimation(int packId, RewardDatas cards);
    void OpenProbability();
    void OnClickKeyInfo();

    int selectedSummonTabIndex = 1;
    bool animating = false;

    Ref<Tabs> monsterCardSummonTabs;
    std::vector<Ref<FreakCardSummonButton>> monsterCardSummonButtons;
    std::vector<Ref<Node>> groups;  // the onlookers of each pack
    Ref<SummonAnimator> summonAnimator;

    Ref<Button> probabilityInfoButton, keyInfoButton, mileageInfoButton;
    Ref<CardPanel> probInfoRectRoot, keyInfoRectRoot;
    Ref<FreakCardMileageRewardUI> mileageRewardUI;
    std::vector<Ref<Text>> gradeProbs, gradeProbsDesc, starProbs;
    std::vector<Ref<Text>> keyInfoTexts;  // by pack: where its tickets first turn up
    FIELDS(monsterCardSummonTabs, monsterCardSummonButtons, groups, summonAnimator, probabilityInfoButton,
           keyInfoButton, mileageInfoButton, probInfoRectRoot, keyInfoRectRoot, mileageRewardUI, gradeProbs,
           gradeProbsDesc, starProbs, keyInfoTexts)
};
}
