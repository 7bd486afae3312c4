#include "scratch_folder.h"

#include <unistd.h>

#include <filesystem>

namespace Orvane {
namespace fs = std::filesystem;

ScratchFolder::ScratchFolder(const std::string& original) : _path(fs::temp_directory_path() / "skyvander-XXXXXX") {
    if (!mkdtemp(_path.data())) throw std::runtime_error("There is no room for a copy of the save in " + _path);

    // The cache is fetched again.
    for (const char* name : {"device-id", "store.db", "store.db-wal", "server.db", "server.db-wal"})
        if (fs::path file = fs::path(original) / name; fs::exists(file)) {
            fs::path copy = fs::path(_path) / name;
            fs::copy_file(file, copy);
            fs::permissions(copy, fs::perms::owner_write, fs::perm_options::add);
        }
}

ScratchFolder::~ScratchFolder() {
    std::error_code ignored;
    fs::remove_all(_path, ignored);
}
}
