/*
 * Runs the board of wishes from the first progress to the payment. What the player does goes
 * through OrderAddProgress to Orders::Advance, and Init spreads the open groups over the notes.
 * Show and Collect make one note the current one and copy its rows into `current`, on which the
 * buttons of the windows then work. Once GetReward has paid, closing the receive window starts the
 * note's animation, which asks Deal for the next wish and ends in EndReceiveAnimation. ClickGo
 * must have set currentLine before ClickCreateGo or ChargeComplete use it.
 */
#include "town/OrderManager.h"

#include "app/Errand.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UINotice.h"
#include "data/Amount.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "engine/World.h"
#include "room/CageWindowManager.h"
#include "room/CatManager.h"
#include "room/CityFooter.h"
#include "room/CityTutorial.h"
#include "room/WindowQueue.h"
#include "shop/BoxWindow.h"
#include "shop/BuyCheckWindow.h"
#include "shop/ShopWindow.h"
#include "social/PostManager.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"
#include "town/CityLevelUpManager.h"
#include "town/FurnitureManager.h"
#include "town/OrderItem.h"
#include "town/RecipeWindow.h"
#include "town/ShorterWorkingWindow.h"

COMPONENT(OrderManager)

using Orders::Group;
using Orders::Kind;

// Static, so it can be told of progress without a board at hand. The badge is counted again only
// if Advance reports true.
void OrderManager::OrderAddProgress(OrderType kind, int itemId, int add, bool completeAtOnce, int catId, int groupId, int identityNo) {
    if (Orders::Advance({.kind = kind, .itemId = itemId, .number = add, .completeAtOnce = completeAtOnce, .catNo = catId,
                         .identityNo = identityNo, .group = groupId})) {
        NoticeCheck();
    }
}

bool OrderManager::NoticeCheck() {
    // Counts whole wishes, not lines: a wish with one of its two lines done adds nothing to the
    // badge.
    const auto done = std::ranges::count_if(Orders::Open(), [](const Group& group) { return Orders::IsDone(group); });
    UINotice::SetNotice(UINoticeType::Order, int(done));
    return done > 0;
}

// ---------------------------------------------------------------------------------------------------------- the board

void OrderManager::OnStart() {
    if (PostManager::Visiting() || CityTutorial::Tutorial) {
        return;
    }
    // Both checks may complete lines, so they come before NoticeCheck counts the finished wishes.
    CheckFinishPuzzle();
    CheckInvalidPlant();
    if (NoticeCheck()) {                         // the board opens, too, behind the wish that has come true
        WindowQueue::Open(WindowQueue::Turn::Wish, *this, [this] { Open(); });
    }
}

void OrderManager::CheckFinishPuzzle() {
    // At least one star is asked for: with a total of 0 stages, a player with 0 stars would
    // otherwise count as finished.
    if (WorldManager::GetStageStarsCount(WorldManager::Mode::Normal) >= std::max(StageData::stageTotal(), 1)) {
        constexpr int all = 10;
        OrderAddProgress(Kind::Puzzle, 0, all);
    }
}
void OrderManager::CheckInvalidPlant() {         // flowers of an event that is over
    for (const Group& wish : Orders::Open()) {
        for (const OrderRow& line : wish) {
            const Mst_Item* flower = line.kind == int(Kind::Plant) ? SaveData::instance->GetMstItem(line.target) : nullptr;
            if (flower && flower->isEvent()) {
                // Adds the whole needed number, which is enough whatever the line had before.
                OrderAddProgress(Kind::Plant, line.target, line.needed);
            }
        }
    }
}

