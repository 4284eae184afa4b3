/*
 * Capture fills in the frame, hides what must not be seen, takes the picture and puts everything
 * back before it returns. Its result has three cases: no value means call again later, an empty
 * string means that saving failed, and anything else is the path of the photo. ShowNew takes the
 * last two, and ShowPhoto also serves photos that already exist.
 */
#include "social/ScreenShotManager.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Clock.h"
#include "engine/Random.h"
#include "engine/Screen.h"
#include "engine/Tween.h"
#include "engine/World.h"
#include "social/FriendInfo.h"
#include "social/ScreenShots.h"

COMPONENT(ScreenShotManager)
COMPONENT(PhotoShy)

std::optional<std::string> ScreenShotManager::Capture(std::vector<Link<SceneObject>> unseen) {
    const PlayerRecord& player = SaveData::instance->data;
    // Without a favourite, animal 1 lends its face.
    ShowFace(catSprite, std::max(player.favoriteAnimalId, 1));
    Write(dayLabel, Clock::Now().Text(LocalizationCustom::Japanese(texts) ? "yyy/M/d" : "MMM/d/yyy"));
    WriteName(nameLabel, PlayerName(player.userName));
    const std::string frame = "frame_album_" + NumberText(Random::Range(1, 3));
    for (const Link<Sprite>& sprite : frameSprites) {
        ShowPicture(sprite, frame);
    }
    constexpr int pixels = 1000;
    for (const Link<PhotoShy>& shy : World::FindComponents<PhotoShy>()) {
        unseen.emplace_back(shy->object());
    }
    // Links that lead nowhere are dropped before the list goes to the camera.
    std::erase_if(unseen, [](const auto& object) { return !object; });
    unseen.emplace_back(traceUICamera->object());              // a camera without objects would take all
    traceUICamera->draws(std::move(unseen));
    uiCamera->enabled(false);
    frameObject->active(true);
    // 20 tries with the pause of 0.1, so about two seconds of waiting.
    constexpr int patience = int(2 / kPause);
    constexpr Rect part{(kScreenWidth - kFrameSize) / 2, (kScreenHeight - kFrameSize) / 2, kFrameSize, kFrameSize};
    // The last argument is true only on the final try, when `tries` has reached 20.
    const Image picture = Screen::Capture(part, pixels, pixels, tries == patience);
    frameObject->active(false);
    uiCamera->enabled(true);
    // Gives the camera back its own object alone, so that the hidden things are drawn again.
    traceUICamera->draws({traceUICamera->object()});
    // Empty pictures on the first 20 calls return no value; the 21st goes on to Save whatever it
    // got. `tries` counts across calls, and only a finished attempt sets it back to 0.
    if (picture.pixels.empty() && tries++ < patience) {
        MainManager::KeepTouchesOff(2 * kPause);               // nothing else begins before the shutter clicks
        return {};
    }
    tries = 0;
    return ScreenShots::Save(picture);
}

bool ScreenShotManager::ShowNew(const std::string& path) {
    if (path.empty()) {
        lostWindow->Open();
        return false;
    }
    flash->active(true);
    flash->GetComponent<Sprite>()->alpha(1);
    // The callback holds its own link to the flash and doesn't need this manager when the fade
    // ends.
    Tween::FadeTo(flash, 0, {.duration = 0.35f, .then = {[flash = flash] { Show(flash, false); }}});
    ShowPhoto(path);
    return true;
}

void ScreenShotManager::ShowPhoto(const std::string& path) {
    constexpr int size = 425;
    current = path;
    targetTexture->picture(PictureFromFile(path, 2));          // none when it can't be read
    targetTexture->width(size);
    targetTexture->height(size);
    resultWindow->Open();
}
