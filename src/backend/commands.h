// All commands that the game sends to the command server. What each says and gets back stands in packets.h.
#pragma once
#include "web_command.h"

namespace Orvane {

// Request returns nothing, here and in the commands below, so whatever depends on the answer has
// to stand in the callback, whose type names the packet expected.
struct NetRequestVersionCheck {
    static void Request(NetReqCompleteHandler<ResPacketVersionCheck> callback);
};
struct NetRequestGetPost {
    static void Request(NetReqCompleteHandler<ResPacketGetPost> callback);
};
struct NetRequestCoupon {
    // The callback stands before the command's own arguments, as in the other commands that take
    // both.
    static void Request(NetReqCompleteHandler<ResPacketCoupon> callback, const std::string& code);
};
struct NetRequestCheckNickname {
    static void Request(NetReqCompleteHandler<ResPacketCheckNickname> callback, const std::string& nickname);
};
struct NetRequestSetNickname {
    static void Request(NetReqCompleteHandler<ResPacketSetNickname> callback, const std::string& nickname);
};
struct NetRequestSetUserSyncData {
    static void Request(NetReqCompleteHandler<ResPacketSetUserSyncData> callback, const std::string& code);
};
struct NetRequestGetUserSyncData {
    static void Request(NetReqCompleteHandler<ResPacketGetUserSyncData> callback);
};
struct NetRequestSetMemberData {
    static void Request(NetReqCompleteHandler<ResPacketSetMemberData> callback);
};
// Both do nothing while rankings are switched off.
struct NetRequestRanking {
    static void Request(NetReqCompleteHandler<ResPacketRanking> callback);
};
// The one command here without a callback: its caller is not told through it whether the score
// arrived.
struct NetPostRankingScore {
    static void Request(uint64_t score, int weapon, const std::vector<int>& costumes);
};
struct NetRequestNotice {
    static void Request(NetReqCompleteHandler<ResPacketNotice> callback, const std::string& country);
};
struct NetRequestGetSpecDataVersion {
    static void Request(NetReqCompleteHandler<ResPacketGetSpecDataVersion> callback);
};
struct NetRequestJewelChangeLog {
    enum class Type { Consume, Increase };
    // changeJewel and jewel are neighbours of the same type, so a call that swaps them still
    // compiles; their order has to be watched at each call.
    static void Request(NetReqCompleteHandler<ResPacketJewelChangeLog> callback, Type type, int64_t changeJewel,
                        int64_t jewel, const std::string& where);
};
}
