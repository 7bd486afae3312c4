// The reward dialog: shows what has been paid, one cell after the other, and stays until the last has had its moment.
// GameUIController::ShowReward opens it, for one reward after the other. Whoever fills more of it calls Init itself,
// before or after opening it.
#pragma once
#include "engine/ui/effect_view.h"
#include "engine/ui/scroll_area.h"
#include "engine/ui/text.h"
#include "rewards/reward_data.h"
#include "ui/dialog_model.h"

namespace Orvane {

class BoxCurrency;
class ButtonCurrency;
class FreakCardSummonButton;
class PartRelic;
class PartReward;
class UITitleDataReward;

class DialogReward : public DialogModel, public Touchable {
public:
    static constexpr int MostCells = 100;  // rewards beyond them are not shown

    static DialogReward& Get();

    // In the layout Mate, a box at the head of the list is no reward but the one that the mates came from. In the
    // layout UserTitle the title that was won comes first, then the one to be won next.
    void Init(eRewardDialogType dialogType, const std::string& title, const std::string& subTitle,
              RewardDatas rewardDatas, std::function<void()> closeCallBack = {});
    void RefreshLevelUpUI();  // more levels have come

    void ShowAgainLater();  // it is about to be closed by a talk in a fight, after which it comes back

    bool IsFxEnd() const;

    // Set before Init, for one showing.
    bool fxGradeChangeLock = false;       // no cell teases
    bool showMonsterCardButtons = false;  // more cards can be summoned from here
    bool showButtonCurrencys = false;     // more equipment can be drawn from here
    bool comesOverBattle = false;         // whose keys may still be being pressed

    Ref<Image> _mateCage;                              // the box that the mates came from
    std::vector<Ref<ButtonCurrency>> currencyButtons;  // for more equipment; the shop sets them up

protected:
    bool MayClose() const override;
    void OnCreated() override;
    void OnOpened() override;
    void OnFrame() override;
    void OnClosed() override;

    // A touch anywhere closes it.
    bool Clicks() const override { return true; }
    void OnPressedInside(Vec2) override;
    void OnClick() override;

private:
    bool IsSeen() const;
    Routine ShowAfterFight(std::function<void()> show);
    void ShowHeading(const std::string& title, const std::string& subTitle);
    void ClearCells();
    void LayOutCells(int count);
    void MakeRoomForMore(bool offersMore);
    void ShowRelic(const RewardData& reward);
    void ShowTitles(const RewardDatas& titles);
    void ShowCell(int index, const RewardData& reward);

    void OfferSummons();
    Routine ShowFreakCardSummonButtons();
    Routine ShowButtonCurrencys();

    eRewardDialogType _dialogType = eRewardDialogType::Dungeon;
    std::string _shownTitle, _shownSubTitle;
    RewardDatas _shownRewards;
    std::vector<std::function<void()>> _closeCallBacks;
    std::vector<Ref<PartReward>> _cellReward;    // of the grid, made when they are first needed
    std::vector<Ref<PartReward>> _openCellList;  // in use
    int _shownCells = 0;                         // of those
    double _complete = 0;                        // since when all are shown, on the player's clock
    double _pressed = 0;                         // when the last press came, or the dialog itself
    bool _isHurried = false;                     // that press came close upon the one before

    Ref<Group> _fade;
    Ref<Node> _rays, _emblemRoom, _emblem, _closePanel, _goEmpty, _roomForMore;
    Ref<EffectView> _confetti;
    Ref<Button> _collect;
    Ref<Text> _title, _txtSubTitle;
    std::vector<Ref<Node>> _goTitleList;  // the emblems, by layout
    Ref<ScrollView> Scroll;
    Ref<Node> _gridCells;

    Ref<Node> _goLevelUp;
    Ref<Text> _txtLvUpBefore, _txtLvUpAfter, _txtLvUpRise;
    Ref<Node> _goRelic;
    Ref<PartReward> _cellRelic;
    Ref<PartRelic> _partRelic;
    Ref<UITitleDataReward> _userTitleRewardUI;
    Ref<Group> monsterCardSummonButtonCanvasGroup, equipmentSummonButtonsCanvasGroup;
    std::vector<Ref<FreakCardSummonButton>> monsterCardSummonButtons;  // for few, some and many
    std::vector<Ref<BoxCurrency>> ticketBalances;

    FIELDS_OF(DialogModel, _mateCage, currencyButtons, _fade, _rays, _emblemRoom, _emblem, _closePanel, _goEmpty,
              _roomForMore, _confetti, _collect, _title, _txtSubTitle, _goTitleList, Scroll, _gridCells, _goLevelUp,
              _txtLvUpBefore, _txtLvUpAfter, _txtLvUpRise, _goRelic, _cellRelic, _partRelic, _userTitleRewardUI,
              monsterCardSummonButtonCanvasGroup, equipmentSummonButtonsCanvasGroup, monsterCardSummonButtons,
              ticketBalances)
};
}
