#include "damages.h"

#include <fstream>

#include "core/main_controller.h"
#include "data/save/player_data_controller.h"
#include "data/save/progress.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "process.h"

namespace Orvane {
namespace {
namespace fs = std::filesystem;

constexpr int MostSecondsLost = 30;

struct Damage {
    const char* name;
    void (*apply)(std::string& bytes, size_t from, size_t end, Random& chance);
};

constexpr Damage Damages[] = {
    {"a bit", [](auto& bytes, size_t from, size_t, Random& chance) { bytes[from] ^= char(1 << chance.Range(0, 8)); }},
    {"a cut", [](auto& bytes, size_t from, size_t, Random&) { bytes.resize(from); }},
    {"zeros", [](auto& bytes, size_t from, size_t end, Random&) { std::fill(&bytes[from], &bytes[end], '\0'); }},
    {"noise", [](auto& bytes, size_t from, size_t end,
                 Random& chance) { std::generate(&bytes[from], &bytes[end], [&] { return char(chance.Next()); }); }},
    {"nothing left", [](auto& bytes, size_t, size_t, Random&) { bytes.clear(); }},
    {"no more", nullptr},
};

// Plays, and copies the folder as a power cut would leave it. At its end the folder itself is closed as by the player.
class FolderMaker : public Playtest {
public:
    explicit FolderMaker(const Options& options) : Playtest(options), _options(options) {}

    Progress Play(const fs::path& cut) {
        PrepareSave();
        Visit(_options.minutes);
        _running->data.Flush();
        fs::copy(_options.data, cut);
        _running->Close();
        return Progress::Of(PlayerDataController::Instance()->GetPlayerData());
    }

private:
    void OnLaunched(Program& program) override { _running = &program; }

    Options _options;
    Program* _running = nullptr;
};

struct Outcome {
    double loss = 0;  // seconds
    bool isTold = false;
};

// One start, by a player who wants to keep what he has.
class DamagedStart : public GameDriver {
public:
    explicit DamagedStart(const fs::path& folder) : _folder(folder) {}

    Outcome Run(const Progress& before) {
        Program program({.data = _folder, .date = FirstDate, .resumesClock = true});
        bool hasStarted = PlayUntil([this] {
            Answer();
            return MainController::Instance() && MainController::Instance()->Initialized;
        });
        if (!hasStarted) throw std::runtime_error("It does not start.");

        Progress found = Progress::Of(PlayerDataController::Instance()->GetPlayerData());
        double loss = double(before.seconds) - double(found.seconds);
        if (loss > MostSecondsLost || found.payments < before.payments)
            throw std::runtime_error(fmt::format("It has {} of {}.", ToJson(found), ToJson(before)));

        PlayFor(1);
        _isTold |= IsShown("SaveWarning/_damaged");
        if (HasSetAside() && !_isTold) throw std::runtime_error("It does not tell what it has set aside.");
        return {std::max(loss, 0.), _isTold};
    }

private:
    void Answer() {
        for (const char* key :
             {"DialogSaveNotice/_goOn", "DialogSaveNotice/_replaceWithLocal", "DialogAsk/buttonPositive"}) {
            if (!IsShown(key) || !WhyUnreachable(Find(key)).empty()) continue;

            Click(key);
            _isTold = true;
        }
    }

    bool HasSetAside() const {
        auto isAside = [](const fs::path& file) { return file.string().find(".damaged") != std::string::npos; };
        return _log.Has("is kept as") || std::ranges::any_of(fs::directory_iterator(_folder), isAside);
    }

    fs::path _folder;
    KeptLog _log;
    bool _isTold = false;
};

std::string DamageOneFileIn(const fs::path& folder, Random& chance) {
    constexpr int longest = 20'000;  // bytes
    std::vector<fs::path> files(fs::directory_iterator(folder), {});
    std::ranges::sort(files);
    const fs::path& file = files[chance.Range(0, int(files.size()))];
    const Damage& damage = Damages[chance.Range(0, std::size(Damages))];

    if (std::string bytes = ReadFile(file); damage.apply && !bytes.empty()) {
        size_t from = chance.Next() % bytes.size();
        damage.apply(bytes, from, std::min(from + chance.Range(1, longest), bytes.size()), chance);
        std::ofstream(file, std::ios::binary) << bytes;
    } else {
        fs::remove(file);
    }
    return fmt::format("{} in {}", damage.name, file.filename().string());
}
}

DamageReport DamageAgainAndAgain(Playtest::Options options, int folders) {
    Playtest::Folder folder("");
    const fs::path all = folder.path, cut = all / "cut", closed = all / "closed", copy = all / "copy";
    fs::create_directories(all);
    options.data = closed;

    Shared<Progress> before;
    if (!Process([&] { *before = FolderMaker(options).Play(cut); }).Succeeds())
        throw std::runtime_error("The game that is to be damaged could not be played.");

    DamageReport report;
    Random chance(options.seed);
    for (Shared<Outcome> outcome; report.folders < folders;) {
        fs::remove_all(copy);
        fs::copy(++report.folders % 2 ? cut : closed, copy);
        std::string damage = DamageOneFileIn(copy, chance);

        if (Process([&] { *outcome = DamagedStart(copy).Run(*before); }).Succeeds()) {
            LogInfo("Folder {} had {}, and has lost {} s", report.folders, damage, outcome->loss);
            report.told += outcome->isTold;
            report.longest_loss = std::max(report.longest_loss, outcome->loss);
        } else {
            LogError("Folder {} had {}", report.folders, damage);
        }
    }
    report.errors = CountLoggedErrors();
    return report;
}
}
