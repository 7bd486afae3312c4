#include "dialog_dungeon_exit.h"

#include "dungeons/dungeon_relics.h"

namespace Orvane {
COMPONENT(DialogDungeonExit)

void DialogDungeonExit::OnCreated() {
    _stay->OnClick([this] { Close(); });
    _exit->OnClick([this] { OnClickExit(); });
}

void DialogDungeonExit::OnClickExit() {
    Close();
    DungeonRelics::Instance()->ExitDungeon();
}
}
