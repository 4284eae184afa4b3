/*
 * Edits one line of UTF-8 text as typed input arrives. Take handles each event and tells whether
 * the text itself changed. The caret is a byte offset at the start of a character or at the end;
 * letters still being composed are held apart from the text and only joined in for showing.
 */
#include "engine/TextEdit.h"

#include "engine/Text.h"

#include <utility>

namespace {
bool Continues(char byte) { return (byte & 0xc0) == 0x80; }
std::size_t Before(const std::string& text, std::size_t at) {
    // Steps back at least one byte, then on over continuing ones: in "aé" it goes from 3 by way of
    // 2 to 1. At 0 it stays.
    while (at > 0 && Continues(text[--at])) {
    }
    return at;
}
std::size_t After(const std::string& text, std::size_t at) {
    // Adds nothing at the end of the text, so the caret can't leave it.
    at += at < text.size();
    while (at < text.size() && Continues(text[at])) {
        at++;
    }
    return at;
}
}

void TextEdit::Set(std::string newText) {
    text = std::move(newText);
    caret = text.size();
    composing.clear();
    suggested = false;
}

bool TextEdit::Take(const Input::Typed& typed) {
    const bool writes = typed.kind == Input::Typed::Text || typed.kind == Input::Typed::Composing;
    const bool removes = typed.kind == Input::Typed::Backspace || typed.kind == Input::Typed::Delete;
    if (writes && typed.text.empty() && composing.empty()) {
        return false;                   // an input method that only says that it is there
    }
    // Any event that gets here ends the suggestion. Writing or removing clears the whole text,
    // while moving the caret keeps it for editing.
    if (std::exchange(suggested, false) && !text.empty() && (removes || writes)) {
        Set("");
        if (writes) {
            // The mark is already cleared, so this second call takes the normal way.
            Take(typed);
        }
        return true;
    }
    switch (typed.kind) {
    // Not a change yet: the text stays as it is until the letters arrive as Text.
    case Input::Typed::Composing: composing = typed.text; return false;
    case Input::Typed::Left: caret = Before(text, caret); return false;
    case Input::Typed::Right: caret = After(text, caret); return false;
    case Input::Typed::Home: caret = 0; return false;
    case Input::Typed::End: caret = text.size(); return false;
    case Input::Typed::Enter: return false;
    case Input::Typed::Backspace:
    case Input::Typed::Delete: {
        if (!composing.empty()) {
            return false;               // the input method edits its own letters
        }
        bool back = typed.kind == Input::Typed::Backspace;
        std::size_t from = back ? Before(text, caret) : caret, to = back ? caret : After(text, caret);
        text.erase(from, to - from);
        caret = from;
        // False for Backspace at the start and Delete at the end, where the range is empty.
        return to > from;
    }
    case Input::Typed::Text: break;
    }
    composing.clear();
    std::string added;
    for (char byte : typed.text) {
        // Compared unsigned, as the bytes of longer characters may be negative as char and would
        // be dropped.
        if (static_cast<unsigned char>(byte) >= ' ') {         // a pasted line break or tab has no place in one line
            added += byte;
        }
    }
    // With longest 10 and 8 characters there, 2 of 5 pasted ones fit. Zero or less sets no limit,
    // and a text already too long leaves no room.
    int room = longest > 0 ? longest - CharacterCount(text) : CharacterCount(added);
    std::size_t end = 0;
    for (; room > 0 && end < added.size(); room--) {
        // Goes by whole characters, so the cut doesn't split one.
        end = After(added, end);
    }
    added.resize(end);
    text.insert(caret, added);
    caret += added.size();
    return !added.empty();
}

std::string TextEdit::Shown() const { return text.substr(0, caret) + composing + text.substr(caret); }
std::string TextEdit::ShownBeforeCaret() const { return text.substr(0, caret) + composing; }
