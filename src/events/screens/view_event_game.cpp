/*
 * Plays a throw of two dice on the board. A press pays for the throw and rolls, ProcessGameStart
 * settles the result at once and keeps it in _throw, and PlayOut then acts it out: the dice, the
 * steps, and any pushes from the tiles reached. FinishThrow shows the reward and unlocks the
 * dialog, whether PlayOut gets to its end or the dialog is closed before. While a throw is in
 * play, further presses and updates of the page are turned away.
 */
#include "view_event_game.h"

#include "data/save/events/season_events.h"
#include "data/save/player_data_controller.h"
#include "debug/game_debug_helper.h"
#include "dialog_season_spring.h"
#include "effects/orv_sound.h"
#include "engine/base/log.h"
#include "engine/game_loop.h"
#include "event_store.h"
#include "events/season_event_system.h"
#include "passes/season_pass_rules.h"
#include "ui/flourishes.h"
#include "ui/game_resource_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(ViewEventGame)

namespace {
constexpr float DICE_RESULT_GAP_TIME = 1, RESULT_MOVE_EFFECT_TIME = 1;
constexpr float DOUBLE_DICE_EFFECT_TIME = 1, DOUBLE_DICE_SHOW_FLY_TIME = .75f;

void PopUp(Node& node) {
    constexpr float small = .3f, seconds = .25f;

    // A pop still running on this node would fight with the new one over its scale.
    Tweens::Get().KillAllOf(node);
    node.SetActive(true);
    SpringFrom(node, small, seconds);
}
}

void ViewEventGame::OnCreated() {
    _throwButton->OnClick([this] { OnClickThrowDice(); });
    // A landing becomes active when its die's animation ends; ProcessDice waits for these nodes,
    // so they serve as flags too.
    for (size_t die = 0; die < _rollingDice.size(); ++die)
        Hear(_rollingDice[die]->onEnd, [this, die](std::string_view) { _landings[die]->SetActive(true); });
}

void ViewEventGame::UpdateView() {
    // The throw is settled before it is shown, so an update now would put the token at its goal
    // and clear the dice from the table.
    if (IsGameProcess()) return;

    for (int id = 1; id <= std::ssize(listBoardItem); ++id) GetBoardTile(id).SetData(DiceBoard::Tile(id));
    player->SetItem(GetBoardTile(DiceBoard::TokenTile()));
    // Comes after SetItem, because the mark goes to the tile the player stands on.
    UpdateSelect();
    ClearTable();
    UpdateCurrencyUI();
}

void ViewEventGame::OnClickDimmed() { LogInfo("The dice are still rolling"); }

void ViewEventGame::ClearTable() {
    _restingDice->SetActive(true);
    goDiceResult->SetActive(false);
    goDoubleEffect->SetActive(false);
    textDiceResult->GetNode().SetActive(false);
    aniMoveResult->GetNode().SetActive(false);
}

void ViewEventGame::UpdateSelect() {
    for (const auto& tile : listBoardItem) tile->Select(tile == &player->Item());
}

void ViewEventGame::UpdateCurrencyUI() {
    _throwButton->SetGrey(PlayerDataController::Instance()->GetSeasonEventData().GetDice() == 0);
    Parent().RefreshUI();
}

// --- A throw

void ViewEventGame::OnClickThrowDice() {
    if (IsGameProcess()) return;
    if (!EventStore::CheckOnline()) return;

    int dice1 = DiceBoard::RollDie();
    // With DoubleCheat both dice show the first roll, and no die is paid.
    if (GameDebugHelper::Instance().DoubleCheat) return ProcessGameStart(dice1, dice1);

    // The price is one die for the pair. If it cannot be paid, the alert ends the press and
    // nothing is settled.
    if (!PlayerDataController::Instance()->GetSeasonEventData().UseEventDice(1))
        return GameUIController::ShowAlert("season_event_not_enough_dice");
    ProcessGameStart(dice1, DiceBoard::RollDie());
}

void ViewEventGame::ProcessGameStart(int dice1, int dice2) {
    // Before the settling, whose gains the counters must not tell yet.
    SeasonEventSystem::CheckNoti();
    UpdateCurrencyUI();

    // From here on the result stands, and the routine only shows it.
    _throw = DiceBoard::Settle(dice1, dice2);
    // UpdateCurrencyUI has just lit the key if dice are left, so it is greyed after that call.
    _throwButton->SetGrey(true);
    Parent().ShowHideLock(true);
    enabled.Start([this] { return PlayOut(*_throw); });
}

// The throw is taken by value: the routine runs on over many frames, while FinishThrow empties
// _throw.
Routine ViewEventGame::PlayOut(DiceThrow thrown) {
    constexpr float restSeconds = .5f;

    player->SetTrail(PlayerEventBoard::Trail::Dust);
    co_await ProcessDice(thrown);
    co_await ProcessPlayerMove(thrown.Sum());

    player->SetTrail(PlayerEventBoard::Trail::Flowers);
    // A push may end on another tile that pushes, so the new tile is asked after each move. A push
    // of 2 walks two tiles on, and the loop ends at the first tile that answers 0.
    while (int push = DiceBoard::PushOf(player->Item().Data())) {
        co_await ShowMoveInfo();
        co_await ProcessPlayerMove(push);
    }

    co_await RealSeconds(restSeconds);
    FinishThrow();
}

