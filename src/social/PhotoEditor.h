// Stickers for a photo: a tap sets the chosen one. What is saved is a new photo.
#pragma once

#include "app/UnderWay.h"
#include "engine/Component.h"

#include <optional>
#include <string>
#include <vector>

class AlbumManager;
class Button;
class MessageWindow;
class Sprite;

class PhotoEditor : public Component {
public:
    void Open(const std::string& path);
    void Choose(const std::string& sticker);     // its place in the palette
    void SetStamp();                             // where the finger is
    void EditUndo();
    void EditRedo();
    void EditSave();
    void Save();
    void CloseEdit();

    Link<AlbumManager> albumManager;
    Link<MessageWindow> editWindow, editConfirmWindow;
    Link<Sprite> editTexture, stampBase;
    std::vector<Link<Sprite>> palette;           // the stickers; each stands on its card
    Link<Button> undoButton, redoButton;

    FIELDS(PhotoEditor, albumManager, editWindow, editConfirmWindow, editTexture, stampBase, palette, undoButton, redoButton)
    CALLS(PhotoEditor, Choose, SetStamp, EditUndo, EditRedo, EditSave, Save, CloseEdit)

private:
    void ShowButtons();
    std::vector<Link<SceneObject>> undoList, redoList;
    std::optional<UnderWay> underWay;            // stickers that aren't saved would go with the scene
    int chosen = 0;
};
