#include "game_resource_controller.h"

#include <fmt/core.h>

#include <fstream>

#include "core/slang_filter.h"
#include "data/tables/spec_data_controller.h"

namespace Orvane::GameResourceController {
namespace {
std::string Numbered(const char* group, const char* name, int number) {
    return fmt::format("{}[{}_{}]", group, name, number);
}

// What lies outside the pictures that were drawn has none.
std::string Numbered(const char* group, const char* name, int number, int first, int last) {
    return number < first || number > last ? "" : Numbered(group, name, number);
}

template <size_t count> Color At(const uint32_t (&colors)[count], int number, uint32_t other = 0xFFFFFF) {
    return Color::Hex(number < 1 || number > int(count) ? other : colors[number - 1]);
}
}

std::string LoadSprite(std::string_view name, std::string_view group) {
    return group.find_first_not_of(" \t\r\n") == group.npos ? std::string(name) : fmt::format("{}[{}]", group, name);
}

std::string GetSprite(std::string_view key) { return LoadSprite(key, "Atlas_EqIcon"); }

std::string GetCurrencyIcon(CurrencyType type) {
    static constexpr const char* names[] = {
        "gold",         "gem",          "relic_stone",       "", "equipment_stone", "ability_stone", "card_point_1",
        "card_point_2", "card_point_3", "transcendence_dice"};
    return std::string("currency/") + names[int(type)];
}

std::string GetGradedSlotBackgroundSprite(int grade) { return Numbered("Atlas_Equipment", "cell", grade, 1, 6); }

std::string GetGradeBgIcon(int grade) { return Numbered("Atlas_Equipment", "plate", grade); }

std::string GetGradeIcon(int grade) { return Numbered("Atlas_Equipment", "grade", grade, 1, 6); }

std::string GetGradeAlfabatIcon(int grade) { return Numbered("Atlas_Equipment", "letter", grade); }

std::string GetHeroHead(eWeaponClass weaponClass) {
    static constexpr const char* heads[] = {"heads/sword", "heads/bow", "heads/dagger", "heads/staff"};
    return heads[std::clamp<int>(int(weaponClass) - 1, 0, std::size(heads) - 1)];
}

std::string GetWeaponClassIcon(eWeaponClass weaponClass) {
    constexpr const char* icons[] = {"classes/0", "classes/sword", "classes/bow", "classes/dagger", "classes/staff"};
    return icons[size_t(weaponClass)];
}

std::string GetAbilityIcon(int id) { return Numbered("Atlas_AbilityIcon", "ability", id); }

std::string GetRuneIcon(int icon) { return Numbered("Atlas_Runes", "rune", icon); }

std::string GetRelicIcon(int id) { return Numbered("Atlas_Relic_item", "relic", id); }

std::string GetEliteIcon(int icon) {
    // Icons count on from one branch of the tree to the next, pictures are named after the branch and its nodes.
    int branch = 1, place = icon - 1;
    for (int nodes : {10, 7, 9}) {
        if (place < nodes) break;
        place -= nodes;
        ++branch;
    }
    return fmt::format("Atlas_EliteIcon_{0}[elite_{0}_{1}]", branch, branch * 100 + place);
}

std::string GetSkinIcon(int id) {
    auto skin = SpecDataController::Instance()->GetSkinSpecDataById(id);
    return skin ? fmt::format("costumes/{}_{}_{}", skin->weapon_type, skin->type, skin->spine_skin_name) : "";
}

std::string GetTitleIconSprite(int id) { return Numbered("Atlas_UserTitleIcon", "title", id); }

std::string GetMateSprite(std::string_view id) { return LoadSprite(id, "Atlas_fairy"); }

std::string GetBoxIcon(std::string_view key) { return LoadSprite(key, "Atlas_Mate"); }

std::string GetRegionIcon(int region) { return Numbered("Atlas_Mate", "region", region, 0, 7); }

std::string GetMateElementIcon(int element) { return Numbered("Atlas_Mate", "element", element, 0, 10); }

std::string GetMonsterCardPortraitSprite(std::string_view key) { return LoadSprite(key, "Atlas_MonsterCard_Monster"); }

std::string GetMonsterCardBackgroundSprite(int grade) {
    return Numbered("Atlas_MonsterCard_Card", "background", grade);
}

std::string GetMonsterCardOutlineSprite(int grade) { return Numbered("Atlas_MonsterCard_Card", "outline", grade); }

std::string GetMonsterCardUnderBackgroundSprite(int grade) {
    return Numbered("Atlas_MonsterCard_Card", "under", grade);
}

std::string GetMonsterCardFXIconSynergy(int synergy) { return Numbered("synergy", "synergy", synergy, 0, 10); }

std::string GetBossThumIcon(int monsterId) { return Numbered("Atlas_ingameProgress", "boss", monsterId); }

std::string GetBossPortrait(std::string_view prefab, std::string_view skin) {
    if (prefab == "MissingBoss") return "icons/question";
    if (prefab == "BossMaster4") return "units/BossMaster4_01";  // the others are those of his likenesses

    bool hasOneLook = prefab.starts_with("BossEq") || prefab.starts_with("BossMaster");
    return hasOneLook ? fmt::format("units/{}", prefab) : fmt::format("units/{}_{}", prefab, skin);
}

std::string GetDiceNumber(int number) { return Numbered("Atlas_Event_2203", "dice", number); }

std::string GetbiweeklyEventCurrency(int theme) { return Numbered("currency", "biweekly_currency", theme + 1); }

std::string GetbiweeklyEventPoint(int theme) { return Numbered("currency", "biweekly_point", theme + 1); }

std::string GetEqBossAsset(int monsterId) { return fmt::format("BossEq{}", monsterId); }

const SlangFilter& TextFilter() {
    static const SlangFilter filter = [] {
        SlangFilter made;
        std::ifstream list(SOURCE_FOLDER "/assets/name_filter.txt");
        for (std::string word; std::getline(list, word);) made.AddSlang(word);
        return made;
    }();
    return filter;
}

Color HexToColor(std::string_view text) {
    return ParseColor(text.find('#') == text.npos ? fmt::format("#{}", text) : std::string(text)).value_or(White);
}

Color GetPriceColor(bool canPay) { return Color::Hex(canPay ? 0x434D53 : 0xC01616); }

Color GetGradeColor(int grade) { return At({0xA29BB2, 0x2ECA69, 0x39AEFF, 0x8765FF, 0xFFCB2E, 0xE8505B}, grade); }

Color GetSkillRingColor(int id) { return At({0xC24440, 0x5CB999, 0x8A68C2, 0xFFF09D}, id, 0xED5B81); }

Color GetArtifactLightColor(int grade) {
    return At({0xFFFFFF, 0x2ECA69, 0x39AEFF, 0x8765FF, 0xFFDD55, 0xDF5963}, grade);
}

Color GetMatePeerBottomPlateColor(int grade) {
    return At({0x05131E, 0x0D381C, 0x152B47, 0x2C274F, 0x472B15, 0x320F1B}, grade);
}

Color GetSkinLightColor(int grade) { return At({0x69C7FD, 0xE0AFFF, 0xFFE672, 0xFEADB5}, grade - 2); }
}
