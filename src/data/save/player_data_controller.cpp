#include "player_data_controller.h"

#include "backend/game_configuration.h"
#include "backend/game_protocol.h"
#include "core/gzip_util.h"
#include "core/main_controller.h"
#include "core/user_configuration.h"
#include "engine/base/enum_names.h"
#include "engine/base/log.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"
#include "engine/time/game_clock.h"
#include "engine/time/stopwatch.h"
#include "local_save.h"
#include "progress.h"
#include "save_state.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(PlayerDataController)

namespace {
constexpr const char* damagedServerCopy = "save_player_data_damaged";
constexpr const char* replacedServerCopy = "save_player_data_replaced";

SaveText ReadAndLog(std::string_view what, const std::string& text) {
    SaveText save = ReadSave(text);
    for (auto& path : save.problems) LogError("{}: {} does not fit", what, path);
    return save;
}

// A text that was found whole is not read again.
SaveState StateOf(const std::string& text, bool isWhole) {
    if (isWhole) return SaveState::Whole;
    return std::min(StateOf(ReadSave(GzipUtil::Decompress(text).value_or(""))), SaveState::Damaged);
}

// 0 when the metadata cannot be read: the save beside it counts all the same.
int TimestampOf(const std::string& metadata) {
    UserMetadata about;
    JsonProblems problems;
    FromJson(GzipUtil::Decompress(metadata).value_or(""), about, problems);
    return about.Save_Timestamp;
}

bool HoldsAllOf(const PlayerData& one, const PlayerData& other) {
    return AreOfOneGame(one, other) && Progress::Of(one).Holds(Progress::Of(other)) && BoughtOnlyIn(other, one).empty();
}

// Of two copies without a time stamp of the server, the local one only counts when it has more of everything.
bool HasMore(const PlayerData& local, const PlayerData& server) {
    return local.gamePlayData.playtime > server.gamePlayData.playtime &&
           local.profile.payCount >= server.profile.payCount && local.monsterKillCnt >= server.monsterKillCnt;
}
}

bool PlayerDataController::Load(eDataPath dataPath) {
    LogInfo("Load :: {}", NameOf(dataPath));
    setAside.clear();
    if (_serverPlayerData && !_isServerCopyWhole) setAside.push_back(SetAsideReason::ServerDamaged);

    if (dataPath == eDataPath::SERVER) {
        if (_serverPlayerData) LoadServerCopy();
        return _serverPlayerData != nullptr;
    }

    SaveText local;
    bool isLocalWhole = true;
    if (LocalDataExist()) {
        local = ReadAndLog(localPath, LocalSave::Text());
        if (!local.player) LogError("failed TryDeserializePlayerData");
        isLocalWhole = local.problems.empty() && LocalSave::IsIntact();
    }
    if (!isLocalWhole) {
        LocalSave::SetAside(LocalSave::damagedCopy, LocalSave::Text());
        setAside.push_back(SetAsideReason::LocalDamaged);
    }

    if (local.player && _serverPlayerData)
        ChooseBetweenCopies(local.player, isLocalWhole);
    else if (local.player)
        _playerData = local.player;
    else if (_serverPlayerData)
        LoadServerCopy();
    else
        CreateNewPlayerData();
    return true;
}

void PlayerDataController::LoadServerCopy() {
    _playerData = _serverPlayerData;
    _replacesLocalCopy = true;
}

void PlayerDataController::ChooseBetweenCopies(std::shared_ptr<PlayerData> local, bool isLocalWhole) {
    const PlayerData& server = *_serverPlayerData;
    double last = GetLastServerTimestamp();
    LogInfo("## USER_SAVE_DATA - TIMESTAMP DIFF :: {} / {}", _serverSaveTimestamp, last);
    bool neverUploaded = last < 0 && _serverSaveTimestamp <= 0;
    bool takesLocal = neverUploaded ? HasMore(*local, server) : _serverSaveTimestamp <= last;

    // A damaged copy loses against a whole one. That of a newer build may only look damaged to this one.
    bool hasNewerBuild = std::max(local->lastVersion, server.lastVersion) > AppSettings::buildNumber;
    SaveState localState = StateOf(LocalSave::Text(), isLocalWhole);
    SaveState serverState = StateOf(_serverText, _isServerCopyWhole);
    if (localState != serverState && !(hasNewerBuild && LocalSave::IsIntact())) takesLocal = localState > serverState;
    LogInfo("## USER_SAVE_DATA - LOAD DATA - {}", neverUploaded ? "LOCAL - 1" : takesLocal ? "LOCAL - 2" : "SERVER");

    // What is damaged lies aside already.
    if (takesLocal && _isServerCopyWhole && !HoldsAllOf(*local, server)) {
        LocalSave::SetAside(replacedServerCopy, _serverText);
        setAside.push_back(SetAsideReason::ServerHadMore);
    }
    bool serverHasAll = HoldsAllOf(server, *local);
    if (!takesLocal && isLocalWhole && !serverHasAll) {
        LocalSave::SetAside(LocalSave::replacedCopy, LocalSave::Text());
        setAside.push_back(SetAsideReason::LocalHadMore);
    }
    // Of those that had nothing of their own, as on a player's second device, the last one is enough.
    if (!takesLocal && isLocalWhole && serverHasAll) FileStore().SetText(LocalSave::replacedCopy, LocalSave::Text());

    if (!takesLocal) return LoadServerCopy();

    _playerData = std::move(local);
    if (_serverSaveTimestamp > 0) SetLastServerTimestamp(_serverSaveTimestamp);  // which may be a damaged, newer one's
}

