// Command-line values that the game and its tools read alike. What is refused throws a sentence for the user.
#pragma once
#include <string>

#include "core/languages.h"
#include "program.h"

namespace Orvane {

DateTime ReadDate(const std::string& text);            // of --date
SystemLanguage ReadLanguage(const std::string& code);  // of --language
void OpenDialog(const std::string& name);              // of --open

// Steps the clock by hand, from --date on. Without one it goes on where the folder's last run ended.
void StepByHand(Program::Options& options, const std::string& date);
}
