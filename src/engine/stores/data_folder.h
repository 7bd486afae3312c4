// What the program keeps on this machine: two stores and a cache in one folder. One game has it open at a time.
//
//   FileStore().SetText("save", text);
//   FileStore().SetDouble("save_timestamp", now);   // on disk together, or neither of them
//   int toggle = FileStore().GetInt("AUTO_BUTTON", 1);
//
// Nobody has to save: what a frame writes goes to the disk at its end, and closing the folder waits for the last of it.
#pragma once
#include <filesystem>
#include <set>

#include "text_store.h"

namespace Orvane::inline Engine {

// Numbers and texts by key. What is absent, or no number where one is asked for, reads as the given default.
class KeyValueStore {
public:
    KeyValueStore(TextStore& texts, std::string prefix) : _texts(texts), _prefix(std::move(prefix)) {}

    int GetInt(std::string_view key, int absent = 0) const;
    double GetDouble(std::string_view key, double absent = 0) const;
    std::string GetText(std::string_view key, std::string absent = "") const;
    bool Has(std::string_view key) const { return Find(key); }

    void SetInt(std::string_view key, int value);
    void SetDouble(std::string_view key, double value);
    void SetText(std::string_view key, std::string value);

    void Delete(std::string_view key);
    void DeleteAll();

private:
    const std::string* Find(std::string_view key) const { return _texts.Read(_prefix + std::string(key)); }

    TextStore& _texts;
    std::string _prefix;
};

// Large texts that can be fetched again, each in a file of its own: neither their size nor their damage harms a save.
class FileCache {
public:
    explicit FileCache(std::filesystem::path folder) : _folder(std::move(folder)) {}  // none: kept in memory

    std::string Read(const std::string& name);                     // empty when there is none
    bool Write(const std::string& name, const std::string& text);  // false when the disk has no room to spare
    void GiveUp();                                                 // removes the files that this run has used

private:
    std::filesystem::path Use(const std::string& name);

    std::filesystem::path _folder;
    std::set<std::filesystem::path> _used;
    std::map<std::string, std::string> _inMemory;
};

class DataFolder {
public:
    explicit DataFolder(const std::string& path = "");  // without a path nothing outlives it: for tests
    ~DataFolder();
    void EndFrame();
    bool Flush();  // waits; false when the disk refuses

    bool IsFailing() const { return _texts.IsFailing(); }    // what is written does not reach the disk
    bool WasDamaged() const { return _texts.WasDamaged(); }  // the stores were set aside, and may have lost texts

    // Tells this folder's player from others, also on the same machine. It outlives the stores and moves with the
    // folder.
    std::string DeviceId();

private:
    std::string _path;
    TextStore _texts;

public:
    KeyValueStore settings{_texts, "settings/"};
    KeyValueStore files{_texts, "files/"};
    FileCache cache{_path};
};

// The stores of the folder that is open.
KeyValueStore& SettingsStore();
KeyValueStore& FileStore();
FileCache& Cache();
std::string DeviceId();
}
