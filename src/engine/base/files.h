// Whole files, read and written as one text, or read as JSON.
#pragma once
#include <filesystem>
#include <stdexcept>

#include "json.h"

namespace Orvane::inline Engine {

std::string ReadFile(const std::filesystem::path& path);  // empty when there is none

// The file is whole or as it was, and its owner's alone. False when the disk refuses.
bool ReplaceFile(const std::filesystem::path& path, std::string_view text);

// Throws what is wrong with the file: people write these by hand.
template <class T> T ReadJsonFile(const std::filesystem::path& path) {
    T value;
    JsonProblems problems;
    if (!FromJson(ReadFile(path), value, problems)) throw std::runtime_error(path.string() + " is missing or no JSON");
    if (!problems.empty()) throw std::runtime_error(path.string() + ": " + problems[0] + " does not fit");
    return value;
}
}
