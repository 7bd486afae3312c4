#include "merging.h"

#include <set>
#include <unordered_set>

#include "core/main_controller.h"
#include "core/notification_paths.h"
#include "data/save/equipment/smithy_data_set.h"
#include "data/save/game_play_data.h"
#include "data/save/player_data_controller.h"
#include "data/tables/equipment_rows.h"

namespace Orvane::Merging {
namespace {
constexpr int MaterialsForGrade = 3;
constexpr int GradeBelowTop = GradedItem::MAX_GRADE - 1;
constexpr int HighestAutoGrade = 3;

EquipmentInventory& Bag() { return PlayerDataController::Instance()->GetEquipmentInventory(); }

bool IsLastWeaponOfAPreset(const EquipmentItem& piece) {
    if (piece.equipType != EquipmentItem::eEquipType::Weapon) return false;

    return std::ranges::any_of(
        PlayerDataController::Instance()->GetUIDEquippedPreset(piece.uid), [](const auto& preset) {
            const auto& uids = preset->equippedItemUIDs;
            return (uids[EquipmentInventory::FirstHand] == 0) != (uids[EquipmentInventory::SecondHand] == 0);
        });
}

// The collection counts a grade that was merged like one that was found: SSS is never found.
void RaiseGrade(EquipmentItem& piece) {
    piece.GradeUp();
    PlayerDataController::Instance()->GetGamePlayData().AddEquipmentCollection(piece.CollectionKey());
}

// A red dot that led to a series and grade of which nothing is left could never be put out again.
void ClearOrphanedDots(const Pieces& changed) {
    std::set<std::pair<int, int>> owned;  // series and grade
    for (const Piece& piece : Bag().itemList) owned.emplace(piece->id, piece->grade);

    std::set<int> seen;
    for (const Piece& piece : changed) {
        if (!seen.insert(piece->id).second) continue;

        std::string kind = EquipmentItem::KindPath(piece->equipType, piece->weaponClass);
        for (int grade = 1; grade <= GradeBelowTop; ++grade)
            if (!owned.contains({piece->id, grade}))
                MainController::Instance()->SetNotification(NotificationPath::BetterEquipment(kind, piece->id, grade),
                                                            false);
    }
}

// The screens hear of it once: a grid that reloaded for every piece would take seconds over a full bag.
void UseUp(const Pieces& materials) {
    EquipmentInventory& bag = Bag();
    for (const Piece& piece : materials) {
        bag.Inventory::Remove(piece);
        std::erase(bag.equipmentDic[piece->key], piece);
    }
    PlayerDataController::Instance()->CheckEquipmentValidation();
    ClearOrphanedDots(materials);
    bag.OnUpdateInventory.Raise();
}

// One run of auto-upgrade.
class Run {
public:
    void MergeAll(Pieces candidates);

    bool IsUsedUp(const Piece& piece) const { return _usedUp.contains(piece->uid); }

    Pieces risen, usedUp;

private:
    void Merge(const Piece& target, const Pieces& materials);

