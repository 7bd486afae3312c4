/*
 * Describes one monster card and answers where it is used. Kind, grade and star choose its table
 * row, which is looked up on each call, so an upgrade only has to change these numbers. Whether a
 * card is owned or worn is not noted in the card itself; the player's collection and presets are
 * asked by its uid.
 */
#include "monster_card.h"

#include <algorithm>

#include "core/texts.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "monster_card_data_set.h"

namespace Orvane {

std::shared_ptr<MonsterCard> MonsterCard::Create(int monsterType, int grade, int star) {
    return std::make_shared<MonsterCard>(MonsterCard{.monsterType = monsterType, .grade = grade, .star = star});
}

const MonsterCardSpecData* MonsterCard::Spec() const {
    return SpecDataController::Instance()->GetMonsterCardSpecData(monsterType, grade, star);
}

std::string MonsterCard::DicId() const { return fmt::format("{}_{}_{}", monsterType, grade, star); }

std::string MonsterCard::Name() const { return ToLocalizedString(fmt::format("monster_card_name_{}", monsterType)); }

std::string MonsterCard::SpriteKey() const { return fmt::format("guaiwu_kapian_{}", monsterType); }

std::vector<Synergy> MonsterCard::Synergies() const {
    std::vector<Synergy> synergies;
    // Texts that name no synergy give -1 and are skipped, so a card has none to three synergies.
    // Without a row the list is empty.
    if (auto* row = Spec())
        for (auto* key : {&row->synergy_1, &row->synergy_2, &row->synergy_3})
            if (int id = Synergy::GetSynergyId(*key); id > 0) synergies.push_back({id});
    return synergies;
}

bool MonsterCard::HasSynergy(int id) const { return std::ranges::count(Synergies(), id, &Synergy::Id) > 0; }

bool MonsterCard::IsLeaderCard() const { return Spec()->master == 1; }

bool MonsterCard::IsLike(const MonsterCard& other) const {
    return monsterType == other.monsterType && grade == other.grade && star == other.star;
}

bool MonsterCard::IsOwned() const {
    // Compares addresses, so a copy that carries the uid of an owned card is not owned itself.
    return PlayerDataController::Instance()->GetMonsterCardDataSet().uidDic.Find(uid).get() == this;
}

bool MonsterCard::IsEquipped(int presetId) const {
    return PlayerDataController::Instance()->IsEquippedMonsterCard(*this, presetId);
}

bool MonsterCard::IsEquippedInLeaderCardSlot(int presetId) const {
    auto player = PlayerDataController::Instance();
    auto preset = player->GetMonsterCardPreset(presetId);
    // This also covers a preset that does not exist, and so has to come before the loop that reads
    // from it.
    if (!player->IsEquippedMonsterCard(*this, presetId)) return false;
    // Slot numbers run from 1 to 8 and match the places in the preset's array. The first slot with
    // this uid decides.
    for (auto& slot : player->GetMonsterCardSlots())
        if (preset->equippedCardUIDs[slot.slotIndex] == uid) return slot.IsMasterSlot();
    return false;
}

void MonsterCard::Upgrade() {
    // From grade 2 with three stars the card goes to grade 3 with one star. At the highest grade
    // with three stars UpgradeStar changes nothing, so the card stays as it is.
    if (star < MAX_STAR || grade >= MAX_GRADE) return UpgradeStar();

    ++grade;
    star = 1;
}

void MonsterCard::UpgradeStar() { star = std::min(star + 1, MAX_STAR); }
}
