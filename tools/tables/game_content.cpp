/*
 * Gathers CSV files into the tables of a GameSpec, notes what does not fit, and writes the result
 * as JSON bundles. Read pairs files with tables by file name; Join appends their rows and records
 * in _files which stretch of memory came from which file. PlaceOf uses these records to turn a
 * row's address back into a file and line, so it works only while the rows stay where Join left
 * them. WriteBundles names each bundle after a checksum of its content.
 */
#include "game_content.h"

#include <fmt/core.h>
#include <zlib.h>

#include <fstream>

#include "engine/base/files.h"

namespace Orvane {
namespace {
void WriteFile(const std::filesystem::path& path, const std::string& text) {
    std::ofstream file(path, std::ios::binary);
    // The flush comes before the test, because a full disk may show only when the buffer is
    // written, and the destructor would swallow that failure.
    if (!(file << text).flush()) throw std::runtime_error("cannot write " + path.string());
}

GameContent::Folders CsvFiles(const GameContent::Folders& folders) {
    GameContent::Folders files;
    for (const auto& folder : folders) {
        if (!std::filesystem::is_directory(folder)) continue;
        for (const auto& entry : std::filesystem::directory_iterator(folder))
            if (entry.path().extension() == ".csv") files.push_back(entry.path());
    }
    // directory_iterator promises no order; sorting keeps the order of the rows, and with it the
    // checksums, the same from run to run.
    std::ranges::sort(files);
    return files;
}

struct Versions {
    int specVersion = 0, languageVersion = 0;
    FIELDS(specVersion, languageVersion)
};
}

template <class Row> void GameContent::Join(std::vector<Row>& table, const Folders& files) {
    size_t first = _files.size();
    for (const auto& path : files) {
        auto& file = _files.emplace_back(File{std::filesystem::proximate(path).string(), ReadFile(path)});
        auto rows = ReadTable<Row>(file.name, file.text, mistakes);
        file.rowCount = rows.size();
        file.rowSize = sizeof(Row);
        std::ranges::move(rows, std::back_inserter(table));
    }
    // Addresses are taken only after the last row is in, since a growing vector moves its rows.
    // They count from the table's first row, so the table must be empty before Join. With files of
    // 3 and 2 rows, the second starts 3 * sizeof(Row) bytes after the first.
    auto at = reinterpret_cast<const char*>(table.data());
    for (; first < _files.size(); ++first) {
        _files[first].rows = at;
        at += _files[first].rowCount * sizeof(Row);
    }
}

void GameContent::Read(const Folders& tables, const std::filesystem::path& texts) {
    auto files = CsvFiles(tables);
    std::string missing;
    FieldAccess::Walk<GameSpec>(spec, [&](std::string_view name, auto& table) {
        // ReadTexts fills this table from its own folder. A spec_localizing.csv among the tables
        // stays in files and is told below as unknown.
        if (static_cast<void*>(&table) == &spec.spec_localizing) return;
        Folders found;
        std::ranges::copy_if(files, std::back_inserter(found), [&](const auto& file) { return file.stem() == name; });
        // Files that found their table are struck off, so what is left after the walk belongs to
        // none.
        std::erase_if(files, [&](const auto& file) { return file.stem() == name; });
        if (found.size() > 1)
            mistakes.push_back(fmt::format("{}: this table also stands in {}", found[1].string(), found[0].string()));
        Join(table, found);
        if (table.empty()) missing.append(" ").append(name);
    });
    if (!missing.empty()) gaps.push_back("tables without a row:" + missing);
    for (const auto& file : files) mistakes.push_back(file.string() + ": the game has no table of this name");
    ReadTexts(texts);
}

void GameContent::ReadTexts(const std::filesystem::path& folder) {
    auto& texts = spec.spec_localizing;
    Join(texts, CsvFiles({folder}));
    if (texts.empty()) gaps.push_back(folder.string() + ": there are no texts");
    for (auto& row : texts) {
        if (row.en.empty()) continue;
        std::string missing;
        FieldAccess::Walk<LocalizedTextControllerSpecData>(row, [&](std::string_view column, std::string& text) {
            if (!text.empty()) return;
            text = row.en;
            missing.append(missing.empty() ? "" : " ").append(column);
        });
        if (!missing.empty()) gaps.push_back(fmt::format("{}, {}: no text, en is shown", PlaceOf(row), missing));
    }
}

std::string GameContent::PlaceOf(const void* row) const {
    auto at = static_cast<const char*>(row);
    for (const auto& file : _files) {
        // The end is exclusive: the next file of the same table may start at that very address.
        if (at < file.rows || at >= file.rows + file.rowCount * file.rowSize) continue;
        Mistakes known;
        auto lines = SplitCsv(file.name, file.text, known);
        // lines[0] is the heading, so the row two places after file.rows is lines[3].
        return fmt::format("{}:{}", file.name, lines[1 + (at - file.rows) / file.rowSize].number);
    }
    return "?";
}

void GameContent::WriteBundles(const std::filesystem::path& folder) {
    // The texts step aside so that the data bundle does not carry them. Moving the vector out and
    // back keeps its buffer, so PlaceOf still finds these rows.
    auto texts = std::move(spec.spec_localizing);
    spec.spec_localizing.clear();
    std::string data = "{\"spec_data\":" + ToJson(spec) + "}";
    std::string language = "{\"spec_localizing\":" + ToJson(texts) + "}";
    spec.spec_localizing = std::move(texts);

    Versions versions{VersionOf(data), VersionOf(language)};
    std::filesystem::create_directories(folder);
    // Every entry goes, whatever its name, so the folder must hold nothing but bundles.
    for (const auto& old : std::filesystem::directory_iterator(folder)) std::filesystem::remove(old);
    WriteFile(folder / fmt::format("data_{}.json", versions.specVersion), data);
    WriteFile(folder / fmt::format("language_{}.json", versions.languageVersion), language);
    // Written last: if a bundle cannot be written, the exception comes before versions.json names
    // it.
    WriteFile(folder / "versions.json", ToJson(versions));
}

int VersionOf(std::string_view text) {
    auto sum = crc32(0, reinterpret_cast<const Bytef*>(text.data()), static_cast<uInt>(text.size()));
    // The mask drops the top bit so that the sum fits a positive int: 0x80000000 becomes 0 and is
    // then returned as 1.
    int version = static_cast<int>(sum & 0x7fffffff);
    return version ? version : 1;
}
}
