// One item of the inbox: a mail of the server, a post that the game itself has put into the save, or what a coupon
// gives.
#pragma once
#include <string>
#include <vector>

#include "engine/base/json.h"

namespace Orvane {

struct ResPacketGetPostData {
    int id = 0;  // of the mail; 0 for a coupon
    NullableText item_type;
    int item_idx = 0;
    int item_count = 0;    // for some types a grade
    NullableText message;  // a text, or the key of one; its places take `flag`
    bool _isLocal = false;
    std::vector<int> flag;

    FIELDS(id, item_type, item_idx, item_count, message, _isLocal, flag)
};
}
