// Texts that are kept or sent encrypted: AES-128 over UTF-8, carried as Base64 or hexadecimal digits. Without a second
// key the first one is the initialisation vector too, which is the form that the servers know.
//
// What cannot be encrypted or decrypted is logged and gives nothing. A text that is no Base64 throws a BadFormat:
// whoever reads foreign texts asks IsBase64 first.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace Orvane::CryptoUtil {

using Result = std::optional<std::string>;

std::string Key();         // of what is kept on this device
std::string NetworkKey();  // of what the command server gets

Result EncryptAes128(std::string_view text, std::string_view key);
Result EncryptAes128ToBase64(std::string_view text, std::string_view key = Key());
Result EncryptAes128ToHex(std::string_view text, std::string_view key);

Result DecryptAes128(std::string_view bytes, std::string_view key);
Result DecryptAes128(std::string_view bytes, std::string_view key, std::string_view iv);
Result DecryptAes128FromBase64(std::string_view text, std::string_view key = Key());
Result DecryptAes128FromBase64(std::string_view text, std::string_view key, std::string_view iv);
Result DecryptAes128FromHex(std::string_view text, std::string_view key);

bool IsBase64(std::string_view text);
std::string ByteToHex(std::string_view bytes);  // upper case
std::string HexToByte(std::string_view text);
std::string Reverse(std::string_view text);
}
