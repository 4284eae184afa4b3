#include "social/FriendInfo.h"

#include "app/SceneParts.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"

std::string FriendInfoDto::GetFriendName() const {
    return PlayerName(friendName);
}

void ShowFace(const Link<Sprite>& sprite, int catNo) {
    if (!sprite) {
        return;
    }
    sprite->spriteName("face_" + NumberText(catNo));
    if (!sprite->hasPicture()) {
        sprite->spriteName("face_1");
    }
}

void ShowCard(const Link<Sprite>& sprite, int place) {
    static const char* const cards[] = {"card_mint", "card_coral", "card_sky", "card_sun"};
    if (sprite) {
        sprite->spriteName(cards[place % 4]);
    }
}
