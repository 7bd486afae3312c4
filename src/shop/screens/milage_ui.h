// A mileage gauge: every summon fills it a little, and a press on the full gauge claims its prize. It follows its
// counter by itself, so a screen only places it:
//
//   <MateSummonUI/>   <UIEquipmentSummon/>   <UICardMilage/>
//
// A new one says what it counts and pays, and puts a <MileageGauge> into its prefab.
#pragma once
#include "engine/ui/button.h"
#include "engine/ui/gauge.h"
#include "rewards/reward_data.h"

namespace Orvane {

class DialogReward;

class MilageUI : public Component {
public:
    virtual void UpdateView();
    bool IsRewardable() const { return Current() >= Target(); }
    void OnClickReward();

    void ShowAlert();  // the popup that explains it, where it has one
    void HideAlert();

protected:
    virtual int Current() const = 0;
    virtual int Target() const = 0;
    virtual std::string AlertOnRewardable() const { return ""; }  // the key of what a full gauge says
    virtual Event<>& OnUpdateMilage() const = 0;
    virtual void ProcessReward() = 0;

    static DialogReward& ShowClaimed(eRewardDialogType layout, const std::string& titleKey, RewardData reward);

    void OnCreated() override;
    void OnEnabled() override;
    void OnLateFrame() override;

    std::vector<Ref<Node>> hideOnRewardable, showOnRewardable;
    Optional<Node> detailDialogRoot;
    Ref<Text> desc;
    Optional<Text> descReward;
    Optional<Button> buttonReward, buttonCloseDetail, _shade;
    Ref<Gauge> slider;
    FIELDS(hideOnRewardable, showOnRewardable, detailDialogRoot, desc, descReward, buttonReward, buttonCloseDetail,
           _shade, slider)

private:
    void ShowFill();
    void ShowReadyText();
};
}
