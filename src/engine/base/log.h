// The log, for the people who run the program. Errors are counted: a run without any is a good one.
//
//   LogError("{}:{}: no picture named {}", file, line, name);
#pragma once
#include <fmt/core.h>
#include <string>
#include <vector>

namespace Orvane::inline Engine {

enum class LogLevel { Info, Warning, Error };
void WriteLog(LogLevel level, std::string text);
void SetLeastLogLevel(LogLevel level);  // lines below it are not written
int CountLoggedErrors();

template <class... Args> void LogInfo(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogLevel::Info, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args> void LogWarning(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogLevel::Warning, fmt::format(text, std::forward<Args>(args)...));
}
template <class... Args> void LogError(fmt::format_string<Args...> text, Args&&... args) {
    WriteLog(LogLevel::Error, fmt::format(text, std::forward<Args>(args)...));
}

// Keeps the lines that would be written while it lives, instead of writing them: for tests of what must be told.
class KeptLog {
public:
    KeptLog();
    ~KeptLog();
    KeptLog(const KeptLog&) = delete;
    bool Has(std::string_view part) const;
    std::vector<std::string> Lines(LogLevel level) const;

private:
    friend void WriteLog(LogLevel, std::string);
    std::vector<std::pair<LogLevel, std::string>> _lines;
    KeptLog* _outer;
};
}
