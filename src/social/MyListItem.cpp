#include "social/MyListItem.h"

#include "app/SceneParts.h"
#include "social/FriendManager.h"
#include "social/PostManager.h"
#include "util/Extension.h"

COMPONENT(MyListItem)

void MyListItem::Init(FriendManager& manager, const FriendInfoDto& info, int newOtherOS, int place) {
    friendManager = manager;
    friendInfoDto = info;
    otherOS = newOtherOS;
    ShowFace(animalIcon, info.iconId);
    ShowCard(animalBack, place);
    WriteName(userName, info.GetFriendName());
    Extension::SetActive(unvisited, info.isVisit != 1);
    Extension::SetActive(visited, info.isVisit == 1);
    Show(addIcon, info.isFriend != 1);
}

void MyListItem::Visit() {
    PostManager::VisitFromUserId(friendInfoDto.friendId, otherOS, PostManager::WindowType::Friend);
}
void MyListItem::DeleteFriend() {
    if (friendManager) {
        friendManager->OpenCancleMyList(friendInfoDto, otherOS);
    }
}
void MyListItem::AddFriend() {
    if (friendManager) {
        friendManager->AddFriend(friendInfoDto.friendId, otherOS);
    }
}
