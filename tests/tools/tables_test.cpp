// What the people who write tables and texts are told, and what becomes of their files.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "../../tools/tables/content.h"

namespace Orvane {
namespace {
namespace fs = std::filesystem;

// A content folder of this test's own; the program runs inside it, so that messages name files as people see them.
struct TablesTest : testing::Test {
    fs::path folder = fs::temp_directory_path() / ("tables_test_" + std::to_string(getpid()));
    TablesTest() {
        fs::create_directories(folder);
        fs::current_path(folder);
    }
    ~TablesTest() override {
        fs::current_path("/");
        fs::remove_all(folder);
    }
    Content Read(const std::map<std::string, std::string>& files) {
        for (const auto& [name, text] : files) {
            fs::create_directories(fs::path(name).parent_path());
            std::ofstream(name) << text;
        }
        Content content;
        content.Read({"tables", "made"}, "texts");
        return content;
    }
    std::vector<fs::path> Bundles(Content& content) {
        content.WriteBundles("bundles");
        std::vector<fs::path> names;
        for (const auto& file : fs::directory_iterator("bundles")) names.push_back(file.path().filename());
        std::ranges::sort(names);
        return names;
    }
};

const std::string languages = "key,en,kr,de,es,pt,ru,cn_s,cn_t,jp\n";

TEST_F(TablesTest, MistakesAreToldWithTheirPlace) {
    auto content = Read({{"tables/spec_wave.csv", "id,wave,hp,atk,#why\n1,1,many,5,first\n2,2,9,9\n"},
                         {"made/spec_wave.csv", "id,wave,hp,atk\n"},
                         {"tables/spec_waves.csv", "id\n"}});
    ASSERT_EQ(content.mistakes, (Mistakes{"tables/spec_wave.csv: this table also stands in made/spec_wave.csv",
                                          "tables/spec_wave.csv:2, hp: \"many\" is not a whole number",
                                          "tables/spec_wave.csv:3: 4 cells, but 5 columns",
                                          "tables/spec_waves.csv: the game has no table of this name"}));
}

TEST_F(TablesTest, EmptyTranslationsShowEnglish) {
    auto content = Read({{"texts/a.csv", languages + "one,\"On\ne\",,b,c,d,e,f,g,h\n"},
                         {"texts/b.csv", languages + "two,Two,a,b,c,d,e,f,g,h\nthree,Three,a,,c,d,e,f,g,\n"}});
    ASSERT_EQ(content.mistakes, Mistakes{});
    ASSERT_EQ(content.gaps.back(), "texts/b.csv:3, de jp: no text, en is shown");
    ASSERT_EQ(content.spec.spec_localizing[0].kr, "On\ne");
    ASSERT_EQ(content.spec.spec_localizing[2].jp, "Three");
}

TEST_F(TablesTest, OnlyWhatChangedGetsAnotherVersion) {
    auto wave = [](int hp) { return "id,wave,hp,atk\n1,1," + std::to_string(hp) + ",5\n"; };
    auto content = Read({{"tables/spec_wave.csv", wave(1)}, {"texts/a.csv", languages + "one,One,a,b,c,d,e,f,g,h\n"}});
    auto first = Bundles(content);
    ASSERT_EQ(first.size(), 3u);
    ASSERT_EQ(Bundles(content), first);
    auto changed = Read({{"tables/spec_wave.csv", wave(2)}});
    auto second = Bundles(changed);
    ASSERT_EQ(second.size(), 3u);
    ASSERT_NE(second[0], first[0]);
    ASSERT_EQ(second[1], first[1]);
}
}
}
