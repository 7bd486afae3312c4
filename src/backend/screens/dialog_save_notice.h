// Save notice of the start: tells the player that a copy of the save is set aside, and asks before the server's is
// replaced unread, and which of two copies to play. The start waits for it, so nothing is written over before the
// player knows.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/button.h"

namespace Orvane {

class DialogSaveNotice : public MonoSingleton<DialogSaveNotice> {
public:
    Task<> Tell(std::string text);
    Task<bool> AskToReplaceServerSave(bool hasLocalSave);  // false: the player wants it fetched again
    // False: the player goes on with the save that was chosen. The lit key leads to the one that was played for longer.
    Task<bool> AskToTakeCopy(std::string text, bool isLonger);

protected:
    void OnStarted() override;

private:
    Task<bool> Show(std::string text, Ref<Button> goOn);  // whether that button was pressed
    void Answer(bool goesOn);

    Ref<Node> _root;
    Ref<Text> _desc;
    Ref<Button> _retry, _goOn, _replaceWithLocal, _replaceWithNew;
    std::shared_ptr<Signal> _answered;
    bool _goesOn = false;
    FIELDS(_root, _desc, _retry, _goOn, _replaceWithLocal, _replaceWithNew)
};
}
