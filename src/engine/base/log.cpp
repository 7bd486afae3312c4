#include "log.h"
#include <spdlog/sinks/stdout_color_sinks.h>
#include <spdlog/spdlog.h>
#include <atomic>
#include <mutex>

namespace Orvane::inline Engine {
namespace {
std::mutex keeping;  // other threads log too
KeptLog* kept = nullptr;
std::atomic<int> errors = 0;
std::atomic<LogLevel> leastLevel = LogLevel::Info;

spdlog::logger& Output() {
    // Standard output belongs to the answers of the program, such as the line of a headless run.
    static auto logger = [] {
        auto made = spdlog::stderr_color_mt("skyvander");
        made->set_pattern("%^%L%$ %H:%M:%S %v");
        return made;
    }();
    return *logger;
}

// A terminal would show them as they stand.
std::string WithoutColorTags(std::string text) {
    for (std::string_view opening : {"<color=", "</color"})
        for (size_t at = 0; (at = text.find(opening, at)) != text.npos;) {
            size_t end = text.find('>', at);
            if (end == text.npos) break;
            text.erase(at, end + 1 - at);
        }
    return text;
}
}

void WriteLog(LogLevel level, std::string text) {
    std::lock_guard lock(keeping);
    if (kept) {
        kept->_lines.emplace_back(level, std::move(text));
        return;
    }
    if (level == LogLevel::Error) ++errors;
    if (level < leastLevel) return;
    Output().log(level == LogLevel::Error     ? spdlog::level::err
                 : level == LogLevel::Warning ? spdlog::level::warn
                                              : spdlog::level::info,
                 WithoutColorTags(std::move(text)));
}

void SetLeastLogLevel(LogLevel level) { leastLevel = level; }

int CountLoggedErrors() { return errors; }

KeptLog::KeptLog() {
    std::lock_guard lock(keeping);
    _outer = std::exchange(kept, this);
}

KeptLog::~KeptLog() {
    std::lock_guard lock(keeping);
    kept = _outer;
}

bool KeptLog::Has(std::string_view part) const {
    std::lock_guard lock(keeping);
    for (const auto& [level, line] : _lines)
        if (line.find(part) != line.npos) return true;
    return false;
}

std::vector<std::string> KeptLog::Lines(LogLevel level) const {
    std::lock_guard lock(keeping);
    std::vector<std::string> lines;
    for (const auto& [of, line] : _lines)
        if (of == level) lines.push_back(line);
    return lines;
}
}
