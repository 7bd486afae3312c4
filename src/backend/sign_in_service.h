// Interface of the sign-in providers, who tell the game who somebody is. Without a network offline/sign_in_sheet.h
// stands in for all three.
#pragma once
#include "core/mono_singleton.h"
#include "engine/time/task.h"

namespace Orvane {

class SignInService : public MonoSingleton<SignInService> {
public:
    struct Request {
        std::string provider;  // "googlesign", "applesign" or "facebook"
        std::string clientId = {};
        std::vector<std::string> permissions = {};
    };
    struct Answer {
        enum class Outcome { SignedIn, Cancelled, Refused } outcome = Outcome::Cancelled;
        std::string userId = {}, token = {};  // the game server can check the second
        std::string displayName = {}, mail = {};
        int status = 0;  // of a refusal
        std::string message = {};
    };

    virtual Task<Answer> SignIn(Request request) = 0;  // takes as long as the player does
    virtual void SignOut(const std::string& provider) = 0;
    virtual bool Cancel() = 0;  // the back key; false: nobody is signing in
};
}
