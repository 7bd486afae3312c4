// Abilities: the player raises the lowest of those that he needs, and sets the runes that have room.
#include "data/save/abilities/card_abilities.h"
#include "data/save/player_data_controller.h"
#include "data/tables/spec_data_controller.h"
#include "dungeons/dungeon_entry.h"
#include "growth/ability_growth.h"
#include "growth/screens/dialog_role.h"
#include "player/player.h"
#include "stage/game_controller.h"
#include "ui/slot_rune.h"

namespace Orvane {
namespace {
constexpr const char* heroTab = "BarBottom/bottomTabImages[2]";
constexpr const char* abilityTab = "DialogRole/selectGroup/_tabs[1]";
constexpr double Glance = .3;  // seconds in which a panel pops in
constexpr size_t AbilitiesInABox = 4;

// As their boxes follow each other on the page: those of both weapons come first, as auto battle swaps them.
std::vector<eWeaponClass> ClassesOnPage() {
    auto save = PlayerDataController::Instance();
    std::vector<eWeaponClass> classes;
    for (const auto& weapon : {save->Weapon1(), save->Weapon2()})
        if (weapon && !std::ranges::count(classes, weapon->weaponClass)) classes.push_back(weapon->weaponClass);
    std::ranges::copy_if(GameController::WeaponClasses, std::back_inserter(classes),
                         [own = classes](eWeaponClass one) { return !std::ranges::count(own, one); });
    return classes;
}

std::vector<std::shared_ptr<Ability>> Abilities() {
    std::vector<std::shared_ptr<Ability>> abilities;
    for (eWeaponClass weaponClass : ClassesOnPage())
        std::ranges::copy(PlayerDataController::Instance()->GetActiveAbilityList(weaponClass),
                          std::back_inserter(abilities));
    return abilities;
}

bool FightsWith(eWeaponClass weaponClass) {
    auto save = PlayerDataController::Instance();
    auto isOfClass = [weaponClass](const auto& weapon) { return weapon && weapon->weaponClass == weaponClass; };
    return isOfClass(save->Weapon1()) || isOfClass(save->Weapon2());
}

// Those that he does not fight with he raises for their master, as far as that one's screen advises, or when he is
// rich.
bool IsWorthRaising(const Ability& ability) {
    constexpr uint64_t timesTheCost = 50;
    eWeaponClass weaponClass = ability.WeaponClass();
    if (AbilityGrowth::FindObstacle(ability) != AbilityGrowth::Obstacle::None) return false;
    if (FightsWith(weaponClass) || PlayerDataController::Instance()->CurrencyIsEnough(
                                       CurrencyType::ABILITY_STONE, timesTheCost * ability.GetLevelUpCost()))
        return true;
    if (!DungeonEntry::AreMastersUnlocked() || DungeonEntry::IsAllclear(weaponClass)) return false;

    const TitleSpecData* title = SpecDataController::Instance()->GetTitleSpecDataByWeaponAndLevel(
        int(weaponClass), DungeonEntry::ClearedFloors(weaponClass) + 1);
    return ability.level < title->recommended_ability_level;
}

std::optional<size_t> NextToRaise() {
    std::optional<size_t> lowest;
    for (size_t place = 0; place < Abilities().size(); ++place) {
        const Ability& ability = *Abilities()[place];
        if (IsWorthRaising(ability) && (!lowest || ability.level < Abilities()[*lowest]->level)) lowest = place;
    }
    return lowest;
}

struct RunePlace {
    size_t ability, rune;
};

// More room costs gems: he buys it while it is cheap, for what he fights with.
bool CanBuyRoom(const Ability& ability) {
    int price = AbilityGrowth::RuneSlotPrice(ability);
    return price <= SlotRune::Price && FightsWith(ability.WeaponClass()) &&
           PlayerDataController::Instance()->CurrencyIsEnough(CurrencyType::GEM, 2 * price);
}

std::optional<RunePlace> NextRune() {
    for (size_t place = 0; place < Abilities().size(); ++place) {
        const auto& runes = Abilities()[place]->runes;
        if (!Abilities()[place]->HasFreeRuneSlot() && !CanBuyRoom(*Abilities()[place])) continue;

        auto free = std::ranges::find_if(
            runes, [](const auto& rune) { return !rune->locked && !rune->enabled && HasCardsFor(rune->id); });
        if (free != runes.end()) return RunePlace{place, size_t(free - runes.begin())};
    }
    return std::nullopt;
}

bool HasPage() { return !DialogRole::IsLocked(DialogRole::Tab::Ability); }

void GoToPage(Player& player) {
    player.Tap(heroTab);
    player.Tap(abilityTab);
}

void Show(Player& player, size_t ability) {
    player.Tap(fmt::format("abilityBoxes[{}]/abilitySlots", ability / AbilitiesInABox), ability % AbilitiesInABox);
    Player::PlayFor(Glance);
}

void Raise(Player& player) {
    constexpr int mostTaps = 20;

    GoToPage(player);
    for (int taps = 0; taps < mostTaps && NextToRaise(); ++taps) {
        auto ability = Abilities()[*NextToRaise()];
        int level = ability->level;

        Show(player, *NextToRaise());
        player.Tap("miniDialog/buttonLevelUp");
        if (ability->level == level) throw std::runtime_error(ability->Name() + " does not rise");
    }
}

void SetRune(Player& player) {
    RunePlace place = NextRune().value();
    auto rune = Abilities()[place.ability]->runes[place.rune];

    GoToPage(player);
    Show(player, place.ability);
    player.Tap("miniDialog/runeSlots", place.rune);
    bool buysRoom = !Abilities()[place.ability]->HasFreeRuneSlot();
    player.Tap(fmt::format("runeUIElements[{}]/equipButton", place.rune));
    if (buysRoom) player.Tap("DialogAsk/buttonPositive");
    if (!rune->enabled) throw std::runtime_error(rune->Name() + " is not set");
}

bool KnowsFourAbilities(const Chronicle&) {
    const auto& ofSword = PlayerDataController::Instance()->GetActiveAbilityList(eWeaponClass::Greatsword);
    return std::ranges::all_of(ofSword, [](const auto& ability) { return ability->level > 0; });
}

const Taught abilities({
    .ways = {{DialogType::DialogRune,
              {heroTab, abilityTab, "abilityBoxes[0]/abilitySlots[0]", "miniDialog/runeSlots[0]"}}},
    .habits = {{"raises abilities", Urge::Grow, 90, [](const Player&) { return HasPage() && NextToRaise(); }, Raise},
               {"sets a rune", Urge::Grow, 30, [](const Player&) { return HasPage() && NextRune(); }, SetRune}},
    .milestones = {{"four_abilities", KnowsFourAbilities}},
});
}
}
