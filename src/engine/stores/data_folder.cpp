#include "data_folder.h"

#include <charconv>
#include <filesystem>
#include <fstream>
#include <utility>

#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/net/codecs.h"

namespace Orvane::inline Engine {
namespace {
DataFolder* openFolder = nullptr;

std::string StorePath(const std::string& folder) {
    if (folder.empty()) return ":memory:";

    std::error_code ignored;  // opening the store then fails, as it does in a folder that cannot be written
    std::filesystem::create_directories(folder, ignored);
    return (std::filesystem::path(folder) / "store.db").string();
}

// The same for a folder that is deleted and made again, as for a program that is installed again.
std::string NewDeviceId(const std::string& folder) {
    std::string machine;
    std::ifstream("/etc/machine-id") >> machine;
    return Md5Hex(machine + (folder.empty() ? "" : std::filesystem::canonical(folder).string()));
}

DataFolder& OpenFolder() {
    if (!openFolder) throw std::logic_error("no data folder is open");
    return *openFolder;
}

template <class Number> std::string ToText(Number value) {
    char digits[32];
    return {digits, std::to_chars(digits, std::end(digits), value).ptr};
}

template <class Number> Number ToNumber(const std::string* text, Number absent) {
    if (!text) return absent;
    Number value{};
    auto [end, error] = std::from_chars(text->data(), text->data() + text->size(), value);
    return error == std::errc{} && end == text->data() + text->size() ? value : absent;
}
}

DataFolder::DataFolder(const std::string& path) : _path(path), _texts(StorePath(path)) { openFolder = this; }

DataFolder::~DataFolder() {
    if (openFolder == this) openFolder = nullptr;
}

void DataFolder::EndFrame() {
    if (IsFailing()) cache.GiveUp();
    _texts.EndFrame();
}

bool DataFolder::Flush() {
    if (_texts.Flush()) return true;

    cache.GiveUp();
    return _texts.Flush();
}

KeyValueStore& SettingsStore() { return OpenFolder().settings; }

KeyValueStore& FileStore() { return OpenFolder().files; }

FileCache& Cache() { return OpenFolder().cache; }

std::string DeviceId() { return OpenFolder().DeviceId(); }

// It is the key to the player's account, so it is kept twice: in a file with its checksum, and in the store.
std::string DataFolder::DeviceId() {
    auto file = std::filesystem::path(_path) / "device-id";
    std::string id, checksum;
    if (!_path.empty()) std::ifstream(file) >> id >> checksum;
    const std::string* stored = _texts.Read("device");

    if (checksum != Md5Hex(id)) {
        id = stored ? *stored : NewDeviceId(_path);
        if (!_path.empty()) ReplaceFile(file, id + " " + Md5Hex(id) + "\n");
    }
    if (!stored || *stored != id) _texts.Write("device", id);
    return id;
}

std::filesystem::path FileCache::Use(const std::string& name) { return *_used.insert(_folder / (name + ".txt")).first; }

std::string FileCache::Read(const std::string& name) { return _folder.empty() ? _inMemory[name] : ReadFile(Use(name)); }

bool FileCache::Write(const std::string& name, const std::string& text) {
    if (_folder.empty()) {
        _inMemory[name] = text;
        return true;
    }

    constexpr uintmax_t roomForSaves = 4 << 20;  // bytes
    std::error_code unknown;                     // the space then reads as boundless, and the write decides
    bool hasRoom = std::filesystem::space(_folder, unknown).available >= text.size() + roomForSaves;
    if (hasRoom && ReplaceFile(Use(name), text)) return true;

    LogWarning("{}: no room to keep {}", _folder.string(), name);
    return false;
}

void FileCache::GiveUp() {
    std::error_code ignored;
    for (const auto& file : std::exchange(_used, {})) std::filesystem::remove(file, ignored);
}

int KeyValueStore::GetInt(std::string_view key, int absent) const { return ToNumber(Find(key), absent); }

double KeyValueStore::GetDouble(std::string_view key, double absent) const { return ToNumber(Find(key), absent); }

std::string KeyValueStore::GetText(std::string_view key, std::string absent) const {
    const std::string* text = Find(key);
    return text ? *text : std::move(absent);
}

void KeyValueStore::SetInt(std::string_view key, int value) { SetText(key, ToText(value)); }

void KeyValueStore::SetDouble(std::string_view key, double value) { SetText(key, ToText(value)); }

void KeyValueStore::SetText(std::string_view key, std::string value) {
    _texts.Write(_prefix + std::string(key), std::move(value));
}

void KeyValueStore::Delete(std::string_view key) { _texts.Remove(_prefix + std::string(key)); }

void KeyValueStore::DeleteAll() { _texts.RemoveAll(_prefix); }
}
