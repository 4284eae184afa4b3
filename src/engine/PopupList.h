// A choice among texts: a tap opens the list below, a tap on a row takes it and closes.
//
//     "PopupList": { "label": "Chosen", "row": "Row" }       the row is a template with a Label and stands hidden
#pragma once

#include "engine/Component.h"

class Label;

class PopupList : public Component {
public:
    void Clear();
    void AddItem(const std::string& text);      // the first one is taken at once
    const std::string& value() const { return chosen; }
    void value(const std::string& text);
    bool isOpen() const { return opened; }

    Link<Label> label;                          // shows the chosen text
    Link<SceneObject> row;
    Vec2 step{0, -44};                          // from row to row
    CallList onChange;

    FIELDS(PopupList, label, row, step, onChange, value, isOpen)
    CALLS(PopupList, OnClick, Choose)

    void OnClick();                             // opens and closes
    void Choose(const std::string& text);
    void OnDisable() override;

private:
    std::vector<std::string> items;
    std::vector<Link<SceneObject>> rows;
    std::string chosen;
    bool opened = false;
};
