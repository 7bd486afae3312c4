// Gzip compression of long texts, carried as Base64. Readers take both forms: what was never compressed comes back as
// it is.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Orvane::GzipUtil {

std::string Compress(std::string_view text);
std::optional<std::string> Decompress(std::string text);                 // nothing when it is damaged
std::optional<std::string> TryConvertFromBase64(std::string_view text);  // nothing when it is none
}
