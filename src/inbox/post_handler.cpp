/*
 * Joins the server's mails, as last fetched, with the posts kept in the save into one inbox. A
 * claim follows the post's _isLocal flag: a local post is erased from the save, while a remote one
 * leaves its id in ClaimedRemotePostList, by which GetPosts hides it even if the server sends it
 * again. Either happens only after PayPost has returned true, so a refused post stays claimable.
 */
#include "post_handler.h"

#include "backend/commands.h"
#include "backend/network_manager.h"
#include "core/main_controller.h"
#include "core/user_configuration.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "post_reward.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(PostHandler)

namespace {
PlayerData& Save() { return PlayerDataController::Instance()->GetPlayerData(); }

// One placing is paid once, though several mails tell of it. A mail that names none stands for itself.
std::string RankingKey(const ResPacketGetPostData& post) {
    if (post.flag.empty()) return fmt::format("rank_{}", post.id);

    std::string key = "rank";
    // A flag of 3 and 12 gives "rank_3_12". The underscores keep 1, 23 apart from 12, 3.
    for (int number : post.flag) key += fmt::format("_{}", number);
    return key;
}
}

Task<bool> PostHandler::UpdatePosts() {
    if (!Utils::NetWorkCheck(/*showDialog=*/true)) co_return false;

    auto answer = co_await AnswerTo<ResPacketGetPost>(NetRequestGetPost::Request);
    bool isAnswered = answer && answer->Status == "ok";
    if (isAnswered) _postDatas = answer->GetUserPostBox(std::string(Known(UserConfiguration::Language()).code));

    // Raised after a failed answer too; only a missing network returns before it.
    OnUpdatePosts.Raise();
    co_return isAnswered;
}

std::vector<PostHandler::Post> PostHandler::GetPosts() const {
    std::vector<Post> posts = _postDatas;
    std::erase_if(posts, [](const Post& post) { return Save().ClaimedRemotePostList.contains(post.id); });
    return posts;
}

bool PostHandler::HasMail() { return !Save().localPostList.empty() || (Instance() && !Instance()->IsEmpty()); }

std::vector<PostHandler::Post> PostHandler::AllPosts() {
    std::vector<Post> posts;
    if (Instance()) posts = Instance()->GetPosts();
    // The local posts must come last: DialogInbox finds the new ones below the rows it already
    // shows.
    std::ranges::copy(Save().localPostList, std::back_inserter(posts));
    return posts;
}

std::optional<int> PostHandler::PlaceOf(eItemType goods) {
    for (int place = 0; const Post& post : AllPosts()) {
        auto reward = RewardDataConvert(post);
        if (reward && reward->itemType == goods) return place;
        // A post that converts to nothing still takes up a place, so the result is an index into
        // AllPosts.
        ++place;
    }
    return {};
}

// The post is a copy, since the claim changes the lists and redraws the rows that it may have come
// from.
void PostHandler::Claim(Post post) {
    if (post._isLocal)
        ClaimLocalPost(post);
    else
        ProcessRemotePost(post);

    MainController::Instance()->ForceSaveUserData();
    OnUpdatePosts.Raise();
}

void PostHandler::ClaimLocalPost(const Post& post) {
    auto& posts = Save().localPostList;
    // Posts are matched by their whole JSON text. Of two equal ones a claim erases the first and
    // leaves the other.
    auto found = std::ranges::find(posts, ToJson(post), [](const Post& other) { return ToJson(other); });
    if (found == posts.end()) return;

    auto place = found - posts.begin();  // paying may add posts behind it
    if (Reward(post)) posts.erase(posts.begin() + place);
}

void PostHandler::ProcessRemotePost(const Post& post) {
    if (Save().ClaimedRemotePostList.contains(post.id)) return;

    GamePlayData& play = PlayerDataController::Instance()->GetGamePlayData();
    bool isRanking = post.message == "mail_ranking_reward";
    if (isRanking && play.CheckLog(RankingKey(post))) return GameUIController::ShowAlert("post_already_rewraded");

    // Logged only once it is paid, so a ranking mail that was refused can be tried again.
    if (Reward(post) && isRanking) play.Log(RankingKey(post));
}

// Coupons come here directly, past the checks for repeats in ProcessRemotePost, so such a caller
// keeps its own record of what was paid.
bool PostHandler::Reward(const Post& post) {
    if (!PayPost(post)) return false;

    if (!post._isLocal) Save().ClaimedRemotePostList.insert(post.id);
    return true;
}
}
