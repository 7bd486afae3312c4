#include "logins.h"

#include "analytics/crashlytics_helper.h"
#include "analytics/outside_services.h"
#include "backend/environment.h"
#include "backend/game_configuration.h"
#include "backend/sign_in_service.h"
#include "core/user_configuration.h"
#include "data/save/player_data_controller.h"
#include "engine/base/enum_names.h"
#include "engine/base/log.h"
#include "engine/stores/data_folder.h"

namespace Orvane {
namespace {
using Outcome = SignInService::Answer::Outcome;

void ReportSignInCrash(std::string error) {
    CrashlyticsHelper::CacheTask([error] {
        CrashReportService& reports = OutsideServices::Get().crashReports;
        reports.SetUserId(DeviceId());
        reports.Log(fmt::format("platform : {0}\n build_version : {1}\nlanguage : {2}", "android",
                                AppSettings::buildNumber, NameOf(UserConfiguration::Language())));
        reports.Report(error);
    });
}
}

Task<std::optional<ProviderIdentity>> GoogleLogin::OnSignIn() {
    LogInfo("[谷歌登录] OnSignIn");
    try {
        auto user =
            co_await SignInService::Instance()->SignIn({.provider = Type, .clientId = Environment::Get().webClientId});

        switch (user.outcome) {
            case Outcome::SignedIn:
                PlayerDataController::Instance()->tempMail = user.mail;
                LogInfo("Welcome: {}!", user.displayName);
                co_return ProviderIdentity{Type, user.userId, user.token};
            case Outcome::Cancelled:
                LogInfo("Canceled");
                break;
            case Outcome::Refused:
                LogError("[谷歌登录] 错误 - 状态: {0}, 信息: {1}", user.status, user.message);
                break;
        }
    } catch (const std::exception& error) {
        LogError("谷歌登录] 未知错误: {0}", error.what());
    }
    co_return std::nullopt;
}

Task<std::optional<ProviderIdentity>> AppleLogin::SignInWithApple() {
    try {
        auto credential =
            co_await SignInService::Instance()->SignIn({.provider = Type, .permissions = {"name", "email"}});
        if (credential.outcome == Outcome::SignedIn)
            co_return ProviderIdentity{Type, credential.userId, credential.token};

        LogWarning("Sign in with Apple failed {} {}", NameOf(credential.outcome), credential.message);
    } catch (const std::exception& error) {
        LogWarning("Sign in with Apple failed {}", error.what());
    }
    co_return std::nullopt;
}

Task<std::optional<ProviderIdentity>> FacebookLogin::OnClickFacebookLogin() {
    try {
        // So that the player picks the account anew.
        SignInService::Instance()->SignOut(Type);
        auto access = co_await SignInService::Instance()->SignIn({.provider = Type, .permissions = {"public_profile"}});

        switch (access.outcome) {
            case Outcome::SignedIn:
                LogInfo("[FB登录] aToken.UserId : {}", access.userId);
                co_return ProviderIdentity{Type, access.userId, access.token};
            case Outcome::Cancelled:
                LogInfo("[FB登录] 失败");
                break;
            case Outcome::Refused:
                LogError("[FB登录] 错误 {}", access.message);
                break;
        }
    } catch (const std::exception& error) {
        ReportSignInCrash(error.what());
    }
    co_return std::nullopt;
}
}
