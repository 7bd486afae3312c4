// The page with the dice board. It plays out a throw that the DiceBoard has settled: the dice land one after the other,
// the token walks and is pushed, and the reward is shown. The dialog is locked meanwhile.
#pragma once
#include "engine/ui/button.h"
#include "event_view_base.h"
#include "events/dice_board.h"
#include "player_event_board.h"

namespace Orvane {

class ViewEventGame : public EventViewBase {
public:
    void UpdateView() override;
    void OnClickDimmed() override;

    void OnClickThrowDice();
    void ProcessGameStart(int dice1, int dice2);  // its die is spent
    void FinishThrow();                           // shows its reward, also when it is cut short
    bool IsGameProcess() const { return _throw.has_value(); }

protected:
    void OnCreated() override;

private:
    Routine PlayOut(DiceThrow thrown);
    Routine ProcessDice(DiceThrow thrown);
    void RollDie(size_t die, int face, float speed);
    Routine CelebrateDouble();
    Routine ProcessPlayerMove(int moveCount);
    Routine ShowMoveInfo();

    void ClearTable();
    void UpdateSelect();
    void UpdateCurrencyUI();
    ItemEventBoard& GetBoardTile(int id) const { return *listBoardItem.at(id - 1); }

    std::optional<DiceThrow> _throw;  // settled, and its reward not shown yet

    std::vector<Ref<ItemEventBoard>> listBoardItem;  // round the ring, from tile 1
    Ref<PlayerEventBoard> player;
    Ref<Button> _throwButton;

    // One for each die
    std::vector<Ref<Image>> _stillDice;  // between two throws
    std::vector<Ref<PuppetView>> _rollingDice;
    std::vector<Ref<Node>> _landings;

    Ref<Node> goDiceResult, _restingDice, goDoubleEffect;
    Ref<Text> textDiceResult, textMoveInfo;
    Ref<PuppetView> aniMoveResult;
    FIELDS_OF(EventViewBase, listBoardItem, player, _throwButton, _stillDice, _rollingDice, _landings, goDiceResult,
              _restingDice, goDoubleEffect, textDiceResult, textMoveInfo, aniMoveResult)
};
}
