#include "social/FriendManager.h"

#include "data/Global.h"
#include "net/JsonOperation.h"
#include "net/URL.h"
#include "social/PostManager.h"

using Velmora::Scenic::WWW::Json::URL;

void FriendManager::VisitFriend(int friendId, int otherOS) {
    StrokeCount = 0;
    Velm::JsonManager::Create(URL::VisitFriend2(), {{"deviceId", Global::deviceId}, {"friendId", friendId},
                                                    {"otherOS", otherOS}})->Start();
}

void FriendManager::StrokeAnimal(int friendId, int otherOS) {
    if (!PostManager::VisitMode || friendId <= 0 || StrokeCount <= 0) {
        return;
    }
    Velm::JsonManager::Create(URL::StrokeAnimal2(), {{"deviceId", Global::deviceId}, {"friendId", friendId},
                                                     {"otherOS", otherOS},
                                                     {"strokeCount", std::exchange(StrokeCount, 0)}})->Start();
    PostManager::StrokeMax = 0;
}
