#include "Game.h"

#include "app/SceneParts.h"
#include "data/LocalizationCustom.h"
#include "engine/Files.h"
#include "engine/Label.h"
#include "engine/Preferences.h"
#include "engine/TextInput.h"
#include "engine/TextLayout.h"

using Type = LocalizationCustom::LocalizeType;

TEST(LocalizationCustom, ReadsAnAwkwardTableAndKeepsTheChannelsApart) {
    ASSERT_TRUE(LocalizationCustom::LoadCSV("KEY,Japanese,English\n"
                                            "\n"
                                            "1,いち,one\n"
                                            "2,\"に, \"\"2\"\"\nだ\",two\\nlines\n"
                                            ",no,key\n"
                                            "3,さん\n"
                                            "1,一,{0} of {1}\n"));
    LocalizationCustom::SetLanguage("Japanese", Type::Normal);
    LocalizationCustom::SetLanguage("English", Type::Button);
    struct { std::string is, should; } rows[] = {
        {LocalizationCustom::Get("1", Type::Normal), "一"},
        {LocalizationCustom::Get("2", Type::Normal), "に, \"2\"\nだ"},
        {LocalizationCustom::Get("2", Type::Button), "two\nlines"},
        {LocalizationCustom::Get("3", Type::Button), ""},
        {LocalizationCustom::Get("none", Type::Normal), "none"},
        {LocalizationCustom::Format("1", Type::Button, {"2", "{0}"}), "2 of {0}"},
    };
    for (auto& row : rows) {
        EXPECT_EQ(row.is, row.should);
    }
    LocalizationCustom::SetLanguage("Latin", Type::Normal);        // refused: the table stays as it is
    EXPECT_EQ(LocalizationCustom::Get("1", Type::Normal), "一");
    EXPECT_EQ(Preferences::GetText("Language0"), "Japanese");
    EXPECT_EQ(Preferences::GetText("Language1"), "English");
    LocalizationCustom::ReplaceKey("1", "x");
    EXPECT_EQ(LocalizationCustom::Get("1", Type::Button), "x");
}

TEST(LocalizationCustom, WhatIsOnTheScreenFollowsTheLanguage) {
    auto &title = SceneObject::Create("title"), &field = SceneObject::Create("field");
    auto& line = SceneObject::Create("line", &field);
    auto& shown = title.AddComponent<Label>();
    shown.text("yes");                                             // a label's own text may be the key
    title.AddComponent<UILocalizeCustom>();
    auto& written = line.AddComponent<Label>();
    line.AddComponent<UILocalizeCustom>().key = "473";
    auto& input = field.AddComponent<TextInput>();
    input.label = written;
    input.value("Mimi");
    title.active(false);
    LocalizationCustom::SetLanguage("Japanese", Type::Normal);
    title.active(true);
    EXPECT_EQ(shown.text(), "はい");
    EXPECT_EQ(written.text(), "Mimi");                             // what was written stays
    input.value("");
    EXPECT_EQ(written.text(), "あなたのなまえ");
}

TEST(LocalizationCustom, WhatCodeHasWrittenIsNotTakenBackByTheKeyOfItsLabel) {
    auto &window = SceneObject::Create("window"), &title = SceneObject::Create("title", &window);
    window.active(false);
    auto& label = title.AddComponent<Label>();
    title.AddComponent<UILocalizeCustom>().key = "yes";
    label.text("Really?");                                         // before the window has ever opened
    window.active(true);
    LocalizationCustom::SetLanguage("Japanese", Type::Normal);
    EXPECT_EQ(label.text(), "Really?");
    WriteKey(label, "no");
    EXPECT_EQ(label.text(), "いいえ");
    auto& copy = *title.Copy().GetComponent<Label>();
    LocalizationCustom::SetLanguage("English", Type::Normal);
    EXPECT_EQ(label.text(), "No");
    EXPECT_EQ(copy.text(), "No");
}

// Letters shrink where a text is too long. Below this they would be hard to read.
TEST(LocalizationCustom, EveryTextOfTheScenesFitsItsPlace) {
    constexpr float kSmallest = 12, kShare = 0.7f;
    LoadScene("Start");
    for (const std::string& file : Files::List(Files::contentFolder() + "/scenes")) {
        const std::string scene = file.substr(0, file.rfind('.'));
        LoadScene(scene);
        for (const std::string& language : LocalizationCustom::knownLanguages()) {
            LocalizationCustom::SetLanguage(language, Type::Normal);
            LocalizationCustom::SetLanguage(language, Type::Button);
            for (const SceneObject* root : World::roots()) {
                for (const auto& localized : root->GetComponentsBelow<UILocalizeCustom>(true)) {
                    const auto label = localized->GetComponent<Label>();
                    if (!label || localized->key.empty()) {
                        continue;
                    }
                    const TextStyle style{.size = label->size(), .weight = label->weight(), .width = float(label->width()),
                                          .height = float(label->height()), .maxLines = label->maxLines(), .shrink = true};
                    const float size = LayOut(LocalizationCustom::Get(localized->key, localized->localizeType), style).size;
                    EXPECT_GE(size, std::max(kSmallest, kShare * style.size))
                        << scene << " " << language << " " << label->object().Path() << ": " << label->text();
                }
            }
        }
    }
}
