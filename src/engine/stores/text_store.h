// Texts by key, in one SQLite database that one process has open at a time.
//
//   store.Write("save_timestamp", "1767603600");   // seen at once by Read
//   store.Write("save", text);
//   store.EndFrame();                              // both are on disk, or neither is
//
// The disk is another thread's work; while it is slow, frames add up. A text whose key ends in .spare has its own file.
#pragma once
#include <atomic>
#include <condition_variable>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <stdexcept>
#include <string>
#include <thread>

#include "database.h"

namespace Orvane::inline Engine {

class TextStore {
public:
    struct InUse : std::runtime_error {  // another game plays on this folder
        using runtime_error::runtime_error;
    };

    // A damaged file is set aside as path.damaged, never overwritten. What can still be read of it is taken over.
    explicit TextStore(std::string path);
    ~TextStore();  // waits for the last write

    const std::string* Read(const std::string& key) const;
    void Write(const std::string& key, std::string text);
    void Remove(const std::string& key);
    void RemoveAll(std::string_view prefix);
    void EndFrame();
    bool Flush();  // EndFrame, then wait until all of it is on disk; false when the disk refuses it

    bool IsFailing() const { return _isFailing; }  // the last write was refused; it is tried again and again
    bool WasDamaged() const { return _wasDamaged; }

private:
    using Texts = std::map<std::string, std::shared_ptr<const std::string>, std::less<>>;  // none: to be removed

    void Open();
    void ReplaceDamagedFile();
    void KeepWriting();
    void WriteAll(const Texts& changes);

    std::string _path;
    std::optional<Database> _database;
    Texts _texts;    // main thread
    Texts _changed;  // main thread: since the last EndFrame
    bool _wasDamaged = false;
    std::atomic<bool> _isFailing = false;

    std::mutex _mutex;
    std::condition_variable _wake, _idle;
    Texts _waiting;
    bool _writing = false, _failed = false, _closing = false;
    std::thread _writer;
};
}
