/*
 * Signs the device in, loads its account and gives the session's token to the command server's
 * side. EnsureSession lets callers share one sign-in; it runs Authenticate, which restores a
 * session or signs in the device and then fetches the account. Session and Account together make
 * up the signed-in state, and Invalidate clears both. Call needs a Session and does not sign in by
 * itself.
 */
#include "nakama_session_api.h"

#include "engine/base/log.h"
#include "engine/scene/prefab.h"
#include "engine/stores/data_folder.h"
#include "network_manager.h"

namespace Orvane {
COMPONENT(NakamaSessionApi)

void NakamaSessionApi::Log(const std::string& msg) { LogInfo("{}", msg); }

// Session alone is not enough: between the sign-in and the account's arrival this is still false.
bool NakamaSessionApi::IsAuthenticated() const {
    return Session && !Session->IsExpired() && !Session->IsRefreshExpired() && Account;
}

// Equal times mean that the account has not been changed since it was made. Without an account the
// answer is false.
bool NakamaSessionApi::IsFirst() const { return Account && Account->user.create_time == Account->user.update_time; }

// Clears the stored tokens along with those in memory, or the next Restore could bring the dropped
// session back.
void NakamaSessionApi::Invalidate() {
    Session.reset();
    Account.reset();
    SettingsStore().Delete(KEY_SESSION_AUTH_TOKEN);
    SettingsStore().Delete(KEY_SESSION_REFRESH_TOKEN);
    if (auto commands = NetworkManager::Instance()) commands->SetToken("");
}

// A run always begins with a sign-in of the device; tokens that are kept serve the later ones.
void NakamaSessionApi::Restore() {
    std::string auth = _sessionInited ? SettingsStore().GetText(KEY_SESSION_AUTH_TOKEN) : "";
    std::string refresh = SettingsStore().GetText(KEY_SESSION_REFRESH_TOKEN);
    if (!auth.empty() && !refresh.empty()) {
        ServerSession kept(auth, refresh);
        if (!kept.IsExpired() && !kept.IsRefreshExpired()) {
            Log("Session restored");
            Session = kept;
        }
    }
    // A session that ran out in memory is dropped too, so that Authenticate sees none and signs
    // the device in.
    if (Session && (Session->IsExpired() || Session->IsRefreshExpired())) Session.reset();
}

Task<bool> NakamaSessionApi::SignInDevice() {
    Log(fmt::format("Device will authenticate to host={}, Timeout={}", Client.Address(), Client.timeout));
    try {
        Session = co_await Client.AuthenticateDevice(DeviceId());
    } catch (const std::exception& error) {
        // Null when the failure was no refusal by the server, for example when no answer came.
        auto refused = dynamic_cast<const ApiError*>(&error);
        if (refused && refused->code == ServerCode::PermissionDenied) LogError("Authenticate error: {}", error.what());
        Log(std::string("Authenticate error: ") + error.what());
        Invalidate();
        co_return false;
    }
    _sessionInited = true;
    SettingsStore().SetText(KEY_SESSION_AUTH_TOKEN, Session->authToken);
    SettingsStore().SetText(KEY_SESSION_REFRESH_TOKEN, Session->refreshToken);
    Log("New session userId=" + Session->userId);
    co_return true;
}

Task<bool> NakamaSessionApi::Authenticate(bool mayRenew) {
    Restore();
    if (!Session && !co_await SignInDevice()) co_return false;
    // Set after the device's sign-in, so that one does not use these values on the first run; they
    // stay in the client for later requests such as Call.
    Client.retries = {.baseDelay = 0.001, .most = 5, .listener = [](int number) {
                          LogWarning("[GetAccountAsync] retry {}", number);
                      }};
    try {
        if (!Session) throw std::runtime_error("the session has ended meanwhile");
        // A copy, since Session can be reset while the account is awaited.
        ServerSession session = *Session;
        AccountRecord account = co_await Client.GetAccount(session);
        // The id decides whose save is played and written over.
        if (account.user.id.empty() || account.user.id != session.userId)
            throw std::runtime_error("the account is not the session's");

        Account = std::move(account);
        Log("Account: " + Account->user.id);
        // The command server asks for it too: a player's id alone proves nothing.
        if (auto commands = NetworkManager::Instance()) commands->SetToken(session.authToken);
        OnAuthenticate.Raise(Ref(this));
    } catch (const ApiError& error) {
        bool isUnknown = error.code == ServerCode::NotFound || error.code == ServerCode::Unauthenticated;
        Log(isUnknown ? "Account not found or invalid token. Invalidate session and reauthenticate"
                      : std::string("Authenticate ApiResponseException: ") + error.what());
        Invalidate();
        if (isUnknown && mayRenew) Authenticate(/*mayRenew=*/false);
    } catch (const std::exception& error) {
        Log(std::string("Authenticate Exception: ") + error.what());
        Invalidate();
    }
    co_return IsAuthenticated();
}

Task<bool> NakamaSessionApi::EnsureSession() {
    // The copy keeps the signal alive for this waiter after the caller that signs in has cleared
    // _signedIn.
    if (auto underWay = _signedIn) {
        co_await *underWay;
    } else if (!IsAuthenticated()) {
        _signedIn = std::make_shared<Signal>();
        co_await Authenticate();
        // _signedIn is emptied before the signal is raised, so a woken caller that asks again does
        // not wait for a finished sign-in.
        std::exchange(_signedIn, nullptr)->Raise();
    }
    co_return IsAuthenticated();
}

UserMetadata NakamaSessionApi::GetUserMetadata(const std::string& metaData) {
    UserMetadata metadata;
    JsonProblems problems;
    if (!FromJson(metaData, metadata, problems) || !problems.empty()) {
        LogError("[GetUserMetadata] {}", problems.empty() ? "no JSON" : problems[0] + " does not fit");
        // One field that does not fit discards the whole record: the caller gets the defaults, not
        // a half-filled one.
        return {};
    }
    return metadata;
}

Task<RpcResponse> NakamaSessionApi::Call(std::string procedure, std::function<std::string()> pack) {
    if (!Session) throw std::runtime_error("no session");
    co_return co_await Client.Rpc(*Session, std::move(procedure), std::move(pack));
}
}
