// Checks the game's tables and texts and makes the bundles of them. The build runs it: a mistake fails the build.
//   tables --tables content/tables --texts content/texts            tells every mistake, writes nothing
#include <fmt/core.h>

#include <CLI/CLI.hpp>

#include "checks.h"

int main(int argc, char** argv) {
    using namespace Orvane;
    CLI::App options("Checks the game's tables and texts and makes the bundles that a game loads");
    GameContent::Folders tables;
    std::filesystem::path texts, bundles;
    bool complete = false;
    options.add_option("--tables", tables, "folders with spec_*.csv")->required();
    options.add_option("--texts", texts, "folder with the texts' CSV")->required();
    options.add_option("--bundles", bundles, "where to write the bundles; without it the content is only checked");
    options.add_flag("--complete", complete, "what is still missing counts as a mistake");
    CLI11_PARSE(options, argc, argv);

    GameContent content;
    content.Read(tables, texts);
    if (content.mistakes.empty()) CheckRules(content);  // rows of a table that could not be read may be missing

    for (const auto& mistake : content.mistakes) fmt::print(stderr, "{}\n", mistake);
    for (const auto& gap : content.gaps) fmt::print(stderr, "{}{}\n", complete ? "" : "warning: ", gap);
    size_t wrong = content.mistakes.size() + (complete ? content.gaps.size() : 0);
    if (wrong) {
        fmt::print(stderr, "{} mistake{} in the content\n", wrong, wrong == 1 ? "" : "s");
        return 1;
    }
    if (bundles.empty()) return 0;
    // A game refuses a document with an empty table, and while people still write one the others can be played.
    FieldAccess::Walk<GameSpec>(content.spec, [](std::string_view, auto& table) {
        if (table.empty()) table.emplace_back();
    });
    content.WriteBundles(bundles);
}
