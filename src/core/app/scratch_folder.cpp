/*
 * Makes a temporary folder, copies into it the files that hold progress, and removes it with the
 * object.
 */
#include "scratch_folder.h"

#include <unistd.h>

#include <algorithm>
#include <filesystem>

namespace Orvane {
namespace fs = std::filesystem;

namespace {
// The cache is fetched again.
bool IsProgress(std::string_view name) {
    constexpr std::string_view files[] = {"device-id", "store.db", "store.db-wal", "server.db", "server.db-wal"};
    return name.ends_with(".spare") || std::ranges::count(files, name);
}
}

ScratchFolder::ScratchFolder(const std::string& original) : _path(fs::temp_directory_path() / "skyvander-XXXXXX") {
    // mkdtemp replaces the X's in place, so _path afterwards holds the real name.
    if (!mkdtemp(_path.data())) throw std::runtime_error("There is no room for a copy of the save in " + _path);

    std::error_code none;
    // With the error code, a missing original yields no entries instead of throwing.
    for (const auto& file : fs::directory_iterator(original, none)) {
        std::string name = file.path().filename();
        if (!IsProgress(name)) continue;

        fs::path copy = fs::path(_path) / name;
        fs::copy_file(file, copy);
        // copy_file also copies permissions, so a read-only original would give a copy that cannot
        // be written.
        fs::permissions(copy, fs::perms::owner_write, fs::perm_options::add);
    }
}

ScratchFolder::~ScratchFolder() {
    std::error_code ignored;
    fs::remove_all(_path, ignored);
}
}