void ViewEventGame::FinishThrow() {
    // PlayOut and the closing of the dialog both come here. The first call empties _throw, so a
    // second one returns at once and no reward is shown twice.
    if (!IsGameProcess()) return;

    DiceBoard::ShowReward(*std::exchange(_throw, std::nullopt));
    SeasonEventSystem::CheckNoti();
    SeasonPassRules::CheckNoti();
    ClearTable();
    UpdateCurrencyUI();
    Parent().ShowHideLock(false);
}

// --- The dice

Routine ViewEventGame::ProcessDice(DiceThrow thrown) {
    constexpr float slowestFirst = .8f, slowestSecond = 1, fastest = 1.3f;
    constexpr float shortestGap = .1f, longestGap = .3f;
    Random& random = GameLoop::Get().random;

    ORVSound::PlaySound("yinxiao_touzi_juan");
    for (const auto& die : _rollingDice) die->GetNode().SetActive(false);
    // Landings left active by the last throw would end the wait below before the dice have rolled.
    for (const auto& landing : _landings) landing->SetActive(false);
    _restingDice->SetActive(false);
    goDiceResult->SetActive(true);

    RollDie(0, thrown.dice1, random.Range(slowestFirst, fastest));
    // The second die starts .1 to .3 seconds late but turns at 1 to 1.3, against .8 to 1.3 for the
    // first, so the two do not move in step.
    co_await RealSeconds(random.Range(shortestGap, longestGap));
    RollDie(1, thrown.dice2, random.Range(slowestSecond, fastest));
    // Either die may land first, so both are waited for.
    co_await Until(
        [this] { return std::ranges::all_of(_landings, [](auto& landing) { return landing->IsActive(); }); });

    if (thrown.IsDouble()) co_await CelebrateDouble();
    textDiceResult->Set(std::to_string(thrown.Sum()));
    PopUp(textDiceResult->GetNode());
    co_await RealSeconds(DICE_RESULT_GAP_TIME);
}

// It stays in the last pose of its animation, with the face that counts.
void ViewEventGame::RollDie(size_t die, int face, float speed) {
    _stillDice[die]->SetPicture(GameResourceController::GetDiceNumber(face));

    PuppetView& rolling = *_rollingDice[die];
    rolling.GetNode().SetActive(true);
    // The speed is set before Play, so this roll already runs at it.
    rolling.speed = speed;
    rolling.Play(std::to_string(face), /*loop=*/false);
}

Routine ViewEventGame::CelebrateDouble() {
    constexpr float breathSeconds = .3f;

    co_await RealSeconds(breathSeconds);
    PopUp(*goDoubleEffect);
    co_await RealSeconds(DOUBLE_DICE_SHOW_FLY_TIME);

    GameUIController::SpawnFXGet("dice", 1, *goDoubleEffect);
    ORVSound::PlaySound("yinxiao_touzi_shuangbeide");
    // The effect stands for one second in all: .75 before the die flies off and the remaining .25
    // here.
    co_await RealSeconds(DOUBLE_DICE_EFFECT_TIME - DOUBLE_DICE_SHOW_FLY_TIME);
    goDoubleEffect->SetActive(false);
}

// --- The token

Routine ViewEventGame::ProcessPlayerMove(int moveCount) {
    // Only the sign gives the direction: a throw's sum is positive, while a tile's push may be
    // negative.
    int direction = moveCount > 0 ? 1 : -1;
    ORVSound::PlaySound("yinxiao_touzi_wanjiayidong");

    for (int left = std::abs(moveCount); left > 0; --left) {
        // Shows the steps still to go: a sum of 7 counts from 7 down to 1, and a push of -3 walks
        // back while counting 3, 2, 1.
        textDiceResult->Set(std::to_string(left));
        textDiceResult->GetNode().SetActive(true);

        // Each step starts from the tile reached by the last one, since Move has already made that
        // the player's item.
        ItemEventBoard& next = GetBoardTile(DiceBoard::Step(player->Item().Data().id, direction));
        Tween step = player->Move(next);
        co_await step;

        UpdateSelect();
        // The effect belongs to coming upon the start going forward; a push back over it shows
        // none.
        if (direction > 0 && next.Data().RewardType() == eEventBoardRewardType::START) next.ShowTurnEffect();
    }

    textDiceResult->GetNode().SetActive(false);
    player->Rest();
}

Routine ViewEventGame::ShowMoveInfo() {
    // PlayOut calls this only for a push other than 0, so whatever is not forward is backward.
    bool isForward = DiceBoard::PushOf(player->Item().Data()) > 0;

    textMoveInfo->Set(player->Item().GetMoveInfo());
    PopUp(aniMoveResult->GetNode());
    aniMoveResult->Play(isForward ? "BoardGame_Txt_Foward" : "Boardgame_Txt_Backward");
    co_await RealSeconds(RESULT_MOVE_EFFECT_TIME);
    aniMoveResult->GetNode().SetActive(false);
}
}