void OrderManager::Open() {
    // The board may be opened by hand while its turn from OnStart still waits; that turn is
    // dropped so that it doesn't open again.
    WindowQueue::Forget(*this);
    CageWindowManager::CancelFunctionStatic();
    // Runs before Init, so that the notes are drawn with the lines it completes.
    CheckFinishPuzzle();
    Init();
    orderWindow->Open();
    CityTutorial::SetData(CityTutorial::Place::OrderHelp, false);
    AutoOpen();
}
// A wish that has come true shows itself.
void OrderManager::AutoOpen() {
    // Takes the first finished wish in the order of the notes; further ones wait for a click.
    const auto done = std::ranges::find_if(orderItemList, [](const Link<OrderItem>& note) { return Orders::IsDone(note->wish()); });
    if (done != orderItemList.end()) {
        Show(**done);
    }
}
// With more cats than notes, a wish that hangs on none takes the last one.
void OrderManager::OpenAt(int group) {
    // Open fills the notes first, and may already show another finished wish. The Show at the end
    // then makes the asked one current instead.
    Open();
    const std::vector<Group> wishes = Orders::Open();
    const auto wish = std::ranges::find(wishes, group, [](const Group& one) { return one.front().group; });
    if (wish != wishes.end()) {
        const auto place = std::ranges::find(orderItemList, group, [](const Link<OrderItem>& one) { return one->group(); });
        // The last note is drawn over with the asked wish. The wish that hung there stays open and
        // merely loses its note, so Deal can hand it out later. The list of notes must not be
        // empty.
        OrderItem& note = place == orderItemList.end() ? *orderItemList.back() : **place;
        note.Init(*wish);
        Show(note);
    }
}
void OrderManager::Close() {
    animalOrderWindow->CloseWhenOpened();
    goMessageWindow->CloseWhenOpened();
    orderWindow->CloseWhenOpened();
}

void OrderManager::Init() {
    std::vector<Group> wishes = Orders::Open();
    for (std::size_t i = 0; i < orderItemList.size(); i++) {
        // With three open wishes and five notes, Create is asked twice; where it gives an empty
        // group, the place is shown as free. Wishes beyond the last note get none here.
        orderItemList[i]->Init(i < wishes.size() ? wishes[i] : Orders::Create());
    }
    NoticeCheck();
}
void OrderManager::Deal(OrderItem& note) {
    std::vector<Group> wishes = Orders::Open();
    // Strikes out the wishes that already hang on a note, so that no two notes show the same one.
    // What remains has been waiting for a place and goes before a newly created wish.
    std::erase_if(wishes, [this](const Group& wish) { return std::ranges::any_of(orderItemList, [&](const auto& one) { return one->group() == wish.front().group; }); });
    note.Init(wishes.empty() ? Orders::Create() : wishes.front());
    NoticeCheck();
}

// --------------------------------------------------------------------------------------------------- how wishes look

void OrderManager::ShowCat(const Link<Sprite>& picture, int catNo, int identityNo, float scale) {
    // Without a row for this cat the picture still gets its image by number, in the size of a cat
    // that isn't small and with its marks hidden.
    const auto cat = SaveData::instance->oRMAccess->Find<CatRow>(catNo, identityNo);
    CatManager::SetImageQuil(*picture, catNo);
    picture->object().localScale(Vec3(scale * CatManager::ScaleOf(cat && cat->small())));
    for (SceneObject* mark : picture->object().children()) {
        mark->active(cat && cat->raised());
    }
}

std::string OrderManager::TextOf(const OrderRow& wish) {
    const Orders::Nature& nature = Orders::NatureOf(wish);
    // The target of a Care wish is no item but part of a text key: target 3 reads "bt0_3".
    const std::string target = Kind(wish.kind) == Kind::Care ? LocalizationCustom::Get("bt0_" + NumberText(wish.target))
                                                             : SaveData::instance->GetMstItemName(wish.target);
    return LocalizationCustom::Format(wish.needed > 1 ? nature.times : nature.text, LocalizationCustom::LocalizeType::Normal,
                                      {target, NumberText(wish.needed)});
}

// Its children are "Coins", "Love", "Hearts", "Diamond" and "Exp", each with a "Number"; those that it brings stand side by side.
void OrderManager::ShowReward(const SceneObject& row, const Orders::Reward& reward) {
    const std::pair<const char*, int> parts[] = {{"Coins", reward.coins}, {"Love", reward.love}, {"Hearts", reward.hearts}, {"Diamond", reward.diamonds}, {"Exp", reward.exp}};
    float all = 0, x = 0;
    // The scale of "Coins" stands for all parts, so they should be scaled alike. At scale 1 a
    // number of two characters takes 44 + 18 = 62.
    const auto width = [&row](int number) { return row.Child("Coins")->localScale().x * (44 + 9 * float(AmountText(number).size())); };
    for (const auto& [name, number] : parts) {
        // The full width has to be known before the first part can be placed, hence two passes
        // over the parts.
        all += number > 0 ? width(number) : 0;
    }
    for (const auto& [name, number] : parts) {
        const auto part = row.Child(name);
        part->active(number > 0);
        if (number > 0) {
            // Centres the row around 0. Two parts of width 62 make 124 in all: the first stands at
            // 0 - 62 + 16 = -46, the second at 62 - 62 + 16 = 16.
            part->localPosition({x - all / 2 + 16 * part->localScale().x, 0, 0});
            part->GetComponentBelow<Label>(true)->text(AmountText(number));
            x += width(number);
        }
    }
}

