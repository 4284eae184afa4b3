#include "shop/PrizeRow.h"

#include "app/SceneParts.h"
#include "engine/Numbers.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Offers.h"

COMPONENT(PrizeRow)

void PrizeRow::Show(const ObtainedItem& prize, const std::string& what, const std::string& when, State state) {
    const bool done = state == State::Done;
    GetComponent<Sprite>()->spriteName(done ? "row_grey" : state == State::Ready && meter ? "row_sun" : "row");
    const bool known = !BuyDiamondWindow::SetSpriteName(*icon, prize.category, prize.id).empty() && Offers::IsKnown(prize);
    if (known) {
        icon->FitInto(52);
    }
    icon->alpha(done ? 0.4f : 1);
    number->text("x" + AmountText(prize.volume));
    text->plain(true);                           // some are written by other players
    text->text(what);
    text->alpha(done ? 0.6f : 1);
    Write(note, when);
    if (!known && !done) {
        BuyDiamondWindow::NotSupport(*icon, *text);
    }
    button->active(state == State::Ready && known);
    check->active(done);
}
void PrizeRow::ShowMeter(float share, const std::string& shown) {
    const int wide = button->active() || check->active() ? 176 : 290;            // it takes the place of what isn't there
    SceneObject& bar = *meter->object().parent();
    bar.localPosition(Vec3(text->object().localPosition().x + float(wide) / 2, bar.localPosition().y, 0));
    bar.GetComponent<Sprite>()->width(wide);
    meter->width(wide - 6);
    text->width(wide + 6);
    meter->fillAmount(share);
    meterText->text(shown);
}
void PrizeRow::Take() {
    if (const auto run = take) {
        run();
    }
}
