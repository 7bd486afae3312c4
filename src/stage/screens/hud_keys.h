// The keys around the battle: when they show, what they say, and what they open. The column at the left is
// ButtonTabsLeftSide; the keys of the abilities and the swap are the GameController's.
#pragma once
#include "battle/stage_type.h"
#include "core/mono_singleton.h"
#include "engine/scene/prefab.h"

namespace Orvane {

inline namespace Engine {
class Text;
}
class PartReward;

class HudKeys : public MonoSingleton<HudKeys> {
public:
    void RefreshDungeonTitleUI(eStageType stageType);  // all of the HUD that goes by the stage
    void RefreshDailyRwdBtn();                         // which keys are shown
    void UpdateReinforceButton();
    void UpdateSeasonEventIcon();
    void UpdateBiweeklyEventIcon();
    void UpdateCloverBuffIcon();  // one second of the clovers
    void RefreshRushKey(int secondsToNextCharge);
    void ShowPackageGroup();
    void HidePackageGroup();  // no offer distracts from a master

    static bool MayRush();          // or says why not
    static bool IsEntryOnItsWay();  // and says so
    static void OnClickReinforce();
    static void OnClickRebirth();

    bool isCloverFree = false;  // the next one is switched on without an advert
    Ref<Node> buttonRebirthRoot, rushButtonRoot, _goDailyRewardBtn;
    Ref<PartReward> _dailyRewardCell;  // today's gift, on that key

protected:
    void OnCreated() override;
    void OnStarted() override;

private:
    void Init();
    void OnFrame() override;
    void OnBiweeklyEventStateChange();
    void RefreshVipText();
    void RefreshSeassonPassText();

    float _cloverTick = 0;

    Ref<Node> _goBottomRoot;              // the relic dungeon has keys of its own there
    std::vector<Ref<Node>> _goRoushIcon;  // with a rush ready; without
    Ref<Node> _goStageRoot, _goReinforce, _goRankingBtn;
    Ref<Node> _goCloverBtn, _goSeasonPassBtn, _goVipBtn, _goEventBtn, _goBiweeklyEventBtn;
    std::vector<Ref<Node>> _goCloverBuffOnList;  // by CloverSlot
    Ref<Node> _goCloverBuffLevelUpIcon, _sldSeasonPass, _goRushCoolBg;
    Ref<Node> specialPackageGroupTransform;  // the keys of the offers
    Ref<Text> _txtRushCnt, _txtRushCool;
    Ref<Text> _txtStageCount, _txtReturnCnt, _txtVip, _txtSeasonPass;
    FIELDS(buttonRebirthRoot, rushButtonRoot, _goBottomRoot, _goRoushIcon, _goStageRoot, _goReinforce, _goRankingBtn,
           _goDailyRewardBtn, _dailyRewardCell, _goCloverBtn, _goSeasonPassBtn, _goVipBtn, _goEventBtn,
           _goBiweeklyEventBtn, _sldSeasonPass, _txtStageCount, _txtReturnCnt, _txtVip, _txtSeasonPass, _goRushCoolBg,
           _txtRushCnt, _txtRushCool, specialPackageGroupTransform, _goCloverBuffOnList, _goCloverBuffLevelUpIcon)
};
}
