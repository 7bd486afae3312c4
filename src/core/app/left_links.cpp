#include "left_links.h"

#include <fmt/core.h>

#include <chrono>
#include <filesystem>
#include <set>

#include "engine/base/files.h"

namespace Orvane {
namespace fs = std::filesystem;

namespace {
constexpr std::string_view ending = ".link";
}

bool LeaveLink(const std::string& folder, const std::string& link) {
    auto moment = std::chrono::system_clock::now().time_since_epoch().count();
    return ReplaceFile(fs::path(folder) / fmt::format("{}{}", moment, ending), link);
}

std::string TakeLink(const std::string& folder) {
    constexpr uintmax_t longestLink = 128 << 10;  // bytes: no start can be given more
    std::set<fs::path> links;
    std::error_code error;
    for (const auto& file : fs::directory_iterator(folder, error))
        if (file.path().extension() == ending && file.file_size(error) <= longestLink) links.insert(file.path());
    if (links.empty()) return "";

    // It goes first: one that ended the game would do so at every start.
    std::string link = ReadFile(*links.begin());
    return fs::remove(*links.begin(), error) ? link : "";
}
}
