/*
 * Asks before gems are spent, and runs the caller's callback on OK. The dialog compares gems and
 * price only for the colour; paying is up to the callback.
 */
#include "dialog_curruncy_consume.h"

#include "core/texts.h"
#include "data/save/player_data_controller.h"

namespace Orvane {
COMPONENT(DialogCurruncyConsume)

void DialogCurruncyConsume::OnCreated() {
    _ok->OnClick([this] { OnClickOk(); });
}

void DialogCurruncyConsume::Init(std::function<void()> callBack, int gemCnt, int rewardCnt, const std::string& sprite,
                                 const std::string& name) {
    _callBack = std::move(callBack);
    _imgThum->SetPicture(sprite);
    _txtRewardCnt->Set(Utils::GetThousandCommaText(rewardCnt));
    _txtTitle->Set(name);

    ShowPrice(gemCnt);
    HearWhileEnabled(PlayerDataController::Instance()->OnUpdateCurrency,
                     [this, gemCnt](CurrencyType) { ShowPrice(gemCnt); });
}

void DialogCurruncyConsume::ShowPrice(int gemCnt) {
    uint64_t gems = PlayerDataController::Instance()->GetCurrency(CurrencyType::GEM);
    _txtCnt->Set(Utils::GetThousandCommaText(gems) + "/" + Utils::GetThousandCommaText(gemCnt));
    // The gems are unsigned and the price is signed; cmp_less compares their true values.
    _txtCnt->SetColor(Color::Hex(std::cmp_less(gems, gemCnt) ? 0xC01616 : 0x3E494F));
}

void DialogCurruncyConsume::OnClickOk() {
    // The callback is emptied before it runs, so a second click cannot buy twice.
    if (auto buy = std::exchange(_callBack, {})) buy();
    Close();
}
}
