/*
 * Fills one panel for three kinds of trouble and decides what its buttons do. Show stores the
 * problem and the callback, picks a layout and, unless the game is offline, hands the message to
 * Write, which chooses a text table by problem, disk state and message. SetDiskRefusing can
 * rewrite the text while the panel is open, so Write keeps the message it was given. A press goes
 * to Quit, which lets NetworkManager retry where that makes sense, and otherwise closes the panel
 * and runs the callback.
 */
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

// Rows of dataTexts and networkTexts only. Here Traditional Chinese comes before Simplified, while
// the nine-row tables have them the other way round, so the two kinds of index must not be mixed.
enum { English, TraditionalChinese, SimplifiedChinese };

constexpr ErrorTexts dataTexts[] = {{"Data Loading Error", "Data could not be loaded. Please login again.", "Retry"},
                                    {"數據加載錯誤", "無法加載數據。請重新登錄。", "重试"},
                                    {"数据加载错误", "无法正常加载数据. 请重新连接.", "重试"}};
constexpr ErrorTexts networkTexts[] = {
    {"Network Error", "Please enter the game again after checking your network. ", "Retry"},
    {"網絡錯誤", "請檢查您的網絡後重新進入遊戲。", "重试"},
    {"网络错误", "检查您的网络连接, 请重新连接.", "重试"}};

// In the order of TextColumn.
constexpr ErrorTexts diskTexts[] = {
    {"Disk Full", "There is no room left for your progress. Please make some, then try again.", "Retry"},
    {"저장 공간 부족", "진행 상황을 저장할 공간이 없어요. 공간을 비우고 다시 시도해 주세요.", "다시 시도"},
    {"Kein Platz mehr", "Für deinen Spielstand ist kein Platz mehr frei. Schaff welchen und versuch es noch einmal.",
     "Noch einmal"},
    {"Disco lleno", "No queda sitio para tu progreso. Libera espacio y vuelve a intentarlo.", "Reintentar"},
    {"Disco cheio", "Não há mais espaço para o seu progresso. Libere um pouco e tente de novo.", "Tentar de novo"},
    {"Диск заполнен", "Для твоей игры не осталось места. Освободи его и попробуй ещё раз.", "Ещё раз"},
    {"磁盘已满", "没有空间保存你的进度。请腾出空间后重试。", "重试"},
    {"磁碟已滿", "沒有空間保存你的進度。請騰出空間後再試一次。", "重試"},
    {"空き容量なし", "冒険を保存する場所がありません。空きを作って、もう一度試してください。", "もう一度"}};
// Read with Column like diskTexts, so the rows keep the same order.
constexpr ErrorTexts startTexts[] = {{"Start Error", "The game could not be started.", "Quit"},
                                     {"시작 오류", "게임을 시작하지 못했어요.", "나가기"},
                                     {"Startfehler", "Das Spiel konnte nicht gestartet werden.", "Beenden"},
                                     {"Error al iniciar", "No se pudo iniciar el juego.", "Salir"},
                                     {"Erro ao iniciar", "Não foi possível iniciar o jogo.", "Sair"},
                                     {"Ошибка запуска", "Не удалось запустить игру.", "Выйти"},
                                     {"启动错误", "游戏无法启动。", "退出"},
                                     {"啟動錯誤", "遊戲無法啟動。", "退出"},
                                     {"起動エラー", "ゲームを起動できませんでした。", "終了"}};
// One text per language, three to a line: column 3 is the Spanish one.
constexpr const char* delayTexts[] = {
    "The server takes its time ...",     "서버가 조금 느리네요 ...",       "Der Server lässt sich Zeit ...",
    "El servidor se toma su tiempo ...", "O servidor está sem pressa ...", "Сервер не торопится ...",
    "服务器响应较慢，请稍候……",          "伺服器回應較慢，請稍候……",       "サーバーがのんびりしています……"};

int LanguageRow() {
    auto language = UserConfiguration::Language();
    return language == SystemLanguage::ChineseTraditional  ? TraditionalChinese
           : language == SystemLanguage::ChineseSimplified ? SimplifiedChinese
                                                           : English;
}

// Indexes diskTexts, startTexts and delayTexts without a check, so a new TextColumn needs a row in
// each of them.
size_t Column() { return size_t(Known(UserConfiguration::Language()).column); }
}

void DialogNetWorkError::OnStarted() {
    for (auto& button : _retry) button->OnClick([this] { Quit(); });
}

void DialogNetWorkError::Show(NetworkProblem problem, const std::string& errorMsg, std::function<void()> callback) {
    // Without a panel the callback is dropped and does not run.
    auto panel = Instance();
    if (!panel) return;

    // Set before Write, which reads it to choose the table.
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
    // The exchange stores the new state and yields the old one, so a repeated report changes
    // nothing. While the panel is closed only the flag is kept, and the next Write reads it.
    if (std::exchange(_isDiskRefusing, isRefusing) == isRefusing || !IsActive()) return;

    if (_problem == NetworkProblem::RequestFailed) Write(_message);
}

std::string DialogNetWorkError::DelayText() { return delayTexts[Column()]; }

void DialogNetWorkError::Write(std::string error) {
    // Kept before the disk's error replaces it, so that SetDiskRefusing(false) can bring the first
    // message back.
    _message = error;
    // The server inside the program needs the disk too.
    bool isDiskFull = _problem == NetworkProblem::RequestFailed && _isDiskRefusing;
    if (isDiskFull) error = std::strerror(ENOSPC);

    int row = LanguageRow();
    // The order matters: with RequestFailed and "Invalid data" the player gets dataTexts, but if
    // the disk refuses, diskTexts wins.
    const ErrorTexts& texts = _problem == NetworkProblem::StartFailed ? startTexts[Column()]
                              : isDiskFull                            ? diskTexts[Column()]
                              : error == invalidData                  ? dataTexts[row]
                                                                      : networkTexts[row];

    _title->Set(texts.title);
    _desc->Set(fmt::format("{}\n<color=red><size=28>error: {}</size></color>", texts.description, error));
    _btn->Set(texts.button);
}

void DialogNetWorkError::Quit() {
    // When a retry begins, the panel stays open and the callback is kept.
    if (_problem != NetworkProblem::StartFailed && NetworkManager::Instance()->TryRetry()) return;
    Close();
    // Emptied before it runs, so it runs once at most, and a callback that calls Show again does
    // not lose the new one.
    if (_callback) std::exchange(_callback, {})();
}
}
