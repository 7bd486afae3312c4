/*
 * Switches between the text that explains the package and a countdown to its expiry. UpdateView
 * picks one by the save, and the countdown calls it again when it runs out, which brings the
 * explanation back.
 */
#include "ui_grow_up_package.h"

#include "core/texts.h"
#include "core/timer.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane {
COMPONENT(UIGrowUpPackage)

void UIGrowUpPackage::OnCreated() {
    Hear(remainedTimeText->onOver, [this] { UpdateView(); });
    textSub1->SetSource([] {
        auto option = SpecDataController::GetOptionValue;
        return ToLocalizedString("grow_up_package_2", option("MAX_ROLE_LEVEL"),
                                 option("GROW_UP_PACK_EXP_INCREASE_NORMAL"));
    });
}

void UIGrowUpPackage::UpdateView() {
    const GamePlayData& record = PlayerDataController::Instance()->GetGamePlayData();
    bool isRunning = record.GrowUpPackageEnabled();
    textRoot1->SetActive(!isRunning);
    textRoot2->SetActive(isRunning);

    // The expiry date is copied into the countdown, so if it moves, UpdateView has to run again.
    if (isRunning)
        remainedTimeText->Show([end = record.GrowUpPackageExpireDate()] { return Timer::GetRemained(end); },
                               WriteTimeLeft);
}

std::string UIGrowUpPackage::WriteTimeLeft(int64_t seconds) {
    constexpr size_t mostLetters = 7;
    std::chrono::seconds left(seconds);
    auto days = std::chrono::floor<std::chrono::days>(left);
    // What is left after the whole days, so the hours stay below 24.
    std::chrono::hh_mm_ss clock(left - days);

    // With days left the minutes are dropped: 442800 seconds give 05d 03h. Under a day all three
    // parts show: 11229 seconds give 03h 07m 09s.
    if (days.count() > 0)
        return fmt::format("{:02}d {:02}h", days.count(), clock.hours().count()).substr(0, mostLetters);
    return fmt::format("{:02}h {:02}m {:02}s", clock.hours().count(), clock.minutes().count(), clock.seconds().count());
}
}
