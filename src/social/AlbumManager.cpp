#include "social/AlbumManager.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/UINotice.h"
#include "data/Amount.h"
#include "data/Global.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Files.h"
#include "engine/Preferences.h"
#include "engine/Random.h"
#include "engine/Screen.h"
#include "engine/Tween.h"
#include "net/AssetBundle.h"
#include "net/Deal.h"
#include "net/JsonOperation.h"
#include "net/Post.h"
#include "net/URL.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/CityTutorial.h"
#include "social/FloorLayout.h"
#include "social/FriendInfo.h"
#include "social/PhotoEditor.h"
#include "social/ScreenShots.h"
#include "social/ShowroomManager.h"
#include "stage/WorldManager.h"
#include "town/ExtensionManager.h"
#include "town/StationaryMove.h"

#include <cmath>

COMPONENT(AlbumManager)

using namespace Velmora::Scenic::WWW::Json;

namespace {
constexpr int kPhotoPays = 1000;                 // among the player's stored numbers, far from the keys of the record
constexpr const char* shareInitialKey = "AlbumManager.ShareInitial";
constexpr int kPhotosOfAPage = 2;
const Report kRoom("shared room", URL::CreateShareroom);
}

// Stored in the same change as the diamond that it allows.
bool AlbumManager::IsReward() { return SaveData::instance->oRMAccess->GetDataInt(kPhotoPays).Data == 1; }
void AlbumManager::IsReward(bool due) {
    SaveData::instance->oRMAccess->StoreInt(kPhotoPays, due);
    UINotice::SetNotice(UINoticeType::Album, due);
}

void AlbumManager::SendAction(int category) {
    SaveData& save = *SaveData::instance;
    JsonManager::Create(URL::InsertUserAction_2(),
                        {{"device_id", Global::deviceId}, {"user_state01", save.GetCurrentLevelNum()},
                         {"user_state02", save.data.diamondPoint}, {"user_state03", save.data.coinNum},
                         {"user_state04", WorldManager::getStageStarsNum(WorldManager::Mode::Normal)},
                         {"action_category", category}, {"app_ver", Post::AppVer()}})->Start();
}

// --------------------------------------------------------------------------------------------------------------- the album

void AlbumManager::OnStart() {
    const bool fresh = Preferences::GetInt(shareInitialKey) == 0;
    Show(shareFlag, fresh);
    if (fresh) {
        UINotice::SetNotice(UINoticeType::Album, 1);
    }
}

void AlbumManager::OpenAlbum() {
    UINotice::SetNotice(UINoticeType::Album, 0);
    CageWindowManager::CancelFunctionStatic();
    ShowPage(0);
    albumWindow->Open();
    CityTutorial::OpenPaperTutorialStatic(CityTutorial::PaperTutorialType::Album);
}

void AlbumManager::ShowPage(int newPage) {
    paths = ScreenShots::List();
    const int pages = (int(paths.size()) + kPhotosOfAPage - 1) / kPhotosOfAPage;
    page = std::clamp(newPage, 0, std::max(0, pages - 1));
    for (int i = 0; i < int(photos.size()); i++) {
        const std::size_t number = std::size_t(page * kPhotosOfAPage + i);
        const Link<Sprite>& photo = photos[std::size_t(i)];
        photo->object().parent()->active(number < paths.size());
        if (number < paths.size()) {
            constexpr int size = 236;
            photo->picture(PictureFromFile(paths[number], 2));             // none when it can't be read
            photo->width(size);
            photo->height(size);
        } else {
            photo->picture(nullptr);
        }
    }
    // An album without photos has its page number, too: 0 / 0.
    Write(pageLabel, NumberText(std::min(page + 1, pages)) + " / " + NumberText(pages));
    Show(prevButton, page > 0);
    Show(nextButton, page + 1 < pages);
    Show(emptyPage, pages == 0);
}

void AlbumManager::Click(const std::string& slot) {
    const std::size_t number = std::size_t(page * kPhotosOfAPage + ReadInt(slot).value_or(0));
    if (number < paths.size()) {
        ShowRewards(false);
        ShowPhoto(paths[number]);
    }
}
void AlbumManager::ClickEdit(const std::string& slot) {
    const std::size_t number = std::size_t(page * kPhotosOfAPage + ReadInt(slot).value_or(0));
    if (number < paths.size()) {
        editor->Open(paths[number]);
    }
}

void AlbumManager::ShowRewards(bool fresh) {
    isAlbum = !fresh;
    Show(deleteButtonObject, isAlbum);
    Show(shareReward, IsReward() && fresh);
}

void AlbumManager::ClickShareroomButton() {
    Preferences::SetInt(shareInitialKey, 1);
    showrooms->VisitShareroom();
}

