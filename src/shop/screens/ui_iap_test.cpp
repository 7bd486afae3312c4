/*
 * Lists the table's products as buttons that start a purchase and report how it went. The list is
 * built once, by a routine that begins at creation.
 */
#include "ui_iap_test.h"

#include "core/main_controller.h"
#include "data/tables/spec_data_controller.h"
#include "shop/iap_controller.h"
#include "ui/game_ui_controller.h"

namespace Orvane {
COMPONENT(UIIapTest)

void UIIapTest::OnCreated() {
    life.Start([this] { return ListProducts(); });
}

Routine UIIapTest::ListProducts() {
    // The tables are read below, so the routine waits until the game has initialised.
    co_await Until([] { return MainController::Instance() && MainController::Instance()->Initialized; });

    for (const ShopSpecData& row : SpecDataController::Instance()->GetShoptSpecDatas()) {
        if (row.pid.empty()) continue;

        Button& button = Prefabs::Get().Copy(*_cell);
        button._label->Set(row.pid);
        // The pid is copied, as the press comes long after this pass of the loop.
        button.OnClick([pid = row.pid] { OnClickBtn(pid); });
        // Switched on explicitly, so the template can stay hidden.
        button.GetNode().SetActive(true);
    }
}

void UIIapTest::OnClickBtn(const std::string& pid) {
    IAPController::Instance()->BuyProduct(
        pid, [] { GameUIController::ShowAlertText("支付成功"); },
        [](PurchaseFailureReason) { GameUIController::ShowAlertText("支付失败"); });
}
}
