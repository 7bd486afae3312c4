#include "dialog_update.h"

#include "backend/environment.h"
#include "community.h"
#include "core/user_configuration.h"

namespace Orvane {
COMPONENT(DialogUpdate)

namespace {
// Built in: a server that has no tables for this version has no texts for it either.
struct UpdateTexts {
    const char *title, *description, *update, *later;
};

// In the order of TextColumn.
constexpr UpdateTexts updateTexts[] = {
    {"A new version is out!", "The sky has changed a little. The new version knows the way.", "Get it", "Later"},
    {"새 버전이 나왔어요!", "하늘이 조금 달라졌어요. 새 버전이 길을 알고 있답니다.", "받기", "나중에"},
    {"Es gibt eine neue Version!", "Der Himmel hat sich verändert. Die neue Version kennt den Weg.", "Holen", "Später"},
    {"¡Hay una versión nueva!", "El cielo ha cambiado un poco. La nueva versión conoce el camino.", "Conseguir",
     "Luego"},
    {"Saiu uma versão nova!", "O céu mudou um pouco. A nova versão sabe o caminho.", "Baixar", "Depois"},
    {"Вышла новая версия!", "Небо немного изменилось. Новая версия знает дорогу.", "Получить", "Позже"},
    {"新版本来啦！", "天空有些变化，新版本认得路。", "去更新", "稍后"},
    {"新版本來啦！", "天空有些變化，新版本認得路。", "去更新", "稍後"},
    {"新しいバージョンです！", "空が少し変わりました。新しいバージョンなら道がわかります。", "入手する", "あとで"},
};
}

void DialogUpdate::OnStarted() {
    for (auto& button : _update) button->OnClick([] { Utils::OpenPage(Environment::Get().appUrl); });
    _later->OnClick([this] {
        if (_callBack) _callBack();
        _root->SetActive(false);
    });
}

void DialogUpdate::Init(bool showCancelBtn, std::function<void()> callBack) {
    _callBack = std::move(callBack);
    Write();

    _root->SetActive(true);
    _goTow->SetActive(showCancelBtn);
    _goOne->SetActive(!showCancelBtn);
}

void DialogUpdate::Write() {
    const UpdateTexts& texts = updateTexts[static_cast<size_t>(Known(UserConfiguration::Language()).column)];
    _title->Set(texts.title);
    _desc->Set(texts.description);
    _later->_label->Set(texts.later);
    for (auto& button : _update) button->_label->Set(texts.update);
}

Task<> DialogUpdate::OfferUpdate() {
    auto pressed = std::make_shared<Signal>();
    Init(/*showCancelBtn=*/true, [pressed] { pressed->Raise(); });
    co_await *pressed;
}

Task<> DialogUpdate::RequireUpdate() {
    Init(/*showCancelBtn=*/false);
    Signal never;
    co_await never;
}
}
