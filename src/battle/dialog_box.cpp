#include "dialog_box.h"

#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "engine/time/game_clock.h"
#include "engine/ui/motions.h"
#include "engine/ui/user_interface.h"
#include "fight.h"
#include "orv_pool.h"

namespace Orvane {
COMPONENT(DialogBox)

// As the stage changes, that is the one to come: what is said after a defeat is not meant for the land before.
int LandOfTheMoment() {
    auto game = Fight::Instance();
    if (!game) return 0;
    if (game->_stageType != eStageType::Wave) return -int(game->_stageType);  // a dungeon is a land of its own
    int stage = int(PlayerDataController::Instance()->GetStage());
    return game->_isChangeStage ? SpecDataController::Instance()->GetWaveReward(stage)->monster_id
                                : game->_targetBossIdx;
}

static std::string WithPlainApostrophes(std::string text) {
    constexpr std::string_view CurlyApostrophe = "’";
    for (size_t at; (at = text.find(CurlyApostrophe)) != text.npos;) text.replace(at, CurlyApostrophe.size(), "'");
    return text;
}

void DialogBox::OnCreated() {
    Hear(UserInterface::Get().language.onChanged, [this] { FitToText(); });
}

void DialogBox::Show(std::function<std::string()> words, float duration, float scale) {
    textMesh->SetSource([=, this] {
        std::string plain = WithPlainApostrophes(words());
        return phrase.empty() ? plain : ToLocalizedString(phrase, plain);
    });
    FitToText();
    Follow();

    _sequence.Kill();
    GetNode().SetScale(0);
    _sequence = ScaleTo(GetNode(), scale, .1f).Ease(Ease::OutBack);

    OnClose = nullptr;
    enabled.StopAll();
    enabled.Start([=, this] { return Watch(duration); });
}

Vec2 DialogBox::Centre() const { return spriteRenderer->GetNode().WorldPosition() + Vec2{0, Size().y / 2}; }

void DialogBox::Hide() { ORVPool::PushToPool(GetNode()); }

void DialogBox::Follow() {
    if (follower) GetNode().SetWorldPosition(follower->WorldPosition() + transformModifier);
    KeepInView();
}

// Near the edge of the picture, where the HUD has its keys, the bubble moves inwards, as far as its tail lets it.
void DialogBox::KeepInView() {
    constexpr float Margin = 1.4f, TailFromCorner = .55f;  // world units
    auto game = Fight::Instance();
    float scale = GetNode().Scale().x;
    if (!game || !game->_mainCamera || scale <= 0) return;

    Rect view = game->_mainCamera->camera.View();
    float half = spriteRenderer->size.x / 2;
    float offCentre = GetNode().WorldPosition().x - view.Centre().x;
    float beyond = (std::abs(offCentre) + Margin - view.w / 2) / scale + half;
    float shift = std::copysign(std::max(0.f, std::min(beyond, half - TailFromCorner)), -offCentre);

    for (Node* part : {&spriteRenderer->GetNode(), &textMesh->GetNode()})
        part->SetPosition({shift, part->Position().y});
}

void DialogBox::FitToText() {
    constexpr float WidestText = 5.5f, Corners = .4f;  // world units
    constexpr float Slack = .01f;                      // so that rounding wraps no word
    float width = std::min(textMesh->Wish(Axis::X, 0) + Slack, WidestText);
    Vec2 letters{width, textMesh->Wish(Axis::Y, width)};

    spriteRenderer->size = letters + Vec2{Corners, 0} + padding;
    textMesh->GetNode().EditPlacement([&](Placement& place) { place.size = letters; });
    textMesh->GetNode().SetPosition({0, spriteRenderer->size.y / 2});
}

Routine DialogBox::Watch(float duration) {
    int land = LandOfTheMoment();
    auto isRead = [fight = Fight::Instance()] {
        return fight && !fight->AreWordsCovered() && (fight->_isPlaying || fight->_stageType == eStageType::Tutorial);
    };
    for (float remained = duration; remained >= 0 && LandOfTheMoment() == land;) {
        co_await NextStep{};
        if (!waitsForReader || isRead()) remained -= GameClock::Get().Delta();
    }

    auto onClose = std::exchange(OnClose, {});
    Hide();
    if (onClose) onClose();
}
}
