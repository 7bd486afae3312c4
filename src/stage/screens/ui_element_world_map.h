// One segment of the world map: its land, its king or his chest, the way through it, and the reward.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/gauge.h"
#include "engine/ui/puppet_view.h"
#include "rewards/screens/part_reward.h"
#include "stage/world_map.h"

namespace Orvane {

class UIElementWorldMap : public Component {
public:
    void SetData(const WorldData& data, bool isLast);

protected:
    void OnCreated() override;
    void OnEnabled() override;

private:
    void ShowPower();
    void UpdateState();
    void UpdateView(WorldMap::State state);
    void TryGetReward();

    std::optional<WorldData> _worldData;
    bool _isLast = false;  // beyond the end of the game: nobody gets there

    std::vector<std::string> worldBackgroundSprites;  // the layers of a land's painting, with {} for its number
    std::vector<Ref<Image>> backgroundImage;
    Ref<Text> stageNameText, stageText, recommendedPowerText;
    Ref<Gauge> gauge, bestGauge;
    Ref<PuppetView> bossSpine;
    Ref<Image> bossIcon, powerInfoBg;
    Ref<Node> bossIconMark, bossCompleted, bossShadow, chestBox, rewardInfoRoot, powerInfoRoot, powerAlert,
        leftSideRect;
    std::vector<Ref<Node>> activeOnStateLocked, activeOnStateRewardable, activeOnStateRewarded, lastRects;
    std::vector<Ref<PartReward>> rewardCells;
    Ref<Button> buttonReward;
    std::vector<Color> powerTextColors, powerBackColors;  // with enough power, and without
    FIELDS(worldBackgroundSprites, backgroundImage, stageNameText, stageText, recommendedPowerText, gauge, bestGauge,
           bossSpine, bossIcon, powerInfoBg, bossIconMark, bossCompleted, bossShadow, chestBox, rewardInfoRoot,
           powerInfoRoot, powerAlert, leftSideRect, activeOnStateLocked, activeOnStateRewardable, activeOnStateRewarded,
           lastRects, rewardCells, buttonReward, powerTextColors, powerBackColors)
};
}