void AlbumManager::DeleteImage() {
    Files::Delete(current);
    ShowPage(page);
    resultWindow->CloseWhenOpened();
}

void AlbumManager::Share() {
    ScreenShots::Share(current, ScreenShots::Greeting(texts, Post::AlbumTagJp, Post::AlbumTagEn));
    SendAction(2);
    const bool pays = IsReward() && !isAlbum;
    if (pays) {
        Raise(SaveData::instance->data.diamondPoint, 1);
        IsReward(false);
        SaveData::instance->Save();
    }
    Show(finishReward, pays);
    Show(shareReward, false);
    finishShareWindow->Open();
    if (!sendParams.empty()) {
        kRoom.Tell(std::exchange(sendParams, {}));
    }
}

// ------------------------------------------------------------------------------------------------------------- a new photo

void AlbumManager::SelectCapture() {
    if (!ExtensionManager::Instance || std::exchange(choosing, true)) {
        return;
    }
    albumWindow->CloseWhenOpened();
    for (const Link<SceneObject>& object : selectHideObjects) {
        Show(object, false);
    }
    Show(choiceBar, true);
    ExtensionManager::Instance->AskForFloor([self = Link<AlbumManager>(*this)](int floor) { self->SelectCaptureFloor(floor); });
}

void AlbumManager::Cancel() {
    if (!std::exchange(choosing, false)) {
        return;
    }
    for (const Link<SceneObject>& object : selectHideObjects) {
        Show(object, true);
    }
    Show(choiceBar, false);
    if (ExtensionManager::Instance) {
        ExtensionManager::Instance->AskForFloor(nullptr);
    }
}

void AlbumManager::SelectCaptureFloor(int floorId) { StartRoutine(TakePhoto(floorId)); }

// Furniture that is still being delivered may come into the picture, for a moment. Until then the player can think better of it.
Routine AlbumManager::TakePhoto(int floorId) {
    constexpr int patience = 120;                // steps
    for (int i = 0; i < patience && !Vm::AssetBundle::AssetBundleLoaderManager::Idle(); i++) {
        co_await NextFrame();
    }
    if (!choosing) {
        co_return;
    }
    Cancel();
    std::optional<std::string> photo;
    while (!(photo = TakePicture(floorId))) {
        co_await Seconds(kPause);
    }
    if (ShowNew(*photo)) {
        ShowRewards(true);
        sendParams = FloorLayout::Own(floorId);
        SendAction(1);
    }
}

// The camera looks at the floor, the cats of the home come there as they are, and everything goes back to where it was.
std::optional<std::string> AlbumManager::TakePicture(int floorId) {
    const auto middle = FloorLayout::GetFloorPosition(floorId);
    if (!middle || !roomCamera) {
        return "";
    }
    struct Place {
        Link<CatManager> cat;
        Vec3 at;
    };
    std::vector<Place> cats;
    std::vector<Vec2> taken;
    for (const Link<CatManager>& cat : World::FindComponents<CatManager>()) {
        if (cat->careFlag) {                     // it stays on its furniture
            continue;
        }
        cats.push_back({cat, cat->object().localPosition()});
        Vec2 best{0, 0};
        float farthest = -1;
        for (int tries = 0; tries < 20; tries++) {             // somewhere beside the others
            const Vec2 spot(Random::Look(-190, 190), Random::Look(-150, 70));        // with its tail it fits into the frame
            if (!FloorLayout::HasRoom(spot)) {
                continue;
            }
            float nearest = 1000;
            for (const Vec2 other : taken) {
                nearest = std::min(nearest, std::hypot(spot.x - other.x, (spot.y - other.y) * 1.5f));
            }
            if (nearest > farthest) {
                farthest = nearest;
                best = spot;
            }
        }
        taken.push_back(best);
        cat->object().localPosition(Vec3(*middle + best, 0));
        StationaryMove::TileCheck(cat->object(), {cat->catSprite}, false);
    }

    constexpr float size = 14, photo = 16 * kFrameSize / 500;         // the photo's middle stands a little above the frame's
    const Vec3 view = roomCamera->object().localPosition();
    const float viewSize = roomCamera->size;
    roomCamera->object().localPosition({middle->x, middle->y + 20 - photo * size / 10, view.z});
    roomCamera->size = size;
    const std::optional<std::string> path = Capture();
    roomCamera->size = viewSize;
    roomCamera->object().localPosition(view);
    for (const Place& place : cats) {
        place.cat->object().localPosition(place.at);
        StationaryMove::TileCheck(place.cat->object(), {place.cat->catSprite}, false);
    }
    return path;
}
