#include "recorded_services.h"

namespace Orvane {

std::vector<std::string> RecordedServices::TakeTold() {
    std::vector<std::string> told(_told.begin(), _told.end());
    _told.clear();
    return told;
}

bool RecordedServices::Show(Page page, const std::string& id, const SupportDeskService::Fields& customIssueFields) {
    std::string said = std::string(NameOf(page)) + id;
    for (const auto& [name, value] : customIssueFields) said += " " + name + "=" + value;
    Keep("desk show", said);
    return false;
}

void RecordedServices::Keep(const std::string& what, const std::string& said) {
    constexpr size_t most = 1000;  // a game may run for weeks
    _told.push_back(what + " " + said);
    if (_told.size() > most) _told.pop_front();
}
}
