#include "room/PeekingCat.h"

#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/Random.h"
#include "engine/Sprite.h"
#include "engine/Tween.h"

COMPONENT(PeekingCat)

Routine PeekingCat::Duck() {
    if (std::exchange(ducked, true)) {
        co_return;
    }
    constexpr float way = 70;
    const float y = object().localPosition().y;
    auto& sprite = *GetComponent<Sprite>();
    const int paws = sprite.depth(), behind = -2;        // its paws lie on the edge while it looks
    sprite.depth(behind);
    co_await Tween::MoveTo(object(), Axes::Y(y - way), {.duration = 0.2f, .curve = Curve::InCubic});
    ShowAnother();
    co_await Seconds(Random::Range(0.8f, 2.5f));
    co_await Tween::MoveTo(object(), Axes::Y(y), {.duration = 0.45f, .curve = Curve::OutBack});
    sprite.depth(paws);
    ducked = false;
}

// One of the player's own, and not the same again.
void PeekingCat::ShowAnother() {
    std::vector<int> cats;
    for (const Tbl_User_Item& cat : SaveData::instance->tbl_user_catList) {
        if (cat.item_id != catNo) {
            cats.push_back(cat.item_id);
        }
    }
    if (!cats.empty()) {
        catNo = cats[std::size_t(Random::Range(0, int(cats.size())))];
        GetComponent<Sprite>()->spriteName("peek_" + NumberText(catNo));
    }
}
