// The season event's dialog: dice board, quests, packages and exchange below the player's dice and coins. It keeps its
// tab between openings, and closes when the event is over.
#pragma once
#include "engine/ui/countdown.h"
#include "event_view_base.h"
#include "ui/dialog_model.h"
#include "ui/select_team.h"

namespace Orvane {

class DialogSeasonSpring : public DialogModel {
public:
    void GotoView(eEventMenuType type) { tabGroup->OnPressTabButton(int(type)); }
    void GotoExchangeTab(int weaponID, int typeID);

    // The counters do not follow the save by themselves: they would give a throw away.
    void RefreshUI();
    void RefreshDiceUI();

    void ShowHideLock(bool isShow) { btnLock->GetNode().SetActive(isShow); }
    const Node& DiceIcon() const { return *trDiceIcon; }
    void DoubleDiceFlyComplete();

protected:
    void OnCreated() override;
    void OnOpened() override;
    void OnClosed() override;

private:
    void OnFrame() override { CloseWithoutEvent(); }
    bool CloseWithoutEvent();
    void OnSelectTeamChanged();
    eEventMenuType SelectedTab() const { return eEventMenuType(tabGroup->Selected()); }
    template <class View> View& GetEventView() const { return *GetNode().FindBelow<View>(); }

    Ref<Countdown> textSeasonDate;
    Ref<Text> textUserEventCoin, textUserDice;
    Ref<SelectTeam> tabGroup;
    Ref<Button> btnLock;
    Ref<Node> trDiceIcon, goUserDice, goUserEventCoin;
    std::vector<Ref<EventViewBase>> listEventView;
    FIELDS_OF(DialogModel, textSeasonDate, textUserEventCoin, textUserDice, tabGroup, btnLock, trDiceIcon, goUserDice,
              goUserEventCoin, listEventView)
};
}
