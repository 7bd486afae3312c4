// Profanity filter: masks listed words wherever they stand in a text, in capitals or not: for the names that players
// choose.
#pragma once
#include <set>
#include <string>

namespace Orvane {

class SlangFilter {
public:
    void AddSlang(const std::string& word);
    std::string Filter(const std::string& text) const;  // a "*" for each letter of a word that was found

private:
    size_t Match(std::wstring_view text) const;  // length of the shortest word that it begins with, or 0

    std::set<std::wstring, std::less<>> _words;
    size_t _longest = 0;
};
}
