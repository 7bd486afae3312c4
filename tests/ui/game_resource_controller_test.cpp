#include "ui/game_resource_controller.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <set>

#include "core/slang_filter.h"
#include "core/user_configuration.h"
#include "data/tables/spec_data_controller.h"
#include "engine/game_loop.h"
#include "support/managers.h"

namespace Orvane {
namespace {
using namespace GameResourceController;

TEST(GameResources, EveryPictureThatTheTablesNameIsThere) {
    UserConfiguration::Instance().localConfig = true;
    GameLoop loop({.date = DateTime()});
    auto& tables = MakeManager<SpecDataController>();
    ASSERT_TRUE(tables.LoadSpecDataFromServer().Result());
    tables.Initialize();
    UserConfiguration::Instance().localConfig = false;
    const GameSpec& spec = tables.Spec();

    std::set<std::string> named;
    auto each = [&](const auto& table, auto picture) {
        for (const auto& row : table)
            if (row.id) named.insert(picture(row));
    };
    each(spec.spec_equipment, [](auto& row) { return GetSprite(row.key); });
    each(spec.spec_ability, [](auto& row) { return GetAbilityIcon(row.id); });
    each(spec.spec_rune, [](auto& row) { return GetRuneIcon(row.icon_id); });
    each(spec.spec_relics, [](auto& row) { return GetRelicIcon(row.id); });
    each(spec.spec_elite, [](auto& row) { return GetEliteIcon(row.icon_id); });
    each(spec.spec_skin, [](auto& row) { return GetSkinIcon(row.id); });
    each(spec.spec_title, [](auto& row) { return GetTitleIconSprite(row.id); });
    each(spec.spec_mate, [](auto& row) { return GetRegionIcon(row.region); });
    each(spec.spec_cage, [](auto& row) { return GetBoxIcon(row.resource_key); });
    each(spec.spec_monster_card, [](auto& row) { return GetMonsterCardBackgroundSprite(row.grade); });
    each(spec.spec_monster_card,
         [](auto& row) { return GetMonsterCardPortraitSprite("guaiwu_kapian_" + std::to_string(row.monster_type)); });
    each(spec.spec_wave_reward, [](auto& row) { return GetBossThumIcon(row.monster_id); });
    EXPECT_EQ(GetSkinIcon(0), "");
    for (int grade = 1; grade <= 6; ++grade)
        named.insert({GetGradeIcon(grade), GetGradeBgIcon(grade), GetGradeAlfabatIcon(grade),
                      GetGradedSlotBackgroundSprite(grade)});
    for (auto type : {CurrencyType::GOLD, CurrencyType::ABILITY_STONE, CurrencyType::TRANSCENDENCE_DICE})
        named.insert(GetCurrencyIcon(type));

    for (std::string address : named) {
        if (size_t group = address.find('['); group != address.npos) {
            address[group] = '/';
            address.pop_back();
        }
        EXPECT_TRUE(std::filesystem::exists(MADE_FOLDER "/sprites/" + address + ".svg")) << "no picture " << address;
    }
}

TEST(GameResources, NamesAreFilteredInEveryScript) {
    SlangFilter filter;
    for (const char* word : {"abc", "ab", "", "хам"}) filter.AddSlang(word);
    EXPECT_EQ(filter.Filter("xABcd ХАМ 민준"), "x**cd *** 민준");
    EXPECT_EQ(TextFilter().Filter("Rosie"), "Rosie");
    EXPECT_EQ(TextFilter().Filter("xBitchx"), "x*****x");
}

TEST(GameResources, AddressesAndColours) {
    EXPECT_EQ(LoadSprite("fire", "Atlas_Runes"), "Atlas_Runes[fire]");
    EXPECT_EQ(LoadSprite("fire", " "), "fire");
    EXPECT_EQ(GetGradeIcon(0) + GetRegionIcon(8), "");
    EXPECT_EQ(HexToColor("ff0000"), HexToColor("#ff0000"));
    EXPECT_EQ(GetSkillRingColor(0), GetSkillRingColor(5));
}
}
}
