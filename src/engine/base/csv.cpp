#include "csv.h"

namespace Orvane::inline Engine {

std::vector<CsvLine> SplitCsv(const std::string& file, std::string_view text, Mistakes& mistakes) {
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3);  // spreadsheets put it there
    std::vector<CsvLine> lines;
    int number = 1;
    for (size_t i = 0; i < text.size();) {
        CsvLine line{number, {}};
        for (bool more = true; more;) {
            std::string& cell = line.cells.emplace_back();
            if (i < text.size() && text[i] == '"') {
                bool closed = false;
                for (++i; i < text.size() && !closed; ++i) {
                    if (text[i] == '\n') ++number;
                    if (text[i] != '"')
                        cell += text[i];
                    else if (i + 1 < text.size() && text[i + 1] == '"')
                        cell += text[i++];
                    else
                        closed = true;
                }
                if (!closed)
                    mistakes.push_back(file + ":" + std::to_string(line.number) + ": a quotation mark is never closed");
                else if (i < text.size() && std::string_view(",\r\n").find(text[i]) == std::string_view::npos)
                    mistakes.push_back(file + ":" + std::to_string(number) + ": text behind a closing quotation mark");
            }
            while (i < text.size() && text[i] != ',' && text[i] != '\n') cell += text[i++];
            if (cell.ends_with('\r')) cell.pop_back();
            more = i < text.size() && text[i] == ',';
            ++i;  // the comma or the end of the line
        }
        ++number;
        if (line.cells.size() > 1 || !line.cells[0].empty()) lines.push_back(std::move(line));
    }
    return lines;
}
}
