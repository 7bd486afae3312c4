#include "rush_controller.h"

#include "cards/monster_card_system.h"
#include "core/count_text.h"
#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/save/player_option.h"
#include "effects/orv_sound.h"
#include "engine/ui/motions.h"
#include "stage/orv_game.h"
#include "ui/ui_element_currency.h"

namespace Orvane {
COMPONENT(RushController)

namespace {
constexpr const char* countId = "CVS_RUSH_TXT";
constexpr float FadeInSeconds = .5f, CountSeconds = 1.5f, FadeOutSeconds = .85f;

const RushFlight& Flight() { return ORVGame::Instance()->CurrentRush(); }

void Count(Text& text, uint64_t from, uint64_t to) {
    constexpr int mostDigits = 7;  // more would be too small to read
    auto write = [](uint64_t now) { return UIElementCurrency::Write(now, mostDigits); };
    DOTextUInt(text, from, to, CountSeconds, write).Real().Id(countId);
}
}

void RushController::Init(float delay) {
    _goBtn->OnClick([this] { OnCliclkRush(RushKind::Paid); });
    _cg->alpha = 0;
    FadeTo(*_cg, 1, FadeInSeconds);
    ShowButton(false);

    _counted._changeStageCnt = Flight()._startStage;
    _txtBeforeStage->Set(Utils::GetThousandCommaText(Flight()._startStage));
    _txtAfterStage->Set(_txtBeforeStage->Shown());
    RefreshUI(delay, RushKind::Paid);
}

void RushController::ShowButton(bool isShown) { _goBtn->GetNode().SetActive(isShown); }

void RushController::Close(std::function<void()> callback) {
    FadeTo(*_cg, 0, FadeOutSeconds).OnComplete([this, callback = std::move(callback)] {
        callback();
        GetNode().Destroy();
    });
}

void RushController::OnCliclkRush(RushKind kind) {
    if (ORVGame::Instance()->ExtraRush(kind)) RefreshUI(/*delay=*/0, kind);
}

void RushController::RefreshUI(float delay, RushKind kind) {
    const RushFlight& flight = Flight();
    int charges = flight.ChargesLeft();
    _txtRushCnt->Set(fmt::format("{}/{}", charges, Utils::GetRushMaxCnt()));
    _txtRushCntBtn->SetSource([stages = Utils::GetRushStageCnt()] {
        return ToLocalizedString("rushBtn", Utils::GetThousandCommaText(stages));
    });
    _goBtn->SetGrey(charges < 1 || flight.IsAtBestStage());

    _txtAddStage->Set("+" + Utils::GetThousandCommaText(flight._normalRush));
    _txtAddStageBonusRush->Set("+" + Utils::GetThousandCommaText(flight._bonusRush));
    _txtAddStageBonusRush->GetNode().SetActive(flight._bonusRush != 0);
    ShowCardPoints();

    After(delay, [this, kind] {
        CountUp();
        if (kind == RushKind::Paid) RelicsRushCheck();
    }).Of(*this);
}

void RushController::ShowCardPoints() {
    auto player = PlayerDataController::Instance();
    auto won = MonsterCardSystem::OnUpdateNowBest(player->GetNowBestStage(), Flight()._changeStageCnt,
                                                  /*paymentReward=*/false);
    auto keys = won.value_or(MonsterCardKeyReward{}).GetKeys();
    for (size_t i = 0; i < keys.size(); ++i) _txtKey[i]->Set(Utils::GetThousandCommaText(keys[i]));

    _goKeys->SetActive(player->Option().monsterCardOpened);
}

void RushController::CountUp() {
    const RushFlight& flight = Flight();
    ORVSound::PlaySingleSound(UiSound::CoinsCounted, /*volume=*/1, CountSeconds);

    Tweens::Get().Kill(countId);
    Count(*_txtAfterStage, _counted._changeStageCnt, flight._changeStageCnt);
    Count(*_txtGold, _counted._rushGold, flight._rushGold);
    Count(*_txtAbilityPoint, _counted._rushAbility, flight._rushAbility);
    Count(*_txtExp, _counted._rushExp, flight._rushExp);
    _counted = flight;
}

void RushController::RelicsRushCheck() {
    if (Utils::RollFreeRush()) OnCliclkRush(RushKind::Free);
}
}
