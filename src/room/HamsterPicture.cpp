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

bool HamsterPicture::ChangeDressItemNo(DressUp::Type type, int itemNo) { return DressUp::PutOn(type, itemNo, dressList, hands); }

void HamsterPicture::Pose() {
    constexpr float squashed = 0.9f;
    Tween::ScaleFrom(object(), object().localScale() * squashed, {.duration = 0.45f, .curve = Curve::OutBack});
}
