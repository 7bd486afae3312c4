// The rush screen: how far the flight goes, what it brings, and the key for one more rush. ORVGame makes one for each
// flight.
#pragma once
#include "engine/time/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/group.h"
#include "stage/rush_rules.h"

namespace Orvane {

class RushController : public Component {
public:
    void Init(float delay);  // after so many seconds the totals begin to count
    void ShowButton(bool isShown);
    void Close(std::function<void()> callback);  // it fades, and destroys itself

private:
    void OnCliclkRush(RushKind kind);
    void RefreshUI(float delay, RushKind kind);
    void ShowCardPoints();
    void CountUp();
    void RelicsRushCheck();

    RushFlight _counted;  // where the last count ends

    Ref<Group> _cg;
    Ref<Text> _txtBeforeStage, _txtAfterStage, _txtAddStage, _txtAddStageBonusRush;
    Ref<Text> _txtGold, _txtAbilityPoint, _txtExp;
    Ref<Node> _goKeys;
    std::vector<Ref<Text>> _txtKey;  // by kind of card point
    Ref<Button> _goBtn;
    Ref<Text> _txtRushCnt, _txtRushCntBtn;
    FIELDS(_cg, _txtBeforeStage, _txtAfterStage, _txtAddStage, _txtAddStageBonusRush, _txtGold, _txtAbilityPoint,
           _txtExp, _goKeys, _txtKey, _goBtn, _txtRushCnt, _txtRushCntBtn)
};
}
