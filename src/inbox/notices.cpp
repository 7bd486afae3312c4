/*
 * Tells from the ids kept in the player's save whether a notice has been read, and marks one as
 * read. A claim records the id and saves before it pays, so a second claim of the same notice
 * returns early and pays nothing.
 */
#include "notices.h"

#include "core/texts.h"
#include "data/save/player_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "rewards/reward_payments.h"
#include "ui/game_ui_controller.h"

namespace Orvane {

bool Notices::IsClaimed(const NoteSpecData& note) {
    return PlayerDataController::Instance()->GetPlayerData().IsNoteClaimed(note.id);
}

bool Notices::HasNews() {
    return std::ranges::any_of(SpecDataController::Instance()->GetNoteSpecDatas(),
                               [](auto* note) { return !IsClaimed(*note); });
}

void Notices::Claim(const NoteSpecData& note) {
    if (IsClaimed(note)) return;

    auto player = PlayerDataController::Instance();
    player->GetPlayerData().AddNoteClaimed(note.id);
    player->AppendSave();
    // A notice without gems ends here: marked as read, with no reward to show.
    if (note.GetReward() <= 0) return;

    RewardData gems{.itemType = eItemType::Jewel, .cnt = note.GetReward()};
    Utils::RewardPayments(gems, "", "NoticeReward");
    GameUIController::ShowReward(eRewardDialogType::Shop, ToLocalizedString("notice_reward"), "", {gems});
}
}
