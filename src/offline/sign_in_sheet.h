// Stands in for the three sign-in providers: a sheet that says so, and makes an identity of a name and a secret word.
// The same two give the same identity on every device, with a token that the offline server accepts.
#pragma once
#include "backend/sign_in_service.h"
#include "engine/ui/text_input.h"

namespace Orvane {

class SignInSheet : public SignInService {
public:
    Task<Answer> SignIn(Request request) override;
    void SignOut(const std::string&) override {}  // it remembers nobody
    bool Cancel() override;

protected:
    void OnStarted() override;

private:
    bool IsFilledIn() const;
    void Confirm();
    void Finish(Answer::Outcome outcome);

    std::shared_ptr<Signal> _finished;  // while it is shown
    Answer::Outcome _outcome{};

    Ref<Node> _root;
    Ref<Text> _title;
    Ref<TextInput> _name, _word;
    Ref<Button> _close, _confirm;
    FIELDS(_root, _title, _name, _word, _close, _confirm)
};
}
