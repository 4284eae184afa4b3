// Texts, tables and ciphers.
#include "engine/Cipher.h"
#include "engine/Csv.h"
#include "engine/Text.h"

#include <gtest/gtest.h>

using Pieces = std::vector<std::string>;

TEST(Text, IsCutByCharactersAndJoinedWithoutLoss) {
    EXPECT_EQ(Split("a[spl][spl]b", "[spl]"), (Pieces{"a", "", "b"}));
    EXPECT_EQ(Split("", ","), Pieces{""});
    EXPECT_EQ(Join(Split(",1,,2,", ","), ","), ",1,,2,");
    EXPECT_EQ(CharacterCount("a猫é"), 3);
    EXPECT_EQ(Characters("a猫é犬", 1, 2), "猫é");
    EXPECT_EQ(Characters("a猫", -5, 6), "a");
    EXPECT_EQ(Characters("a猫", 1, 9), "猫");
    EXPECT_EQ(FillPlaces("{1} of {0}, {{0}} {2}{x}{", {"a", "b"}), "b of a, {0} {x}{");
}

TEST(Text, IsEscapedInTwoForms) {
    EXPECT_EQ(EscapeLink("a b#c?d=%1&猫"), "a%20b%23c?d=%251&%E7%8C%AB");
    EXPECT_EQ(EscapeValue("a-_.~ &/猫"), "a-_.~%20%26%2F%E7%8C%AB");
    EXPECT_EQ(UnescapeValue("a+b%2B%zz%4"), "a b+%zz%4");
}

TEST(Csv, QuotedCellsHoldAnything) {
    EXPECT_EQ(ReadCsv("\xEF\xBB\xBFKey,Japanese,English\r\n"
                      "1,\"a, \"\"b\"\"\r\nc\",d\\ne\n\n"
                      "2,,\n3\n\"\",5\" high,\"x\""),
              (std::vector<Pieces>{{"Key", "Japanese", "English"}, {"1", "a, \"b\"\nc", "d\ne"}, {"2", "", ""}, {"3"},
                                   {"", "5\" high", "x"}}));
}

TEST(Cipher, AgreesWithThePublishedConstruction) {
    // RFC 6070, second and fifth case.
    EXPECT_EQ(Cipher::ToBase64(Cipher::DeriveBytes("password", "salt", 2, 20)), "6mwBTcctb4zNHtkqzh1B8NjeiVc=");
    EXPECT_EQ(Cipher::ToBase64(Cipher::DeriveBytes("passwordPASSWORDpassword", "saltSALTsaltSALTsaltSALTsaltSALTsalt",
                                                   4096, 25)), "PS7sT+QchJuAyNg2YsDkSospGpZM8vBwOA==");

    const auto key = Cipher::DeriveKey("password", "a salt 塩");
    for (std::string plain : {"", "猫", "sixteen bytes ok"}) {
        std::string hidden = Cipher::Encrypt(plain, key);
        EXPECT_EQ(hidden.size(), plain.size() / 16 * 16 + 16);
        EXPECT_EQ(Cipher::Decrypt(*Cipher::FromBase64(Cipher::ToBase64(hidden)), key), plain);
        EXPECT_NE(Cipher::Decrypt(hidden, Cipher::DeriveKey("Password", "a salt 塩")), plain);
    }
    EXPECT_FALSE(Cipher::FromBase64("a*b="));
    EXPECT_FALSE(Cipher::FromBase64("abc"));
    EXPECT_FALSE(Cipher::Decrypt("short", key));
}
