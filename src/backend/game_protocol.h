// Protocol of the game server: its requests and answers. Every request is a POST of JSON:
//
// - session: a DeviceRequest and the header Server-Key, answered with SessionTokens; an unknown device gets an account
// - account: nothing, answered with an AccountRecord
// - link/PROVIDER: a LinkRequest, answered with nothing
// - procedure/NAME: the procedure's own request, answered with an RpcResponse
//
// All but the first carry "Authorization: Bearer" and the session's token. What fails has a status of 400 or more
// and a ServerError.
#pragma once
#include <string>
#include <vector>

#include "engine/base/json.h"
#include "packets.h"

namespace Orvane {

struct DeviceRequest {
    std::string device_id;
    FIELDS(device_id)
};
// A token names its user and the second at which it ends: USER.SECOND.SECRET
struct SessionTokens {
    std::string token, refresh_token;
    FIELDS(token, refresh_token)
};
struct UserRecord {
    std::string id, create_time, update_time;
    std::string username;  // the nickname; empty until the player has chosen one
    FIELDS(id, create_time, update_time, username)
};
struct AccountRecord {
    UserRecord user;
    std::string facebook_id, apple_id, google_id;  // empty: none is linked
    FIELDS(user, facebook_id, apple_id, google_id)
};
struct LinkRequest {
    std::string token;
    FIELDS(token)
};

enum class ServerCode {
    InvalidArgument = 3,
    NotFound = 5,
    AlreadyExists = 6,
    PermissionDenied = 7,
    Unauthenticated = 16
};
struct ServerError {
    ServerCode code{};
    std::string message;
    FIELDS(code, message)
};

struct RpcResponse {
    int status_code = 0;
    JsonText payload;
    FIELDS(status_code, payload)
};

// What the server keeps beside a save, under "save_metadata".
struct UserMetadata {
    NullableText Nick_Name;
    int Level = 0, Vip_Level = 0, Vip_Point = 0, Play_Time = 0;
    int Save_Timestamp = 0;  // seconds since 1970
    bool Disabled = false;
    NullableText Partner_Id;

    FIELDS(Nick_Name, Level, Vip_Level, Vip_Point, Play_Time, Save_Timestamp, Disabled, Partner_Id)
};

// The procedures' requests
using SaveTexts = std::map<std::string, std::string>;
struct ReqPacketSetUserData : ReqPacketBase {
    SaveTexts data;
    int64_t level = 1;
    int vip_level = 0, vip_point = 0, play_time = 0;
    FIELDS_OF(ReqPacketBase, data, level, vip_level, vip_point, play_time)
};
struct ResPacketDataSetUser {
    std::optional<ResOptionData> optionData;
    double timestamp = 0;  // of the stored save
    FIELDS(optionData, timestamp)
};
struct UploadRequest {
    SaveTexts data;
    int binding = 2;
    std::string provider;
    FIELDS(data, binding, provider)
};
struct DownloadRequest {
    std::vector<std::string> keys;
    FIELDS(keys)
};
struct SyncDataWithAuthRequest {
    std::string userId, provider, token;
    std::vector<std::string> keys;
    std::string nkUserId;
    FIELDS(userId, provider, token, keys, nkUserId)
};
struct FilterUsersRequest {
    int limit = 0, offset = 0;
    FIELDS(limit, offset)
};
struct SecondaryDeviceRequest {
    std::string device_id, nakama_id, fb_user_id, google_user_id, apple_user_id;
    FIELDS(device_id, nakama_id, fb_user_id, google_user_id, apple_user_id)
};
}
