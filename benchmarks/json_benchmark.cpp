// A save of 1 MB, written and read by member name, against the bare parser: at most twice its time.
#include "engine/base/json.h"
#include "limit.h"

namespace Orvane {
namespace {

struct Item {
    int id = 0, uid = 0, amount = 0, grade = 0;
    std::string key;
    float stat = 0;
    bool isNew = false;
    DateTime found;
    FIELDS(id, uid, amount, grade, key, stat, isNew, found)
};
struct Bag {
    std::vector<std::shared_ptr<Item>> items;
    FIELDS(items)
};

void Json(benchmark::State& state) {
    Bag bag;
    std::string text;
    for (int i = 0; text.size() < 1'000'000; ++i) {
        bag.items.push_back(std::make_shared<Item>(
            Item{i, 1'000'000 + i * 7, i % 99, i % 7, "equipment_" + std::to_string(i), float(i) * .37f, i % 3 == 0}));
        if (i % 1000 == 0) text = ToJson(bag);
    }
    Times parse, write, read;
    for (auto _ : state) {
        parse.Take([&] {
            simdjson::dom::parser parser;  // a new one, as for every document that a game reads
            benchmark::DoNotOptimize(parser.parse(text).error());
        });
        write.Take([&] { benchmark::DoNotOptimize(ToJson(bag)); });
        read.Take([&] {
            Bag copy;
            JsonProblems problems;
            benchmark::DoNotOptimize(FromJson(text, copy, problems));
        });
    }
    Limit(state, "write_times_parser", write.Median() / parse.Median(), 2);
    Limit(state, "read_times_parser", read.Median() / parse.Median(), 2);
}
BENCHMARK(Json)->Iterations(200)->Unit(benchmark::kMillisecond);
}
}
