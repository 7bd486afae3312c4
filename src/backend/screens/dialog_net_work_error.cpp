#include "dialog_net_work_error.h"

#include <cstring>

#include "backend/irv_manager.h"
#include "backend/network_manager.h"
#include "core/user_configuration.h"

namespace Orvane {
COMPONENT(DialogNetWorkError)

namespace {
// These come before the game has any texts of its own.
struct ErrorTexts {
    const char *title, *description, *button;
};

enum { English, TraditionalChinese, SimplifiedChinese };

constexpr ErrorTexts dataTexts[] = {
    {"Data Loading Error", "Data could not be loaded. Please login again.\n<color=red><size=28>error: ", "Retry"},
    {"數據加載錯誤", "無法加載數據。請重新登錄。\n<color=red><size=28>error: ", "重试"},
    {"数据加载错误", "无法正常加载数据. 请重新连接.\n<color=red><size=28>error: ", "重试"}};
constexpr ErrorTexts networkTexts[] = {
    {"Network Error",
     "Please enter the game again after checking your network. \n<color=red><size=28>error: ", "Retry"},
    {"網絡錯誤", "請檢查您的網絡後重新進入遊戲。\n<color=red><size=28>error: ", "重试"},
    {"网络错误", "检查您的网络连接, 请重新连接.\n<color=red><size=28>error: ", "重试"}};
constexpr ErrorTexts diskTexts[] = {
    {"Disk Full",
     "There is no room left for your progress. Please make some, then try again.\n<color=red><size=28>error: ",
     "Retry"},
    {"磁碟已滿", "沒有空間保存您的進度。請騰出空間後再試一次。\n<color=red><size=28>error: ", "重試"},
    {"磁盘已满", "没有空间保存您的进度。请腾出空间后重试。\n<color=red><size=28>error: ", "重试"}};
constexpr ErrorTexts startTexts[] = {
    {"Start Error", "The game could not be started.\n<color=red><size=28>error: ", "Quit"},
    {"啟動錯誤", "遊戲無法啟動。\n<color=red><size=28>error: ", "退出"},
    {"启动错误", "游戏无法启动。\n<color=red><size=28>error: ", "退出"}};
constexpr const char* delayTexts[] = {"The server takes its time ...", "伺服器回應較慢，請稍候……",
                                      "服务器响应较慢，请稍候……"};

int LanguageRow() {
    auto language = UserConfiguration::Language();
    return language == SystemLanguage::ChineseTraditional  ? TraditionalChinese
           : language == SystemLanguage::ChineseSimplified ? SimplifiedChinese
                                                           : English;
}
}

void DialogNetWorkError::OnStarted() {
    for (auto& button : _retry) button->OnClick([this] { Quit(); });
}

void DialogNetWorkError::Show(NetworkProblem problem, const std::string& errorMsg, std::function<void()> callback) {
    auto panel = Instance();
    if (!panel) return;

    panel->_problem = problem;
    panel->_callback = std::move(callback);

    bool isOffline = problem == NetworkProblem::Offline;
    panel->_offline->SetActive(isOffline);
    panel->_error->SetActive(!isOffline);
    if (!isOffline)
        panel->Write(errorMsg.empty() ? std::string(NameOf(IRVManager::Instance()->CurrentNetStatus())) : errorMsg);
    panel->_root->SetActive(true);
}

void DialogNetWorkError::SetDiskRefusing(bool isRefusing) {
    if (std::exchange(_isDiskRefusing, isRefusing) == isRefusing || !IsActive()) return;

    if (_problem == NetworkProblem::RequestFailed) Write(_message);
}

std::string DialogNetWorkError::DelayText() { return delayTexts[LanguageRow()]; }

void DialogNetWorkError::Write(std::string error) {
    _message = error;
    // The server inside the program needs the disk too.
    bool isDiskFull = _problem == NetworkProblem::RequestFailed && _isDiskRefusing;
    if (isDiskFull) error = std::strerror(ENOSPC);

    int row = LanguageRow();
    const ErrorTexts& texts = _problem == NetworkProblem::StartFailed ? startTexts[row]
                              : isDiskFull                            ? diskTexts[row]
                              : error == invalidData                  ? dataTexts[row]
                                                                      : networkTexts[row];

    _title->Set(texts.title);
    _desc->Set(texts.description + error + "</size></color>");
    _btn->Set(texts.button);
}

void DialogNetWorkError::Quit() {
    if (_problem != NetworkProblem::StartFailed && NetworkManager::Instance()->TryRetry()) return;
    Close();
    if (_callback) std::exchange(_callback, {})();
}
}
