#include "mate_merging.h"

#include <algorithm>

#include "analytics/button_log.h"
#include "core/event_manager.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/player_data_controller.h"

namespace Orvane::MateMerging {
namespace {
// Who fights beside the hero, by uid and grade.
std::vector<std::pair<int, int>> Fighters() {
    std::vector<std::pair<int, int>> fighters;
    for (const auto& mate : PlayerDataController::Instance()->GetCurrentEquippedMateDatas())
        fighters.emplace_back(mate->uid, mate->grade);
    return fighters;
}

void Announce(int merges, const char* button, bool haveFightersChanged) {
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::MateUpgrade, merges);
    GameEventDataContainer::LogButtonInteractionDetail(button, "mate", "upgrade");
    if (haveFightersChanged) OrvaneGameEventManager::SendEvent(MateEvent::RefreshMate, 0);
}

// Those that fight come first, then others that are worn, so that they are the ones who rise; those that have just
// risen come last.
Mates Candidates(const Mates& all, int grade, const Mates& risen) {
    auto player = PlayerDataController::Instance();
    int current = player->GetSelectedMatePresetId();

    Mates candidates;
    std::ranges::copy_if(all, std::back_inserter(candidates), [&](auto& mate) { return mate->grade == grade; });
    std::ranges::stable_sort(candidates, {}, [&](auto& mate) {
        bool hasRisen = std::ranges::find(risen, mate) != risen.end();
        return std::tuple(!mate->IsEquipped(current), !player->IsWorn(*mate), hasRisen, -mate->level);
    });
    return candidates;
}
}

Mates Sorted(int area, int presetId) {
    Mates mates = PlayerDataController::Instance()->GetAllMates();
    if (area != AllAreas) std::erase_if(mates, [area](auto& mate) { return mate->Area() != area; });

    std::ranges::stable_sort(mates, {}, [](auto& mate) { return std::pair(-mate->grade, mate->id); });
    std::ranges::stable_sort(mates, {}, [presetId](auto& mate) { return mate->EqIndex(presetId); });
    return mates;
}

Mates Materials(const Mate& target) {
    if (target.IsMaxGrade()) return {};
    return MergingRules::Materials(target, PlayerDataController::Instance()->GetAllMates());
}

bool TryMerge(Mate& target) {
    bool isOwned = PlayerDataController::Instance()->GetMateDataSet().uidDic.Has(target.uid);
    Mates materials = Materials(target);
    if (!isOwned || std::ssize(materials) < MaterialCount) return false;

    auto fighters = Fighters();
    MergingRules::Merge(target, materials);
    Announce(/*merges=*/1, "upgrade_mate", fighters != Fighters());
    return true;
}

Mates AutoUpgrade(int area, int presetId) {
    auto fighters = Fighters();
    Mates all = Sorted(area, presetId), risen;
    int merges = 0;

    for (int grade = 1; grade < Mate::MAX_GRADE; ++grade)
        merges += MergingRules::MergeAll(Candidates(all, grade, risen), presetId, risen);

    if (merges > 0) Announce(merges, "auto_upgrade_mate", fighters != Fighters());
    return risen;
}

bool CanAutoUpgrade(const Mates& mates, int presetId) {
    for (int grade = 1; grade < Mate::MAX_GRADE; ++grade) {
        Mates candidates = Candidates(mates, grade, {});
        for (auto target = candidates.begin(); target != candidates.end(); ++target) {
            auto isMaterial = [&](auto& mate) { return mate->id == (*target)->id && !mate->IsEquipped(presetId); };
            if (std::count_if(target + 1, candidates.end(), isMaterial) >= MaterialCount) return true;
        }
    }
    return false;
}
}
