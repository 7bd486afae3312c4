// Draws every figure in its movements, moment by moment, and the hero in his costumes, to made/figures of the build.
// Nothing is compared: the pictures are for whoever works on them, who runs these with --gtest_also_run_disabled_tests.
#include <gtest/gtest.h>
#include <filesystem>
#include "engine/drawing/puppet.h"

namespace Orvane {
namespace {

struct Cell {
    std::string puppet, animation;
    float time;
    std::vector<std::string> skins = {};
};
constexpr int Columns = 9, Rows = 8, Size = 180;

class Sheets {
public:
    void Draw(const std::string& name, const std::vector<Cell>& cells) {
        DrawCells(cells);  // what it needs is known now
        _pictures.Finish();
        DrawCells(cells);
        _screen.Take().Save(_folder / (name + ".png"));
        _screen.End();
    }
    const PuppetShelf puppets = ReadPuppets(SOURCE_FOLDER "/assets/puppets");

private:
    void DrawCells(const std::vector<Cell>& cells) {
        _pictures.Update(_screen.Detail());
        _painter.Begin();
        Rect all = _screen.Visible();
        _painter.Fill(all, Color::Hex(0x9FD36A));
        float size = all.w / Columns;
        for (size_t i = 0; i < cells.size(); ++i) {
            auto& cell = cells[i];
            Puppet puppet(puppets.at(cell.puppet));
            puppet.Wear(cell.skins);
            puppet.Play("Idle");
            if (!puppet.Play(cell.animation, false)) continue;
            puppet.Advance(cell.time);
            auto kept = _painter.Keep();
            float scale = size / (cell.puppet.starts_with("Boss") ? 640.f : 300.f);
            Vec2 feet{all.x + size * (float(i % Columns) + .45f), all.Top() - size * (float(i / Columns) + .88f)};
            _painter.now.place = Affine::Of(feet, 0, {scale, scale});
            puppet.Draw(_painter, _pictures);
        }
        _painter.End();
    }

    const std::filesystem::path _folder = [] {
        std::filesystem::create_directories(MADE_FOLDER "/figures");
        return MADE_FOLDER "/figures";
    }();
    Screen _screen{{.width = Columns * Size, .height = Rows * Size, .offscreen = true}};
    Pages _pages{_screen.Renderer()};
    Pictures _pictures{_pages, {MADE_FOLDER "/sprites"}, _screen.Detail()};
    Painter _painter{_screen, _pages};
};

TEST(Figures, DISABLED_MomentByMoment) {
    const std::vector<std::pair<const char*, float>> moments{
        {"Idle", .45f},   {"Move", .09f},  {"Move", .18f},  {"Move", .27f},  {"Attack", .1f}, {"Attack", .17f},
        {"Attack", .24f}, {"Attack", .4f}, {"Stun", .3f},   {"Death", .1f},  {"Death", .2f},  {"Death", .35f},
        {"Death", .8f},   {"Spawn", .1f},  {"Spawn", .21f}, {"Spawn", .27f}, {"Hit", .04f},   {"Return", .5f},
    };
    Sheets sheets;
    std::map<std::string, std::vector<Cell>> all;  // four figures each
    std::map<std::string, int> counts;
    for (auto& [name, data] : sheets.puppets) {
        std::string kind = name.substr(0, name.find_first_of("0123456789_"));
        auto& cells = all[kind + std::to_string(1 + counts[kind]++ / 4)];
        for (auto [animation, time] : moments) cells.push_back({name, animation, time});
    }
    for (auto& [name, cells] : all) sheets.Draw(name, cells);
}

TEST(Figures, DISABLED_InTheirCostumes) {
    Sheets sheets;
    std::vector<Cell> cells;
    const int tails[]{1, 3, 5, 6, 7, 9};
    for (int hero = 1; hero <= 4; ++hero)
        for (int set = 0; set < 2 * Columns; ++set) {
            auto part = [&](const std::string& folder, bool worn) {
                return folder + "/" + folder + "-0" + std::to_string(worn ? set % 6 : 0);
            };
            bool alone = set > 5;
            std::vector<std::string> skins{part("01", !alone || set % 3 == 0), part("02", !alone || set % 3 == 1),
                                           part("03", !alone || set % 3 == 2),
                                           "Tail/Tail_0" + std::to_string(tails[set % 6])};
            cells.push_back({"Hero" + std::to_string(hero), set % 2 ? "Attack" : "Idle", .3f, skins});
        }
    sheets.Draw("Costumes", cells);
}
}
}
