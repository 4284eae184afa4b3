/*
 * Lets one cat at a time show an open wish in a bubble that follows it. A single clock drives
 * this: `time` climbs from a negative value while nothing is shown, Pop chooses a wish when it
 * reaches zero, and from then on it measures how long the bubble has stood. `cat` is also the sign
 * that a bubble is up, so clearing it hides the bubble.
 */
#include "town/WishBubble.h"

#include "engine/Random.h"
#include "engine/Time.h"
#include "engine/WorldSprite.h"
#include "room/CageManager.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/CityTutorial.h"
#include "social/PostManager.h"
#include "town/OrderManager.h"

#include <algorithm>

COMPONENT(WishBubble)

bool WishBubble::MaySay(const Link<CatManager>& one) const {
    return one && one->object().active() && !one->careFlag && !one->catchFlag && one->GetFeelingType() == FeelingType::None && !CageWindowManager::HandsFull();
}

void WishBubble::Pop() {
    std::vector<Orders::Group> wishes = Orders::Open();
    const auto whose = [this](const Orders::Group& wish) {
        return cageManager->GetCatManager(wish.front().catNo, Orders::IdentityOf(wish.front()));
    };
    std::erase_if(wishes, [&](const Orders::Group& wish) { return !MaySay(whose(wish)); });
    if (wishes.empty()) {
        return;
    }
    constexpr float fits = 46;
    // The remainder keeps the index inside the list even if the draw comes out equal to the size.
    const Orders::Group& wish = wishes[std::size_t(Random::Look(0, float(wishes.size()))) % wishes.size()];
    // The first line not yet done gives the picture; if all are done, the first line stands in.
    const auto open = std::ranges::find_if(wish, [](const OrderRow& line) { return !Orders::IsDone(line); });
    cat = whose(wish);
    group = wish.front().group;
    picture->picture(Orders::PictureOf(open == wish.end() ? wish.front() : *open));
    // The longer side is brought to 46: a picture of 92 by 60 gets 0.5. The 1 prevents a division
    // by zero.
    const float size = fits / std::max({picture->size().x, picture->size().y, 1.0f});
    picture->object().localScale({size, size, 1});
}

void WishBubble::OnStep() {
    constexpr float stays = 4, least = 5, most = 12;
    if (PostManager::Visiting() || CityTutorial::Tutorial) {
        return;
    }
    // Only the step that reaches zero calls Pop, so a standing bubble is not replaced.
    const bool waited = time < 0;
    time += Time::delta();
    if (waited && time >= 0) {
        Pop();
    }
    // Also taken when Pop found no wish or Click cleared the cat: MaySay refuses an empty link,
    // and a new pause begins.
    if (time >= 0 && (time >= stays || !MaySay(cat))) {
        cat = nullptr;
        time = -Random::Look(least, most);
    }
    bubble->active(bool(cat));
    if (cat) {
        constexpr Vec3 above{62, 148, -1500};
        bubble->localPosition(cat->object().localPosition() * Vec3(1, 1, 0) + above * Vec3(cat->scale(), cat->scale(), 1));
    }
}

void WishBubble::Click() {
    if (const auto board = CageWindowManager::Window<OrderManager>(); board && !cageManager->CheckWindowOpen()) {
        board->OpenAt(group);
        cat = nullptr;
    }
}
