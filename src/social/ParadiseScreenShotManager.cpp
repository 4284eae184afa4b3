#include "social/ParadiseScreenShotManager.h"

#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Sprite.h"
#include "social/ParadiseCatManager.h"
#include "social/ParadiseManager.h"
#include "social/ParadiseTextItem.h"
#include "social/ScreenShots.h"

COMPONENT(ParadiseScreenShotManager)

void ParadiseScreenShotManager::CaptureParadise() {
    const PlayerRecord& player = SaveData::instance->data;
    std::vector<Link<SceneObject>> unseen;
    for (const Link<ParadiseCatManager>& cat : World::FindComponents<ParadiseCatManager>()) {
        unseen.insert(unseen.end(), {cat->myCatObject, cat->ring});
        if (!player.isUseUI) {
            unseen.insert(unseen.end(), {cat->plate, cat->stampParent, cat->emotionSprite->object(), cat->profileObject});
        }
    }
    if (!player.isUseUI) {
        for (const Link<ParadiseTextItem>& said : World::FindComponents<ParadiseTextItem>()) {
            unseen.emplace_back(said->object());
        }
    }
    traceUICamera->draws(std::move(unseen));
    effectObject->active(player.isUseFrame);
    const std::string path = Capture();
    traceUICamera->draws({traceUICamera->object()});
    if (ShowNew(path) && ParadiseManager::Instance) {
        ParadiseManager::Instance->ScreenShot();
    }
}

void ParadiseScreenShotManager::ClickShare() {
    ScreenShots::Share(current);
    if (ParadiseManager::Instance) {
        ParadiseManager::Instance->Share();
    }
    finishShareWindow->Open();
}
