// The game's tables and texts as people write them, read into one document and written out as the two bundles that
// a game loads. Every row remembers where it stands, so that a mistake can be told with its file, line and column.
#pragma once
#include <filesystem>
#include <string>
#include <vector>

#include "data/tables/game_spec.h"
#include "engine/base/csv.h"

namespace Orvane {

class GameContent {
public:
    GameSpec spec;
    Mistakes mistakes;  // what is wrong
    Mistakes gaps;      // what is still missing; the game runs without it, but nobody should play it so

    using Folders = std::vector<std::filesystem::path>;
    void Read(const Folders& tables, const std::filesystem::path& texts);

    // "content/tables/spec_vip.csv:4" for a row of this document.
    template <class Row> std::string PlaceOf(const Row& row) const { return PlaceOf(static_cast<const void*>(&row)); }

    // Writes data_{n}.json, language_{m}.json and versions.json, which names n and m. Removes older bundles.
    void WriteBundles(const std::filesystem::path& folder);

private:
    struct File {
        std::string name, text;
        const char* rows;
        size_t rowCount, rowSize;
    };
    template <class Row> void Join(std::vector<Row>& table, const Folders& files);
    std::string PlaceOf(const void* row) const;
    void ReadTexts(const std::filesystem::path& folder);

    std::vector<File> _files;
};

// A text's CRC-32 as a positive number that is never 0: what has changed has another version.
int VersionOf(std::string_view text);
}
