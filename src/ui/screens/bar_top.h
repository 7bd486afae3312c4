// The top bar of the HUD: the hero's portrait, level, name, experience and power, and the player's gold and gems.
#pragma once
#include "core/mono_singleton.h"
#include "engine/ui/button.h"
#include "engine/ui/gauge.h"
#include "engine/ui/group.h"
#include "ui/ui_element_currency.h"
#include "ui/ui_user_profile.h"

namespace Orvane {

class ButtonNewbieRanking;

class BarTop : public MonoSingleton<BarTop> {
public:
    enum CurrencyIndex { Gold, Gems };

    void RefreshExp();  // and the level
    void RefreshForceText();
    void UpdateUserProfile();
    bool ShowButtonNewbieRankingIfPossible();  // whether it is shown

    void OnClickProfile();
    void OnClickCurruncy(int idx);  // leads to where the shop sells it
    void TopBounce(int idx);

protected:
    void OnCreated() override;
    void OnStarted() override;
    void OnLateFrame() override;

private:
    void OnGameInitialized();
    void ShowLevel();
    Node& CurrencyIcon(int idx) const { return _counters.at(idx)->icon->GetNode(); }

    std::optional<int64_t> _shownLevel, _shownForce;
    Ref<ButtonNewbieRanking> _newbieRankingButton;
    Ref<Group> _profile;

    Ref<Button> _profileButton;
    Optional<UIUserProfile> _userProfile;
    Ref<Text> _txtLevel;
    Ref<Node> _levelPill;
    Ref<Gauge> _tsExp;
    Optional<Text> _txtRoleForce;
    std::vector<Ref<UIElementCurrency>> _counters;  // by CurrencyIndex
    Ref<Node> _rightBtnRoot;
    FIELDS(_profileButton, _userProfile, _txtLevel, _levelPill, _tsExp, _txtRoleForce, _counters, _rightBtnRoot)
};
}
