#include "gzip_util.h"

#include "engine/base/log.h"
#include "engine/net/codecs.h"

namespace Orvane::GzipUtil {

std::string Compress(std::string_view text) { return ToBase64(Gzip(text)); }

std::optional<std::string> Decompress(std::string text) {
    auto bytes = TryConvertFromBase64(text);
    if (!bytes || !IsGzipped(*bytes)) return text;
    try {
        return Gunzip(*bytes);
    } catch (const BadFormat& error) {
        LogError("{}", error.what());
        return std::nullopt;
    }
}

std::optional<std::string> TryConvertFromBase64(std::string_view text) {
    try {
        return FromBase64(text);
    } catch (const BadFormat&) {
        return std::nullopt;
    }
}
}
