// Codecs for bytes that are sent or stored. What cannot be read throws a BadFormat that says why.
#pragma once
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Orvane::inline Engine {

struct BadFormat : std::runtime_error {
    using runtime_error::runtime_error;
};

// Standard alphabet, "=" padding, no line breaks. Reading is strict: nothing else is let through.
std::string ToBase64(std::string_view bytes);
std::string FromBase64(std::string_view text);

// AES-128 in CBC mode with PKCS7 padding. Key and initialisation vector have 16 bytes.
std::string EncryptAes(std::string_view bytes, std::string_view key, std::string_view iv);
std::string DecryptAes(std::string_view bytes, std::string_view key, std::string_view iv);

std::string Md5Hex(std::string_view bytes);  // lower case

std::string Gzip(std::string_view bytes);
std::string Gunzip(std::string_view bytes);  // at most 16 MB
bool IsGzipped(std::string_view bytes);      // by its signature

uint32_t Crc32(std::string_view bytes);
}
