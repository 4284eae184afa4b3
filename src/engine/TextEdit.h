// The text of an input field while it is being written: a caret between its characters, and what the input method shows
// so far. TextInput draws it.
#pragma once

#include "engine/Input.h"

#include <string>

struct TextEdit {
    std::string text;               // UTF-8
    std::size_t caret = 0;          // a byte between two characters
    std::string composing;          // stands at the caret, not yet a part of the text
    int longest = 0;                // characters; 0: any number
    bool suggested = false;         // all of it gives way to the first letter that is typed

    void Set(std::string newText);  // the caret goes to its end
    bool Take(const Input::Typed& typed);      // true when the text changed
    std::string Shown() const;      // with what is being composed
    std::string ShownBeforeCaret() const;
};
