// What players do, told to the services that count it: milestones to the one that knows which advertisement brought
// them.
#pragma once
#include "button_log.h"
#include "core/mono_singleton.h"

namespace Orvane {

class GameEventManager : public MonoSingleton<GameEventManager> {
public:
    ButtonInteractionData buttonInteractionData;
    bool eventEnabled = false;  // buttons count themselves; the server decides

    // A milestone is known by its token alone.
    struct AdjustCustomEvent {
        struct Milestone {
            const char* token;
            void operator()() const;
        };
        static constexpr Milestone Session{"vq4kzo"};
        static constexpr Milestone RewardedAdComplete{"hx5mul"}, InterstitialAdComplete{"mu3nfx"};
        static constexpr Milestone TutorialComplete{"ey2czt"}, VisitShop{"ib9dmf"}, ShopOpen{"lw1bnc"};
        static constexpr Milestone StageClear200{"fc3udy"}, StageClear400{"pm6rhe"}, StageClear600{"xn0wsb"};
        static constexpr Milestone StageClear800{"ud5glq"}, StageClear1000{"sj7xga"};
        static constexpr Milestone Level3{"gy6pcl"}, Level5{"oz2tvd"}, Level6{"bn8sqr"};
        static constexpr Milestone RoyalUser{"te9yrw"};  // five days in a row

        // Once an installation, at the first start so long after its very first.
        static void D1Retention();
        static void D7Retention();
    };

protected:
    void OnStarted() override;
    void OnPause(bool paused) override;

private:
    FIELDS()
};
}
