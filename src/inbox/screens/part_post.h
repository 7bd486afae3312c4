// One post of the inbox: what it holds, what it says, and the button that claims it.
#pragma once
#include "backend/post_data.h"
#include "engine/ui/button.h"
#include "rewards/screens/part_reward.h"

namespace Orvane {

class PartPost : public Component {
public:
    void Init(const ResPacketGetPostData& post);

protected:
    void OnCreated() override;

private:
    void OnClickClaim();

    std::optional<ResPacketGetPostData> _post;

    Ref<Button> _claim;
    Ref<Text> _desc;
    Ref<PartReward> _reward;
    FIELDS(_claim, _desc, _reward)
};
}