bool PlayerDataController::LocalDataExist() const { return !LocalSave::Text().empty(); }

bool PlayerDataController::TakeServerSave(const std::string& save, const std::string& metadata) {
    _serverPlayerData = nullptr;
    int timestamp = TimestampOf(metadata);
    if (save.empty()) return timestamp <= 0;  // with a time stamp there was one, and it has not come

    std::string text = GzipUtil::Decompress(save).value_or("");
    SaveText read = ReadAndLog("save_player_data", text);
    if (!read.problems.empty()) LocalSave::SetAside(damagedServerCopy, save);
    if (!read.player) return false;

    _serverPlayerData = read.player;
    _serverText = save;
    _isServerCopyWhole = read.problems.empty();

    // The answer to an upload of this device may have been lost on its way, and later ones may never have arrived.
    if (LocalSave::WasUploaded(text)) SetLastServerTimestamp(timestamp);
    SetServerSaveTimestamp(timestamp);
    return true;
}

void PlayerDataController::SetServerPlayerData(std::shared_ptr<PlayerData> data) {
    _serverText = data ? WriteSave(*data) : "";
    _isServerCopyWhole = true;
    _serverPlayerData = std::move(data);
}

void PlayerDataController::SetServerSaveTimestamp(double timestamp) {
    _serverSaveTimestamp = timestamp;
    LogInfo("## USER_SAVE_DATA - GetUserSaveTimestamp :: {} / {}", timestamp, GetLastServerTimestamp());
}

void PlayerDataController::SetLastServerTimestamp(double timestamp) {
    LogInfo("## USER_SAVE_DATA - SetLastServerTimestamp :: {}", timestamp);
    LocalSave::SetLastServerTimestamp(timestamp);
}

double PlayerDataController::GetLastServerTimestamp() const { return LocalSave::LastServerTimestamp(); }

void PlayerDataController::Save() {
    if (UserConfiguration::Instance().dontSave) return;
    LogInfo("保存存档");
    WriteLocally();
}

std::string PlayerDataController::WriteLocally() {
    Stopwatch watch;
    if (MayWrite()) _playerData->KeepDots();  // before the start is through, none is lit
    std::string text = GetPlayerDataString();
    // From now on this copy is the server's, played further: it wins even if no upload gets through.
    if (std::exchange(_replacesLocalCopy, false)) SetLastServerTimestamp(_serverSaveTimestamp);
    LocalSave::Write(text, UID);
    FileStore().SetText(LocalSave::stepsToCome, stepsToCome);

    saveCalled = false;
    ++saves;
    saveMicroseconds += watch.Microseconds();
    return text;
}

std::string PlayerDataController::SaveForUpload() {
    if (!MayWrite()) return "";

    std::string text = WriteLocally();
    LocalSave::RememberUpload(text);
    return text;
}

bool PlayerDataController::MayWrite() const {
    auto main = MainController::Instance();
    return main && main->Initialized && !main->StopSave && !UserConfiguration::Instance().dontSave;
}

void PlayerDataController::SaveIfAllowed() {
    if (MayWrite()) Save();
}

void PlayerDataController::OnPause(bool paused) {
    if (paused) SaveIfAllowed();
}

Routine PlayerDataController::AutoSave() {
    co_await Until([] { return MainController::Instance() && MainController::Instance()->Initialized; });
    while (!MainController::Instance()->StopSave) {
        co_await Until([this] { return saveCalled; });
        SaveIfAllowed();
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
    SaveIfAllowed();
}
}
