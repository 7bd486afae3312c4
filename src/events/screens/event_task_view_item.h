// The row of a season quest: its reward, how far it has come, and the key that claims it or leads to where it is done.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/gauge.h"
#include "rewards/screens/part_reward.h"
#include "ui/ui_notification.h"

namespace Orvane {

struct SeasonEventTask;

class EventTaskViewItem : public Component {
public:
    void SetData(std::shared_ptr<SeasonEventTask> quest);

protected:
    void OnMade() override;
    void OnEnabled() override;

private:
    void UpdateProgress();
    void OnClickClaim();
    void OnClickNavigate() const;

    std::shared_ptr<SeasonEventTask> data;

    Ref<Text> textTitle, textProgress;
    Ref<Gauge> trProgress;
    Ref<PartReward> reward;
    Ref<UINotification> noti;
    Ref<Button> goClaimButton, goNavigateButton;
    Ref<Node> goComplete;
    FIELDS(textTitle, textProgress, trProgress, reward, noti, goClaimButton, goNavigateButton, goComplete)
};
}
