/*
 * Wraps OpenSSL and zlib so that bytes go in and come out as strings. The functions keep no state
 * between calls: buffers and library contexts live within one call. Decoders throw BadFormat
 * instead of returning half a result, and both directions of AES share one function that differs
 * by a flag.
 */
#include "codecs.h"

#include <openssl/evp.h>
#include <zlib.h>

#include <memory>

namespace Orvane::inline Engine {
namespace {
const unsigned char* Bytes(std::string_view bytes) { return reinterpret_cast<const unsigned char*>(bytes.data()); }

unsigned char* Bytes(std::string& bytes) { return reinterpret_cast<unsigned char*>(bytes.data()); }

std::string RunAes(std::string_view bytes, std::string_view key, std::string_view iv, bool encrypt) {
    // OpenSSL gets bare pointers and reads 16 bytes from each, whatever the strings hold.
    if (key.size() != 16 || iv.size() != 16) throw BadFormat("key and initialisation vector need 16 bytes");
    std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes: 5 bytes become 16, and 16 become 32. One more block is therefore
    // always enough room.
    std::string out(bytes.size() + 16, '\0');
    int size = 0, last = 0;
    // The final call writes behind the `size` bytes that are already there. When decrypting, it
    // also checks the padding and strips it.
    if (!EVP_CipherInit_ex(cipher.get(), EVP_aes_128_cbc(), nullptr, Bytes(key), Bytes(iv), encrypt) ||
        !EVP_CipherUpdate(cipher.get(), Bytes(out), &size, Bytes(bytes), int(bytes.size())) ||
        !EVP_CipherFinal_ex(cipher.get(), Bytes(out) + size, &last))
        throw BadFormat("not encrypted with this key, or damaged");
    out.resize(size + last);
    return out;
}
}

std::string ToBase64(std::string_view bytes) {
    // Three bytes make four characters, rounded up: 4 bytes need 8, and 9 with the zero. The
    // returned length leaves the zero out, so the resize cuts it off.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');  // the last one is for a closing zero
    text.resize(EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size())));
    return text;
}

std::string FromBase64(std::string_view text) {
    size_t padding = text.ends_with("==") ? 2 : text.ends_with("=") ? 1 : 0;
    std::string bytes(text.size() / 4 * 3, '\0');
    // The decoder skips white space around the text and takes "=" anywhere.
    bool strict = text.size() % 4 == 0 && text.find_first_of(" \t\r\n=") >= text.size() - padding;
    if (text.empty()) return bytes;
    // The decoder gives three bytes for four characters and counts the padding as zeros. "TQ=="
    // thus comes back as 3 bytes, of which the last 2 are cut.
    if (!strict || EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size())) != int(bytes.size()))
        throw BadFormat("not Base64");
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string EncryptAes(std::string_view bytes, std::string_view key, std::string_view iv) {
    return RunAes(bytes, key, iv, true);
}

std::string DecryptAes(std::string_view bytes, std::string_view key, std::string_view iv) {
    return RunAes(bytes, key, iv, false);
}

std::string Md5Hex(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr);
    std::string text;
    for (unsigned i = 0; i < size; ++i) {
        // The high half goes first: 0x3a becomes "3a".
        text += "0123456789abcdef"[digest[i] >> 4];
        text += "0123456789abcdef"[digest[i] & 15];
    }
    return text;
}

constexpr int gzipWindow = 15 + 16;  // the largest window, with a gzip frame

std::string Gzip(std::string_view bytes) {
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, gzipWindow, 8, Z_DEFAULT_STRATEGY);
    // The bound holds for the whole input, so a single call with Z_FINISH can write everything.
    std::string out(deflateBound(&stream, bytes.size()), '\0');
    stream.next_in = const_cast<Bytef*>(Bytes(bytes));
    stream.avail_in = bytes.size();
    stream.next_out = Bytes(out);
    stream.avail_out = out.size();
    deflate(&stream, Z_FINISH);
    out.resize(stream.total_out);
    deflateEnd(&stream);
    return out;
}

std::string Gunzip(std::string_view bytes) {
    constexpr size_t most = 16 << 20;  // far more than any save; a few kilobytes can unpack to gigabytes
    z_stream stream{};
    inflateInit2(&stream, gzipWindow);
    stream.next_in = const_cast<Bytef*>(Bytes(bytes));
    stream.avail_in = bytes.size();
    std::string out;
    int result = Z_OK;
    while (result == Z_OK && out.size() < most) {
        // Starts at four times the input plus 64 and doubles from there up to the limit: 100 bytes
        // get 464, then 928.
        out.resize(std::min(most, std::max(out.size() * 2, bytes.size() * 4 + 64)));
        // Growing may have moved the string, so the pointer is worked out anew from what has been
        // written so far.
        stream.next_out = Bytes(out) + stream.total_out;
        stream.avail_out = out.size() - stream.total_out;
        result = inflate(&stream, Z_NO_FLUSH);
    }
    out.resize(stream.total_out);
    inflateEnd(&stream);
    // Input that breaks off and output that reaches the limit before the end both arrive here
    // without Z_STREAM_END. The stream is released before the throw.
    if (result != Z_STREAM_END) throw BadFormat("not gzip, or damaged");
    return out;
}

bool IsGzipped(std::string_view bytes) { return bytes.starts_with("\x1f\x8b"); }

// The variant with _z takes the length as size_t. No bytes give 0.
uint32_t Crc32(std::string_view bytes) { return crc32_z(0, Bytes(bytes), bytes.size()); }
}
