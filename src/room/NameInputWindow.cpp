#include "room/NameInputWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneManager2.h"
#include "app/SceneParts.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "engine/TextInput.h"
#include "engine/Tween.h"
#include "net/Deal.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "net/UserStatus.h"
#include "room/AnimalSelectWindow.h"
#include "room/CityTutorial.h"

#include <algorithm>
#include <array>
#include <string_view>

COMPONENT(NameInputWindow)
COMPONENT(CommentInputWindow)
COMPONENT(UIInputCheckIllegal)

namespace {
constexpr const char* kAlreadyNamed = "AlreadyNameInputFlag";

// A name joins any two of them, also twice the same: "にゃんにゃん", "kitty kitty".
using Words = std::array<const char*, 15>;
constexpr Words name1Jp{"かわいい", "にゃんこ", "にゃんにゃん", "キャット", "にくきゅう", "にゃん", "スイート", "ほのぼの",
                        "もふもふ", "ねこ", "きゃっと", "キュート", "ハッピー", "猫", "ねこちゃん"};
constexpr Words name2Jp{"ハウス", "ルーム", "ワールド", "のお部屋", "の部屋", "のへや", "のおうち", "わーるど",
                        "るーむ", "にゃん", "にゃんこ", "の家", "パラダイス", "の里", "にゃんにゃん"};
constexpr Words name1En{"kitty", "cat", "play", "baby", "cute", "kawaii", "sweet", "Cat", "my", "love", "My", "kitten", "happy",
                        "neko", "cat's"};
constexpr Words name2En{" city", " room", " baby", " love", " kitty", " home", " cat", " cats", " Room", " hotel", " family",
                        " cafe", " cute", " castle", " lover"};
// Innocent words that aren't so together.
constexpr std::array<std::string_view, 5> unsuited{"love hotel", "baby lover", "play lover", "キャットハウス", "きゃっとハウス"};
std::string OneOf(const Words& words) { return words[std::size_t(Random::Range(0, int(words.size())))]; }
}

// -------------------------------------------------------------------------------------------------------------- names

bool NameInputWindow::AlreadyNameInputFlag() {
    if (SaveData::instance && !SaveData::instance->data.userName.empty()) {
        Preferences::SetInt(kAlreadyNamed, 1);
    }
    return Preferences::GetInt(kAlreadyNamed) == 1;
}

bool NameInputWindow::IsBlank(const std::string& name) {
    return std::ranges::all_of(Letters(name), [](const std::string& letter) { return letter == " " || letter == "　"; });
}

std::string NameInputWindow::GetRandomName(bool isJp) {
    std::string name;
    do {
        const std::string first = OneOf(isJp ? name1Jp : name1En);
        name = first + OneOf(isJp ? name2Jp : name2En);
    } while (std::ranges::count(unsuited, name));
    return name;
}

void NameInputWindow::Show(const std::string& name, const std::string& title, const std::string& placeholder, bool nameless) {
    constexpr float besideDice = 46;
    ::Show(randomObject, nameless);
    ::Show(cross, !nameless);
    const Vec3 place = saveButton->localPosition();
    saveButton->localPosition({nameless ? besideDice : 0, place.y, place.z});
    nameWork = name;
    inputName->SetQuietly(name);
    inputName->placeholder(LocalizationCustom::Get(placeholder));
    WriteKey(window->titleLabel, title);
    window->Open();
    window->closeFinishMethodList.Clear();
}

void NameInputWindow::Open() {
    const SaveData::Data& player = SaveData::instance->data;
    catNameFlag = false;
    Show(player.userName, "name our home", "472", CityTutorial::Tutorial || player.userName.empty());
    if (favoriteIcon) {
        favoriteIcon->spriteName("face_" + NumberText(player.favoriteAnimalId));
    }
    if (CityTutorial::Tutorial) {
        window->closeFinishMethodList.Add(object(), "Tutorial");
        ClickRandom();
    }
}

void NameInputWindow::OpenCatName(int cat, int identity) {
    catNameFlag = true;
    catNo = cat;
    identityNo = identity;
    const auto row = SaveData::instance->oRMAccess->Find<CatRow>(cat, identity);
    Show(row ? row->name : "", babyCatNameFlag ? "476" : "477", "475");
    if (favoriteIcon) {
        favoriteIcon->spriteName("face_" + NumberText(cat));
    }
}

bool NameInputWindow::CanSave() const { return catNameFlag || !IsBlank(inputName->value()); }

void NameInputWindow::OnStep() {
    if (!window->GetWindowActiveInHierarchy()) {
        return;
    }
    ::Show(pencil, !inputName->writing());
    saveButton->GetComponent<Button>()->usable(CanSave());
}

void NameInputWindow::SaveUserName() {
    if (!CanSave()) {
        return;
    }
    window->CloseWhenOpened();
    SaveData& save = *SaveData::instance;
    if (const std::string name = inputName->value(); name != nameWork) {
        if (catNameFlag) {
            save.oRMAccess->UpdateName(ORMAccess::CategoryType::Cat, catNo, identityNo, name);
        } else {
            save.data.userName = name;
            Preferences::SetInt(kAlreadyNamed, 1);
        }
        save.Save();
        if (!catNameFlag) {
            UserStatus::SaveUserStatus();
        }
    }
    if (babyCatNameFlag) {
        AnimalSelectWindow::ShowAtHome({.id = catNo, .identityNo = identityNo});
        SceneManager2::To(World::activeScene());
    }
}

void NameInputWindow::ClickRandom() {
    std::string name;
    do {
        name = GetRandomName(LocalizationCustom::Japanese());
    } while (name == inputName->value());
    inputName->Suggest(name);
    Tween::ScaleFrom(inputName->label->object(), 1.12f, {.duration = 0.35f, .curve = Curve::OutBack});
}

void NameInputWindow::Tutorial() {
    CityTutorial::SetData(CityTutorial::Place::First, false);
    window->closeFinishMethodList.Clear();
}

// ------------------------------------------------------------------------------------------------------------- comment

static const Report kComment("comment", Velmora::Scenic::WWW::Json::URL::SetComment, Report::Counts::Latest);

void CommentInputWindow::Open() {
    inputName->SetQuietly(SaveData::instance->data.comment);
    inputName->placeholder(LocalizationCustom::Get("798"));
    window->Open();
}

void CommentInputWindow::Save() {
    window->CloseWhenOpened();
    SaveData& save = *SaveData::instance;
    if (inputName->value() == save.data.comment) {
        return;
    }
    save.data.comment = inputName->value();
    save.Save();
    kComment.Tell({{"deviceId", Global::deviceId}, {"comment", save.data.comment}});
}

// ------------------------------------------------------------------------------------------------------- while it is typed

std::string UIInputCheckIllegal::CheckIllegalReflect(std::string& text) {
    std::string clean;
    for (const std::string& letter : Letters(text)) {
        const bool control = letter.size() == 1 && (static_cast<unsigned char>(letter[0]) < ' ' || letter[0] == 0x7f);
        if (letter != "&" && letter != "_" && !control) {
            clean += letter;
        }
    }
    return text = clean;
}

void UIInputCheckIllegal::CheckIllegal() {
    if (TextInput* input = TextInput::current()) {
        std::string text = input->value();
        input->value(CheckIllegalReflect(text));
    }
}
