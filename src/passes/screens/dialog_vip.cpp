#include "dialog_vip.h"

#include "battle/costume.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "ui/flourishes.h"
#include "ui/game_ui_controller.h"
#include "ui/hero_figure.h"
#include "vip_tab.h"

namespace Orvane {
COMPONENT(DialogVip)

namespace {
using VipRules::HighestLevel;

enum VipPage { OwnPage, PassedPage, AheadPage, HighestPage };

VipPage PageOf(int tab) {
    int own = VipRules::OwnLevel();
    if (tab != own) return tab < own ? PassedPage : AheadPage;
    return own == HighestLevel ? HighestPage : OwnPage;
}
}

void DialogVip::OnCreated() {
    MakeTabs();
    Hear(_sg->onSelect, [this](int tab) {
        _vip = tab;
        RefreshUI();
    });
    Hear(_scrollBottom->onScroll, [this] { UpdateNoAdIcon(); });

    _help->OnClick([this] { ToggleBubble(*_goDescRoot); });
    for (size_t place = 0; place < _cellRewards.size(); ++place)
        _cellRewards[place]->OnClick([this, place] { OnClickReward(place); });
}

void DialogVip::MakeTabs() {
    for (int level = 1; level <= HighestLevel; ++level) {
        VipTab& tab = Prefabs::Get().Make<VipTab>("VipTab", &_sg->GetNode());
        tab.Init(level);
        tab.SetOnClick([this, level] { _sg->Select(level); });
        _sg->_tabs.emplace_back(tab);
    }
}

void DialogVip::OnOpened() {
    _goDescRoot->SetActive(false);
    _sg->OnPressTabButton(VipRules::OwnLevel());
    ScrollToOwnTab();
    UpdateNoAdIcon();

    // Whoever has just bought a level there is shown what he has now.
    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateVipPoint, [this, own = VipRules::OwnLevel()]() mutable {
        int before = std::exchange(own, VipRules::OwnLevel());
        if (_vip < before || _vip >= own) return RefreshUI();
        _sg->Select(own);
        ScrollToOwnTab();
    });
}

void DialogVip::OnClosed() { VipRules::NotiCheck(); }

void DialogVip::ScrollToOwnTab() {
    constexpr int firstOfUpperHalf = 10, upperLead = 3, lowerLead = 1;
    constexpr float seconds = .35f;
    int own = VipRules::OwnLevel(), place = own - (own >= firstOfUpperHalf ? upperLead : lowerLead);

    _scrollBottom->ScrollTo(_scrollBottom->MaxOffset() * float(place) / HighestLevel, seconds).Real();
}

void DialogVip::UpdateNoAdIcon() {
    constexpr float amongFirstTabs = .2375f;
    _goNoAd->SetActive(_scrollBottom->Position() <= amongFirstTabs);
}

void DialogVip::RefreshUI() {
    RefreshBenefits();
    RefreshRewards();
    RefreshSpine();
    RefreshText();
    for (int tab = 1; tab <= HighestLevel; ++tab)
        _sg->_tabs[tab - 1]->Find<VipTab>()->SetOwn(tab == VipRules::OwnLevel());
}

void DialogVip::RefreshBenefits() {
    VipRules::Benefits benefits = VipRules::BenefitsOf(_vip);
    _scrollRect->Show<PartDesc>(
        benefits.main,
        [isAhead = PageOf(_vip) == AheadPage](PartDesc& line, const auto& benefit) { line.Show(benefit, isAhead); });
    _scrollRect->ScrollTo(0);

    constexpr size_t linesAboveCrown = 3;  // it only fills the room below a short list
    _crown->SetActive(benefits.main.size() <= linesAboveCrown);

    _goTailRoot->SetActive(!benefits.tail.empty());
    for (size_t line = 0; line < _cellTailDesc.size(); ++line) {
        _cellTailDesc[line]->GetNode().SetActive(line < benefits.tail.size());
        if (line < benefits.tail.size()) _cellTailDesc[line]->Show(benefits.tail[line]);
    }
}

void DialogVip::RefreshRewards() {
    RewardDatas rewards = VipRules::RewardsOf(_vip);
    for (size_t place = 0; place < _cellRewards.size(); ++place) {
        auto reward = place < rewards.size() ? std::optional(rewards[place]) : std::nullopt;
        _cellRewards[place]->Show(reward);
        if (reward) _cellRewards[place]->SetState(VipRules::GetRewardState(_vip, *reward));
    }
}

void DialogVip::RefreshText() {
    for (size_t page = 0; page < _goRoot.size(); ++page) _goRoot[page]->SetActive(page == PageOf(_vip));

    int point = PlayerDataController::Instance()->GetVipPoint();
    int need = SpecDataController::Instance()->GetVipSpecData(_vip)->condition_1;
    _txtMyPoint->Set(Utils::GetThousandCommaText(need - point));
    _txtSldPoint->Set(Utils::GetThousandCommaText(point) + " / " + Utils::GetThousandCommaText(need));
    _sldPoint->SetValue(float(point) / float(need));

    _txtMyVip->Set(fmt::format("VIP {}", _vip));
    _vipIconNow->Init(_vip);
    _vipIconNext->Init(VipRules::OwnLevel() + 1);
    _tailDesc->Set(ToLocalizedString("vip_temporary_0009", Utils::GetVipTailGrade(_vip)));
}

void DialogVip::RefreshSpine() { HeroFigure::Show(*_spine, HeroFigure::MainClass(), Utils::GetVipTailCnt(_vip)); }

void DialogVip::OnClickReward(size_t place) {
    if (_cellRewards[place]->State() == ClaimState::NotReached)
        return GameUIController::ShowAlert("vip_temporary_0014");

    VipRules::Claim(_vip, VipRules::RewardsOf(_vip).at(place));
    RefreshRewards();
}
}
