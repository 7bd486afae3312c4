// Holds the one session that the game has with the game server: signs this device in, reads its account, and links it
// to accounts of sign-in providers. No operation throws for a failure of server or network; each answers and logs it.
#pragma once
#include <optional>

#include "core/mono_singleton.h"
#include "game_client.h"

namespace Orvane {

enum class LinkResult { NotAuthenticated, NotConnected, LinkInUse, Success, Unknown };

class NakamaSessionApi : public MonoSingleton<NakamaSessionApi> {
public:
    using UserMetadata = Orvane::UserMetadata;
    using NakamaResponse = RpcResponse;
    using LinkResult = Orvane::LinkResult;
    static constexpr const char* KEY_SESSION_AUTH_TOKEN = "__nakama_session_auth_token";
    static constexpr const char* KEY_SESSION_REFRESH_TOKEN = "__nakama_session_refresh_token";

    GameClient Client{EnvironmentData::ProductionEnv()};
    std::optional<ServerSession> Session;
    std::optional<AccountRecord> Account;
    Event<Ref<NakamaSessionApi>> OnAuthenticate;

    Task<bool> Authenticate() { return Authenticate(/*mayRenew=*/true); }
    Task<bool> EnsureSession();  // signs in when there is no valid session, once for all who ask meanwhile
    bool IsAuthenticated() const;
    void Invalidate();
    bool IsFirst() const;  // the account was made by this very sign-in
    // With the current session; fails without one.
    Task<RpcResponse> Call(std::string procedure, std::function<std::string()> pack);

    static UserMetadata GetUserMetadata(const std::string& metaData);  // empty when it cannot be read
    static void Log(const std::string& msg);

    Task<LinkResult> LinkFacebook(std::string fbUserId, std::string fbToken);
    Task<LinkResult> LinkApple(std::string appleUserId, std::string appleToken);
    Task<LinkResult> LinkGoogle(std::string googleUserId, std::string googleToken);
    Task<bool> UnlinkFacebook();
    Task<bool> UnlinkApple();
    Task<bool> UnlinkGoogle();
    // The provider account may belong to another game account: it is set free there, then linked here.
    Task<bool> HijackFacebookLink(std::string fbUserId, std::string fbToken);
    Task<bool> HijackAppleLink(std::string appleID, std::string appleToken);
    Task<bool> HijackGoogleLink(std::string googleID, std::string googleToken);
    // From the next sign-in on this device has the account that owns the given identity.
    Task<bool> SetAsSecondaryDevice(std::string fbUserId, std::string googleUserId, std::string appleUserId,
                                    std::string nakamaId);
    Task<bool> SetPartnerId(std::string partnerId);
    Task<bool> UpdateSocialMap();

private:
    struct Provider;
    Task<bool> Authenticate(bool mayRenew);
    void Restore();
    Task<bool> SignInDevice();

    Task<LinkResult> Link(const Provider* provider, std::string id, std::string token);
    Task<bool> Unlink(const Provider* provider);
    Task<bool> Hijack(const Provider* provider, std::string id, std::string token);
    // Whether the procedure answers `success`. What fails is logged behind `label`.
    Task<bool> Succeeds(std::string procedure, std::string request, int success, std::string label);

    bool _sessionInited = false;        // this device has signed in since the game began
    std::shared_ptr<Signal> _signedIn;  // while EnsureSession signs in
    FIELDS()
};
}
