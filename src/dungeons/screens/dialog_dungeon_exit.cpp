#include "dialog_dungeon_exit.h"

#include "stage/orv_game.h"
#include "ui/dialog_manager.h"

namespace Orvane {
COMPONENT(DialogDungeonExit)

void DialogDungeonExit::Ask(std::function<void()> leave) {
    auto* question = DialogManager::Instance()->GetDialog<DialogDungeonExit>(DialogType::DialogDungeonExit);
    question->_leave = std::move(leave);
    question->Open();
}

void DialogDungeonExit::Withdraw() {
    if (DialogManager::IsOpened(DialogType::DialogDungeonExit))
        DialogManager::Instance()->Close(DialogType::DialogDungeonExit);
}

void DialogDungeonExit::OnCreated() {
    _stay->OnClick([this] { Close(); });
    _exit->OnClick([this] { OnClickExit(); });
}

void DialogDungeonExit::OnOpened() {
    for (size_t i = 0; i < _places.size(); ++i) _places[i]->SetActive(eStageType(i + 1) == ORVGame::StageType());
}

void DialogDungeonExit::OnClickExit() {
    Close();
    _leave();
}
}
