/*
 * Sends texts through the encryption and compression helpers and back, and pins down how each
 * refuses bad input. Most failures give an empty optional and a line in the log, while text that
 * is not Base64 throws when it is to be decrypted.
 */
#include <gtest/gtest.h>

#include "backend/crypto_util.h"
#include "core/gzip_util.h"
#include "engine/base/log.h"
#include "engine/net/codecs.h"

using namespace Orvane;

TEST(CryptoUtil, ReadsWhatItWroteAndNothingElse) {
    using namespace CryptoUtil;
    std::string text = "uid_42 한국어", other(16, 'k');
    EXPECT_EQ(CryptoUtil::Key().size(), 16u);
    EXPECT_EQ(NetworkKey().size(), 16u);
    EXPECT_EQ(DecryptAes128FromBase64(*EncryptAes128ToBase64(text)), text);
    EXPECT_EQ(DecryptAes128FromHex(*EncryptAes128ToHex(text, other), other), text);
    EXPECT_EQ(ByteToHex("\x0a\xff"), "0AFF");
    // Digits are read in pairs, so the odd one at the end is dropped.
    EXPECT_EQ(HexToByte("0A1"), "\x0a");
    EXPECT_TRUE(IsBase64("abcd"));

    KeptLog log;
    EXPECT_FALSE(IsBase64("abc") || IsBase64("") || IsBase64("ab cd123") || IsBase64("a!cd"));
    EXPECT_EQ(DecryptAes128FromBase64(*EncryptAes128ToBase64(text), other), std::nullopt);
    // AES-128 needs a key of 16 bytes; a shorter one is refused rather than filled up.
    EXPECT_EQ(EncryptAes128(text, "short"), std::nullopt);
    EXPECT_TRUE(log.Has("DecryptAes128 ") && log.Has("EncryptAes128 "));
    EXPECT_THROW(DecryptAes128FromBase64("no Base64"), BadFormat);
}

TEST(GzipUtil, TakesCompressedAndPlainTexts) {
    for (std::string text : {"", "{\"a\":1}", "abcd", "한국어"}) {
        EXPECT_EQ(GzipUtil::Decompress(GzipUtil::Compress(text)), text);
        EXPECT_EQ(GzipUtil::Decompress(text), text);
    }
    KeptLog log;
    // The first two bytes mark gzip data, so this text is not passed through as plain like those
    // above. It fails with one logged error.
    EXPECT_EQ(GzipUtil::Decompress(ToBase64("\x1f\x8b cut off")), std::nullopt);
    EXPECT_EQ(log.Lines(LogLevel::Error).size(), 1u);
}
