#include "engine/PopupList.h"

#include "engine/Button.h"
#include "engine/Label.h"

COMPONENT(PopupList)

void PopupList::Clear() {
    OnDisable();
    items.clear();
    value("");
}
void PopupList::AddItem(const std::string& text) {
    items.push_back(text);
    if (items.size() == 1) {
        value(text);
    }
}
void PopupList::value(const std::string& text) {
    chosen = text;
    if (label) {
        label->text(text);
    }
}

void PopupList::OnClick() {
    if (opened || !row) {
        OnDisable();
        return;
    }
    opened = true;
    for (std::size_t i = 0; i < items.size(); i++) {
        SceneObject& made = row->Copy();
        made.localPosition(row->localPosition() + Vec3(step * float(i), 0));
        if (auto text = made.GetComponentBelow<Label>(true)) {
            text->text(items[i]);
        }
        made.GetOrAddComponent<Button>().onClick.Add(object(), "Choose", items[i]);
        made.active(true);
        rows.emplace_back(made);
    }
}

void PopupList::Choose(const std::string& text) {
    OnDisable();
    if (text != chosen) {
        value(text);
        onChange.Run();
    }
}

void PopupList::OnDisable() {
    opened = false;
    for (const auto& made : std::exchange(rows, {})) {
        if (made) {
            made->Destroy();
        }
    }
}
