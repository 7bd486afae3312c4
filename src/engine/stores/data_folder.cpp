#include "data_folder.h"

#include <charconv>
#include <filesystem>
#include <fstream>
#include <utility>

#include "engine/net/codecs.h"

namespace Orvane::inline Engine {
namespace {
DataFolder* openFolder = nullptr;

std::string StorePath(const std::string& folder) {
    if (folder.empty()) return ":memory:";
    std::filesystem::create_directories(folder);
    return (std::filesystem::path(folder) / "store.db").string();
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

KeyValueStore& SettingsStore() { return OpenFolder().settings; }

KeyValueStore& FileStore() { return OpenFolder().files; }

std::string DeviceId() { return OpenFolder().DeviceId(); }

std::string DataFolder::DeviceId() {
    if (auto known = _texts.Read("device")) return *known;
    // The same for a folder that is deleted and made again, as for a program that is installed again.
    std::string machine, path = _path.empty() ? "" : std::filesystem::absolute(_path).lexically_normal().string();
    std::ifstream("/etc/machine-id") >> machine;
    std::string id = Md5Hex(machine + path);
    _texts.Write("device", id);
    return id;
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
