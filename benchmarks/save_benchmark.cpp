// The save of somebody who has played for a year. Writing it holds up a frame, so it may take 2 ms; reading it 5.
#include <benchmark/benchmark.h>

#include "data/save/player_data.h"
#include "data/save/save_document.h"

namespace Orvane {
// Builds one large save in memory and measures how long it takes to write and to read it. Both
// benchmarks prepare their data before the loop, so only WriteSave or ReadSave is timed. The
// contents follow from loop counters alone, which gives every run the same data.
static PlayerData PlayerOfAYear() {
    PlayerData player;
    player.InitPreset();
    player.InitMatePreset();
    player.InitMonsterCardPreset();
    // Remainders spread the values: piece 500 gets id 15, grade 3 and level 50.
    for (int i = 1; i <= 999; ++i) {
        auto item = std::make_shared<EquipmentItem>();
        // At most 2,000,000,999, which still fits a signed 32-bit number. Mates and cards count
        // from 1,000,000,000 and 1,500,000,000, so the three ranges never meet.
        item->uid = 2'000'000'000 + i;
        item->id = i % 27 + 1;
        item->grade = i % 6 + 1;
        item->level = i % 150;
        item->key = "qingshang_" + std::to_string(item->id);
        // Has to come after the grade is set. Only such pieces carry the additional entry.
        if (item->IsMaxGrade())
            item->listTranscendenceStat.emplace(5, TranscendenceStatData{i % 90, 0.1f * static_cast<float>(i), false});
        player.equipmentInventory.itemList.push_back(item);
    }
    for (int i = 1; i <= 400; ++i)
        player.mateDataSet.mateList.push_back(std::make_shared<Mate>(Mate{i % 90, 1'000'000'000 + i, 1, i % 6 + 1, 0}));
    for (int i = 1; i <= 600; ++i)
        player.monsterCardDataSet.monsterCardList.push_back(
            std::make_shared<MonsterCard>(MonsterCard{1'500'000'000 + i, i % 60, i % 5 + 1, i % 3 + 1}));
    for (int id = 1; id <= 200; ++id) {
        player.gamePlayData.killCountList.push_back(std::make_shared<GamePlayData::KillCount>());
        player.gamePlayData.dialogueHistory.push_back(id);
        player.gamePlayData.equipmentCollections.push_back(std::to_string(id) + "_5");
        player.relicsDataSet.relicDatas.push_back(std::make_shared<RelicData>(RelicData{id, 100, 4000}));
        player.skinDataSet._skinDataList.push_back(id);
        player.smithyDataSet.smithyDataList.push_back(std::make_shared<SmithyData>(SmithyData{id, true}));
    }
    return player;
}

static void WritesSave(benchmark::State& state) {
    PlayerData player = PlayerOfAYear();
    for (auto _ : state) benchmark::DoNotOptimize(WriteSave(player));
    // Taken after the loop, so this second conversion costs no measured time.
    state.counters["bytes"] = static_cast<double>(ToJson(player).size());
}

BENCHMARK(WritesSave)->Unit(benchmark::kMillisecond);

static void ReadsSave(benchmark::State& state) {
    // The text is made once, and each iteration reads the same one.
    std::string text = ToJson(PlayerOfAYear());
    for (auto _ : state) benchmark::DoNotOptimize(ReadSave(text));
}

BENCHMARK(ReadsSave)->Unit(benchmark::kMillisecond);
}
