/*
 * Shows a prompt with built-in texts and opens the store's page. Init stores the callback, writes
 * the texts and switches between two layouts, by whether the player may put the update off.
 * OfferUpdate waits for a signal that its callback raises, while RequireUpdate waits for one that
 * nobody raises. The update buttons neither close the prompt nor run the callback.
 */
#include "dialog_update.h"

#include "backend/environment.h"
#include "core/user_configuration.h"
#include "engine/open_url.h"

namespace Orvane {
COMPONENT(DialogUpdate)

namespace {
// Built in: a server that has no tables for this version has no texts for it either.
struct UpdateTexts {
    const char *title, *description, *update, *later, *noPage;
};

// In the order of TextColumn.
constexpr UpdateTexts updateTexts[] = {
    {"A new version is out!", "The sky has changed a little. The new version knows the way.", "Get it", "Later",
     "This version has no web page for that."},
    {"새 버전이 나왔어요!", "하늘이 조금 달라졌어요. 새 버전이 길을 알고 있답니다.", "받기", "나중에",
     "이 버전에는 그 웹 페이지가 없어요."},
    {"Es gibt eine neue Version!", "Der Himmel hat sich verändert. Die neue Version kennt den Weg.", "Holen", "Später",
     "Dafür hat diese Version keine Webseite."},
    {"¡Hay una versión nueva!", "El cielo ha cambiado un poco. La nueva versión conoce el camino.", "Conseguir",
     "Luego", "Esta versión no tiene página web para eso."},
    {"Saiu uma versão nova!", "O céu mudou um pouco. A nova versão sabe o caminho.", "Baixar", "Depois",
     "Esta versão não tem página para isso."},
    {"Вышла новая версия!", "Небо немного изменилось. Новая версия знает дорогу.", "Получить", "Позже",
     "В этой версии такой страницы нет."},
    {"新版本来啦！", "天空有些变化，新版本认得路。", "去更新", "稍后", "这个版本没有对应的网页。"},
    {"新版本來啦！", "天空有些變化，新版本認得路。", "去更新", "稍後", "這個版本沒有對應的網頁。"},
    {"新しいバージョンです！", "空が少し変わりました。新しいバージョンなら道がわかります。", "入手する", "あとで",
     "このバージョンにはそのページがありません。"},
};

// The row is taken without a check, so updateTexts needs one for each TextColumn.
const UpdateTexts& SpokenTexts() {
    return updateTexts[static_cast<size_t>(Known(UserConfiguration::Language()).column)];
}
}

void DialogUpdate::OnStarted() {
    for (auto& button : _update) button->OnClick([this] { OnClickUpdate(); });
    // Only this button runs the callback; if Init was given none, the press just closes the
    // prompt.
    _later->OnClick([this] {
        if (_callBack) _callBack();
        _root->SetActive(false);
    });
}

void DialogUpdate::Init(bool showCancelBtn, std::function<void()> callBack) {
    _callBack = std::move(callBack);
    // Written anew each time, so a description that OnClickUpdate replaced with noPage comes back,
    // and a changed language is picked up.
    Write();

    _root->SetActive(true);
    _goTow->SetActive(showCancelBtn);
    _goOne->SetActive(!showCancelBtn);
}

// A toast would lie beneath the prompt, so the prompt itself says that there is no page.
void DialogUpdate::OnClickUpdate() {
    const std::string& store = Environment::Get().appUrl;
    if (store.empty()) return _desc->Set(SpokenTexts().noPage);

    OpenUrl(store);
}

void DialogUpdate::Write() {
    const UpdateTexts& texts = SpokenTexts();
    _title->Set(texts.title);
    _desc->Set(texts.description);
    _later->_label->Set(texts.later);
    for (auto& button : _update) button->_label->Set(texts.update);
}

Task<> DialogUpdate::OfferUpdate() {
    // Shared with the callback, since _callBack still holds it after this coroutine has ended.
    auto pressed = std::make_shared<Signal>();
    Init(/*showCancelBtn=*/true, [pressed] { pressed->Raise(); });
    co_await *pressed;
}

Task<> DialogUpdate::RequireUpdate() {
    Init(/*showCancelBtn=*/false);
    // Nothing else can reach this local signal, so the caller's code after the wait does not run.
    Signal never;
    co_await never;
}
}
