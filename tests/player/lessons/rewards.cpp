// The reward dialog: the player watches every cell come, and then takes them.
#include "player/player.h"
#include "ui/dialog_manager.h"

namespace Orvane {
namespace {
void Collect(Player& player) {
    constexpr double longestShow = 20, glance = .25;
    constexpr const char* key = "DialogReward/_collect";

    for (double waited = 0; DialogManager::IsOpened(DialogType::DialogReward); waited += glance) {
        if (player.CanTap(key)) return player.Click(key);
        if (waited > longestShow) throw std::runtime_error("the reward cannot be taken");
        player.PlayFor(glance);
    }
}

const Taught rewards({.exits = {{DialogType::DialogReward, Collect}}});
}
}
