// The consent prompt for tracking by advertisers. Only some phones demand one: anywhere else it is inert, and whoever
// asks may go on at once.
#pragma once
#include <map>

#include "core/languages.h"
#include "core/mono_singleton.h"
#include "engine/ui/button.h"

namespace Orvane {

class ControllerIDFA : public MonoSingleton<ControllerIDFA> {
public:
    static void ShowIDFA(std::function<void(bool)> callBackResult);  // true: the caller may track
    static void ShowDialog();                                        // which leads to the system's settings
    static bool IsIos14() { return Instance() && Instance()->isIos14; }

    Task<> ReqCheckGameServer();  // whether the prompt is wanted for this game
    Task<> FacebookTracking(bool result);

protected:
    void OnCreated() override;

private:
    struct ResIDFA {
        int id = 0;
        std::string app_name;
        int status = 0;  // 1: the prompt is wanted
        FIELDS(id, app_name, status)
    };

    // Its own texts, for it may be shown before the game has any.
    struct Localized {
        std::string IndexName, US, KR, CN_T, CN_S, JP, RU, DE, VN;
        FIELDS(IndexName, US, KR, CN_T, CN_S, JP, RU, DE, VN)
    };

    struct LocalizedList {
        std::vector<Localized> localizedTemp;
        FIELDS(localizedTemp)
    };

    void Action();
    void SendCallBack(bool rst);
    void ImportLocalizedJson();
    void RefreshTextUI();
    std::string GetIdfaLocalText(const std::string& key) const;

    std::function<void(bool)> OnCallBackResult;
    std::map<std::string, Localized> localizedDic;
    std::optional<ResIDFA> resIdfa;
    bool isIos14 = false;

    std::string stuidoID, projectID;
    Ref<Node> dialog;
    Ref<Button> buttonGoSetting, buttonCancel;
    Ref<Text> txtTitle, txtDesc;
    FIELDS(stuidoID, projectID, dialog, buttonGoSetting, buttonCancel, txtTitle, txtDesc)
};
}
