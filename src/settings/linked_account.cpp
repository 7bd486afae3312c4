#include "linked_account.h"

#include "analytics/game_event_manager.h"
#include "backend/crypto_util.h"
#include "backend/nakama_session_api.h"
#include "backend/nakama_storage_api.h"
#include "core/gzip_util.h"
#include "core/main_controller.h"
#include "data/save/local_save.h"
#include "data/save/player_data_controller.h"
#include "data/save/save_document.h"
#include "engine/base/log.h"
#include "engine/stores/data_folder.h"

namespace Orvane::LinkedAccount {
namespace {
constexpr const char* platformKey = "last_auth_platform";
constexpr const char* idKey = "last_auth_id";

struct KnownProvider {
    std::string_view type;
    std::string AccountRecord::* linkedId;
    Task<std::optional<ProviderIdentity>> (*signIn)();
    Task<bool> (NakamaSessionApi::*hijack)(std::string id, std::string token);
    Task<bool> (NakamaSessionApi::*unlink)();
};

constexpr KnownProvider providers[] = {
    {GoogleLogin::Type, &AccountRecord::google_id, GoogleLogin::OnSignIn, &NakamaSessionApi::HijackGoogleLink,
     &NakamaSessionApi::UnlinkGoogle},
    {AppleLogin::Type, &AccountRecord::apple_id, AppleLogin::SignInWithApple, &NakamaSessionApi::HijackAppleLink,
     &NakamaSessionApi::UnlinkApple},
    {FacebookLogin::Type, &AccountRecord::facebook_id, FacebookLogin::OnClickFacebookLogin,
     &NakamaSessionApi::HijackFacebookLink, &NakamaSessionApi::UnlinkFacebook},
};

const KnownProvider* FindProvider(std::string_view type) {
    auto found = std::ranges::find(providers, type, &KnownProvider::type);
    return found == std::end(providers) ? nullptr : found;
}

NakamaSessionApi& Session() { return *NakamaSessionApi::Instance(); }

void Remember(const ProviderIdentity& identity) {
    FileStore().SetText(platformKey, identity.provider);
    FileStore().SetText(idKey, identity.id);
}

// Only looks: the save is another account's, so nothing of it is stored here.
Owner ParseSaveData(SaveTexts texts) {
    auto save = ReadSave(GzipUtil::Decompress(texts["save_player_data"]).value_or("")).player;
    LogInfo("[OnHandleCachingLogin] ParseSaveData {0}", save != nullptr);
    if (!save) return {};

    auto about = NakamaSessionApi::GetUserMetadata(GzipUtil::Decompress(texts["save_metadata"]).value_or(""));
    return {.hasSave = true, .nickname = about.Nick_Name, .level = about.Level};
}
}

// The sign may lead to another game since. While the server is out of reach, what this device remembers counts.
bool IsSignedIn() {
    if (Provider().empty() || FileStore().GetText(idKey).empty()) return false;

    const auto& account = Session().Account;
    const KnownProvider* known = FindProvider(Provider());
    return !account || !known || !(*account.*known->linkedId).empty();
}

Task<> AskAgain() { co_await Session().Authenticate(); }

std::string Provider() { return FileStore().GetText(platformKey); }

bool LeadsBackHere() {
    const auto& account = Session().Account;
    return account && !(account->google_id + account->apple_id + account->facebook_id).empty();
}

Task<std::optional<ProviderIdentity>> SignIn(std::string provider) {
    const KnownProvider* known = FindProvider(provider);
    if (!known) co_return std::nullopt;

    auto identity = co_await known->signIn();
    LogInfo("[LoginCallBack] {} {} {}", identity.has_value(), provider, identity ? identity->id : "");
    co_return identity;
}

Task<std::optional<Owner>> FindOwner(ProviderIdentity identity) {
    // Anew: another device may have taken this game's link since.
    if (!co_await Session().Authenticate()) co_return std::nullopt;

    auto texts = co_await NakamaStorageApi::Instance()->SyncDataWithAuth(identity.id, identity.provider, identity.token,
                                                                         {"save_metadata", "save_player_data"});
    LogInfo("[OnHandleCachingLogin] res: {0}", texts.has_value());
    if (!texts) co_return std::nullopt;

    co_return ParseSaveData(std::move(*texts));
}

Task<bool> HijackLink(ProviderIdentity identity) {
    const KnownProvider* known = FindProvider(identity.provider);
    if (!known) {
        LogError("[HijackLink] unknown {}", identity.provider);
        co_return false;
    }

    bool isLinked = co_await (Session().*known->hijack)(identity.id, identity.token);
    LogInfo("[HijackLink] result {0}", isLinked);
    if (!isLinked) co_return false;

    Remember(identity);
    co_await AskAgain();
    co_return true;
}

Task<bool> UnlinkPlatform() {
    const KnownProvider* known = FindProvider(Provider());
    if (known && !co_await (Session().*known->unlink)()) co_return false;

    FileStore().Delete(platformKey);
    FileStore().Delete(idKey);

    Session().Invalidate();
    co_await Session().Authenticate();
    co_return true;
}

Task<bool> SetAsSecondaryDevice(ProviderIdentity identity) {
    if (!FindProvider(identity.provider)) {
        LogError("[SetAsSecondaryDevice] unknow platform {}", identity.provider);
        co_return false;
    }

    auto idAt = [&](const char* provider) { return identity.provider == provider ? identity.id : ""; };
    if (!co_await Session().SetAsSecondaryDevice(idAt(FacebookLogin::Type), idAt(GoogleLogin::Type),
                                                 idAt(AppleLogin::Type), /*nakamaId=*/""))
        co_return false;

    Remember(identity);
    GameEventManager::LinkedPlatformPaste();
    co_return true;
}

void QuitForOtherAccount() {
    LogInfo("SetAsSecondaryDevice success and will quit.");
    Session().Invalidate();
    for (const char* key : {"save_timestamp", "save_metadata", "save_player_data"}) FileStore().Delete(key);
    MainController::QuitGame();
}

void MakeWayForSyncedSave() {
    auto player = PlayerDataController::Instance();
    if (player->MayWrite()) LocalSave::SetAside("orvane_player_data_before_sync", player->GetPlayerDataString());
    MainController::Instance()->StopSave = true;

    FileStore().Delete(LocalSave::stepsToCome);
    SettingsStore().DeleteAll();
    SettingsStore().SetText("sync_completed", CryptoUtil::EncryptAes128ToBase64("uid_" + player->UID).value_or(""));
}
}
