#include "game_server.h"

#include <algorithm>
#include <limits>

#include "backend/environment.h"

namespace Orvane {
namespace {
const std::string saveKey = "save_player_data", metadataKey = "save_metadata";
const RpcResponse done{.status_code = 0}, refused{.status_code = -996};

template <class Request> Request Read(const std::string& text) {
    Request request;
    JsonProblems problems;
    if (!FromJson(text, request, problems) || !problems.empty())
        throw ServerError{ServerCode::InvalidArgument, problems.empty() ? "no JSON" : problems[0] + " does not fit"};
    return request;
}

int HttpStatus(ServerCode code) {
    switch (code) {
        case ServerCode::InvalidArgument:
            return 400;
        case ServerCode::NotFound:
            return 404;
        case ServerCode::AlreadyExists:
            return 409;
        case ServerCode::PermissionDenied:
            return 403;
        case ServerCode::Unauthenticated:
            return 401;
    }
    return 500;
}
}

HttpAnswer GameServer::Answer(const HttpRequest& request) {
    try {
        Transaction transaction(_accounts.database);
        HttpAnswer answer{.body = Serve(request.Path().substr(1), request)};
        transaction.Commit();
        return answer;
    } catch (const ServerError& error) {
        return {.status = HttpStatus(error.code), .body = ToJson(error)};
    }
}

std::string GameServer::Serve(const std::string& what, const HttpRequest& request) {
    if (what == "session") {
        if (request.Header("Server-Key") != EnvironmentData::ProductionEnv().ServerKey)
            throw ServerError{ServerCode::PermissionDenied, "not a client of this server"};
        auto device = Read<DeviceRequest>(request.body).device_id;
        if (device.empty()) throw ServerError{ServerCode::InvalidArgument, "no device id"};
        return ToJson(_accounts.SignIn(device));
    }
    auto visitor = _accounts.Find(request);
    if (!visitor) throw ServerError{ServerCode::Unauthenticated, "no valid session"};
    size_t slash = what.find('/');
    std::string kind = what.substr(0, slash), name = slash == what.npos ? "" : what.substr(slash + 1);
    if (kind == "account") return ToJson(_accounts.Read(visitor->user));
    if (kind == "procedure") return ToJson(Call(*visitor, name, request.body));
    if (kind != "link") throw ServerError{ServerCode::NotFound, "no such request"};
    Link(*visitor, name, Read<LinkRequest>(request.body).token);
    return "{}";
}

void GameServer::Link(const Visitor& visitor, const std::string& provider, const std::string& token) {
    auto id = ProvenIdentity(provider, token);
    if (!id) throw ServerError{ServerCode::Unauthenticated, "not a token of this provider"};
    std::string owner = _accounts.OwnerOf(provider, *id);
    if (!owner.empty() && owner != visitor.user)
        throw ServerError{ServerCode::AlreadyExists, "linked to another account"};
    _accounts.Link(visitor.user, provider, *id);
}

RpcResponse GameServer::Call(const Visitor& visitor, const std::string& procedure, const std::string& text) {
    auto field = [&](const char* name) { return Read<std::map<std::string, std::string>>(text)[name]; };
    if (procedure == "set_user_data") return SetUserData(visitor, Read<ReqPacketSetUserData>(text));
    if (procedure == "save_download") return SaveDownload(visitor.user, Read<DownloadRequest>(text).keys);
    if (procedure == "save_upload") return SaveUpload(visitor, Read<UploadRequest>(text));
    if (procedure == "sync_data_with_auth") return SyncDataWithAuth(visitor, Read<SyncDataWithAuthRequest>(text));
    if (procedure == "filter_users") return FilterUsers(Read<FilterUsersRequest>(text));
    if (procedure == "hijack_facebook_link") return HijackLink(visitor, "facebook", field("fb_user_id"));
    if (procedure == "hijack_apple_link") return HijackLink(visitor, "applesign", field("apple_id"));
    if (procedure == "hijack_google_link") return HijackLink(visitor, "googlesign", field("google_id"));
    if (procedure == "set_as_secondary_device")
        return SetAsSecondaryDevice(visitor, Read<SecondaryDeviceRequest>(text));
    if (procedure == "set_partner_id") return SetPartnerId(visitor, field("partner_id"));
    // The device forgets the identity, which goes on leading to the game: it may be all that still does.
    if (procedure == "unlink_facebook" || procedure == "unlink_apple" || procedure == "unlink_google") return done;
    if (procedure == "update_social_map") return done;  // nobody here has friends
    throw ServerError{ServerCode::NotFound, "no such procedure"};
}

RpcResponse GameServer::SetUserData(const Visitor& visitor, const ReqPacketSetUserData& request) {
    auto save = request.data.find(saveKey);
    if (save == request.data.end() || save->second.empty()) return refused;  // never in place of a good one
    _accounts.SetText(visitor.user, saveKey, save->second);
    UserMetadata metadata = _accounts.Metadata(visitor.user);
    metadata.Level = int(std::clamp<int64_t>(request.level, 0, std::numeric_limits<int>::max()));
    metadata.Vip_Level = request.vip_level;
    metadata.Vip_Point = request.vip_point;
    metadata.Play_Time = request.play_time;
    metadata.Save_Timestamp = _accounts.NextSaveTimestamp(visitor.user);
    _accounts.SetMetadata(visitor.user, metadata);
    return {1, ToJson(ResPacketDataSetUser{_options, double(metadata.Save_Timestamp)})};
}

RpcResponse GameServer::SaveDownload(const std::string& user, const std::vector<std::string>& keys) {
    SaveTexts texts;
    for (const auto& key : keys)
        if (auto text = _accounts.Text(user, key); !text.empty()) texts[key] = std::move(text);
    return {1, ToJson(texts)};
}

RpcResponse GameServer::SaveUpload(const Visitor& visitor, const UploadRequest& request) {
    for (const auto& [key, text] : request.data) {
        if (key == metadataKey || text.empty()) return refused;  // the first is the server's own
        _accounts.SetText(visitor.user, key, text);
    }
    return {.status_code = 1};
}

RpcResponse GameServer::SyncDataWithAuth(const Visitor& visitor, const SyncDataWithAuthRequest& request) {
    if (ProvenIdentity(request.provider, request.token) != request.userId) return refused;
    _accounts.database.Run("REPLACE INTO proofs VALUES(?, ?, ?)", visitor.token, request.provider, request.userId);
    std::string owner = _accounts.OwnerOf(request.provider, request.userId);
    if (owner == visitor.user) owner.clear();  // between a game and itself there is nothing to choose
    return SaveDownload(owner, request.keys);
}

RpcResponse GameServer::FilterUsers(const FilterUsersRequest& request) {
    std::map<std::string, JsonText> users;
    for (auto& row :
         _accounts.database.Run("SELECT user, text FROM texts WHERE key = ? ORDER BY user LIMIT ? OFFSET ?",
                                metadataKey, std::clamp(request.limit, 0, 100), std::max(request.offset, 0)))
        users[row[0]] = JsonText(std::move(row[1]));
    return {1, ToJson(users)};
}

bool GameServer::HasProven(const Visitor& visitor, const std::string& provider, const std::string& id) {
    return !_accounts.database
                .Run("SELECT 1 FROM proofs WHERE token = ? AND provider = ? AND id = ?", visitor.token, provider, id)
                .empty();
}

// The client asks for a link next, unless it believes that it has this one already.
RpcResponse GameServer::HijackLink(const Visitor& visitor, const std::string& provider, const std::string& id) {
    if (!HasProven(visitor, provider, id)) return refused;
    _accounts.Link(visitor.user, provider, id);
    return done;
}

RpcResponse GameServer::SetAsSecondaryDevice(const Visitor& visitor, const SecondaryDeviceRequest& request) {
    for (const auto& [provider, id] : {std::pair{"googlesign", request.google_user_id},
                                       {"applesign", request.apple_user_id},
                                       {"facebook", request.fb_user_id}}) {
        if (id.empty()) continue;
        std::string owner = _accounts.OwnerOf(provider, id);
        if (owner.empty() || !HasProven(visitor, provider, id) || request.device_id != visitor.device) return refused;
        _accounts.MoveDevice(visitor.device, owner);
        return done;
    }
    return refused;
}

RpcResponse GameServer::SetPartnerId(const Visitor& visitor, const std::string& id) {
    UserMetadata metadata = _accounts.Metadata(visitor.user);
    metadata.Partner_Id = id;
    _accounts.SetMetadata(visitor.user, metadata);
    return {.status_code = 1};
}
}
