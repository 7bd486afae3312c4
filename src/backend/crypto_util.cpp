/*
 * Encrypts texts with AES and decrypts them, and turns bytes into Base64 or hexadecimal digits and
 * back. The functions are layered: each carrying form calls the plain one, where a BadFormat from
 * the cipher becomes a logged empty result. Digits are decoded before that layer is entered, so
 * their BadFormat reaches the caller instead. The two keys are cut out of the environment's texts
 * at each call.
 */
#include "crypto_util.h"

#include <fmt/core.h>

#include <charconv>

#include "engine/base/log.h"
#include "engine/net/codecs.h"
#include "environment.h"

namespace Orvane::CryptoUtil {
namespace {
// Takes up to 16 bytes from the offset, last one first: with at = 5 the result begins with byte 20
// and ends with byte 5. An offset beyond the text's end makes substr throw.
std::string Cut(const std::string& text, int at) { return Reverse(std::string_view(text).substr(at, 16)); }
}

std::string Key() {
    const Environment& settings = Environment::Get();
    const auto& keys = settings.localKeys;
    const std::string& between = settings.localKeySeparator;
    // localKeyAt counts within the joined text, separators included, so a separator of another
    // length moves the cut.
    return Cut(keys[0] + between + keys[1] + between + keys[2], settings.localKeyAt);
}

std::string NetworkKey() { return Cut(Environment::Get().SHARED_SECRET, Environment::Get().networkKeyAt); }

Result EncryptAes128(std::string_view text, std::string_view key) {
    try {
        return EncryptAes(text, key, key);
    } catch (const BadFormat& error) {
        LogError("EncryptAes128 {}", error.what());
        return std::nullopt;
    }
}

Result EncryptAes128ToBase64(std::string_view text, std::string_view key) {
    auto bytes = EncryptAes128(text, key);
    // A failed encryption is passed on as the empty result it already is.
    return bytes ? Result(ToBase64(*bytes)) : bytes;
}

Result EncryptAes128ToHex(std::string_view text, std::string_view key) {
    auto bytes = EncryptAes128(text, key);
    return bytes ? Result(ByteToHex(*bytes)) : bytes;
}

Result DecryptAes128(std::string_view bytes, std::string_view key) { return DecryptAes128(bytes, key, key); }

Result DecryptAes128(std::string_view bytes, std::string_view key, std::string_view iv) {
    try {
        return DecryptAes(bytes, key, iv);
    } catch (const BadFormat& error) {
        LogError("DecryptAes128 {}", error.what());
        return std::nullopt;
    }
}

Result DecryptAes128FromBase64(std::string_view text, std::string_view key) {
    return DecryptAes128(FromBase64(text), key);
}

Result DecryptAes128FromBase64(std::string_view text, std::string_view key, std::string_view iv) {
    return DecryptAes128(FromBase64(text), key, iv);
}

Result DecryptAes128FromHex(std::string_view text, std::string_view key) { return DecryptAes128(HexToByte(text), key); }

bool IsBase64(std::string_view text) {
    if (text.empty() || text.size() % 4 || text.find_first_of(" \t\r\n") != text.npos) return false;
    try {
        FromBase64(text);
        return true;
    } catch (const BadFormat& error) {
        LogInfo("IsBase64 {}", error.what());
        return false;
    }
}

std::string ByteToHex(std::string_view bytes) {
    std::string text;
    // The bytes are taken as unsigned, since a negative char would be written with a minus sign;
    // 10 becomes "0A".
    for (unsigned char byte : bytes) text += fmt::format("{:02X}", byte);
    return text;
}

std::string HexToByte(std::string_view text) {
    std::string bytes(text.size() / 2, '\0');
    for (size_t i = 0; i < bytes.size(); ++i) {
        const char* digits = text.data() + 2 * i;
        unsigned char byte = 0;
        // Both digits must be used up: at "4G" from_chars stops after the 4, so the pair is
        // refused.
        if (std::from_chars(digits, digits + 2, byte, 16).ptr != digits + 2) throw BadFormat("not hexadecimal");
        bytes[i] = char(byte);
    }
    return bytes;
}

std::string Reverse(std::string_view text) { return {text.rbegin(), text.rend()}; }
}
