/*
 * Turns button presses into answers that a coroutine can wait for. Tell and AskToReplaceServerSave
 * go through Show, which lights one button to go on with and waits until Answer stores the choice
 * and raises _answered. AskToTakeCopy asks through DialogAsk instead, with a signal and a result
 * of its own.
 */
#include "dialog_save_notice.h"

#include "core/texts.h"
#include "engine/scene/prefab.h"
#include "ui/screens/dialog_ask.h"

namespace Orvane {
COMPONENT(DialogSaveNotice)

void DialogSaveNotice::OnStarted() {
    _retry->OnClick([this] { Answer(/*goesOn=*/false); });
    for (auto& button : {_goOn, _replaceWithLocal, _replaceWithNew})
        button->OnClick([this] { Answer(/*goesOn=*/true); });
}

Task<> DialogSaveNotice::Tell(std::string text) { co_await Show(std::move(text), _goOn); }

Task<bool> DialogSaveNotice::AskToReplaceServerSave(bool hasLocalSave) {
    return Show(ToLocalizedString("save_server_unreadable"), hasLocalSave ? _replaceWithLocal : _replaceWithNew);
}

Task<bool> DialogSaveNotice::AskToTakeCopy(std::string text, bool isLonger) {
    // The handlers share both values, so a press does not reach into this coroutine's frame.
    auto answered = std::make_shared<Signal>();
    auto takesCopy = std::make_shared<bool>(false);
    auto answer = [=](bool yes) {
        return [=] {
            *takesCopy = yes;
            DialogAsk::Leave();
            answered->Raise();
        };
    };
    auto caption = [](bool yes) { return ToLocalizedString(yes ? "save_take_copy" : "save_keep_current"); };
    // OK carries the answer isLonger: for a shorter copy OK keeps the current save, and NO takes
    // the copy.
    DialogAsk& ask = DialogAsk::Get();
    ask.SetTitle(ToLocalizedString("save_notice_title"))
        .SetCotentText(text)
        .SetOnEventOK(answer(isLonger), caption(isLonger))
        .SetOnEventNO(answer(!isLonger), caption(!isLonger));
    ask.Open();
    ask.GetNode().SetParent(&GetNode());  // in front of the loading view

    co_await *answered;
    co_return *takesCopy;
}

Task<bool> DialogSaveNotice::Show(std::string text, Ref<Button> goOn) {
    _desc->Set(text);
    for (auto& button : {_goOn, _replaceWithLocal, _replaceWithNew}) button->GetNode().SetActive(button == goOn);
    // Tell only informs, so its button _goOn stands alone.
    _retry->GetNode().SetActive(goOn != _goOn);
    _root->SetActive(true);

    _answered = std::make_shared<Signal>();
    co_await *_answered;
    co_return _goesOn;
}

void DialogSaveNotice::Answer(bool goesOn) {
    // Stored before the raise, since Show returns it on waking.
    _goesOn = goesOn;
    _root->SetActive(false);
    _answered->Raise();
}
}
