#include "text_store.h"

#include <sqlite3.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <filesystem>
#include <utility>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/net/codecs.h"

namespace Orvane::inline Engine {
namespace {
namespace fs = std::filesystem;

// A text whose key ends in this outlives the database: it lies beside it in a file of its own.
constexpr std::string_view spareEnding = ".spare";

bool IsSpare(std::string_view key) { return key.ends_with(spareEnding); }

// The file is whole or as it was. It begins with its checksum and its key.
void WriteSpare(const fs::path& database, const std::string& key, const std::string* text) {
    if (database == ":memory:") return;

    fs::path file = database.parent_path() / fs::path(key).filename();
    std::string content = text ? key + "\n" + *text : "";
    std::error_code ignored;
    if (!text)
        fs::remove(file, ignored);
    else if (!ReplaceFile(file, Md5Hex(content) + "\n" + content))
        LogWarning("{} could not be written", file.string());
}

// Those that are whole, by key.
std::map<std::string, std::string> ReadSpares(const fs::path& database) {
    std::map<std::string, std::string> texts;
    std::error_code none;
    for (const auto& file : fs::directory_iterator(database.parent_path(), none)) {
        if (!IsSpare(file.path().string())) continue;

        std::string content = ReadFile(file);
        size_t checksumEnd = content.find('\n'), keyEnd = content.find('\n', checksumEnd + 1);
        if (keyEnd == content.npos || content.substr(0, checksumEnd) != Md5Hex(content.substr(checksumEnd + 1)))
            continue;

        texts[content.substr(checksumEnd + 1, keyEnd - checksumEnd - 1)] = content.substr(keyEnd + 1);
    }
    return texts;
}
}

TextStore::TextStore(std::string path) : _path(std::move(path)) {
    try {
        WithSecondTry([this] { Open(); });
    } catch (const Database::Error& error) {
        if (error.code == SQLITE_BUSY) throw InUse(_path + " is in use");
        // Anything else, such as a full disk, is no reason to part with the file.
        if (!error.IsDamage()) throw;

        LogError("{}; set aside, going on with what can still be read", error.what());
        ReplaceDamagedFile();
    }
    _writer = std::thread([this] { KeepWriting(); });
}

TextStore::~TextStore() {
    Flush();
    {
        std::lock_guard lock(_mutex);
        _closing = true;
    }
    _wake.notify_one();
    _writer.join();
}

void TextStore::Open() {
    _texts.clear();
    _database.emplace(_path);
    // Two games that start at once keep each other out until one gives up: each waits for a time of its own.
    _database->Run("PRAGMA busy_timeout=" + std::to_string(10 + getpid() % 16 * 10));  // milliseconds
    _database->Run("PRAGMA locking_mode=EXCLUSIVE");
    _database->CheckIntegrity();

    _database->UseWriteAheadLog();
    _database->Run("PRAGMA synchronous=FULL");
    _database->Run("CREATE TABLE IF NOT EXISTS texts(key TEXT PRIMARY KEY, text TEXT NOT NULL)");
    Transaction(*_database).Commit();  // takes the lock, which stays

    for (auto& row : _database->Run("SELECT key, text FROM texts"))
        _texts[row[0]] = std::make_shared<std::string>(std::move(row[1]));
    for (auto& [key, text] : ReadSpares(_path)) _texts[key] = std::make_shared<std::string>(std::move(text));
}

void TextStore::ReplaceDamagedFile() {
    // From both ends, to get around a damaged page; by place, because a column's name may be what is damaged.
    std::map<std::string, std::string> rescued;
    auto rescue = [&] {
        for (const char* sql : {"SELECT * FROM texts ORDER BY rowid", "SELECT * FROM texts ORDER BY rowid DESC"})
            for (auto& row : _database->Salvage(sql))
                if (row.size() == 2) rescued[row[0]] = std::move(row[1]);
    };
    // Without a connection its very beginning cannot be read. A log that cannot be read hides all of the file.
    if (_database) rescue();
    if (_database && rescued.empty()) {
        _database.reset();
        SetAside(_path + "-wal");
        _database.emplace(_path);
        rescue();
    }

    _database.reset();
    SetAside(_path);
    _wasDamaged = true;

    Open();
    for (auto& [key, text] : rescued) Write(key, std::move(text));
    EndFrame();
}

const std::string* TextStore::Read(const std::string& key) const {
    auto found = _texts.find(key);
    return found == _texts.end() ? nullptr : found->second.get();
}

void TextStore::Write(const std::string& key, std::string text) {
    _changed[key] = _texts[key] = std::make_shared<std::string>(std::move(text));
}

void TextStore::Remove(const std::string& key) {
    if (_texts.erase(key)) _changed[key] = nullptr;
}

void TextStore::RemoveAll(std::string_view prefix) {
    auto at = _texts.lower_bound(prefix);
    while (at != _texts.end() && at->first.starts_with(prefix)) {
        _changed[at->first] = nullptr;
        at = _texts.erase(at);
    }
}

void TextStore::EndFrame() {
    if (_changed.empty()) return;
    {
        std::lock_guard lock(_mutex);
        _changed.merge(_waiting);  // keeps the newer of two
        _waiting = std::exchange(_changed, {});
    }
    _wake.notify_one();
}

bool TextStore::Flush() {
    EndFrame();
    std::unique_lock lock(_mutex);
    _failed = false;
    _wake.notify_one();
    _idle.wait(lock, [&] { return _failed || (_waiting.empty() && !_writing); });
    return !_failed;
}

void TextStore::KeepWriting() {
    std::unique_lock lock(_mutex);
    while (true) {
        _wake.wait(lock, [&] { return _closing || !_waiting.empty(); });
        if (_waiting.empty()) return;
        Texts changes = std::exchange(_waiting, {});
        _writing = true;
        lock.unlock();
        std::string problem;
        try {
            WriteAll(changes);
        } catch (const Database::Error& error) {
            problem = error.what();
        }
        if (!problem.empty() && !_isFailing.exchange(true)) LogError("{}; not written, trying again", problem);
        if (problem.empty() && _isFailing.exchange(false)) LogInfo("{}: written after all", _path);
        lock.lock();
        _writing = false;
        if (!problem.empty()) {  // a full disk: nothing is lost, it goes along with whatever has come since
            _waiting.merge(changes);
            _failed = true;
        }
        _idle.notify_all();
        if (!problem.empty() && _closing) return;
        if (!problem.empty()) _wake.wait_for(lock, std::chrono::seconds(1));
    }
}

void TextStore::WriteAll(const Texts& changes) {
    // First, and for themselves: they get through also when the database does not.
    for (const auto& [key, text] : changes)
        if (IsSpare(key)) WriteSpare(_path, key, text.get());
    if (std::ranges::all_of(changes, IsSpare, &Texts::value_type::first)) return;

    Transaction transaction(*_database);
    for (const auto& [key, text] : changes) {
        if (IsSpare(key)) continue;

        if (text)
            _database->Run("REPLACE INTO texts VALUES(?, ?)", key, *text);
        else
            _database->Run("DELETE FROM texts WHERE key = ?", key);
    }
    transaction.Commit();
}
}
