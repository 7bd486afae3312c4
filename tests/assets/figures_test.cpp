// Draws every figure in its movements, moment by moment, to pictures for whoever works on them: made/figures of the
// build.
#include <gtest/gtest.h>
#include <filesystem>
#include "engine/drawing/puppet.h"

namespace Orvane {
namespace {

struct Moment {
    const char* animation;
    float time;
};
const std::vector<Moment> moments{
    {"Idle", 0},      {"Idle", .4f},    {"Move", 0},     {"Move", .12f},  {"Move", .24f},  {"Attack", .1f},
    {"Attack", .17f}, {"Attack", .24f}, {"Attack", .4f}, {"Stun", .3f},   {"Death", .1f},  {"Death", .2f},
    {"Death", .35f},  {"Death", .8f},   {"Spawn", .1f},  {"Spawn", .21f}, {"Spawn", .27f}, {"Return", .5f},
};

TEST(Figures, AreDrawnMomentByMoment) {
    const std::filesystem::path folder = MADE_FOLDER "/figures";
    std::filesystem::create_directories(folder);
    auto puppets = ReadPuppets(SOURCE_FOLDER "/assets/puppets");
    std::map<std::string, std::vector<std::string>> sheets;
    for (auto& [name, data] : puppets) sheets[name.substr(0, name.find_first_of("0123456789_"))].push_back(name);

    Screen screen{{.width = 1620, .height = 1440, .offscreen = true}};
    Pages pages{screen.Renderer()};
    Pictures pictures{pages, {MADE_FOLDER "/sprites"}, screen.Detail()};
    Painter painter{screen, pages};
    for (auto& [sheet, names] : sheets) {
        auto draw = [&] {
            pictures.Update(screen.Detail());
            painter.Begin();
            Rect all = screen.Visible();
            painter.Fill(all, Color::Hex(0x9FD36A));
            float width = all.w / float(moments.size()), height = all.h / float(std::max<size_t>(names.size(), 4));
            for (size_t row = 0; row < names.size(); ++row)
                for (size_t column = 0; column < moments.size(); ++column) {
                    Puppet puppet(puppets.at(names[row]));
                    puppet.Play("Idle");
                    if (!puppet.Play(moments[column].animation, false)) continue;
                    puppet.Advance(moments[column].time);
                    auto kept = painter.Keep();
                    float scale = std::min(width, height) / (sheet.starts_with("Boss") ? 560.f : 260.f);
                    painter.now.place =
                        Affine::Of({all.x + width * (float(column) + .5f), all.Top() - height * (float(row) + .85f)}, 0,
                                   {scale, scale});
                    puppet.Draw(painter, pictures);
                }
            painter.End();
        };
        draw();
        pictures.Finish();
        draw();
        screen.Take().Save((folder / (sheet + ".png")).string());
        screen.End();
    }
}
}
}
