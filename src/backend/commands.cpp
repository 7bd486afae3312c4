/*
 * Builds the game's requests to its command server and hands them to the NetworkManager. Each
 * Request fills a packet, with the player's uid where one is needed, and passes it on with a path
 * and the caller's handler. SendSignedIn makes sure of a session and then calls Send with the
 * token as bearer; the version, notice, spec version and jewel log requests go to Send directly
 * and so don't wait for a sign-in.
 */
#include "commands.h"

#include <algorithm>
#include <limits>

#include "environment.h"
#include "nakama_session_api.h"
#include "network_manager.h"

namespace Orvane {
namespace {
// The manager must exist before any request is made, for its pointer is not checked.
NetworkManager& Manager() { return *NetworkManager::Instance(); }

template <class T, class Req>
void Send(const char* path, Req req, NetReqCompleteHandler<T> callback, const std::string& bearer = "") {
    // Decided at compile time for each packet type: those with a token field get the current
    // token, the others are left as they are.
    if constexpr (requires { req.token; }) req.token = Manager().Token;
    Manager().StartNetwork(WebCommand<T>::MakePost(EnvironmentData::ProductionEnv().CommandUrl, path,
                                                   Manager().Stamped(std::move(req)), std::move(callback), bearer));
}

// What is asked for one player needs the session's token, and the session may have ended since the last command.
template <class T, class Req> Task<> SendSignedIn(const char* path, Req req, NetReqCompleteHandler<T> callback) {
    auto session = NakamaSessionApi::Instance();
    // With the network stopped no session is sought and the command goes on to Send. Otherwise a
    // failed sign-in ends the request through GiveUp, so the handler still hears of it.
    if (!Manager().IsStopNetwork && !co_await session->EnsureSession()) co_return callback.GiveUp();

    // The token is read only now, after the wait, because ensuring the session may have renewed
    // it.
    Send(path, std::move(req), std::move(callback), Manager().Token);
}

// For packets that have a uid; the caller fills in the rest.
template <class Req> Req OfUser() {
    Req req;
    req.uid = Manager().game.player().uid;
    return req;
}
}

void NetRequestVersionCheck::Request(NetReqCompleteHandler<ResPacketVersionCheck> callback) {
    Send("version", ReqPacketBase(), std::move(callback));
}

void NetRequestGetPost::Request(NetReqCompleteHandler<ResPacketGetPost> callback) {
    SendSignedIn("redeem/mail", ReqPacketBase(), std::move(callback));
}

void NetRequestCoupon::Request(NetReqCompleteHandler<ResPacketCoupon> callback, const std::string& code) {
    ReqPacketCoupon req;
    req.Value = code;
    SendSignedIn("redeem/code", req, std::move(callback));
}

void NetRequestCheckNickname::Request(NetReqCompleteHandler<ResPacketCheckNickname> callback,
                                      const std::string& nickname) {
    auto req = OfUser<ReqPacketCheckNickname>();
    req.nickname = nickname;
    SendSignedIn("data/existUserNickname", req, std::move(callback));
}

void NetRequestSetNickname::Request(NetReqCompleteHandler<ResPacketSetNickname> callback, const std::string& nickname) {
    auto req = OfUser<ReqPacketSetNickname>();
    req.nickname = nickname;
    SendSignedIn("data/setUserNickname", req, std::move(callback));
}

void NetRequestSetUserSyncData::Request(NetReqCompleteHandler<ResPacketSetUserSyncData> callback,
                                        const std::string& code) {
    auto req = OfUser<ReqPacketSetUserSyncData>();
    req.sync_key = code;
    SendSignedIn("data/setUserSyncData", req, std::move(callback));
}

void NetRequestGetUserSyncData::Request(NetReqCompleteHandler<ResPacketGetUserSyncData> callback) {
    SendSignedIn("data/getUserSyncData", OfUser<ReqPacketGetUserSyncData>(), std::move(callback));
}

void NetRequestSetMemberData::Request(NetReqCompleteHandler<ResPacketSetMemberData> callback) {
    auto req = OfUser<ReqPacketSetMemberData>();
    // One copy of the player serves all four values, so they belong to the same moment.
    auto player = Manager().game.player();
    req.level = player.level;
    req.vip_level = player.vipLevel;
    req.vip_point = player.vipPoint;
    req.play_time = player.playTime;
    SendSignedIn("data/setMemberData", req, std::move(callback));
}

void NetRequestRanking::Request(NetReqCompleteHandler<ResPacketRanking> callback) {
    // The ranking is closed until beginnerRankView is set. The caller is told through GiveUp and
    // doesn't wait for an answer that won't come.
    if (!Manager().game.beginnerRankView) return callback.GiveUp();
    SendSignedIn("rank/getGlobalList", OfUser<ReqPacketRanking>(), std::move(callback));
}

void NetPostRankingScore::Request(uint64_t score, int weapon, const std::vector<int>& costumes) {
    // The same condition as for reading the ranking, but there is no handler here to tell.
    if (!Manager().game.beginnerRankView) return;
    auto req = OfUser<ReqRanking>();
    // The packet holds an int, so the score is capped before the cast: 3000000000 is sent as
    // 2147483647 and doesn't turn negative.
    req.score = int(std::min<uint64_t>(score, std::numeric_limits<int>::max()));
    req.country = Manager().game.country;
    req.profile.equipments = {Manager().game.player().vipLevel, weapon, costumes};
    // An empty handler, since no caller waits for the result of a posted score.
    SendSignedIn("rank/setGlobalScore", req, NetReqCompleteHandler<ResPacketBase>());
}

void NetRequestNotice::Request(NetReqCompleteHandler<ResPacketNotice> callback, const std::string& country) {
    ReqPacketNotice req;
    req.country = country;
    Send("notice", req, std::move(callback));
}

void NetRequestGetSpecDataVersion::Request(NetReqCompleteHandler<ResPacketGetSpecDataVersion> callback) {
    Send("spec/getSpecDataVersion", ReqPacketBase(), std::move(callback));
}

void NetRequestJewelChangeLog::Request(NetReqCompleteHandler<ResPacketJewelChangeLog> callback, Type type,
                                       int64_t changeJewel, int64_t jewel, const std::string& where) {
    // The change goes into just one of two fields: spend for Type::Consume, gain for any other
    // type. The field not chosen keeps its default, and jewel is sent as the caller gives it.
    auto req = OfUser<ReqPacketJewelChangeLog>();
    req.jewel = jewel;
    (type == Type::Consume ? req.spend : req.gain) = changeJewel;
    req.desc = where;
    Send("logs/setCurrencyJewel", req, std::move(callback));
}
}
