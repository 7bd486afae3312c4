// A playtest: one or many visits of the patient player or of the monkey to the real game, and the report of them all.
#pragma once
#include "core/app/program.h"
#include "core/app/run_report.h"
#include "core/languages.h"
#include "core/weapon_class.h"
#include "monkey.h"
#include "pace.h"
#include "player.h"

namespace Orvane {

struct PlaytestReport : RunReport {
    int defeats = 0, rebirths = 0;
    double longest_still_s = 0;
    int keys = 0;  // different ones that the monkey has pressed
    std::vector<std::string> dialogs;
    std::map<std::string, double> reached;
    PaceReport pace;
    std::map<std::string, Player::Runs> runs;
    FIELDS_OF(RunReport, defeats, rebirths, longest_still_s, keys, dialogs, reached, pace, runs)
};

class Playtest {
public:
    struct Options {
        double minutes = 10;
        int days = 0;  // in place of the minutes
        DateTime firstDate = FirstDate;
        uint64_t seed = 1;
        std::string data, pictures, tour;  // folders
        std::optional<SystemLanguage> language;
        eWeaponClass weapon = eWeaponClass::None;
        bool veteran = false, monkey = false, guideOnly = false;
        bool attackAlone = false, openAtNight = false;
    };
    struct Interrupted {};  // thrown when a signal comes

    // The data folder that was asked for, or else a new one that goes with this object.
    struct Folder {
        explicit Folder(const std::string& wanted);
        Folder(const Folder&) = delete;
        ~Folder();

        const bool isOwn;
        const std::string path;
    };

    explicit Playtest(Options options);
    virtual ~Playtest() = default;

    PlaytestReport Run();

protected:
    void PrepareSave();
    virtual void OnPrepared() {}                                    // for what else that save begins with
    void Visit(double minutes, std::optional<DateTime> date = {});  // without a date where the last one has ended

    void Launch(std::optional<DateTime> date);
    virtual void OnLaunched(Program&) {}  // before its first frame
    void AwaitStart();
    void Close();

    Options _options;
    Folder _folder;
    std::optional<Program> _program;
    Chronicle _chronicle;
    Player _player{_chronicle};
    Monkey _monkey;

private:
    void PlayDays();
    void KeepPicture();
    void AddToReport();

    int _launches = 0, _pictures = 0;
    DateTime _lastLaunch;
    Pace _pace{_chronicle};
    PlaytestReport _report;
};
}
