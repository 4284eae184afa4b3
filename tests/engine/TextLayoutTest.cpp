#include "engine/TextLayout.h"
#include "Game.h"

#include "data/LocalizationCustom.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Screen.h"

namespace {
// What stands on each line, lines divided by "|".
std::string Lines(const std::string& text, TextStyle style) {
    TextLayout layout = LayOut(text, style);
    std::string lines;
    float y = layout.letters.empty() ? 0 : layout.letters.front().at.y;
    for (const auto& letter : layout.letters) {
        if (letter.at.y != y) {
            lines += '|';
            y = letter.at.y;
        }
        char32_t c = letter.glyph.letter;
        if (c < 0x80) {
            lines += char(c);
        } else {
            lines += {char(0xe0 | c >> 12), char(0x80 | (c >> 6 & 0x3f)), char(0x80 | (c & 0x3f))};
        }
    }
    return lines;
}
}

TEST(TextLayout, BreaksLinesWhereAReaderWould) {
    struct Case {
        const char* text;
        TextStyle style;
        const char* lines;
    } cases[] = {
        {"one\ntwo", {}, "one|two"},
        {"the lazy cat", {.size = 20, .width = 90}, "thelazy|cat"},
        {"incomprehensible", {.size = 20, .width = 90}, "incompr|ehensibl|e"},
        {"あいうえお", {.size = 20, .width = 60}, "あいう|えお"},
        {"あいう。え", {.size = 20, .width = 60}, "あい|う。え"},            // never first in a line: 。
        {"あい「うえ", {.size = 20, .width = 60}, "あい|「うえ"},            // never last: 「
        {"a cat has come home\nlook, it is here", {.size = 20, .width = 170, .align = Align::Center},
         "acathas|comehome|look,itishere"},                                // no word alone
        {"あい うえお", {.size = 20, .width = 80}, "あい|うえお"},         // phrases stay whole …
        {"あ いうえおか", {.size = 20, .width = 80}, "あいう|えおか"},     // … unless much room would be left
        {"あい うえおか きく", {.size = 20, .width = 140, .align = Align::Center}, "あいうえおか|きく"},
        {"あい。うえおか", {.size = 20, .width = 100}, "あい。|うえおか"},       // a full stop ends one, too
        {"バラのビスケット", {.size = 20, .width = 101}, "バラの|ビスケット"},       // and so do words in katakana
        {"マリーゴールド", {.size = 20, .width = 101}, "マリーゴー|ルド"},
        {"あいうえおかきく", {.size = 20, .width = 60, .maxLines = 2}, "あいう|えお…"},
        {"a [ff0000]b[-] [zz]", {}, "ab[zz]"},
        {"a [ff0000]b[-]", {.codes = false}, "a[ff0000]b[-]"},
    };
    for (const Case& one : cases) {
        EXPECT_EQ(Lines(one.text, one.style), one.lines);
    }
}

TEST(TextLayout, KeepsJapaneseWordsWholeWhereALittleSmallerLettersDo) {
    const TextStyle narrow{.size = 12, .width = 76, .height = 34, .maxLines = 2, .shrink = true, .align = Align::Center};
    const std::pair<const char*, const char*> names[] = {{"マリーゴールド ごはん", "マリーゴールド|ごはん"}, {"ひまわりパン", "ひまわりパン"}, {"ハイビスカス パイ", "ハイビスカス|パイ"},
                                                         {"オレンジの花 ケーキ", "オレンジの花|ケーキ"}, {"キンモクセイ アイス", "キンモクセイ|アイス"}, {"ジャスミン ミルクティー", "ジャスミン|ミルクティー"}};
    for (const auto& [name, lines] : names) {
        EXPECT_EQ(Lines(name, narrow), lines);
        EXPECT_GE(LayOut(name, narrow).size, 10) << name;
    }
    EXPECT_EQ(LayOut("とてもとてもながいことば", narrow).size, 12) << "that can't be helped";
}

