// The scene that shows what the engine can do: ./play --scene Gallery. Each page is a child of `pages`.
#pragma once

#include "engine/Component.h"

class Label;
class PopupList;
class RecycledRows;
class Slider;
class Sprite;
class TextInput;

class Gallery : public Component {
public:
    void Show(const std::string& page);

    // ---- the widgets
    void Add(const std::string& counter);       // one more on the label at that path
    void Switch();
    void ShowVolume();
    void Greet();
    void Speak();                               // in the chosen language

    // ---- movements by code
    void Fly();                                 // along a path, and back at its end
    void Tumble();                              // several kinds at once

    void OnStart() override;

    Link<SceneObject> pages, tabs;
    Link<SceneObject> heart, toy;
    Link<Sprite> toggle;
    Link<SceneObject> switched;
    Link<Slider> volume;
    Link<Label> percent, greeting;
    Link<TextInput> name;
    Link<PopupList> languages;
    Link<RecycledRows> goods;

    FIELDS(Gallery, pages, tabs, heart, toy, toggle, switched, volume, percent, greeting, name, languages, goods)
    CALLS(Gallery, Show, Add, Switch, ShowVolume, Greet, Speak, Fly, Tumble)

private:
    void ShowWords();                           // what no key in the scene says
};