    std::unordered_set<int> _risen, _usedUp;  // uids
};

// The highest levels rise. What has risen in this run comes last, so that older pieces get their turn.
void Run::MergeAll(Pieces candidates) {
    std::ranges::stable_sort(
        candidates, {}, [this](const Piece& piece) { return std::pair(_risen.contains(piece->uid), -piece->level); });

    for (auto target = candidates.begin(); target != candidates.end(); ++target) {
        if (IsUsedUp(*target)) continue;

        Pieces materials;
        for (auto other = target + 1; other != candidates.end() && materials.size() < MaterialsForGrade; ++other)
            if (AreOfAKind(**other, **target) && !(*other)->Equipped && !IsUsedUp(*other)) materials.push_back(*other);
        if (materials.size() == MaterialsForGrade) Merge(*target, materials);
    }
}

void Run::Merge(const Piece& target, const Pieces& materials) {
    RaiseGrade(*target);
    if (_risen.insert(target->uid).second) risen.push_back(target);

    for (const Piece& piece : materials) {
        _usedUp.insert(piece->uid);
        usedUp.push_back(piece);
    }
}
}

bool AreOfAKind(const EquipmentItem& one, const EquipmentItem& other) {
    return one.equipType == other.equipType && one.weaponClass == other.weaponClass;
}

int NeededCount(const EquipmentItem& target) {
    if (target.IsGradeUp()) return MaterialsForGrade;
    return target.Spec() ? target.Spec()->star_up_need_count : 0;
}

int MaterialGrade(const EquipmentItem& target) { return std::min(target.grade, GradeBelowTop); }

Pieces Candidates(const Piece& target) {
    auto player = PlayerDataController::Instance();
    Pieces candidates;
    for (const Piece& piece : Bag().itemList) {
        if (piece == target || piece->grade != MaterialGrade(*target) || !AreOfAKind(*piece, *target)) continue;
        if (piece->Equipped || player->IsEquippedItemInCurrentSlot(piece->uid)) continue;
        if (!IsLastWeaponOfAPreset(*piece)) candidates.push_back(piece);
    }
    std::ranges::stable_sort(candidates, {}, &EquipmentItem::level);
    return candidates;
}

Piece Preview(const EquipmentItem& target) {
    int grade = std::min(target.grade + 1, GradedItem::MAX_GRADE);
    int star = target.IsMaxGrade() ? std::min(target.star + 1, GradedItem::MAX_TRANSCENDENCE) : 0;

    auto preview = std::make_shared<EquipmentItem>(target.id, grade, star);
    preview->SetLevel(target.level);
    return preview;
}

Piece FindBlocker(const EquipmentItem& target) {
    if (target.grade != GradeBelowTop) return nullptr;

    const Pieces& owned = Bag().itemList;
    auto found =
        std::ranges::find_if(owned, [&](auto& piece) { return piece->id == target.id && piece->IsMaxGrade(); });
    return found == owned.end() ? nullptr : *found;
}

bool TryMerge(const Piece& target, const Pieces& materials) {
    bool canRise = target->IsGradeUp() ? !FindBlocker(*target) : target->IsTranscendenceUp();
    if (!canRise || Bag().uidDic.Find(target->uid) != target) return false;

    auto isOffered = [&](const Piece& candidate) { return std::ranges::count(materials, candidate) > 0; };
    int needed = NeededCount(*target);
    if (std::ssize(materials) != needed || std::ranges::count_if(Candidates(target), isOffered) != needed) return false;

    if (target->IsGradeUp())
        RaiseGrade(*target);
    else
        target->TranscendenceUp();
    for (const Piece& piece : materials) MainController::Instance()->SetNotification(piece->RedDotPath(), false);
    UseUp(materials);
    ClearOrphanedDots({target});

    auto player = PlayerDataController::Instance();
    Bag().UpdateEquipments();
    player->GetSmithyDataSet().CheckReleaseNoti();
    player->AppendSave();
    return true;
}

Pieces AutoUpgrade(EquipmentItem::eEquipType equipType, eWeaponClass weaponClass) {
    Run run;
    for (int grade = 1; grade <= HighestAutoGrade; ++grade) {
        Pieces candidates;
        for (const Piece& piece : Bag().itemList) {
            bool isOfClass = weaponClass == eWeaponClass::None || piece->weaponClass == weaponClass;
            if (piece->grade == grade && piece->equipType == equipType && isOfClass && !run.IsUsedUp(piece))
                candidates.push_back(piece);
        }
        run.MergeAll(std::move(candidates));
    }
    if (run.risen.empty()) return {};

    UseUp(run.usedUp);
    ClearOrphanedDots(run.risen);
    std::erase_if(run.risen, [&](const Piece& piece) { return run.IsUsedUp(piece); });
    if (std::ranges::any_of(run.risen, &EquipmentItem::Equipped)) Bag().UpdateEquipments();
    return run.risen;
}
}
