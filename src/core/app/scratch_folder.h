// Scratch copy of a data folder, for a game that must leave no trace: progress also lies beside the save, such as the
// day's dungeon entries on the device and what the offline server knows. The copy goes with this object.
#pragma once
#include <string>

namespace Orvane {

class ScratchFolder {
public:
    explicit ScratchFolder(const std::string& original);  // of a folder that is not there, an empty one
    ScratchFolder(const ScratchFolder&) = delete;
    ~ScratchFolder();

    const std::string& Path() const { return _path; }

private:
    std::string _path;
};
}
