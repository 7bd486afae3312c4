#include "dungeon_panel.h"

#include "core/main_controller.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "stage/orv_game.h"
#include "stats/role_stat_system.h"

namespace Orvane {

void DungeonPanel::OnMade() {
    for (const auto& key : {_close, _beside}) key->OnClick([this] { Close(); });
}

void DungeonPanel::OnEnabled() {
    HearWhileEnabled(ORVGame::Instance()->OnEventClearStage, [this] { OnCleared(); });
    HearWhileEnabled(MainController::Instance()->GetRoleStatSystem().OnUpdateUIPower, [this] { OnPowerChanged(); });
}

void DungeonPanel::Close() {
    Hide();
    ORVSound::PlaySound(UiSound::Close);
}

void DungeonPanel::SlideIn() {
    constexpr float way = 500, seconds = .4f;
    GetNode().SetActive(true);

    _sliding.Kill();
    _frame->SetPosition({0, -way});
    _sliding = MoveYTo(*_frame, 0, seconds).Ease(Ease::OutBack).Real();
}

void DungeonPanel::ShowAdvice(Text& value, Node& warning, bool isMet) {
    value.SetColor(Color::Hex(isMet ? 0xFFF0B2 : 0xFF6B6B));
    warning.SetActive(!isMet);
}
}
