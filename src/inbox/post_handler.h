// The rules of the inbox: the server's mails and the game's own posts, each of which is claimed once.
#pragma once
#include "backend/post_data.h"
#include "core/mono_singleton.h"
#include "rewards/reward_data.h"

namespace Orvane {

class PostHandler : public MonoSingleton<PostHandler> {
public:
    using Post = ResPacketGetPostData;

    Task<bool> UpdatePosts();  // asks the server; false: the list stays as it was
    Event<> OnUpdatePosts;     // after a fetch, and after each claim

    std::vector<Post> GetPosts() const;  // the server's that are not claimed yet
    bool IsEmpty() const { return GetPosts().empty(); }
    static bool HasMail();                               // of either kind
    static std::vector<Post> AllPosts();                 // the server's, and then those of the game itself
    static std::optional<int> PlaceOf(eItemType goods);  // the first of them all that holds such

    void Claim(Post post);                 // one that is in the inbox no more is passed over
    static bool Reward(const Post& post);  // pays and shows it; false: it holds nothing that can be paid

private:
    void ClaimLocalPost(const Post& post);
    void ProcessRemotePost(const Post& post);

    std::vector<Post> _postDatas;  // as they were fetched last
    FIELDS()
};
}
