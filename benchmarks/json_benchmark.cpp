// The game's own tables, 1 MB, written and read by member name, against the bare parser: at most twice its time.
#include <filesystem>
#include <fstream>
#include <sstream>
#include "data/tables/game_spec.h"
#include "engine/base/json.h"
#include "limit.h"

namespace Orvane {
namespace {

struct Tables {
    GameSpec spec_data;
    FIELDS(spec_data)
};

void Json(benchmark::State& state) {
    std::string text;
    for (auto& file : std::filesystem::directory_iterator(MADE_FOLDER "/bundles"))
        if (file.path().filename().string().starts_with("data_"))
            text = (std::ostringstream() << std::ifstream(file.path()).rdbuf()).str();
    Tables tables;
    JsonProblems problems;
    if (!FromJson(text, tables, problems) || !problems.empty()) return state.SkipWithError("the tables are damaged");
    ThreadTimes parse, write, read;
    for (auto _ : state) {
        parse.Take([&] {
            simdjson::dom::parser parser;  // a new one, as for every document that a game reads
            benchmark::DoNotOptimize(parser.parse(text).error());
        });
        write.Take([&] { benchmark::DoNotOptimize(ToJson(tables)); });
        Tables copy;
        read.Take([&] { benchmark::DoNotOptimize(FromJson(text, copy, problems)); });
    }
    Limit(state, "write_times_parser", write.Median() / parse.Median(), 2);
    Limit(state, "read_times_parser", read.Median() / parse.Median(), 2);
}

BENCHMARK(Json)->Iterations(200)->Unit(benchmark::kMillisecond);
}
}
