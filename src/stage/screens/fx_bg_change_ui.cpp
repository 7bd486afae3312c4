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

void FXBGChangeUi::OnEnabled() {
    int land = ORVGame::CurrentSegment().monster_id;
    for (const auto& name : _txtBgName) name->SetKey(fmt::format("bg_title_{}", land));
    for (size_t layer = 0; layer < _imgBg.size(); ++layer)
        _imgBg[layer]->SetPicture(fmt::format(fmt::runtime(_spriteBg.at(layer)), land));

    _cg->alpha = 0;
    enabled.Start([this, land] { return ComeAndGo(land); });
}

Routine FXBGChangeUi::ComeAndGo(int land) {
    constexpr float fadeSeconds = .5f, shownSeconds = 2, smallest = .85f;
    bool isLate = IsHidden();
    if (isLate) co_await Until(GameUIController::IsScreenFree);

    // A defeat may have taken him back by now.
    if (ORVGame::CurrentSegment().monster_id == land) {
        _card->SetActive(!isLate);
        _sign->SetActive(isLate);
        FadeTo(*_cg, 1, fadeSeconds).Real();
        SpringFrom(isLate ? *_sign : *_card, smallest, fadeSeconds);

        co_await RealSeconds(shownSeconds);
        co_await FadeTo(*_cg, 0, fadeSeconds).Real();
    }
    GetNode().SetActive(false);
}
}
