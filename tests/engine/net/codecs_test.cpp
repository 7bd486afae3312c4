/*
 * Holds the codecs to fixed outputs, then to round trips, then to refusing damaged input with
 * BadFormat. The fixed outputs matter because a round trip alone would also pass if both
 * directions shared the same mistake.
 */
#include "engine/net/codecs.h"

#include <gtest/gtest.h>

using namespace Orvane;

TEST(Codecs, GiveTheStatedBytes) {
    std::string key = "0123456789abcdef";
    EXPECT_EQ(ToBase64(EncryptAes(R"({"a":1})", key, key)), "gdHWPMdZHkQXogGjWub2Aw==");
    // Padding is added even to a full block: 16 bytes become 32, or 44 characters, and an empty
    // text becomes 16, or 24.
    EXPECT_EQ(ToBase64(EncryptAes("sixteen bytes ..", key, key)).size(), 44u);
    EXPECT_EQ(ToBase64(EncryptAes("", key, key)).size(), 24u);
    EXPECT_EQ(Md5Hex("1700000000-5-3-secret"), "324969d341e409aebb62626329b74509");
    EXPECT_EQ(ToBase64(Md5Hex("1700000000-5-3-secret")), "MzLpUTV1WlT3Sum9RFR2QPT7JnYwMGH7UxSzSFZ5RZa=");
    EXPECT_EQ(Crc32("123456789"), 0xCBF43926u);
}

TEST(Codecs, ReadBackWhatTheyWrote) {
    std::string key = "0123456789abcdef", iv = "fedcba9876543210";
    // The small sizes lie around the groups of three in Base64 and the 16-byte blocks of AES.
    for (size_t size : {0, 1, 2, 3, 15, 16, 17, 100'000}) {
        std::string bytes(size, '\0');
        for (size_t i = 0; i < size; ++i) bytes[i] = char(i * i >> 3);
        EXPECT_EQ(FromBase64(ToBase64(bytes)), bytes);
        EXPECT_EQ(DecryptAes(EncryptAes(bytes, key, iv), key, iv), bytes);
        EXPECT_TRUE(IsGzipped(Gzip(bytes)));
        EXPECT_EQ(Gunzip(Gzip(bytes)), bytes);
    }
}

TEST(Codecs, RefuseWhatIsDamaged) {
    std::string key = "0123456789abcdef", other = "0123456789abcdeF";
    for (const char* text : {"abc", "ab d", "abcd\n", "\nabcd12", "ab=d", "====", "a===", "abc\xff", " abcdefg"})
        EXPECT_THROW(FromBase64(text), BadFormat) << text;
    EXPECT_THROW(DecryptAes(EncryptAes("text", key, key), other, other), BadFormat);
    EXPECT_THROW(DecryptAes("no full block", key, key), BadFormat);
    EXPECT_THROW(EncryptAes("text", "short", key), BadFormat);
    std::string packed = Gzip("a text that is long enough to be cut");
    // Nine bytes reach past the eight-byte trailer into the compressed data.
    EXPECT_THROW(Gunzip(packed.substr(0, packed.size() - 9)), BadFormat);
    EXPECT_THROW(Gunzip(""), BadFormat);
    // The trailer holds four bytes of check sum and then four of length, so the sixth from the end
    // is in the former.
    packed[packed.size() - 6] ^= 1;  // its check sum
    EXPECT_THROW(Gunzip(packed), BadFormat);
}
