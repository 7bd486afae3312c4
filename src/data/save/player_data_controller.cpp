#include "player_data_controller.h"

#include "backend/game_protocol.h"
#include "core/gzip_util.h"
#include "core/main_controller.h"
#include "core/user_configuration.h"
#include "engine/base/enum_names.h"
#include "engine/base/log.h"
#include "engine/net/codecs.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"
#include "engine/time/game_clock.h"
#include "engine/time/stopwatch.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(PlayerDataController)

namespace {
constexpr const char *timestampKey = "save_timestamp", *uploadedKey = "save_uploaded";
constexpr size_t rememberedUploads = 100;  // by their checksums, the newest last

// What cannot be read is all that is left of somebody's progress: it is never written over.
void SetAside(std::string_view what, const std::string& text) {
    std::string key;
    for (int number = 1; key.empty() || FileStore().Has(key); ++number) {
        key = fmt::format("{}_damaged_{}", what, number);
        if (FileStore().GetText(key) == text) return;
    }
    LogError("{} is kept as {}", what, key);
    FileStore().SetText(key, text);
}

std::shared_ptr<PlayerData> ReadOrSetAside(std::string_view what, const std::string& text) {
    SaveText save = ReadSave(text);
    for (auto& path : save.problems) LogError("{}: {} does not fit", what, path);
    if (!save.problems.empty()) SetAside(what, text);
    return save.player;
}

// Of two copies without a time stamp of the server, the local one only counts when it has more of everything.
bool HasMore(const PlayerData& local, const PlayerData& server) {
    return local.gamePlayData.playtime > server.gamePlayData.playtime &&
           local.profile.payCount >= server.profile.payCount && local.monsterKillCnt >= server.monsterKillCnt;
}
}

bool PlayerDataController::Load(eDataPath dataPath) {
    LogInfo("Load :: {}", NameOf(dataPath));
    if (dataPath == eDataPath::SERVER) {
        if (_serverPlayerData) _playerData = _serverPlayerData;
        return _serverPlayerData != nullptr;
    }
    std::shared_ptr<PlayerData> local;
    if (LocalDataExist()) {
        local = ReadOrSetAside(localPath, FileStore().GetText(localPath));
        if (!local) LogError("failed TryDeserializePlayerData");
    }
    if (!local && !_serverPlayerData) {
        CreateNewPlayerData();
    } else if (!local || !_serverPlayerData) {
        _playerData = local ? local : _serverPlayerData;
    } else {
        double last = GetLastServerTimestamp(), server = _serverSaveTimestamp;
        LogInfo("## USER_SAVE_DATA - TIMESTAMP DIFF :: {} / {}", server, last);
        bool neverUploaded = last < 0 && server <= 0;
        bool takesLocal = neverUploaded ? HasMore(*local, *_serverPlayerData) : server <= last;
        LogInfo("## USER_SAVE_DATA - LOAD DATA - {}", neverUploaded ? "LOCAL - 1"
                                                      : takesLocal  ? "LOCAL - 2"
                                                                    : "SERVER");
        _playerData = takesLocal ? local : _serverPlayerData;
    }
    return true;
}

bool PlayerDataController::LocalDataExist() const { return !FileStore().GetText(localPath).empty(); }

bool PlayerDataController::TakeServerSave(const std::string& save, const std::string& metadata) {
    _serverPlayerData = nullptr;
    if (save.empty()) return true;
    UserMetadata about;
    JsonProblems problems;
    auto text = GzipUtil::Decompress(save), aboutText = GzipUtil::Decompress(metadata);
    if (!text || !aboutText || !FromJson(*aboutText, about, problems)) {
        SetAside("save_player_data", save);
        return false;
    }
    _serverPlayerData = ReadOrSetAside("save_player_data", *text);
    if (!_serverPlayerData) return false;
    // The answer to an upload of this device may have been lost on its way, and later ones may never have arrived.
    if (FileStore().GetText(uploadedKey).find(Md5Hex(*text)) != std::string::npos)
        SetLastServerTimestamp(about.Save_Timestamp);
    SetServerSaveTimestamp(about.Save_Timestamp);
    return true;
}

void PlayerDataController::SetServerSaveTimestamp(double timestamp) {
    _serverSaveTimestamp = timestamp;
    LogInfo("## USER_SAVE_DATA - GetUserSaveTimestamp :: {} / {}", timestamp, GetLastServerTimestamp());
}

void PlayerDataController::SetLastServerTimestamp(double timestamp) {
    LogInfo("## USER_SAVE_DATA - SetLastServerTimestamp :: {}", timestamp);
    FileStore().SetDouble(timestampKey, timestamp);
}

double PlayerDataController::GetLastServerTimestamp() const { return FileStore().GetDouble(timestampKey, -1); }

void PlayerDataController::Save() {
    if (UserConfiguration::Instance().dontSave) return;
    LogInfo("保存存档");
    WriteLocally();
}

std::string PlayerDataController::WriteLocally() {
    Stopwatch watch;
    std::string text = GetPlayerDataString();
    FileStore().SetText(localPath, text);
    saveCalled = false;
    ++saves;
    saveMicroseconds += watch.Microseconds();
    return text;
}

std::string PlayerDataController::SaveForUpload() {
    if (!MayWrite()) return GetPlayerDataString();
    std::string text = WriteLocally();
    std::string sent = FileStore().GetText(uploadedKey) + " " + Md5Hex(text);
    FileStore().SetText(uploadedKey, sent.substr(sent.size() - std::min(sent.size(), rememberedUploads * 33)));
    return text;
}

bool PlayerDataController::MayWrite() const {
    auto main = MainController::Instance();
    return main && main->Initialized && !main->StopSave && !UserConfiguration::Instance().dontSave;
}

void PlayerDataController::SaveBeforeLeaving() {
    if (MayWrite()) Save();
}

void PlayerDataController::OnPause(bool paused) {
    if (paused) SaveBeforeLeaving();
}

Routine PlayerDataController::AutoSave() {
    co_await Until([] { return MainController::Instance() && MainController::Instance()->Initialized; });
    while (!MainController::Instance()->StopSave) {
        co_await Until([this] { return saveCalled; });
        SaveBeforeLeaving();
        co_await RealSeconds(GameUIController::IsSafeMode() ? 20 : 8);
    }
}

void PlayerDataController::AppendSave() {
    if (!MayWrite()) return;
    pending = std::min(pending + 1, 60);
    if (pending == 1) life.Start([this] { return RequestSave(); });
}

// Counts down in real time, so that a pause does not hold up the save.
Routine PlayerDataController::RequestSave() {
    for (float steps = 0; pending > 0;) {
        co_await NextFrame{};
        steps += GameClock::Get().RealDelta() * 60 + 0.001f;
        pending -= std::min(pending, static_cast<int>(steps));
        steps -= std::floor(steps);
    }
    SaveBeforeLeaving();
}
}
