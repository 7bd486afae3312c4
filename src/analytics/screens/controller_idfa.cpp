/*
 * Decides whether advertisers may track this player and shows the dialog that leads to the
 * system's settings. ReqCheckGameServer keeps the server's answer in resIdfa, and ShowIDFA reads
 * it: where a prompt is demanded and wanted it stores the callback and runs Action, otherwise it
 * answers true at once. ShowDialog loads its own texts before it shows the node, so the labels are
 * filled when it appears.
 */
#include "controller_idfa.h"

#include "analytics/outside_services.h"
#include "backend/environment.h"
#include "core/user_configuration.h"
#include "engine/base/files.h"
#include "engine/net/http_client.h"

namespace Orvane {
COMPONENT(ControllerIDFA)

namespace {
TrackingConsentService& Platform() { return OutsideServices::Get().trackingConsent; }
}

void ControllerIDFA::OnCreated() {
    MonoSingleton::OnCreated();
    // The base call can leave this component no longer alive, and then no handlers may be bound to
    // its buttons.
    if (!IsAlive()) return;

    isIos14 = Platform().DemandsConsent();
    buttonGoSetting->OnClick([] { Platform().OpenSettings("NOTIFICATIONS_ID"); });
    buttonCancel->OnClick([this] { dialog->SetActive(false); });
}

void ControllerIDFA::ShowIDFA(std::function<void(bool)> callBackResult) {
    auto prompt = Instance();
    // IsIos14 is false without an instance, so prompt is not touched when it is null. An answer
    // that has not arrived, or one with status 0, takes the other branch, and the caller hears
    // true.
    if (IsIos14() && prompt->resIdfa && prompt->resIdfa->status != 0) {
        prompt->OnCallBackResult = std::move(callBackResult);
        prompt->Action();
    } else if (callBackResult) {
        callBackResult(true);
    }
}

void ControllerIDFA::Action() {
    constexpr int conversionValue = 3;
    // Consent already given needs no registration, so the stored callback is answered right here.
    if (Platform().AuthorizationStatus() == TrackingConsentService::Status::Authorized) return SendCallBack(true);

    Platform().RegisterForAttribution();
    Platform().UpdateConversionValue(conversionValue);
}

void ControllerIDFA::SendCallBack(bool rst) {
    if (OnCallBackResult) OnCallBackResult(rst);
}

Task<> ControllerIDFA::ReqCheckGameServer() {
    // The old answer goes before the request leaves. While it is under way, or after an unreadable
    // reply, ShowIDFA finds nothing and lets its caller go on.
    resIdfa.reset();
    HttpRequest request{.url = Environment::Get().commonServerUrl + "/common/ios_idfa_status",
                        .method = "POST",
                        .headers = {"Content-Type: application/x-www-form-urlencoded"},
                        .body = fmt::format("studio_id={}&app_key={}", stuidoID, projectID)};
    HttpAnswer answer = co_await HttpClient::Get().Send(std::move(request));

    // Read into a local first, so that a reply that fails halfway never reaches resIdfa.
    ResIDFA read;
    JsonProblems problems;
    if (!FromJson(answer.body, read, problems)) co_return;

    resIdfa = read;
    if (read.status == 1) Action();
}

Task<> ControllerIDFA::FacebookTracking(bool result) {
    // The tracking choice is held back until the social service is initialized, however long that
    // takes.
    co_await Until([] { return OutsideServices::Get().social.IsInitialized(); });
    OutsideServices::Get().social.SetAdvertiserTracking(result);
}

void ControllerIDFA::ShowDialog() {
    auto prompt = Instance();
    if (!prompt) return;

    prompt->ImportLocalizedJson();
    prompt->RefreshTextUI();
    prompt->dialog->SetActive(true);
}

void ControllerIDFA::ImportLocalizedJson() {
    LocalizedList list;
    JsonProblems problems;
    FromJson(ReadFile(SOURCE_FOLDER "/assets/IDFALocalized.json"), list, problems);

    // emplace keeps the row already there, so showing the dialog again changes nothing and the
    // first of two equal IndexNames wins.
    for (const Localized& row : list.localizedTemp) localizedDic.emplace(row.IndexName, row);
}

void ControllerIDFA::RefreshTextUI() {
    txtTitle->Set(GetIdfaLocalText("txtTitle"));
    txtDesc->Set(GetIdfaLocalText("txtDesc"));
    buttonGoSetting->_label->Set(GetIdfaLocalText("txtGoSetting"));
    buttonCancel->_label->Set(GetIdfaLocalText("txtCancel"));
}

std::string ControllerIDFA::GetIdfaLocalText(const std::string& key) const {
    auto found = localizedDic.find(key);
    // A missing row shows its key, such as "txtTitle", rather than an empty label.
    if (found == localizedDic.end()) return key;

    const Localized& row = found->second;
    switch (Known(UserConfiguration::Language()).column) {
        case TextColumn::cn_s:
            return row.CN_S;
        case TextColumn::cn_t:
            return row.CN_T;
        case TextColumn::de:
            return row.DE;
        case TextColumn::jp:
            return row.JP;
        case TextColumn::kr:
            return row.KR;
        // A language whose column has no case above gets the US text.
        default:
            return row.US;
    }
}
}
