#include "mate_merging.h"

#include <algorithm>

#include "analytics/button_log.h"
#include "core/event_manager.h"
#include "data/save/events/biweekly_pass_points.h"
#include "data/save/mates/mate_data_set.h"
#include "data/save/player_data.h"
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

// The presets of the masters' trials count like any other.
bool IsWorn(const Mate& mate) {
    return std::ranges::any_of(PlayerDataController::Instance()->GetPlayerData().matePresets,
                               [&](auto& preset) { return mate.IsEquipped(preset->presetId); });
}

// Those that are worn come last.
Mates FirstOf(Mates alike) {
    std::ranges::stable_partition(alike, [](auto& mate) { return !IsWorn(*mate); });
    if (std::ssize(alike) > MaterialCount) alike.resize(MaterialCount);
    return alike;
}

void Merge(Mate& target, const Mates& materials) {
    auto player = PlayerDataController::Instance();
    target.Upgrade();
    for (const auto& material : materials) {
        for (auto& preset : player->GetPlayerData().matePresets)
            std::ranges::replace(preset->equippedMateUIDs, material->uid, target.uid);
        player->RemoveMate(material);
    }
}

void Announce(int merges, const char* button, bool haveFightersChanged) {
    Utils::TryAddBiweeklyPassPoint(eBiweeklyEventPassPointRewardType::MateUpgrade, merges);
    GameEventDataContainer::LogButtonInteractionDetail(button, "mate", "upgrade");
    if (haveFightersChanged) OrvaneGameEventManager::SendEvent(MateEvent::RefreshMate, 0);
}

// Those that fight come first, then others that are worn, so that they are the ones who rise; those that have just
// risen come last.
Mates Candidates(const Mates& all, int grade, const Mates& risen) {
    int current = PlayerDataController::Instance()->GetSelectedMatePresetId();

    Mates candidates;
    std::ranges::copy_if(all, std::back_inserter(candidates), [&](auto& mate) { return mate->grade == grade; });
    std::ranges::stable_sort(candidates, {}, [&](auto& mate) {
        bool hasRisen = std::ranges::find(risen, mate) != risen.end();
        return std::tuple(!mate->IsEquipped(current), !IsWorn(*mate), hasRisen, -mate->level);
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

    Mates alike = PlayerDataController::Instance()->GetMateListById(target.id);
    std::erase_if(alike, [&](auto& mate) { return mate.get() == &target || mate->grade != target.grade; });
    return FirstOf(std::move(alike));
}

bool TryMerge(Mate& target) {
    bool isOwned = PlayerDataController::Instance()->GetMateDataSet().uidDic.Has(target.uid);
    Mates materials = Materials(target);
    if (!isOwned || std::ssize(materials) < MaterialCount) return false;

    auto fighters = Fighters();
    Merge(target, materials);
    Announce(/*merges=*/1, "upgrade_mate", fighters != Fighters());
    return true;
}

Mates AutoUpgrade(int area, int presetId) {
    auto fighters = Fighters();
    Mates all = Sorted(area, presetId), risen;
    int merges = 0;

    for (int grade = 1; grade < Mate::MAX_GRADE; ++grade) {
        Mates candidates = Candidates(all, grade, risen);
        while (std::ssize(candidates) > MaterialCount) {
            auto target = candidates.front();
            candidates.erase(candidates.begin());

            Mates alike;
            std::ranges::copy_if(candidates, std::back_inserter(alike),
                                 [&](auto& mate) { return mate->id == target->id && !mate->IsEquipped(presetId); });
            Mates materials = FirstOf(std::move(alike));
            if (std::ssize(materials) < MaterialCount) continue;

            Merge(*target, materials);
            ++merges;
            risen.push_back(target);
            for (const auto& material : materials) {
                std::erase(candidates, material);
                std::erase(risen, material);
            }
        }
    }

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
