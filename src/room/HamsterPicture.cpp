#include "room/HamsterPicture.h"

#include "data/SaveData.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"

COMPONENT(HamsterPicture)

void HamsterPicture::OnEnable() {
    if (ownDress) {
        SetDress();
    }
}
void HamsterPicture::SetDress() {
    for (int type = 0; type < int(DressUp::Type::Max); type++) {
        ChangeDressItemNo(DressUp::Type(type), SaveData::instance->GetUseDress(DressUp::Type(type)));
    }
}

bool HamsterPicture::ChangeDressItemNo(DressUp::Type type, int itemNo) {
    if (itemNo != 0 && !DressUp::Exists(type, itemNo)) {
        return false;
    }
    Sprite& worn = *dressList[std::size_t(type)];
    worn.object().active(itemNo > 0);
    if (itemNo > 0) {
        worn.spriteName(DressUp::SpriteName(type, itemNo));
    }
    if (type == DressUp::Type::clothes) {
        hands->object().active(itemNo > 0);
    }
    return true;
}

void HamsterPicture::Pose() {
    constexpr float squashed = 0.9f;
    Tween::ScaleFrom(object(), object().localScale() * squashed, {.duration = 0.45f, .curve = Curve::OutBack});
}
