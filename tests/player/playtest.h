// A playtest: one or many visits of the patient player or of the monkey to the real game, and the report of them all.
#pragma once
#include "core/app/program.h"
#include "core/app/run_report.h"
#include "core/languages.h"
#include "equipment/weapon_class.h"
#include "monkey.h"
#include "player.h"

namespace Orvane {

struct PlaytestReport : RunReport {
    int defeats = 0, rebirths = 0;
    double longest_still_s = 0;
    std::vector<std::string> dialogs;
    std::map<std::string, double> reached;
    FIELDS_OF(RunReport, defeats, rebirths, longest_still_s, dialogs, reached)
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
        bool veteran = false, monkey = false;
    };
    struct Interrupted {};  // thrown when a signal comes

    explicit Playtest(Options options);
    ~Playtest();

    PlaytestReport Run();

private:
    void PrepareSave();
    void PlayDays();
    void Visit(double minutes, std::optional<DateTime> date = {});  // without a date where the last one has ended
    void KeepPicture();

    void Launch(std::optional<DateTime> date);
    void AwaitStart();
    void Close();
    void AddToReport();

    Options _options;
    bool _ownsFolder;
    int _launches = 0, _pictures = 0;
    std::optional<Program> _program;
    DateTime _lastLaunch;

    Chronicle _chronicle;
    Player _player{_chronicle};
    Monkey _monkey;
    PlaytestReport _report;
};
}
