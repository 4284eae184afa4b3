/*
 * Drives the demonstration scene. OnStart fills the language list, the words and the volume once;
 * after that each method answers one widget or starts one movement. Hardly any state is kept here:
 * the counters, the switch and the chosen language are read back from the widgets themselves.
 */
#include "app/Gallery.h"

#include "data/LocalizationCustom.h"
#include "engine/Button.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/PopupList.h"
#include "engine/RecycledRows.h"
#include "engine/Slider.h"
#include "engine/Sprite.h"
#include "engine/TextInput.h"
#include "engine/Tween.h"

COMPONENT(Gallery)

namespace {
using Texts = LocalizationCustom;
}

void Gallery::OnStart() {
    for (const std::string& language : Texts::knownLanguages()) {
        languages->AddItem(language);
    }
    languages->value(Texts::GetLanguage(Texts::LocalizeType::Normal));
    ShowWords();
    ShowVolume();
}

void Gallery::ShowWords() {
    goods->Show(1000, [](SceneObject& row, int index) {
        // The dishes repeat every twenty rows: index 0 gives 21, index 19 gives 40, and index 20
        // gives 21 again.
        const std::string dish = NumberText(index % 20 + 21);
        row.Child("Name")->GetComponent<Label>()->text(Texts::Get("item" + dish));
        row.Child("Note")->GetComponent<Label>()->text("No. " + NumberText(index + 1));
        row.Child("Icon")->GetComponent<Sprite>()->spriteName("item_" + dish);
    });
    name->placeholder(Texts::Get("gallery name"));
}

void Gallery::Show(const std::string& page) {
    for (SceneObject* one : pages->children()) {
        // A name that no child bears hides all the pages.
        one->active(one->name == page);
    }
    for (SceneObject* tab : tabs->children()) {
        tab->GetComponent<Sprite>()->spriteName(tab->name == page ? "tile_sun" : "tile_cream");
    }
}

void Gallery::Add(const std::string& counter) {
    auto label = pages->Find(counter)->GetComponent<Label>();
    // A text that is no number counts as 0, so the first tap on it shows 1.
    label->text(NumberText(ReadInt(label->text()).value_or(0) + 1));
}
void Gallery::Switch() {
    // The sprite's name is the switch's only memory; any name but "toggle_on" counts as off.
    bool on = toggle->spriteName() != "toggle_on";
    toggle->spriteName(on ? "toggle_on" : "toggle_off");
    for (const auto& button : switched->GetComponentsBelow<Button>()) {
        button->usable(on);
    }
}
// A slider at 0.456 reads "46 %".
void Gallery::ShowVolume() { percent->text(NumberText(RoundToInt(volume->value() * 100)) + " %"); }
void Gallery::Greet() {
    greeting->text(name->value().empty() ? Texts::Get("gallery who")
                                         : Texts::Format("gallery hello", Texts::LocalizeType::Normal, {name->value()}));
}
void Gallery::Speak() {
    Texts::SetLanguage(languages->value(), Texts::LocalizeType::Normal);
    Texts::SetLanguage(languages->value(), Texts::LocalizeType::Button);
    // Words set by code stay in the old language until they are set again.
    ShowWords();
}

void Gallery::Fly() {
    // The path ends at 110 on the right; only then does the second movement bring the heart back
    // to -110, where the next flight begins.
    Tween::MoveAlong(heart, {{-110, 0, 0}, {-40, 22, 0}, {40, -22, 0}, {110, 0, 0}},
                     {.duration = 1.2f, .curve = Curve::InOutQuad, .smooth = true, .then = {this, [this] {
                         Tween::MoveTo(heart, {-110, 0}, {.duration = 0.6f, .curve = Curve::OutBack});
                     }}});
}
void Gallery::Tumble() {
    // Two whole turns. The turn and the growth last one second each and run side by side, as they
    // change different properties.
    Tween::TurnTo(toy, 720, {.duration = 1, .curve = Curve::OutQuart});
    Tween::ScaleFrom(toy, 0.2f, {.duration = 1, .curve = Curve::OutBounce});
}
