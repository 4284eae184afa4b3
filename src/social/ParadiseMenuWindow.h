// The settings of the plaza: how its photos look, and in which language the player reads phrases and buttons.
#pragma once

#include "engine/Component.h"

class MessageWindow;
class Sprite;

class ParadiseMenuWindow : public Component {
public:
    void Open();
    void SetUI();                                // photos show names and what is said, too …
    void SetFrame();                             // … and have a frame
    void SetLanguage(const std::string& number); // of the phrases: 1 Japanese, 2 English, 3 Russian, 4 Spanish, 5 French, 6 German
    void SetButtonLanguage(const std::string& language);

    // Set in the scene.
    Link<MessageWindow> window;
    Link<Sprite> uiCheckMark, frameCheckMark;
    std::vector<Link<SceneObject>> languageCheckMarks;
    Link<SceneObject> buttonLanguages;           // below it: a button for each, by the language's name
    FIELDS(ParadiseMenuWindow, window, uiCheckMark, frameCheckMark, languageCheckMarks, buttonLanguages)
    CALLS(ParadiseMenuWindow, Open, SetUI, SetFrame, SetLanguage, SetButtonLanguage)

private:
    void Refresh();
};
