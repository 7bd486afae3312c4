#include "new_game_event.h"

#include "engine/base/enum_names.h"
#include "engine/stores/data_folder.h"
#include "orvane_game_event.h"

namespace Orvane {

void NewGameEvent::Log(const char* name, const EventParameters& parameters) {
    OrvaneGameEvent::Event(parameters, name);
}

void NewGameEvent::InitialLaunchFunnel(eFunnel funnel, int stepNumber) {
    if (SettingsStore().GetInt("last_initial_funnel") > int(funnel)) return;
    int number = funnel == eFunnel::MISSION_COMPLETED ? stepNumber : int(funnel);
    Log("AD_START", {{"step", fmt::format("{}{:02}.{}", number < 0 ? "-" : "", std::abs(number), NameOf(funnel))}});
}
}