void OrderManager::ShowLine(const SceneObject& line, const PictureRef& picture, const std::string& text, int progress, int needed) {
    // The parts are found by name and used unchecked, so each line in the scene must have them.
    // Only "Go" may be absent.
    const auto part = [&line](const char* name) -> SceneObject& { return *line.Child(name); };
    const bool done = progress >= needed;
    part("Done").active(done);
    part("Stamp").active(done);
    part("Icon").GetComponent<Sprite>()->picture(picture);
    part("Text").GetComponent<Label>()->text(text);
    part("Meter").GetComponentBelow<Label>(true)->text(AmountText(progress) + "/" + AmountText(needed));
    // A needed number of 0 is divided by as 1, which avoids a division by zero.
    part("Meter").Child("Fill")->GetComponent<Sprite>()->fillAmount(float(progress) / float(std::max(needed, 1)));
    if (const auto go = line.Child("Go")) {
        go->active(!done);
    }
}

// ----------------------------------------------------------------------------------------------------- one cat's wish

void OrderManager::Show(OrderItem& note) {
    // ShowWish doesn't set the note, but ChargeComplete and CloseReceiveWindow need to know which
    // one to redraw or animate.
    currentNote = note;
    ShowWish(note.wish());
    animalOrderWindow->Open();
    // One finished line is enough for the sound, even if the wish as a whole can't be collected
    // yet.
    if (std::ranges::any_of(current, [](const OrderRow& line) { return Orders::IsDone(line); })) {
        SoundManager::PlaySE("OrderStamp2", true);
    }
    CityTutorial::SetData(CityTutorial::Place::AnimalOrderItem, false);
}

void OrderManager::ShowWish(const Group& wish) {
    // The buttons work on this copy, which doesn't follow later progress; ShowWish has to be
    // called again for that. The group must hold at least one row, as its first one names the cat.
    current = wish;
    const OrderRow& first = wish.front();
    WriteName(animalOrderWindow->titleLabel, Orders::NameOf(first) + LocalizationCustom::Get("672"));
    ShowCat(animalSprite, first.catNo, Orders::IdentityOf(first));
    const std::string says = "o" + NumberText(first.target);
    // Only Care wishes have words of their own, under "o" and the target, such as "o3". Where the
    // key doesn't exist the message is emptied, so that the words of the last cat don't stay.
    Write(animalMessage, Kind(first.kind) == Kind::Care && LocalizationCustom::Exists(says) ? LocalizationCustom::Get(says) : "");
    for (std::size_t i = 0; i < animalOrderItemList.size(); i++) {
        animalOrderItemList[i]->active(i < wish.size());
        if (i < wish.size()) {
            ShowLine(*animalOrderItemList[i], Orders::PictureOf(wish[i]), TextOf(wish[i]), wish[i].progress, wish[i].needed);
        }
    }
    // Fills the receive window's row as well, so GetReward can open that window without drawing
    // the reward again.
    for (const Link<SceneObject>& row : rewards) {
        ShowReward(*row, Orders::RewardOf(wish));
    }
    receiveButton->GetComponent<Button>()->usable(Orders::IsDone(wish));
}

void OrderManager::Collect(OrderItem& note) {
    currentNote = note;
    // Collecting from the board skips the wish's window, but ShowWish is still needed: it sets
    // `current` and the reward rows for GetReward.
    ShowWish(note.wish());
    GetReward();
}

