#include "part_post.h"

#include "backend/network_manager.h"
#include "core/texts.h"
#include "inbox/post_handler.h"
#include "inbox/post_reward.h"
#include "ui/foreign_text.h"

namespace Orvane {
COMPONENT(PartPost)

namespace {
std::string Description(const ResPacketGetPostData& post) {
    constexpr int mostLetters = 100;
    if (post.message.empty()) return ToLocalizedString("post_reward_title");

    std::vector<std::string> values;
    for (int number : post.flag) values.push_back(std::to_string(number));
    return Abridged(FillPlaces(FindText(post.message), values), mostLetters);
}
}

void PartPost::OnCreated() {
    _claim->OnClick([this] { OnClickClaim(); });
}

void PartPost::Init(const ResPacketGetPostData& post) {
    _post = post;
    _desc->SetSource([post] { return Description(post); });

    auto reward = RewardDataConvert(post);
    _reward->Init(reward.value_or(RewardData{.itemType = eItemType::None}));
    _claim->SetGrey(!reward);
}

void PartPost::OnClickClaim() {
    if (_post && Utils::NetWorkCheck(/*showDialog=*/true)) PostHandler::Instance()->Claim(*_post);
}
}
