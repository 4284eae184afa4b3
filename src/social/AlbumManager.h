// Photos of the player's rooms: choosing a floor, the picture with all cats of the home on it, sharing it, and the album in which
// they are kept.
#pragma once

#include "net/JsonOperation.h"
#include "social/ScreenShotManager.h"

class PhotoEditor;
class ShowroomManager;

class AlbumManager : public ScreenShotManager {
public:
    // A shared photo pays a diamond once a day; the login bonus says when.
    static bool IsReward();
    static void IsReward(bool due);
    static void SendAction(int category);        // 1 taken, 2 shared, 3 the shareroom entered

    void OpenAlbum();
    void SelectCapture();                        // which floor?
    void Cancel();
    void SelectCaptureFloor(int floorId);
    void ClickPrev() { ShowPage(page - 1); }
    void ClickNext() { ShowPage(page + 1); }
    void Click(const std::string& slot);         // opens the photo there: "0" or "1"
    void ClickEdit(const std::string& slot);
    void Share();
    void ClickShareroomButton();                 // what do others show?
    void DeleteImage();
    void ShowPage(int newPage);

    // ---- set in the scene
    Link<MessageWindow> albumWindow;
    std::vector<Link<Sprite>> photos;            // the places of a page
    Link<Label> pageLabel;
    Link<SceneObject> prevButton, nextButton, emptyPage;
    Link<SceneObject> deleteButtonObject, shareReward, finishReward;
    Link<SceneObject> shareFlag;                 // until the player has seen the rooms of others
    Link<ShowroomManager> showrooms;
    Link<PhotoEditor> editor;

    Link<SceneObject> choiceBar;                 // while a floor is being chosen
    std::vector<Link<SceneObject>> selectHideObjects;
    Link<Camera> roomCamera;
    FIELDS(AlbumManager, albumWindow, photos, pageLabel, prevButton, nextButton, emptyPage, deleteButtonObject, shareReward, finishReward,
           shareFlag, showrooms, editor, choiceBar, selectHideObjects, roomCamera)
    CALLS(AlbumManager, OpenAlbum, SelectCapture, Cancel, ClickPrev, ClickNext, Click, ClickEdit, Share, DeleteImage, ClickShareroomButton)

    void OnStart() override;

private:
    void ShowRewards(bool fresh);
    Routine TakePhoto(int floorId);
    std::optional<std::string> TakePicture(int floorId);

    std::vector<std::string> paths;
    int page = 0;
    bool isAlbum = false;                        // the photo that is looked at came out of the album
    FormFields sendParams;                       // the floor of the last photo: others see it, too, when one is shared
    bool choosing = false;
};
