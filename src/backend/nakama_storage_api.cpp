#include "nakama_storage_api.h"

#include "core/gzip_util.h"
#include "engine/base/log.h"
#include "engine/scene/prefab.h"
#include "nakama_session_api.h"
#include "network_manager.h"

namespace Orvane {
COMPONENT(NakamaStorageApi)

namespace {
template <class Result> Result Payload(const RpcResponse& answer) {
    Result result;
    JsonProblems problems;
    if (!FromJson(answer.payload, result, problems)) throw std::runtime_error("the payload is missing");
    if (!problems.empty()) throw std::runtime_error(problems[0] + " in the payload does not fit");
    return result;
}
}

void NakamaStorageApi::Log(const std::string& message) { LogInfo("[Nakama] {}", message); }

template <class Result>
Task<std::optional<Result>> NakamaStorageApi::Ask(std::string procedure, std::string request, std::string label) {
    try {
        auto answer = co_await NakamaSessionApi::Instance()->Call(procedure, [request] { return request; });
        if (answer.status_code == 1) co_return Payload<Result>(answer);
    } catch (const std::exception& error) {
        Log(label + " error: " + error.what());
    }
    co_return std::nullopt;
}

Task<std::optional<SaveTexts>> NakamaStorageApi::Download(std::vector<std::string> keys) {
    Log("save download");
    return Ask<SaveTexts>("save_download", ToJson(DownloadRequest{keys}), "Download");
}

Task<std::optional<SaveTexts>> NakamaStorageApi::SyncDataWithAuth(std::string userId, std::string provider,
                                                                  std::string token, std::vector<std::string> keys) {
    Log("SyncDataWithAuth userId=" + userId + " provider=" + provider);
    const auto& session = NakamaSessionApi::Instance()->Session;
    SyncDataWithAuthRequest request{userId, provider, token, keys, session ? session->userId : ""};
    return Ask<SaveTexts>("sync_data_with_auth", ToJson(request), "SyncDataWithAuth");
}

Task<bool> NakamaStorageApi::Upload(SaveTexts data) {
    Log("save upload");
    try {
        auto answer = co_await NakamaSessionApi::Instance()->Call(
            "save_upload", [data] { return ToJson(UploadRequest{.data = data}); });
        co_return answer.status_code == 1;
    } catch (const std::exception& error) {
        Log(std::string("Upload error: ") + error.what());
        co_return false;
    }
}

// The save itself is only fetched when it may be an upload of this device whose answer was lost.
Task<bool> NakamaStorageApi::MayReplaceSave() {
    bool isKnown = co_await KnowsSave({"save_metadata"});
    if (!isKnown) isKnown = co_await KnowsSave({"save_metadata", "save_player_data"});
    IsPlayedElsewhere = !isKnown;
    co_return isKnown && !NetworkManager::Instance()->IsStopNetwork;
}

Task<bool> NakamaStorageApi::KnowsSave(std::vector<std::string> keys) {
    auto texts = co_await Download(std::move(keys));
    if (!texts) throw std::runtime_error("the server does not say what it keeps");

    auto text = [&](const char* key) { return GzipUtil::Decompress((*texts)[key]).value_or(""); };
    std::string about = text("save_metadata");
    if (about.empty()) co_return true;  // a new account

    int timestamp = NakamaSessionApi::GetUserMetadata(about).Save_Timestamp;
    co_return NetworkManager::Instance()->game.knowsSave(text("save_player_data"), timestamp);
}

Task<std::optional<std::map<std::string, JsonText>>> NakamaStorageApi::FilterUsers(int limit, int offset) {
    Log(fmt::format("FilterUsers limit={} offset={}", limit, offset));
    return Ask<std::map<std::string, JsonText>>("filter_users", ToJson(FilterUsersRequest{limit, offset}),
                                                "FilterUsers");
}

Task<std::optional<ResPacketDataSetUser>> NetRequestSetUserData::Request() {
    auto session = NakamaSessionApi::Instance();
    const auto& manager = *NetworkManager::Instance();
    auto player = manager.game.player();
    auto packet = manager.Stamped(ReqPacketSetUserData());
    packet.level = player.level;
    packet.vip_level = player.vipLevel;
    packet.vip_point = player.vipPoint;
    packet.play_time = player.playTime;
    auto save = std::make_shared<const std::string>(manager.game.saveText());
    if (save->empty()) co_return std::nullopt;

    bool isSent = false;
    std::optional<ResPacketDataSetUser> result;
    try {
        // This device may have been given to another account since the game began.
        if (co_await session->EnsureSession() && !player.uid.empty() && session->Account->user.id != player.uid)
            throw std::runtime_error("the session is another account's");
        isSent = co_await NakamaStorageApi::Instance()->MayReplaceSave();
        if (isSent) {
            auto answer = co_await session->Call("set_user_data", [packet, save] {
                auto whole = packet;
                whole.data["save_player_data"] = GzipUtil::Compress(*save);
                return ToJson(whole);
            });
            if (answer.status_code == 1) result = Payload<ResPacketDataSetUser>(answer);
        }
        if (result) NetworkManager::Instance()->game.onUploaded(result->timestamp);
    } catch (const std::exception& error) {
        LogError("[NetRequestSetUserData] Request {}", error.what());
        if (session) session->Invalidate();
    }
    if (auto network = NetworkManager::Instance(); network && !isSent) network->game.onNotSent(*save);
    co_return result;
}
}
