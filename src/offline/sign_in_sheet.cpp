#include "sign_in_sheet.h"

#include "accounts.h"
#include "backend/environment.h"
#include "engine/base/trimmed.h"
#include "engine/net/codecs.h"

namespace Orvane {
COMPONENT(SignInSheet)

void SignInSheet::OnStarted() {
    _close->OnClick([this] { Cancel(); });
    _confirm->OnClick([this] { Confirm(); });

    for (auto input : {_name, _word})
        Hear(input->onChanged, [this](const std::string&) { _confirm->SetInteractable(IsFilledIn()); });
    Hear(_name->onEntered, [this](const std::string&) { _word->Select(); });
    Hear(_word->onEntered, [this](const std::string&) { Confirm(); });
}

Task<SignInService::Answer> SignInSheet::SignIn(Request request) {
    if (_finished) co_return Answer{.outcome = Answer::Outcome::Refused, .message = "another sign-in is under way"};

    _root->SetActive(true);
    _title->SetKey("sign_in_" + request.provider);
    _confirm->SetInteractable(false);
    _name->Select();

    auto finished = _finished = std::make_shared<Signal>();
    co_await *finished;

    std::string name = Trimmed(_name->Value());
    std::string word = Trimmed(_word->Value());
    for (auto input : {_name, _word}) input->SetValue("");
    if (_outcome != Answer::Outcome::SignedIn) co_return Answer{.outcome = _outcome};

    // The id is stored and logged, so the word must not be read from it.
    std::string id = Md5Hex(request.provider + "\n" + name + "\n" + word + "\n" + Environment::Get().signInSecret);
    co_return Answer{
        .outcome = _outcome, .userId = id, .token = IdentityToken(request.provider, id), .displayName = name};
}

bool SignInSheet::Cancel() {
    if (!_finished) return false;

    Finish(Answer::Outcome::Cancelled);
    return true;
}

bool SignInSheet::IsFilledIn() const { return !Trimmed(_name->Value()).empty() && !Trimmed(_word->Value()).empty(); }

void SignInSheet::Confirm() {
    if (_finished && IsFilledIn()) Finish(Answer::Outcome::SignedIn);
}

void SignInSheet::Finish(Answer::Outcome outcome) {
    _outcome = outcome;
    _root->SetActive(false);
    std::exchange(_finished, nullptr)->Raise();
}
}
