#include "files.h"

#include <fstream>
#include <sstream>

namespace Orvane::inline Engine {

std::string ReadFile(const std::filesystem::path& path) {
    std::ostringstream text;
    text << std::ifstream(path, std::ios::binary).rdbuf();
    return std::move(text).str();
}

bool ReplaceFile(const std::filesystem::path& path, std::string_view text) {
    std::filesystem::path draft = path.string() + ".new";
    std::ofstream file(draft, std::ios::binary);
    std::error_code error;
    std::filesystem::permissions(draft, std::filesystem::perms::owner_read | std::filesystem::perms::owner_write,
                                 error);
    file << text;
    file.close();

    if (file) std::filesystem::rename(draft, path, error);
    bool isWritten = file && !error;
    if (!isWritten) std::filesystem::remove(draft, error);
    return isWritten;
}
}
