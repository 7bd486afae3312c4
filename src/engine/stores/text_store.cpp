#include "text_store.h"
#include <sqlite3.h>
#include <chrono>
#include <filesystem>
#include <iostream>
#include <utility>

namespace Orvane::inline Engine {

TextStore::TextStore(std::string path) : _path(std::move(path)) {
    try {
        Open();
    } catch (const InUse&) {
        sqlite3_close(_database);
        throw;
    } catch (const std::exception& damage) {
        std::cerr << _path << ": " << damage.what() << "; set aside, starting with an empty one\n";
        sqlite3_close(std::exchange(_database, nullptr));
        std::string aside = _path + ".damaged";
        for (int n = 2; std::filesystem::exists(aside); ++n) aside = _path + ".damaged" + std::to_string(n);
        for (const char* part : {"", "-wal"})
            if (std::filesystem::exists(_path + part)) std::filesystem::rename(_path + part, aside + part);
        _texts.clear();
        Open();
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
    sqlite3_close(_database);
}

void TextStore::Open() {
    auto run = [&](const char* sql, int (*row)(void*, int, char**, char**) = nullptr) {
        int result = sqlite3_exec(_database, sql, row, this, nullptr);
        if (result == SQLITE_BUSY) throw InUse(_path + " is open in another game");
        if (result != SQLITE_OK) throw std::runtime_error(sqlite3_errmsg(_database));
    };
    if (sqlite3_open(_path.c_str(), &_database) != SQLITE_OK) throw std::runtime_error(sqlite3_errmsg(_database));
    run("PRAGMA locking_mode=EXCLUSIVE; PRAGMA journal_mode=WAL; PRAGMA synchronous=FULL;"
        "CREATE TABLE IF NOT EXISTS texts(key TEXT PRIMARY KEY, text TEXT NOT NULL); BEGIN IMMEDIATE; COMMIT");
    run("SELECT key, text FROM texts", [](void* store, int, char** column, char**) {
        static_cast<TextStore*>(store)->_texts[column[0]] = column[1];
        return 0;
    });
}

const std::string* TextStore::Read(const std::string& key) const {
    auto found = _texts.find(key);
    return found == _texts.end() ? nullptr : &found->second;
}
void TextStore::Write(const std::string& key, std::string text) {
    _changed[key] = text;
    _texts[key] = std::move(text);
}
void TextStore::Remove(const std::string& key) {
    _changed[key] = std::nullopt;
    _texts.erase(key);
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
        Changes changes = std::exchange(_waiting, {});
        _writing = true;
        lock.unlock();
        bool written = WriteAll(changes);
        lock.lock();
        _writing = false;
        if (!written) {  // a full disk: nothing is lost, it is tried again with whatever has come since
            _waiting.merge(changes);
            _failed = true;
        }
        _idle.notify_all();
        if (!written && _closing) return;
        if (!written) _wake.wait_for(lock, std::chrono::seconds(1));
    }
}

bool TextStore::WriteAll(const Changes& changes) {
    auto run = [&](const char* sql) { return sqlite3_exec(_database, sql, nullptr, nullptr, nullptr) == SQLITE_OK; };
    bool good = run("BEGIN IMMEDIATE");
    for (const auto& [key, text] : changes) {
        sqlite3_stmt* write = nullptr;
        const char* sql = text ? "REPLACE INTO texts VALUES(?1, ?2)" : "DELETE FROM texts WHERE key=?1";
        good = good && sqlite3_prepare_v2(_database, sql, -1, &write, nullptr) == SQLITE_OK;
        if (!good) break;
        sqlite3_bind_text(write, 1, key.data(), int(key.size()), SQLITE_STATIC);
        if (text) sqlite3_bind_text(write, 2, text->data(), int(text->size()), SQLITE_STATIC);
        good = sqlite3_step(write) == SQLITE_DONE;
        sqlite3_finalize(write);
    }
    good = good && run("COMMIT");
    if (!good) {
        std::cerr << _path << ": not written: " << sqlite3_errmsg(_database) << '\n';
        run("ROLLBACK");
    }
    return good;
}
}
