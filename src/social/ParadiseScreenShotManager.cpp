/*
 * Takes a photo of the plaza as the player's settings want it, then shows it and tells the
 * ParadiseManager. Sharing is a step of its own, started by ClickShare.
 */
#include "social/ParadiseScreenShotManager.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Sprite.h"
#include "engine/World.h"
#include "net/Post.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"
#include "social/ParadiseTextItem.h"
#include "social/ScreenShots.h"

COMPONENT(ParadiseScreenShotManager)

using Velmora::Scenic::WWW::Json::Post;

Routine ParadiseScreenShotManager::TakePhoto() {
    std::optional<std::string> photo;
    // No picture means another try after kPause seconds. The settings and the objects to hide are
    // gathered anew on each try, so cats that have come meanwhile are covered too.
    while (!(photo = TakePicture())) {
        co_await Seconds(kPause);
    }
    if (ShowNew(*photo) && ParadiseManager::Instance) {
        ParadiseManager::Instance->ScreenShot();
    }
}

std::optional<std::string> ParadiseScreenShotManager::TakePicture() {
    const PlayerRecord& player = SaveData::instance->data;
    std::vector<Link<SceneObject>> unseen;
    // With isUseUI off, two cats and one balloon make nine objects to hide: four for each cat and
    // the balloon. With it on, the list stays empty.
    if (!player.isUseUI) {
        for (const Link<ParadiseCatManager>& cat : World::FindComponents<ParadiseCatManager>()) {
            unseen.insert(unseen.end(), {cat->plate, cat->stampParent, cat->emotionSprite->object(), cat->profileObject});
        }
        for (const Link<ParadiseTextItem>& said : World::FindComponents<ParadiseTextItem>()) {
            unseen.emplace_back(said->object());
        }
    }
    effectObject->active(player.isUseFrame);
    return Capture(std::move(unseen));
}

void ParadiseScreenShotManager::ClickShare() {
    ScreenShots::Share(current, ScreenShots::Greeting(texts, Post::ParadiseTagJp, Post::ParadiseTagEn));
    if (ParadiseManager::Instance) {
        ParadiseManager::Instance->Share();
    }
    finishShareWindow->Open();
}
