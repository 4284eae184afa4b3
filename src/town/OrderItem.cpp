/*
 * Fills one place of the board from a group of order rows and plays the change of cats once that
 * group is paid. Init draws the note, and a click hands it to the OrderManager, which pays the
 * wish or opens its window. After the payment UpdateAnimation walks the cat off, has the manager
 * deal a new wish while it is away, and reports back at the end. OnWake has to note the cat's
 * place first, because the walk and OnDisable both return to it.
 */
#include "town/OrderItem.h"

#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "engine/Tween.h"
#include "town/OrderManager.h"

COMPONENT(OrderItem)

void OrderItem::Init(const Orders::Group& wish) {
    // The note keeps its own copy, so progress made later shows after another Init.
    orderList = wish;
    Show(taken, !wish.empty());
    Show(free, wish.empty());
    GetComponent<Button>()->usable(!wish.empty());
    if (wish.empty()) {
        return;
    }
    const OrderRow& first = wish.front();
    const bool done = Orders::IsDone(wish);
    constexpr float size = 0.76f;
    OrderManager::ShowCat(cat, first.catNo, Orders::IdentityOf(first), size);
    WriteName(name, Orders::NameOf(first));
    // The bubble ends at the note's right edge.
    const int lines = std::min(int(wish.size()), int(hopeIcons.size()));
    // With two lines the bubble is 104 wide and stands at 104 - 52 = 52, so its right half ends at
    // 104.
    const int wide = lines == 1 ? 74 : lines == 2 ? 104 : 122;
    const float step = lines == 2 ? 46 : 38, edge = 104;
    bubble->width(wide);
    bubble->object().localPosition({edge - float(wide) / 2, bubble->object().localPosition().y, 0});
    for (int i = 0; i < int(hopeIcons.size()); i++) {
        const Link<SceneObject>& icon = hopeIcons[std::size_t(i)];
        icon->active(i < lines);
        if (i < lines) {
            const OrderRow& line = wish[std::size_t(i)];
            // Centres the icons around 0: two lines stand at -23 and 23, three at -38, 0 and 38.
            icon->localPosition({step * (float(i) - float(lines - 1) / 2), icon->localPosition().y, 0});
            icon->GetComponentBelow<Sprite>(true)->picture(Orders::PictureOf(line));
            icon->GetComponentBelow<Label>(true)->text(Orders::IsDone(line) ? "" : NumberText(line.progress) + "/" + NumberText(line.needed));
            // The mark of a finished line has to be the icon's last child in the scene.
            icon->children().back()->active(Orders::IsDone(line));
        }
    }
    Show(noticeSprite, done);
    SetCareNotice();
    Show(collect, done);
    Show(reward, !done);
    if (!done) {
        OrderManager::ShowReward(*reward, Orders::RewardOf(wish));
    }
}

void OrderItem::SetCareNotice() {
    bool cared = false;
    if (!orderList.empty() && !Orders::IsDone(orderList)) {
        const OrderRow& first = orderList.front();
        const auto row = SaveData::instance->oRMAccess->Find<CatRow>(first.catNo, Orders::IdentityOf(first));
        cared = row && SaveData::instance->CheckRunCare(*row);
    }
    Show(careSprite, cared);
}
void OrderItem::OnStep() {
    constexpr int second = 60;
    if (++steps % second == 0) {
        SetCareNotice();
    }
}

void OrderItem::OnWake() { home = cat->object().localPosition().x; }
void OrderItem::OnDisable() {
    // Stopped before the cat is put back, or the walk would carry it off again.
    Tween::Stop(cat->object());
    const Vec3 at = cat->object().localPosition();
    cat->object().localPosition({home, at.y, at.z});
    Show(completionMark, false);
    Show(bubble, true);
}

void OrderItem::ClickOrder() {
    if (orderList.empty()) {
        return;
    }
    SoundManager::PlaySE("OrderButton");
    Orders::IsDone(orderList) ? orderManager->Collect(*this) : orderManager->Show(*this);
}

Routine OrderItem::UpdateAnimation(Errand next) {
    constexpr float stamped = 0.7f, walk = 0.8f, away = 260;
    SoundManager::PlaySE("OrderStamp1");
    Show(collect, false);
    Show(completionMark, true);
    Tween::ScaleFrom(completionMark, 2.2f, {.duration = 0.25f, .curve = Curve::InCubic});
    co_await Seconds(stamped);
    // The cat leaves towards the side of the board on which its note hangs.
    const float side = object().localPosition().x < 0 ? -1.0f : 1.0f;
    Show(bubble, false);
    co_await Tween::MoveTo(cat->object(), Axes::X(home + side * away), {.duration = walk, .curve = Curve::InCubic});
    Show(completionMark, false);
    // Dealt while the cat is away and the bubble hidden, so the new picture isn't seen to change.
    orderManager->Deal(*this);
    co_await Tween::MoveTo(cat->object(), Axes::X(home), {.duration = walk, .curve = Curve::OutQuad});
    Show(bubble, true);
    orderManager->EndReceiveAnimation(*this, next);
}
