#include "files.h"

#include <fstream>
#include <sstream>

namespace Orvane::inline Engine {

std::string ReadFile(const std::filesystem::path& path) {
    std::ostringstream text;
    text << std::ifstream(path, std::ios::binary).rdbuf();
    return std::move(text).str();
}
}
