#include "fx_bg_change_ui.h"

#include "data/tables/stage_rows.h"
#include "engine/time/scheduler.h"
#include "engine/ui/motions.h"
#include "stage/orv_game.h"
#include "ui/dialog_manager.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(FXBGChangeUi)

namespace {
bool IsHidden() { return DialogManager::IsAnyOpened() || GameUIController::IsSafeMode(); }
}

bool FXBGChangeUi::IsOwed() const { return _unseenLand == ORVGame::CurrentSegment().monster_id && !IsHidden(); }

void FXBGChangeUi::OnEnabled() {
    int land = ORVGame::CurrentSegment().monster_id;
    _unseenLand = IsHidden() ? land : 0;
    _txtBgName->SetKey(fmt::format("bg_title_{}", land));
    for (size_t layer = 0; layer < _imgBg.size(); ++layer)
        _imgBg[layer]->SetPicture(fmt::format(fmt::runtime(_spriteBg.at(layer)), land));

    enabled.Start([this] { return ComeAndGo(); });
}

Routine FXBGChangeUi::ComeAndGo() {
    constexpr float fadeSeconds = .5f, shownSeconds = 2, smallest = .85f;
    _cg->alpha = 0;
    FadeTo(*_cg, 1, fadeSeconds).Real();
    SpringFrom(*_card, smallest, fadeSeconds);

    co_await RealSeconds(shownSeconds);
    co_await FadeTo(*_cg, 0, fadeSeconds).Real();
    GetNode().SetActive(false);
}
}
