// Sign-in adapters: each provider's sign-in in one shape. They give nothing when it fails or the player gives up.
#pragma once
#include <optional>
#include <string>

#include "engine/time/task.h"

namespace Orvane {

struct ProviderIdentity {
    std::string provider;  // the Type of its adapter
    std::string id, token;
};

struct GoogleLogin {
    static constexpr const char* Type = "googlesign";
    static Task<std::optional<ProviderIdentity>> OnSignIn();
};

struct AppleLogin {
    static constexpr const char* Type = "applesign";
    static Task<std::optional<ProviderIdentity>> SignInWithApple();
};

struct FacebookLogin {
    static constexpr const char* Type = "facebook";
    static Task<std::optional<ProviderIdentity>> OnClickFacebookLogin();
};
}
