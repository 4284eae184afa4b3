/*
 * Lays stickers on a photo and saves what the screen then shows as a new picture. undoList holds
 * the visible stickers in the order they were set, redoList the ones taken back; undo and redo
 * move a sticker between them and switch it off or on. EditSave asks first, Save captures, and
 * CloseEdit destroys the stickers of both lists.
 */
#include "social/PhotoEditor.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "engine/Button.h"
#include "engine/Camera.h"
#include "engine/Input.h"
#include "engine/Numbers.h"
#include "engine/Panel.h"
#include "engine/Screen.h"
#include "engine/Tween.h"
#include "room/CityTutorial.h"
#include "social/AlbumManager.h"
#include "social/ScreenShots.h"

COMPONENT(PhotoEditor)

void PhotoEditor::Open(const std::string& path) {
    // Stickers left from the photo before must go first.
    CloseEdit();
    editTexture->picture(PictureFromFile(path, 2));
    editTexture->width(425);
    editTexture->height(425);
    Choose("0");
    editWindow->Open();
    underWay.emplace(editWindow);
    CityTutorial::OpenPaperTutorialStatic(CityTutorial::PaperTutorialType::Stamp);
}

void PhotoEditor::Choose(const std::string& sticker) {
    chosen = ReadInt(sticker).value_or(0);
    for (int i = 0; i < int(palette.size()); i++) {
        if (auto card = palette[std::size_t(i)]->object().parent()->GetComponent<Sprite>()) {
            card->spriteName(i == chosen ? "row_sun" : "row");
        }
    }
}

void PhotoEditor::SetStamp() {
    // The pointer counts from a corner, positions from the middle of the screen: a finger at the
    // centre gives 0, 0.
    const Vec2 finger = Input::pointer() - Vec2(kScreenWidth, kScreenHeight) / 2.0f;
    SceneObject& made = stampBase->object().Copy();
    auto& sprite = *made.GetComponent<Sprite>();
    sprite.picture(palette.at(std::size_t(chosen))->picture());
    sprite.FitInto(56);
    // Each sticker lies above those before it: the fourth gets the base depth plus 3.
    sprite.depth(stampBase->depth() + int(undoList.size()));
    made.position({finger.x, finger.y, made.position().z});
    made.active(true);
    Tween::ScaleFrom(made, 1.7f, {.duration = 0.3f, .curve = Curve::OutBounce});
    undoList.emplace_back(made);
    // A new sticker ends what could be redone, so the hidden ones are destroyed.
    for (const Link<SceneObject>& undone : std::exchange(redoList, {})) {
        undone->Destroy();
    }
    ShowButtons();
}

void PhotoEditor::EditUndo() {
    if (!undoList.empty()) {
        undoList.back()->active(false);
        redoList.push_back(undoList.back());
        undoList.pop_back();
        ShowButtons();
    }
}
void PhotoEditor::EditRedo() {
    if (!redoList.empty()) {
        redoList.back()->active(true);
        undoList.push_back(redoList.back());
        redoList.pop_back();
        ShowButtons();
    }
}
void PhotoEditor::ShowButtons() {
    undoButton->usable(!undoList.empty());
    redoButton->usable(!redoList.empty());
}

void PhotoEditor::EditSave() { editConfirmWindow->Open(); }
void PhotoEditor::Save() {
    float& question = editConfirmWindow->GetComponent<Panel>()->alpha;           // it stands over the picture
    // Made transparent just for the capture, or the question would be in the photo.
    question = 0;
    const Vec3 middle = editTexture->object().position();
    const float size = float(editTexture->width());
    constexpr int pixels = 1000;
    // Turns the position back into screen coordinates: a picture 425 wide in the middle starts
    // 212.5 before the screen's centre. The result has 1000 by 1000 pixels whatever its size on
    // screen.
    const Image picture = Screen::Capture({kScreenWidth / 2 + middle.x - size / 2, kScreenHeight / 2 + middle.y - size / 2, size, size},
                                          pixels, pixels);
    question = 1;
    // An empty result means that nothing was saved; the editor and its stickers then stay as they
    // are.
    if (ScreenShots::Save(picture).empty()) {
        albumManager->lostWindow->Open();
    } else {
        editWindow->CloseWhenOpened();
        CloseEdit();
        albumManager->ShowPage(0);
    }
}

void PhotoEditor::CloseEdit() {
    for (auto* list : {&undoList, &redoList}) {
        for (const Link<SceneObject>& sticker : std::exchange(*list, {})) {
            sticker->Destroy();
        }
    }
    ShowButtons();
}
