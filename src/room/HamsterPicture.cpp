/*
 * Dresses the picture through DressUp, in all the player's things at once or piece by piece; with
 * ownDress set, the former happens whenever it is enabled.
 */
#include "room/HamsterPicture.h"

#include "engine/Sprite.h"
#include "engine/Tween.h"

COMPONENT(HamsterPicture)

void HamsterPicture::OnEnable() {
    if (ownDress) {
        SetDress();
    }
}
void HamsterPicture::SetDress() {
    DressUp::EachWorn([this](DressUp::Type type, int itemNo) { ChangeDressItemNo(type, itemNo); });
}

bool HamsterPicture::ChangeDressItemNo(DressUp::Type type, int itemNo) { return DressUp::PutOn(type, itemNo, dressList, hands); }

void HamsterPicture::Pose() {
    constexpr float squashed = 0.9f;
    // OutBack overshoots: from 0.9 it grows a little past full size before it settles.
    Tween::ScaleFrom(object(), object().localScale() * squashed, {.duration = 0.45f, .curve = Curve::OutBack});
}