void OrderManager::GetReward() {
    // If Receive refuses, nothing below happens: no experience, no count towards a hurry, no
    // window.
    if (current.empty() || !Orders::Receive(current)) {
        return;
    }
    const Link<CityLevelUpManager> levels = CageWindowManager::Instance ? CageWindowManager::Instance->cityLevelUpManager : nullptr;
    // The experience is read from the first row, not added up over the lines.
    if (const int exp = current.front().exp; exp > 0 && levels) {
        constexpr float delay = 0.4f;
        levels->AddExp(exp, delay);
    }
    SaveData::Data& player = SaveData::instance->data;
    constexpr int hurry = 10;                    // wishes between two
    // The count rests while a hurry runs, since the increment is then never reached. From 0, the
    // tenth payment makes it 10 and calls a hurry. It is set back by CreateEmergencyData; if the
    // cat or a flower can't be found it stays, and the next payment tries again.
    if (player.emergencyCareTimer <= 0 && ++player.emergencyCareCount >= hurry) {
        if (const auto cat = SaveData::instance->oRMAccess->Find<CatRow>(current.front().catNo, Orders::IdentityOf(current.front()))) {
            CreateEmergencyData(*cat);
        }
    }
    SaveData::instance->Save();
    // What love is, when the player has seen that it grows.
    if (CityTutorial::Instance && !CityTutorial::GetPaperFlag(CityTutorial::PaperTutorialType::Love)) {
        WindowQueue::Open(WindowQueue::Turn::News, *CityTutorial::Instance,
                          [] { CityTutorial::OpenPaperTutorialStatic(CityTutorial::PaperTutorialType::Love); });
    }
    SoundManager::PlaySE("OrderRewardReceive");
    animalOrderWindow->CloseWhenOpened();
    // `current` still holds the paid rows, so the cat can be shown although its wish has been
    // received.
    ShowCat(receiveCat, current.front().catNo, Orders::IdentityOf(current.front()));
    receiveWindow->Open();
    NoticeCheck();
}

void OrderManager::CloseReceiveWindow() {
    receiveWindow->CloseWhenOpened();
    // With the board closed nothing is animated; the next Open draws all notes anew through Init.
    if (currentNote && orderWindow->openFlag()) {
        currentNote->StartRoutine(currentNote->UpdateAnimation(Errand::Begin()));
    }
}

void OrderManager::EndReceiveAnimation(OrderItem& note, const Errand& next) {
    // ShowWish reads the first row, so a note that was dealt no wish must not be shown.
    if (next.End() && !note.wish().empty()) {
        Show(note);
    }
}

// ------------------------------------------------------------------------------------------------ to where it can be done

void OrderManager::ClickGo(std::string line) {
    currentLine = ReadInt(line).value_or(0);
    const OrderRow& wish = current.at(std::size_t(currentLine));
    const int price = Orders::PriceOf(wish);
    // What can't be paid for leads on at once. Otherwise the window lets the player choose between
    // going there and paying diamonds.
    if (price == 0) {
        Lead(wish);
        return;
    }
    goMessageWindow->text(TextOf(wish));
    createGoSprite->picture(Orders::PictureOf(wish));
    Write(chargeButtonText, NumberText(price));
    goMessageWindow->Open();
    CityTutorial::SetData(CityTutorial::Place::OrderJump, false);
}
void OrderManager::ClickCreateGo() { Lead(current.at(std::size_t(currentLine))); }

void OrderManager::ChargeComplete() {
    // A copy, not a reference: ShowWish replaces `current` in the loop below, while the group of
    // this row is still compared.
    const OrderRow wish = current.at(std::size_t(currentLine));
    const int price = Orders::PriceOf(wish);
    int& diamonds = SaveData::instance->data.diamondPoint;
    // With a price of 5 and 3 diamonds the window for buying diamonds opens. With a price of 0
    // there is nothing to pay for and the click does nothing.
    if (price == 0 || diamonds < price) {
        const Link<BuyCheckWindow> poor = CageWindowManager::Instance ? CageWindowManager::Instance->buyCheckWindow : nullptr;
        if (price > 0 && poor) {
            poor->Open(CurrencyType::Diamond);
        }
        return;
    }
    Raise(diamonds, -price);
    // Adds 0 but completes the line at once; the group is passed along to say whose wish was paid
    // for.
    OrderAddProgress(Kind(wish.kind), wish.target, 0, true, -1, wish.group);
    SaveData::instance->Save();
    // The history counts lines from 1, currentLine from 0.
    ShorterWorkingWindow::SendHistory(ShorterWorkingWindow::Place::Order, currentLine + 1, wish.target, price, -1, -1, wish.group);
    SoundManager::PlaySE("UseDiamond");
    SoundManager::PlaySE("OrderStamp2", true);
    goMessageWindow->CloseWhenOpened();
    // The note and `current` hold rows from before the payment, so the open wishes are read again
    // and both are refreshed.
    for (const Group& open : Orders::Open()) {
        if (open.front().group == wish.group) {
            currentNote->Init(open);
            ShowWish(open);
        }
    }
}

