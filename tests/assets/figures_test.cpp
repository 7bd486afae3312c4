// Draws every figure and effect, moment by moment, and the hero in his costumes, to made/figures of the build.
// Nothing is compared: the pictures are for whoever works on them, who runs these with --gtest_also_run_disabled_tests.
#include <fmt/format.h>
#include <gtest/gtest.h>
#include <filesystem>
#include <optional>
#include "engine/drawing/particles.h"
#include "engine/drawing/puppet.h"

namespace Orvane {
namespace {

// Paints puppets and effects at chosen moments into a grid and saves each grid as a picture. A
// test fills a list of cells and hands it to Sheets::Draw(), which places them by their index,
// from left to right and from top to bottom. One Sheets serves a whole test, so the shelves and
// the loaded pictures are shared by all of its sheets. The lists are cut so that none exceeds the
// 72 cells of a sheet.
struct Cell {
    std::string puppet, animation;
    float time;
    std::vector<std::string> skins = {};
    std::optional<Color> ground = {};  // its own, with room for a large effect
};

// Makes a sheet of 1620 by 1440 pixels. Draw() does not check the count, so cells beyond 9 * 8
// would fall below the lower edge.
constexpr int Columns = 9, Rows = 8, Size = 180;

class Sheets {
public:
    void Draw(const std::string& name, const std::vector<Cell>& cells) {
        for (bool ready : {false, true}) {  // what they need is known after the first time
            _pictures.Update(_screen.Detail());
            _painter.Begin();
            _painter.Fill(_screen.Visible(), Color::Hex(0x9FD36A));
            for (size_t i = 0; i < cells.size(); ++i) DrawCell(cells[i], i);
            _painter.End();
            // The first round only finds out which pictures are wanted. They have to be finished
            // before the second round, which paints over the first from the background up.
            if (!ready) _pictures.Finish();
        }
        _screen.Take().Save(_folder / (name + ".png"));
        _screen.End();
    }

    const PuppetShelf puppets = ReadPuppets(SOURCE_FOLDER "/assets/puppets");
    const EffectShelf effects = ReadEffects(SOURCE_FOLDER "/assets/effects");

private:
    static float Reach(const std::string& puppet) {  // canvas units that a cell shows
        return puppet == "Story" ? 1400 : puppet.starts_with("Boss") ? 640 : 300;
    }

    void DrawCell(const Cell& cell, size_t i) {
        Rect all = _screen.Visible();
        float size = all.w / Columns;
        // Holds the painter's state and puts it back on leaving, also by the early return below,
        // so that no clip or place leaks into the next cell.
        auto kept = _painter.Keep();
        // Heights grow upwards, so rows are subtracted from the top. Cell 10 is column 1 of row 1,
        // and its feet stand 1.45 cells from the left and 1.88 from the top.
        Vec2 feet{all.x + size * (float(i % Columns) + .45f), all.Top() - size * (float(i / Columns) + .88f)};
        float reach = Reach(cell.puppet);
        if (cell.ground) {
            // Leads from the feet to the middle of the cell: .45 + .05 across and .88 - .38 down
            // are both .5, so the clip is exactly the cell. The second shift puts the effect's
            // origin at .5 across and .62 down.
            _painter.now.clip = Rect::Around(feet + Vec2{.05f, .38f} * size, {size, size});
            _painter.Fill(_painter.now.clip, *cell.ground);
            feet += Vec2{.05f, .26f} * size;
            reach = 520;
        }

        // A larger reach draws smaller: a boss at 640 has less than half the scale of a hero at
        // 300.
        _painter.now.place = Affine::Of(feet, 0, Vec2{size, size} / reach);
        if (auto effect = effects.find(cell.puppet); effect != effects.end()) {
            Particles particles(effect->second);
            // Advances in whole frames of 1/60 second, so the time is rounded up: .04 takes three
            // steps and shows the effect at .05.
            for (float time = 0; time < cell.time; time += 1 / 60.f) particles.Advance(1 / 60.f);
            particles.Draw(_painter, _pictures);
        } else {
            Puppet puppet(puppets.at(cell.puppet));
            puppet.Wear(cell.skins);
            puppet.Play("Idle");
            // A figure that lacks the animation leaves its cell blank instead of showing Idle
            // under a wrong heading.
            if (!puppet.Play(cell.animation, false)) return;
            puppet.Advance(cell.time);
            puppet.Draw(_painter, _pictures);
        }
    }

