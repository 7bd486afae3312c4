// Says what the player pays with, and how much of it is left. The prefab PlayMoneyLine stands where something costs
// dollars.
#include "core/texts.h"
#include "engine/scene/prefab.h"
#include "engine/ui/text.h"
#include "shop/store_service.h"

namespace Orvane {
namespace {

class PlayMoneyNote : public Component {
    void OnEnabled() override {
        enabled.Start([this] { return KeepFresh(); });
    }

    Routine KeepFresh() {
        for (;;) {
            Find<Text>()->Set(ToLocalizedString("shop_play_money", StoreService::Get().MoneyLeft()));
            co_await RealSeconds(1);
        }
    }

    FIELDS()
};

TRAIT(PlayMoneyNote)
}
}
