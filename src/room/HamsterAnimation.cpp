#include "room/HamsterAnimation.h"

#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"

COMPONENT(HamsterAnimation)

void HamsterAnimation::OnEnable() {
    if (ownDress) {
        SetDress();
    }
}
void HamsterAnimation::SetDress() {
    for (int type = 0; type < int(DressUp::Type::Max); type++) {
        ChangeDressItemNo(DressUp::Type(type), SaveData::instance->GetUseDress(DressUp::Type(type)));
    }
}

bool HamsterAnimation::CheckDress(DressUp::Type type, int itemNo) {
    return type >= DressUp::Type::head && type < DressUp::Type::Max && itemNo >= 0 && itemNo <= DressUp::GetTypeMaxNum(type);
}
bool HamsterAnimation::ChangeDressItemNo(DressUp::Type type, int itemNo) {
    if (!CheckDress(type, itemNo)) {
        return false;
    }
    Sprite& worn = *dressList[std::size_t(type)];
    worn.object().active(itemNo > 0);
    if (itemNo > 0) {
        worn.spriteName(ToText(type) + "_" + NumberText(itemNo) + "_1");
    }
    if (type == DressUp::Type::clothes) {
        hands->object().active(itemNo > 0);
    }
    return true;
}

void HamsterAnimation::Pose() {
    constexpr float squashed = 0.9f;
    const float size = object().localScale().x;
    if (size > 1) {                                          // not while it still hops
        Tween::ScaleFrom(object(), size * squashed, {.duration = 0.45f, .curve = Curve::OutBack});
    }
}
