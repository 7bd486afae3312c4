// Upload and download of the save. A failure is logged and gives nothing; none is thrown.
#pragma once
#include <map>
#include <optional>

#include "core/mono_singleton.h"
#include "game_protocol.h"

namespace Orvane {

class NakamaStorageApi : public MonoSingleton<NakamaStorageApi> {
public:
    using UploadRequest = Orvane::UploadRequest;
    using DownloadRequest = Orvane::DownloadRequest;
    using SyncDataWithAuthRequest = Orvane::SyncDataWithAuthRequest;
    using FilterUsersRequest = Orvane::FilterUsersRequest;

    // An empty map is a good answer: the server keeps nothing under these keys.
    Task<std::optional<SaveTexts>> Download(std::vector<std::string> keys);
    // The save of whoever owns this identity, which its token proves.
    Task<std::optional<SaveTexts>> SyncDataWithAuth(std::string userId, std::string provider, std::string token,
                                                    std::vector<std::string> keys);
    Task<bool> Upload(SaveTexts data);
    Task<std::optional<std::map<std::string, JsonText>>> FilterUsers(int limit, int offset);
    static void Log(const std::string& message);

    // Another device has gone on with this game, as the last upload found: the next start settles which copy goes on.
    bool IsPlayedElsewhere = false;
    Task<bool> MayReplaceSave();  // throws when the server does not say what it keeps

private:
    Task<bool> KnowsSave(std::vector<std::string> keys);
    // The payload as a Result when the procedure answers 1.
    template <class Result>
    Task<std::optional<Result>> Ask(std::string procedure, std::string request, std::string label);
    FIELDS()
};

struct NetRequestSetUserData {
    // Sends the save as it is at this moment, signing in first when that is needed. A failure ends the session, so
    // that the next call signs in anew. Nothing is sent while saving is switched off, nor in place of what another
    // device has played.
    static Task<std::optional<ResPacketDataSetUser>> Request();
};
}
