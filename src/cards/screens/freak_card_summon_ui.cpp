/*
 * Runs the summon page, where the selected tab decides the pack that the buttons, odds and card
 * fan refer to. A press is paid for first, then the cards are drawn, and only then are they shown,
 * either at once in the reward dialog or after the opening animation. While that animation runs,
 * the animating flag refuses further presses and tab changes. A player who cannot pay is led to a
 * place to get tickets instead.
 */
#include "freak_card_summon_ui.h"

#include "backend/network_manager.h"
#include "cards/monster_card_system.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "effects/orv_sound.h"
#include "inbox/post_handler.h"
#include "inbox/screens/dialog_inbox.h"
#include "rewards/screens/dialog_reward.h"
#include "shop/screens/dialog_shop.h"
#include "ui/dialog_manager.h"
#include "ui/game_ui_controller.h"
#include "ui/screens/bar_bottom.h"

namespace Orvane {
COMPONENT(FreakCardSummonUI)

namespace {
// Grades count from 1, so the blank entry shifts the names: row 0 of the odds is Grade[1], "C".
constexpr const char* Grade[] = {"", "C", "B", "A", "S", "SS", "SSS"};

struct Ticket {
    CurrencyType currency;
    eItemType item;
    const char *nameKey, *sourceKey;
};

// The order matters: OnClickKeyInfo uses a row's position here as its index into keyInfoTexts.
constexpr Ticket tickets[] = {
    {CurrencyType::CARD_POINT_1, eItemType::CardPoint1, "moster_card_temporary_025", "ui_monster_card_point_info_1"},
    {CurrencyType::CARD_POINT_2, eItemType::CardPoint2, "moster_card_temporary_026", "ui_monster_card_point_info_3"},
    {CurrencyType::CARD_POINT_3, eItemType::CardPoint3, "moster_card_temporary_027", "ui_monster_card_point_info_4"}};

// Tries a post that holds the tickets first, and otherwise the shop with an alert. The currency
// must have a row in the table above.
void LeadToTickets(CurrencyType currency) {
    DialogReward::Get().showMonsterCardButtons = false;
    if (DialogReward::Get().IsOpened()) DialogReward::Get().Close();

    const Ticket& ticket = *std::ranges::find(tickets, currency, &Ticket::currency);
    if (auto post = PostHandler::PlaceOf(ticket.item)) {
        DialogManager::Instance()->Open(DialogType::DialogInbox);
        return DialogManager::Instance()->GetDialog<DialogInbox>(DialogType::DialogInbox)->RevealPost(*post);
    }

    BarBottom::Instance()->ProcessClickBtn(BarBottom::ShopTab);
    // The tab press need not have opened the shop, so the scroll depends on this check.
    if (DialogManager::IsOpened(DialogType::DialogShop)) DialogShop::Instance()->ScrollMove(DialogShop::Shelf::Tickets);
    GameUIController::ShowAlertText(ToLocalizedString("moster_card_temporary_029", ToLocalizedString(ticket.nameKey)));
}

// Probabilities are weights: with rows of 5, 3 and 2 the first gives 100 * 5 / 10 = 50. The rows
// must not sum to zero.
template <class Row> float PercentOf(const Row& row, const std::vector<Row>& rows) {
    int sum = 0;
    for (const Row& one : rows) sum += one.probability;
    return 100.f * float(row.probability) / float(sum);
}
}

const MonsterCardPack& FreakCardSummonUI::SelectedPack() {
    // Tabs count from 1 and packs from 0, so tab 2 is Packs.at(1). Without a page the first pack
    // is used.
    return MonsterCardSystem::Options().Packs.at(Instance() ? Instance()->selectedSummonTabIndex - 1 : 0);
}

void FreakCardSummonUI::OnCreated() {
    MonoSingleton::OnCreated();
    // Keeps the selected pack the same as the one whose cards are being opened.
    monsterCardSummonTabs->isLocked = [this](int) { return animating; };
    Hear(monsterCardSummonTabs->onSelect, [this](int tab) { OnClickSummonTab(tab); });

    probabilityInfoButton->OnClick([this] { OpenProbability(); });
    keyInfoButton->OnClick([this] { OnClickKeyInfo(); });
    mileageInfoButton->OnClick([this] { mileageRewardUI->Open(); });
}

void FreakCardSummonUI::OnClickSummonTab(int type) {
    // Must be set before the refresh, because the buttons take their price from SelectedPack.
    selectedSummonTabIndex = type;
    UpdateView();
}

void FreakCardSummonUI::UpdateView() {
    for (int tab = 1; auto& group : groups) group->SetActive(tab++ == selectedSummonTabIndex);
    for (auto& button : monsterCardSummonButtons) button->UpdateView();
    // ShowPack deals the fan anew, which would cut a running opening short.
    if (!animating) summonAnimator->ShowPack(SelectedPack().id);
}

// --- Summoning

void FreakCardSummonUI::OnClickSummonButton(int type, bool animation) {
    // These checks come before the payment, so a press refused here costs nothing.
    if (animating || !Utils::NetWorkCheck(/*showDialog=*/true) || !DialogReward::Get().IsFxEnd()) return;

    const MonsterCardPack& pack = SelectedPack();
    int count = MonsterCardSystem::GetSummonCount(type);
    // The price is cost times count, 3 * 10 = 30 for ten cards at 3 each. If it cannot be taken,
    // no card is drawn.
    if (!PlayerDataController::Instance()->SubCurrency(pack.currencyType, pack.cost * uint64_t(count),
                                                       fmt::format("summon_monster_card_{}", type)))
        return LeadToTickets(pack.currencyType);

    RewardDatas cards = MonsterCardSystem::SummonMonsterCard(pack.id, count);
    if (animation) return StartAnimation(pack.id, std::move(cards));

    // The press came from the dialog itself: the new cards take the place of the last.
    DialogReward::Get().showMonsterCardButtons = true;
    DialogReward::Get().Init(eRewardDialogType::MonsterCard, ToLocalizedString("reward_title_monster"), "",
                             std::move(cards));
}

void FreakCardSummonUI::StartAnimation(int packId, RewardDatas cards) {
    // The cards are already drawn at this point; the delay holds back only their display.
    animating = true;
    // SummonAnimator::Open waits the same OpenSeconds before it deals the fan again, so the page
    // is ready behind the reward.
    After(SummonAnimator::OpenSeconds,
          [this, cards = std::move(cards)] {
              animating = false;
              DialogReward::Get().showMonsterCardButtons = true;
              GameUIController::ShowReward(eRewardDialogType::MonsterCard, ToLocalizedString("reward_title_monster"),
                                           "", cards);
          })
        .Real()
        .Of(*this);

    summonAnimator->Open(packId);
    ORVSound::PlaySound("yinxiao_zhaohuan_guaiwuka");
}

// --- The panels

void FreakCardSummonUI::OpenProbability() {
    constexpr Color possible{1, .952f, .921f, 1}, impossible{.57f, .47f, .46f, 1};
    const auto& grades = MonsterCardSystem::Options().PackProbDic.at(SelectedPack().probability);
    // The number of texts sets how many rows are read, so the odds table and gradeProbsDesc need
    // at least as many entries.
    for (size_t i = 0; i < gradeProbs.size(); ++i) {
        float percent = PercentOf(grades.at(i), grades);
        gradeProbs[i]->Set(percent > 0 ? Utils::LocalNumber(fmt::format("{:.1f}%", percent)) : "-");
        gradeProbsDesc[i]->Set(ToLocalizedString("probability_grade_monster_card", Grade[i + 1]));
        gradeProbsDesc[i]->SetColor(percent > 0 ? possible : impossible);
    }

    const auto& stars = MonsterCardSystem::Options().SummonStars();
    for (size_t i = 0; i < starProbs.size(); ++i)
        starProbs[i]->Set(fmt::format("{:.0f}%", PercentOf(stars.at(i), stars)));
    probInfoRectRoot->Open();
}

void FreakCardSummonUI::OnClickKeyInfo() {
    const auto& rewards = MonsterCardSystem::Options().PointRewardInfos;
    for (size_t i = 0; i < std::size(tickets); ++i) {
        // Takes the first match in table order, which is the earliest stage only if the rows run
        // by rising stage. A currency without a row leaves its text as it was.
        auto first = std::ranges::find(rewards, tickets[i].currency, &MonsterCardPointReward::currencyType);
        if (first == rewards.end()) continue;

        keyInfoTexts[i]->Set(
            ToLocalizedString(tickets[i].sourceKey, fmt::format("<color=#FFAC49>{}</color>", first->stage)));
    }
    keyInfoRectRoot->Open();
}

void FreakCardSummonUI::CloseMiniDialogs() {
    probInfoRectRoot->Close();
    keyInfoRectRoot->Close();
    mileageRewardUI->Close();
}
}
