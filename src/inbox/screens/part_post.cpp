/*
 * Draws one post and passes its claim on to PostHandler. The row keeps a copy of the post, and
 * Claim uses that copy to find the post again.
 */
#include "part_post.h"

#include "backend/network_manager.h"
#include "core/texts.h"
#include "inbox/post_handler.h"
#include "inbox/post_reward.h"
#include "ui/foreign_text.h"

namespace Orvane {
COMPONENT(PartPost)

namespace {
// The game's own posts name a text. The server's mails mostly come as sentences, in the player's language already.
bool IsTextKey(std::string_view message) {
    // "mail_ranking_reward" counts as a key, while a space or a full stop makes the message a
    // sentence.
    return std::ranges::all_of(message, [](unsigned char c) { return std::isalnum(c) || c == '_'; });
}

std::string Description(const ResPacketGetPostData& post) {
    constexpr int mostLetters = 100;
    if (post.message.empty()) return ToLocalizedString("post_reward_title");

    std::vector<std::string> values;
    for (int number : post.flag) values.push_back(std::to_string(number));

    std::string text = post.message;
    if (IsTextKey(text)) text = FindText(text);
    // The numbers are filled in before the cut, so the limit of 100 applies to the finished text.
    return Abridged(FillPlaces(text, values), mostLetters);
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
    // A post that cannot be paid keeps its row, with an empty reward and a grey button.
    _claim->SetGrey(!reward);
}

void PartPost::OnClickClaim() {
    if (_post && Utils::NetWorkCheck(/*showDialog=*/true)) PostHandler::Instance()->Claim(*_post);
}
}
