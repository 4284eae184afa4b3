#include "social/VisitHeader.h"

#include "data/LocalizationCustom.h"
#include "app/SceneManager2.h"
#include "engine/Input.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "social/CityData.h"
#include "social/FriendManager.h"
#include "social/PostManager.h"

COMPONENT(VisitHeader)

void VisitHeader::OnStart() {
    object().active(PostManager::VisitMode && PostManager::FriendCityData);
    if (!object().active()) {
        return;
    }
    const CityData& home = *PostManager::FriendCityData;
    visitUserNameLabel->text(
        LocalizationCustom::Format("home of", LocalizationCustom::LocalizeType::Normal, {home.GetUserName()}));
    commentLabel->text(home.GetUserComment());
    if (!home.catExtra.empty()) {
        portrait->spriteName("face_" + NumberText(home.catExtra[0].catNo));
    }
}

// The greeting goes with the first touch.
void VisitHeader::OnStep() {
    if (Input::pointerWentUp()) {
        comment->active(false);
    }
}
void VisitHeader::ToggleComment() { comment->active(!comment->active()); }

void VisitHeader::ReturnMyHome() {
    if (SceneManager2::instance && SceneManager2::instance->isLeaving()) {
        return;
    }
    FriendManager::StrokeAnimal(PostManager::UserId, PostManager::OtherOS);
    PostManager::UserId = 0;
    PostManager::VisitMode = false;
    SceneManager2::To("Cage");
}
