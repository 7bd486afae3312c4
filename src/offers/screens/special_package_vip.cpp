#include "special_package_vip.h"

#include "battle/costume.h"
#include "core/main_controller.h"
#include "core/texts.h"
#include "shop/package_purchases.h"
#include "stats/role_stat_system.h"
#include "stats/vip_stat_system.h"

namespace Orvane {
COMPONENT(SpecialPackageVip)

namespace {
using VipRules::Benefit;

void MarkGains(std::vector<Benefit>& lines, const std::vector<Benefit>& before) {
    for (Benefit& line : lines) {
        auto old = std::ranges::find(before, line.key, &Benefit::key);
        line.isNew = old == before.end() || old->value != line.value;
    }
}

// Of the tail's two stats, in the unit of their lines.
float PresentAttack(const std::string& key) {
    Stat own = MainController::Instance()->GetRoleStatSystem().vipStatSystem->Value();
    return key == "attack_damage_vip" ? float(own.attack_damage) : float(own.attack_damage_per) * 100;
}
}

void SpecialPackageVip::UpdateView() {
    SpecialPackageElement::UpdateView();
    if (!Spec()) return;

    Offers::VipJump jump = Offers::VipJumpOf(Type()).value();
    std::string keys = fmt::format("vip_package_{}_", jump.afterVip);
    _title->SetKey(keys + "title");
    _txtDesc->SetSource([key = keys + "desc_01", points = Utils::GetVipPoints(*Spec())] {
        return ToLocalizedString(key, Utils::GetThousandCommaText(points));
    });
    descText->SetKey(keys + "desc_02");
    _beforeIconVip->Init(jump.beforeVip);
    _afterIconVip->Init(jump.afterVip);

    ShowRewards(jump);
    ShowStats(jump);
}

void SpecialPackageVip::ShowRewards(Offers::VipJump jump) {
    RewardDatas rewards;
    for (int level = jump.beforeVip + 1; level <= jump.afterVip; ++level)
        std::ranges::copy(VipRules::RewardsOf(level), std::back_inserter(rewards));

    PartReward::ShowAll(_cells, rewards);
}

// A line has the sum of all levels up to the new one.
void SpecialPackageVip::ShowStats(Offers::VipJump jump) {
    VipRules::Benefits before = VipRules::BenefitsOf(jump.beforeVip), after = VipRules::BenefitsOf(jump.afterVip);

    MarkGains(after.main, before.main);
    std::erase_if(after.main, [](const Benefit& line) { return !line.isNew; });
    _scrollRect->Show<PartDesc>(after.main, [](PartDesc& line, const Benefit& benefit) { line.Show(benefit); });
    _scrollRect->ScrollTo(0);

    constexpr float mostLines = 5.5f;  // half a line shows that the list goes on
    float height = _scrollRect->cellSize.y * std::min(float(after.main.size()), mostLines);
    _scrollRect->GetNode().EditPlacement([height](Placement& place) { place.size.y = height; });

    MarkGains(after.tail, before.tail);
    std::erase_if(after.tail, [](const Benefit& line) { return line.value <= PresentAttack(line.key); });
    _goTailRoot->SetActive(!after.tail.empty());
    _tailDesc->Set(ToLocalizedString("vip_temporary_0009", Utils::GetVipTailGrade(jump.afterVip)));
    for (size_t line = 0; line < _cellTailDesc.size(); ++line) {
        _cellTailDesc[line]->GetNode().SetActive(line < after.tail.size());
        if (line < after.tail.size()) _cellTailDesc[line]->Show(after.tail[line]);
    }
}
}
