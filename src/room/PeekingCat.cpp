#include "room/PeekingCat.h"

#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"

COMPONENT(PeekingCat)

void PeekingCat::OnWake() {
    up = object().localPosition().y;
    paws = GetComponent<Sprite>()->depth();
}

Routine PeekingCat::Duck() {
    if (std::exchange(ducked, true)) {
        co_return;
    }
    constexpr float way = 70;
    constexpr int behind = -2;
    GetComponent<Sprite>()->depth(behind);
    do {
        co_await Tween::MoveTo(object(), Axes::Y(up - way), {.duration = 0.2f, .curve = Curve::InCubic});
        ShowAnother();
        co_await Seconds(Random::Range(0.8f, 2.5f));
        co_await Until([this] { return !covered; });
        co_await Tween::MoveTo(object(), Axes::Y(up), {.duration = 0.45f, .curve = Curve::OutBack});
    } while (covered);
    Rest();
}

void PeekingCat::Cover(bool now) {
    if (now && !covered) {
        StartRoutine(Duck());
    }
    covered = now;
}

void PeekingCat::Rest() {
    Tween::Stop(object());
    const Vec3 at = object().localPosition();
    object().localPosition({at.x, up, at.z});
    GetComponent<Sprite>()->depth(paws);
    ducked = false;
}

// One of the player's own, and not the same again.
void PeekingCat::ShowAnother() {
    std::vector<int> cats;
    for (const CatRow& cat : SaveData::instance->tbl_user_catList) {
        if (cat.id != catNo) {
            cats.push_back(cat.id);
        }
    }
    if (!cats.empty()) {
        catNo = cats[std::size_t(Random::Range(0, int(cats.size())))];
        GetComponent<Sprite>()->spriteName("peek_" + NumberText(catNo));
    }
}
