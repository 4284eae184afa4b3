// Where the player gives names: to the home (which is the player's own name for others) and to a cat. What other players will read
// is cleaned while it is typed, here and wherever else a name is given: see UIInputCheckIllegal.
#pragma once

#include "engine/Component.h"
#include "engine/Preferences.h"

class Label;
class MessageWindow;
class Sprite;
class TextInput;

class NameInputWindow : public Component {
public:
    static bool AlreadyNameInputFlag();          // the player has a name
    static std::string GetRandomName(bool isJp);
    static bool IsBlank(const std::string& name);              // nothing but blanks, narrow or wide

    void Open();                                 // for the player's name
    void OpenCatName(int catNo, int identityNo); // for a cat, which may stay without one
    void SaveUserName();                         // the button
    void ClickRandom();                          // another idea
    void Tutorial();                             // the first play at home goes on

    // Set in the scene.
    Link<MessageWindow> window;
    Link<TextInput> inputName;
    Link<SceneObject> randomObject, pencil;
    Link<SceneObject> saveButton;                // grey while the name can't be taken
    Link<SceneObject> cross;                     // who has a name may keep it
    Link<Sprite> favoriteIcon;                   // who looks out of the loft
    bool babyCatNameFlag = false;                // names a cat that was just born: the roster opens afterwards

    FIELDS(NameInputWindow, window, inputName, randomObject, pencil, saveButton, cross, favoriteIcon, babyCatNameFlag)
    CALLS(NameInputWindow, Open, SaveUserName, ClickRandom, Tutorial)

    void OnStep() override;

private:
    void Show(const std::string& name, const std::string& title, const std::string& placeholder, bool nameless = false);
    bool CanSave() const;

    bool catNameFlag = false;
    int catNo = -1, identityNo = -1;
    std::string nameWork;                        // as it was
};

// What the player says to visitors.
class CommentInputWindow : public Component {
public:
    void Open();
    void Save();

    Link<MessageWindow> window;
    Link<TextInput> inputName;
    FIELDS(CommentInputWindow, window, inputName)
    CALLS(CommentInputWindow, Open, Save)
};

// On a text field whose text travels to other players: takes out what the server's lists use between their parts, and what can't be
// seen. "onChange": ".CheckIllegal"
class UIInputCheckIllegal : public Component {
public:
    static std::string CheckIllegalReflect(std::string& text);
    void CheckIllegal();
    FIELDS(UIInputCheckIllegal)
    CALLS(UIInputCheckIllegal, CheckIllegal)
};
