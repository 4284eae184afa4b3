// A field to write a line of text in:
//
//     "Collider": {}, "TextInput": { "label": "Text", "placeholder": "Your name", "longest": 10 }
//
// A tap begins writing; Enter, Back or a tap elsewhere ends it. While its collider is off it can only be read.
#pragma once

#include "engine/Component.h"
#include "engine/TextEdit.h"

class Collider;
class Label;

class TextInput : public Component {
public:
    const std::string& value() const { return edit.text; }
    void value(const std::string& text);            // tells onChange when it is another one
    void SetQuietly(const std::string& text);       // tells nobody
    void Suggest(const std::string& text);          // stands there until the player writes something else
    bool writing() const { return focused; }
    void StopWriting();

    Link<Label> label;                              // shows the text, and the placeholder while there is none
    const std::string& placeholder() const { return empty; }
    void placeholder(const std::string& text);
    bool secret = false;                            // shows a dot for each letter
    int longest = 0;                                // characters; 0: any number
    CallList onChange, onSubmit;
    Link<Collider> send;                            // of the button that sends it: off while nothing is written
    static TextInput* current();                    // the one whose change is being told

    FIELDS(TextInput, label, placeholder, secret, longest, onChange, onSubmit, send, value)
    CALLS(TextInput, OnClick)

    void OnClick();
    void OnWake() override { ShowText(); }
    void OnStep() override;
    void OnDisable() override { StopWriting(); }

private:
    void ShowText();
    void ShowCaret();
    void Changed();
    TextEdit edit;
    std::string empty;
    Link<Label> caret;
    bool focused = false;
    int steps = 0;                                  // since the caret last moved
};
