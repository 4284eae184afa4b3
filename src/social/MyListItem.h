// Another player in one of the friends' lists.
#pragma once

#include "engine/Component.h"
#include "social/FriendInfo.h"

class FriendManager;
class Label;

class MyListItem : public Component {
public:
    void Init(FriendManager& manager, const FriendInfoDto& info, int otherOS, int place);

    // ---- buttons
    void Visit();
    void DeleteFriend();
    void AddFriend();

    Link<Sprite> animalIcon, animalBack;
    Link<Label> userName;
    Link<SceneObject> addIcon, deleteIcon;       // each where its list has it
    std::vector<Link<SceneObject>> unvisited, visited;       // shown until the player has been there, and then

    FIELDS(MyListItem, animalIcon, animalBack, userName, addIcon, deleteIcon, unvisited, visited)
    CALLS(MyListItem, Visit, DeleteFriend, AddFriend)

private:
    Link<FriendManager> friendManager;
    FriendInfoDto friendInfoDto;
    int otherOS = 0;
};