// Of dishes, flowers and furniture, in the narrowest places that show them.
TEST(TextLayout, TearsNoJapaneseNameOfTheGame) {
    const TextStyle places[] = {{.size = 12, .width = 81, .height = 34, .maxLines = 2, .shrink = true, .align = Align::Center, .lineSpacing = -2},
                                {.size = 13.5f, .width = 122, .height = 30, .maxLines = 2, .shrink = true, .align = Align::Center},
                                {.size = 16, .width = 116, .height = 42, .shrink = true, .align = Align::Center}};
    LocalizationCustom::SetLanguage("Japanese", LocalizationCustom::LocalizeType::Normal);
    int names = 0;
    for (const char* kind : {"item", "building"}) {
        for (int number = 1; number < 1000; number++) {
            const std::string key = kind + std::to_string(number);
            if (!LocalizationCustom::Exists(key)) {
                continue;
            }
            names++;
            const std::string name = LocalizationCustom::Get(key);
            for (const TextStyle& place : places) {
                const std::string lines = Lines(name, place);
                for (std::size_t cut = lines.find('|'); cut != std::string::npos; cut = lines.find('|', cut + 1)) {
                    // In UTF-8, kana begin with e3 81 to e3 83: a word goes on in the same kind of them.
                    const auto katakana = [&](std::size_t at) { return lines.compare(at, 3, "ァ") >= 0 && lines.compare(at, 3, "ー") <= 0; };
                    const auto hiragana = [&](std::size_t at) { return lines.compare(at, 3, "ぁ") >= 0 && lines.compare(at, 3, "ゖ") <= 0; };
                    const bool phrase = name.find(lines.substr(cut - 3, 3) + lines.substr(cut + 1, 3)) == std::string::npos;         // a blank stood there
                    EXPECT_TRUE(phrase || !((katakana(cut - 3) && katakana(cut + 1)) || (hiragana(cut - 3) && hiragana(cut + 1)))) << key << " " << lines << " at " << place.size;
                }
            }
        }
    }
    EXPECT_GT(names, 300);
}

TEST(TextLayout, ColoursFollowTheirCodes) {
    auto letters = LayOut("a[ff0000]b[00ff0080]c[-]d[-][-]e", {}).letters;
    ASSERT_EQ(letters.size(), 5u);
    EXPECT_EQ(letters[0].color, std::nullopt);
    EXPECT_EQ(letters[1].color, (Color{1, 0, 0, 1}));
    EXPECT_EQ(letters[2].color, (Color{0, 1, 0, 128 / 255.0f}));
    EXPECT_EQ(letters[3].color, letters[1].color);
    EXPECT_EQ(letters[4].color, std::nullopt);
}

TEST(TextLayout, ShrinksUntilItFits) {
    TextStyle style{.size = 24, .width = 100, .height = 60, .maxLines = 2, .shrink = true};
    TextLayout layout = LayOut("Settings of the music and the effects", style);
    EXPECT_LT(layout.size, 24);
    EXPECT_LE(layout.lines, 2);
    EXPECT_LE(layout.printed.x, 100.01f);
    EXPECT_FLOAT_EQ(LayOut("OK", style).size, 24);
    EXPECT_FLOAT_EQ(LayOut("https://example.com/a/long/link", {.size = 24, .width = 100, .shrink = true}).size, 24);
}

TEST(TextLayout, EveryLanguageFindsItsLetters) {
    for (const char* language : {"Japanese", "English", "Chinese", "Taiwan"}) {
        Fonts::language(language);
        for (const auto& letter : LayOut("Äčö Привет ねこ 猫 貓 简体 繁體 ◆ ～ → ①", {}).letters) {
            EXPECT_NE(letter.glyph.index, 0u) << language << " lacks " << std::hex << int(letter.glyph.letter);
        }
    }
}

TEST(TextLayout, NumbersLookTheSameInAllLanguages) {
    const int font = LayOut("12,480", {}).letters[0].glyph.font;
    Fonts::language("Taiwan");
    EXPECT_EQ(LayOut("12,480", {}).letters[0].glyph.font, font);
    EXPECT_NE(LayOut("第12關", {}).letters[1].glyph.font, font);
}

TEST(TextLayout, WithoutFontsTextsStayBlank) {
    Files::contentFolder(TestFolder());
    ExpectError("there are no fonts");
    SceneObject::Create("label").AddComponent<Label>().text("AV");
    EXPECT_FALSE(Screen::Capture().pixels.empty());
}