    const std::filesystem::path _folder = [] {
        std::filesystem::create_directories(MADE_FOLDER "/figures");
        return MADE_FOLDER "/figures";
    }();
    // Members are built in the order of their declaration, and each of these needs the ones above
    // it: pages the screen, pictures the pages, the painter both. Keep that order.
    Screen _screen{{.width = Columns * Size, .height = Rows * Size, .offscreen = true}};
    Pages _pages{_screen.Renderer()};
    Pictures _pictures{_pages, {MADE_FOLDER "/sprites"}, _screen.Detail()};
    Painter _painter{_screen, _pages};
};

TEST(Figures, DISABLED_MomentByMoment) {
    // Eighteen moments fill two rows, so four figures fill a sheet.
    const std::vector<std::pair<const char*, float>> moments{
        {"Idle", .45f},   {"Move", .09f},  {"Move", .18f},  {"Move", .27f},  {"Attack", .1f}, {"Attack", .17f},
        {"Attack", .24f}, {"Attack", .4f}, {"Stun", .3f},   {"Death", .1f},  {"Death", .2f},  {"Death", .35f},
        {"Death", .8f},   {"Spawn", .1f},  {"Spawn", .21f}, {"Spawn", .27f}, {"Hit", .04f},   {"Return", .5f},
    };
    Sheets sheets;
    std::map<std::string, std::vector<Cell>> all;  // four figures each
    std::map<std::string, int> counts;
    for (auto& [name, data] : sheets.puppets) {
        // The kind is the name up to its first digit or underscore, or all of it if there is none.
        // Figures of one kind share sheets in fours: the fifth Hero opens the sheet Hero2.
        std::string kind = name.substr(0, name.find_first_of("0123456789_"));
        auto& cells = all[kind + std::to_string(1 + counts[kind]++ / 4)];
        for (auto [animation, time] : moments) cells.push_back({name, animation, time});
    }
    for (auto& [name, cells] : all) sheets.Draw(name, cells);
}

TEST(Figures, DISABLED_Effects) {
    Sheets sheets;
    std::vector<Cell> cells;
    int count = 0;
    for (auto& [name, data] : sheets.effects) {
        // Moments lie closer together at the start, where an effect changes fastest: .04, .06, .12
        // and so on up to 1.32 seconds.
        for (int i = 0; i < Columns; ++i) cells.push_back({name, "", .04f + float(i * i) * .02f});
        // Tells where to find each effect: sheet, row, name. The tenth has count 9 and stands on
        // sheet 2 in row 2.
        fmt::print("{} {} {}\n", 1 + count / Rows, 1 + count % Rows, name);
        // Goes on until eight rows are full or the last effect is in. The sheet's number is
        // rounded up, so 11 effects end on sheet (11 + 7) / 8 = 2.
        if (++count % Rows && count != int(sheets.effects.size())) continue;
        sheets.Draw("Effects" + std::to_string((count + Rows - 1) / Rows), cells);
        cells.clear();
    }
}

TEST(Figures, DISABLED_EffectsOnEveryGround) {
    // The seven lands, the cream of the panels, and bare snow.
    const uint32_t grounds[Columns]{0x8AC75C, 0xDEB054, 0xF2D090, 0xD6E0F7, 0xF8E6B8,
                                    0x794A56, 0x7874BA, 0xFFF4DC, 0xFCFDFE};
    Sheets sheets;
    std::vector<Cell> cells;
    int count = 0;
    for (auto& [name, data] : sheets.effects) {
        // One moment has to speak for the whole effect: 1.4 seconds for one that loops, otherwise
        // two fifths of its length and at most one second. A length of 2 gives .8, and a length of
        // 5 gives 1.
        float liveliest = data->loops ? 1.4f : std::min(data->length * .4f, 1.f);
        for (auto ground : grounds) cells.push_back({name, "", liveliest, {}, Color::Hex(ground)});
        fmt::print("{} {} {}\n", 1 + count / Rows, 1 + count % Rows, name);
        if (++count % Rows && count != int(sheets.effects.size())) continue;

        sheets.Draw("Grounds" + std::to_string((count + Rows - 1) / Rows), cells);
        cells.clear();
    }
}

TEST(Figures, DISABLED_Story) {
    Sheets sheets;
    std::vector<Cell> cells;
    // Eight cuts with nine moments each fill exactly one sheet, a row for every cut.
    for (const char* cut : {"01", "02", "03", "03_Loop", "04", "05", "06", "07"})
        for (float time : {.2f, .8f, 1.2f, 1.6f, 2.2f, 3.f, 5.f, 9.f, 15.f}) cells.push_back({"Story", cut, time});
    sheets.Draw("Story", cells);
}

TEST(Figures, DISABLED_InTheirCostumes) {
    Sheets sheets;
    std::vector<Cell> cells;
    // The numbers of the tails have gaps, so they are listed rather than counted.
    const int tails[]{1, 3, 5, 6, 7, 9};
    for (int hero = 1; hero <= 4; ++hero)
        for (int set = 0; set < 2 * Columns; ++set) {
            auto part = [&](const std::string& folder, bool worn) {
                return folder + "/" + folder + "-0" + std::to_string(worn ? set % 6 : 0);
            };
            // The first six sets wear all three parts, the later ones a single part with the
            // others at 0. Set 7 wears only part 02: 7 % 3 is 1 and 7 % 6 is 1, which gives
            // 02/02-01 with the tail 03.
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
