// The part of NakamaSessionApi that ties a game account to accounts of sign-in providers.
#include "engine/base/log.h"
#include "engine/stores/data_folder.h"
#include "nakama_session_api.h"

namespace Orvane {

// Holds all that differs between the sign-in providers, so that Link, Unlink and Hijack are
// written once. The three constants have static storage, so a coroutine may keep a pointer to one
// across its waits.
struct NakamaSessionApi::Provider {
    std::string name, linking;  // in log lines
    std::string text;           // on the wire
    // Points to a member and not to a value: it picks the field of whichever AccountRecord is at
    // hand that holds this provider's id.
    std::string AccountRecord::* linkedId;
    // The two procedures called on the server, and the JSON key under which the second one expects
    // the id.
    std::string unlink, hijack, hijackField;

    static const Provider facebook, apple, google;
};

// Filled by position, as are the two below, so a new field in Provider has to be added at the same
// place in each.
const NakamaSessionApi::Provider NakamaSessionApi::Provider::facebook = {
    "Facebook",  "facebook", "facebook", &AccountRecord::facebook_id, "unlink_facebook", "hijack_facebook_link",
    "fb_user_id"};
// The wire name differs from the one in the logs: the server is told "applesign", while log lines
// say "Apple".
const NakamaSessionApi::Provider NakamaSessionApi::Provider::apple = {
    "Apple", "Apple", "applesign", &AccountRecord::apple_id, "unlink_apple", "hijack_apple_link", "apple_id"};
const NakamaSessionApi::Provider NakamaSessionApi::Provider::google = {
    "Google", "Google", "googlesign", &AccountRecord::google_id, "unlink_google", "hijack_google_link", "google_id"};

Task<LinkResult> NakamaSessionApi::LinkFacebook(std::string fbUserId, std::string fbToken) {
    return Link(&Provider::facebook, fbUserId, fbToken);
}

Task<LinkResult> NakamaSessionApi::LinkApple(std::string appleUserId, std::string appleToken) {
    return Link(&Provider::apple, appleUserId, appleToken);
}

Task<LinkResult> NakamaSessionApi::LinkGoogle(std::string googleUserId, std::string googleToken) {
    return Link(&Provider::google, googleUserId, googleToken);
}

Task<bool> NakamaSessionApi::UnlinkFacebook() { return Unlink(&Provider::facebook); }

Task<bool> NakamaSessionApi::UnlinkApple() { return Unlink(&Provider::apple); }

Task<bool> NakamaSessionApi::UnlinkGoogle() { return Unlink(&Provider::google); }

Task<bool> NakamaSessionApi::HijackFacebookLink(std::string fbUserId, std::string fbToken) {
    return Hijack(&Provider::facebook, fbUserId, fbToken);
}

Task<bool> NakamaSessionApi::HijackAppleLink(std::string appleID, std::string appleToken) {
    return Hijack(&Provider::apple, appleID, appleToken);
}

Task<bool> NakamaSessionApi::HijackGoogleLink(std::string googleID, std::string googleToken) {
    return Hijack(&Provider::google, googleID, googleToken);
}

// Brings the account to where this id is linked, removing another id of the same provider first.
// The strings are taken by value because the coroutine still needs them after its waits.
Task<LinkResult> NakamaSessionApi::Link(const Provider* provider, std::string id, std::string token) {
    const std::string& name = provider->name;
    auto log = [&name](const std::string& text) { Log("[Link" + name + "] " + text); };
    if (id.empty()) {
        log(name + " id is null or empty");
        co_return LinkResult::Unknown;
    }
    // The account record tells which id is linked now, so without it neither the shortcut nor the
    // unlinking below can be decided.
    if (!Account) {
        log("Nakama account is not yet fetched");
        co_return LinkResult::NotAuthenticated;
    }
    // Three cases: with "a1" linked, asking for "a1" succeeds without a call to the server, and
    // asking for "b2" unlinks "a1" first. With nothing linked it goes straight on to linking.
    if (std::string linked = *Account.*provider->linkedId; linked == id) {
        log("Nakama account is already linked to this " + name + " ID");
        co_return LinkResult::Success;
    } else if (!linked.empty()) {
        log("This account is linked with a different " + name + " ID. Unlinking first...");
        // If the old id can't be removed the new one is not tried, and the account keeps its link.
        if (!co_await Unlink(provider)) {
            log("Couldn't unlink " + name + " from current account");
            co_return LinkResult::Unknown;
        }
    }
    log("Linking " + provider->linking + " account...");
    try {
        // Thrown so that a missing session ends in the handler below, with the same log line and
        // result as a failed call.
        if (!Session) throw std::runtime_error("no session");
        co_await Client.Link(*Session, provider->text, token);
        log(name + " Account linked successfully");
        co_return LinkResult::Success;
    } catch (const std::exception& error) {
        // Null for errors that are not an ApiError, such as the missing session; those end as
        // Unknown. AlreadyExists alone becomes LinkInUse, so a caller can tell an id taken by
        // another account from other failures.
        auto refused = dynamic_cast<const ApiError*>(&error);
        if (refused && refused->code == ServerCode::AlreadyExists) {
            log(name + " ID is already linked to a different account!");
            co_return LinkResult::LinkInUse;
        }
        LogError("[Link{}] {}", name, error.what());
        co_return LinkResult::Unknown;
    }
}

// Sends no id, since the procedure's name already says which provider is meant.
Task<bool> NakamaSessionApi::Unlink(const Provider* provider) {
    if (!co_await EnsureSession()) co_return false;
    co_return co_await Succeeds(provider->unlink, "", 0, "[Unlink" + provider->name + "] ");
}

// Takes an id over in two steps: the server is asked to run the hijack procedure, and only after
// that succeeds is the id linked here. A failure in the second step gives false although the first
// has been done.
Task<bool> NakamaSessionApi::Hijack(const Provider* provider, std::string id, std::string token) {
    std::string label = "[Hijack" + provider->name + "Link] ";
    if (!co_await EnsureSession()) {
        if (provider == &Provider::google) LogError("{}Authenticate failed.", label);
        co_return false;
    }
    if (id.empty()) co_return false;
    // For Facebook and the id "42" this gives an object with the single key "fb_user_id" and the
    // value "42".
    std::string request = ToJson(std::map<std::string, std::string>{{provider->hijackField, id}});
    if (!co_await Succeeds(provider->hijack, request, 0, label)) co_return false;
    co_return co_await Link(provider, id, token) == LinkResult::Success;
}

Task<bool> NakamaSessionApi::SetAsSecondaryDevice(std::string fbUserId, std::string googleUserId,
                                                  std::string appleUserId, std::string nakamaId) {
    if (!co_await EnsureSession()) co_return false;
    // Filled by position: nakamaId is the last parameter but comes second here, ahead of the
    // provider ids.
    SecondaryDeviceRequest request{DeviceId(), nakamaId, fbUserId, googleUserId, appleUserId};
    co_return co_await Succeeds("set_as_secondary_device", ToJson(request), 0, "[SetAsSecondaryDevice] ");
}

Task<bool> NakamaSessionApi::SetPartnerId(std::string partnerId) {
    // The session is ensured before the id is looked at, so even an empty id can cause a sign-in.
    if (!co_await EnsureSession() || partnerId.empty()) co_return false;
    Log("set partner id=" + partnerId);
    std::string request = ToJson(std::map<std::string, std::string>{{"partner_id", partnerId}});
    // This procedure answers 1 on success, whereas the others called here answer 0.
    co_return co_await Succeeds("set_partner_id", request, 1, "SetPartnerId error: ");
}

Task<bool> NakamaSessionApi::UpdateSocialMap() {
    if (!co_await EnsureSession()) co_return false;
    co_return co_await Succeeds("update_social_map", "", 0, "[UpdateSocialMap] ");
}

// Turns a server call into a yes or no. An exception is logged under the label and gives false,
// while an unexpected status gives false without a log line.
Task<bool> NakamaSessionApi::Succeeds(std::string procedure, std::string request, int success, std::string label) {
    try {
        // The lambda holds its own copy of the request, so it can hand out the same text each time
        // it is called.
        auto answer = co_await Call(procedure, [request] { return request; });
        co_return answer.status_code == success;
    } catch (const std::exception& error) {
        LogError("{}{}", label, error.what());
        co_return false;
    }
}
}