namespace {
int TypeFor(const OrderRow& wish) {              // of the furniture that does it
    const MakerType maker = Orders::NatureOf(wish).maker;
    // Where no maker is named, the wish's target is itself the type of the furniture.
    return maker != MakerType::None ? int(maker) : wish.target;
}
ORMAccess::CategoryType RowsFor(const OrderRow& wish) { return ORMAccess::ConvertToCategoryType(Orders::NatureOf(wish).shelf); }
bool Does(const Mst_Building* building, const OrderRow& wish) {
    const Mst_Item* item = SaveData::instance->GetMstItem(wish.target);
    // With a maker the type alone isn't enough: the building's colour must equal the item's type,
    // and an unknown item matches nothing. Without a maker the colour doesn't matter.
    return building && building->type == TypeFor(wish) && (Orders::NatureOf(wish).maker == MakerType::None || (item && building->color == item->type));
}
// One that has nothing to do goes first.
Link<FurnitureManager> ThingFor(const OrderRow& wish) {
    Link<FurnitureManager> found;
    for (const Link<FurnitureManager>& thing : World::FindComponents<FurnitureManager>()) {
        // A later match replaces the found one only while that one is busy. Of a busy A, an idle B
        // and an idle C it returns B; if all are busy, the last.
        if (thing->userItem && thing->itemType == RowsFor(wish) && Does(thing->mstBuilding, wish) &&
            (!found || found->state() != FurnitureManager::WorkState::Idle)) {
            found = thing;
        }
    }
    return found;
}
bool InBox(const OrderRow& wish) {
    const SaveData& save = *SaveData::instance;
    // Uses the same test as ThingFor, but on the player's item rows instead of the furniture in
    // the scene.
    return std::ranges::any_of(save.oRMAccess->GetDataItemList(RowsFor(wish), ORMAccess::UseFlagType::Get),
                               [&](const Tbl_User_Item& row) { return Does(save.GetMstBuilding(row.item_id), wish); });
}
}

void OrderManager::Lead(const OrderRow& wish) {
    const Orders::Nature& nature = Orders::NatureOf(wish);
    // A wish without a shelf isn't fulfilled by any furniture, so it leads to the stages, and the
    // board's windows aren't closed here.
    if (nature.shelf == RewardCategory::None) {
        CityFooter::StageStartStatic();
        return;
    }
    Close();
    CityTutorial::SetData(CityTutorial::Place::SelectCat, false);
    if (nature.work) {
        LeadToWork(wish);
    } else {
        CageWindowManager::Window<ShopWindow>()->SetTabOpenCity(nature.shelf);
    }
}

void OrderManager::LeadToWork(const OrderRow& wish) {
    const RewardCategory shelf = Orders::NatureOf(wish).shelf;
    // Tries the nearest way first: a thing that stands in the scene, then one in the box that can
    // be put up, and last the shop.
    if (const Link<FurnitureManager> thing = ThingFor(wish)) {
        thing->LeadTo(wish.catNo, Orders::IdentityOf(wish));
        // Only a kitchen has recipes to scroll to, and the recipe window may not exist.
        if (RecipeWindow::instance && thing->kind() == FurnitureManager::Kind::Kitchen) {
            RecipeWindow::instance->ScrollTo(wish.target);
        }
    } else if (InBox(wish)) {
        CageWindowManager::Window<BoxWindow>()->SetTab(shelf, TypeFor(wish));
    } else {
        CageWindowManager::Window<ShopWindow>()->SetTabOpenCity(shelf);
    }
}
