#include <gtest/gtest.h>

#include "engine/Digest.h"
#include "engine/Xxtea.h"

TEST(CipherTest, DigestsMatchThePublishedOnes) {
    EXPECT_EQ(Digest::md5("abc"), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Digest::sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
    for (const char* digits : {"0", "0g", "-1", " 1"}) EXPECT_FALSE(Digest::fromHex(digits)) << digits;
}

TEST(CipherTest, XxteaMatchesThePublishedBlockOfZeros) {
    // An empty text is a zero word and its length, zero.
    EXPECT_EQ(Digest::toHex(Xxtea::encrypt("", "")), "ab043705808c5d57");
}

TEST(CipherTest, XxteaGivesBackEveryLengthAndNothingForDamage) {
    for (std::string plain; plain.size() < 40; plain += static_cast<char>(plain.size() * 64)) {
        std::string cipher = Xxtea::encrypt(plain, "abcd");
        EXPECT_EQ(Xxtea::decrypt(cipher, "abcd"), plain);
        EXPECT_FALSE(Xxtea::decrypt(cipher, "abce"));
        EXPECT_FALSE(Xxtea::decrypt(cipher.substr(1), "abcd"));
        EXPECT_FALSE(Xxtea::decrypt(cipher.substr(4), "abcd"));
        cipher[0] ^= 1;
        EXPECT_FALSE(Xxtea::decrypt(cipher, "abcd"));
    }
}
