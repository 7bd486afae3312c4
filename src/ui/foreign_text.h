// Texts that others have written, such as names and mails: of any length and any letters.
#pragma once
#include <string>
#include <string_view>

namespace Orvane {

// On one line, and cut off with an ellipsis behind a word, after so many letters at most. The label that shows it must
// not read tags.
std::string Abridged(std::string_view text, int mostLetters);
}
