/*
 * Checks how the table controller gets its data from the local cache or the back end and makes it
 * usable, and how values are put into texts. The fixture first asks for the current versions,
 * because the controller needs them before it can load.
 */
#include "data/tables/spec_data_controller.h"

#include <gtest/gtest.h>

#include "backend/commands.h"
#include "backend/irv_manager.h"
#include "backend/network_manager.h"
#include "core/texts.h"
#include "support/back_end.h"

namespace Orvane {
namespace {
struct SpecDataControllerTest : testing::Test {
    KeptLog log;
    BackEnd back;
    SpecDataController& specs = back.Make<SpecDataController>();

    SpecDataControllerTest() {
        back.Make<IRVManager>();
        back.Make<NetworkManager>();
        NetRequestVersionCheck::Request([this](auto answer) {
            specs.SpecVersion = answer->specVersion;
            specs.LanVersion = answer->languageVersion;
        });
        // The answer arrives while the loop runs. The list of requests is cleared afterwards, so
        // that a test counts just its own.
        back.loop.Advance(.1);
        back.asked.clear();
    }

    bool LoadsFromHere() {
        bool tables = back.Await(specs.LoadSpecDataFromLocal());
        // The texts are loaded before the result of the tables is looked at, so a failure of one
        // does not skip the other.
        return back.Await(specs.LoadLanguageDataFromLocal()) && tables;
    }
};

TEST_F(SpecDataControllerTest, FetchesEachVersionOnce) {
    EXPECT_FALSE(LoadsFromHere());
    EXPECT_TRUE(back.Await(specs.LoadSpecDataFromServer()));
    EXPECT_TRUE(back.Await(specs.LoadLanguageDataFromServer()));
    EXPECT_EQ(back.asked.size(), 2u);
    // Loaded texts are not in use before Initialize, so the key comes back.
    EXPECT_EQ(ToLocalizedString("ability_1"), "ability_1");

    bool told = false;
    auto heard = specs.OnSpecInitialized.Subscribe([&] { told = specs.SpecInitialized; });
    specs.Initialize();
    EXPECT_TRUE(told);
    EXPECT_GT(SpecDataController::GetOptionValue("WORLD_MAP_SIZE"), 0);
    FileStore().SetInt("lang", int(SystemLanguage::German));
    EXPECT_EQ(ToLocalizedString("ability_1"), "Windstoß");

    EXPECT_TRUE(LoadsFromHere());
    specs.Initialize();
    EXPECT_EQ(ToLocalizedString("ability_1"), "Windstoß");
    EXPECT_EQ(back.asked.size(), 2u);

    Cache().Write("SpecDataFile", "no Base64");
    EXPECT_FALSE(LoadsFromHere());
    EXPECT_TRUE(log.Has("[LoadSpecData] SpecDataFile"));
    // The back end does not have this version either.
    ++specs.SpecVersion;
    EXPECT_FALSE(LoadsFromHere());
    EXPECT_FALSE(back.Await(specs.LoadSpecDataFromServer()));
}

TEST(Texts, ValuesTakeTheirPlaces) {
    // A value is not searched for places again, and a place without a value stays as it is.
    EXPECT_EQ(FillPlaces("{1} of {0}, {0}{2} {", {"10", "{1}"}), "{1} of 10, 10{2} {");
    EXPECT_EQ(ToLocalizedString("+{0}", 5), "+5");
}
}
}
