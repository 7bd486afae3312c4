#include "command_line.h"

#include "core/dates.h"
#include "ui/dialog_manager.h"

namespace Orvane {

DateTime ReadDate(const std::string& text) {
    if (auto date = Utils::TryConvertStringToDateTime(text)) return *date;
    throw std::runtime_error("--date wants 2026-01-05T09:00:00Z, not " + text);
}

SystemLanguage ReadLanguage(const std::string& code) {
    for (const auto& known : knownLanguages)
        if (known.code == code) return known.language;
    throw std::runtime_error("--language wants en, ko, de, es, pt-BR, ru, zh-CN, zh-TW or ja, not " + code);
}

void OpenDialog(const std::string& name) {
    auto type = ValueOf<DialogType>(name);
    if (!type || !DialogManager::Instance()->Open(*type))
        throw std::runtime_error("--open wants a dialog such as DialogExit, not " + name);
}

void StepByHand(Program::Options& options, const std::string& date) {
    options.date = date.empty() ? FirstDate : ReadDate(date);
    options.resumesClock = date.empty();
}
}
