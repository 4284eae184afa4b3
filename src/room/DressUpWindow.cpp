/*
 * Runs the dressing room: opening it fills the numbers and the first tab, and a tap on a thing
 * changes the save and then redraws everything that depends on it. SaveData holds the counts,
 * below 0 while a thing is worn, and Preferences holds an older copy of them for each kind. The
 * difference between the two marks what is new. The tiles are made once and refilled for whichever
 * tab is open.
 */
#include "room/DressUpWindow.h"

#include "app/MessageWindow.h"
#include "app/SoundManager.h"
#include "app/Tabs.h"
#include "data/Lists.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Grid.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "engine/Panel.h"
#include "engine/Preferences.h"
#include "engine/ScrollView.h"
#include "engine/Tween.h"
#include "net/DiamondShop.h"
#include "room/CageWindowManager.h"
#include "room/DressUpItem.h"
#include "room/HamsterAnimation.h"
#include "room/HamsterPicture.h"
#include "shop/BuyDiamondButton.h"
#include "town/TrainingLevelManager.h"

#include <algorithm>
#include <cstdlib>

COMPONENT(DressUpWindow)

namespace {
using Type = DressUp::Type;
constexpr int kTypes = int(Type::Max), kMostPlaces = 3;
std::string SeenKey(Type type) {
    constexpr const char* keys[] = {"OldDressUpHeadKey", "OldDressUpClothesKey", "OldDressUpFaceKey"};
    return keys[int(type)];
}
}

bool DressUpWindow::IsLocked() {
    // Only players whose newUser is 1 are held to the level; for others the room is open at any
    // level.
    return SaveData::instance->data.newUser == 1 && TrainingLevelManager::ChangeLevelNum() < DiamondShop::DressUpUnlockLevel();
}
void DressUpWindow::OpenDressUpWindow() {
    if (IsLocked()) {
        const auto text = [](const char* key) { return LocalizationCustom::Get(key); };
        levelWindow->text(text("640") + text("344") + NumberText(DiamondShop::DressUpUnlockLevel()) + text("641"));
        levelWindow->Open();
        return;
    }
    CageWindowManager::CancelFunctionStatic();
    // This comes before Open because ShowValue lets numbers hop only while the window is open;
    // here they are just filled in.
    UpdateStatus();
    window->Open();
    hamsterPicture->SetDress();
    SetTab("0");
}
void DressUpWindow::CloseDressUpWindow() {
    // Only the kind whose tab is open now is recorded as looked at; changing tabs records nothing.
    SetOldDressUp(baseCategory);
    window->CloseWhenOpened();
}

void DressUpWindow::SetTab(const std::string& value) {
    // Text that is no number gives 0 and numbers out of range go to the nearest end, so "7" opens
    // the last tab.
    baseCategory = Type(std::clamp(std::atoi(value.c_str()), 0, kTypes - 1));
    tabs->chosen(int(baseCategory));
    scrollView->Reset();
    CreateShopitemList();
    // Has to follow CreateShopitemList, since it reads the marks that Show has just set on the
    // tiles.
    ShowFirst();
}

void DressUpWindow::ShowFirst() {
    auto first = std::ranges::find_if(dressUpItemList, [](const auto& item) { return item->newSprite->active(); });
    if (first == dressUpItemList.end()) {
        first = std::ranges::find_if(dressUpItemList, [](const auto& item) { return item->itemNumObject->active(); });
    }
    if (first == dressUpItemList.end()) {
        return;
    }
    const SceneObject& thing = (*first)->object();
    const float halfCell = upperRow->cell.x / 2;
    // How far the tile's right edge lies past the right edge of the view, with x counted from the
    // middle. A tile at 900 with a cell of 200 and a view of 800 gives 900 + 100 - 400 = 600, so
    // the list scrolls by -600. A tile that already fits gives 0 or less and nothing moves.
    const float beyond = thing.parent()->localPosition().x + thing.localPosition().x + halfCell - scrollView->GetComponent<Panel>()->clipSize.x / 2;
    if (beyond > 0) {
        scrollView->Scroll({-beyond, 0});
    }
}

void DressUpWindow::CreateShopitemList() {
    const std::vector<int> seen = GetOldDressUp(baseCategory);
    const int count = DressUp::GetTypeMaxNum(baseCategory);
    for (int i = 0; i < count; i++) {
        // Only true while the list is still growing, so later calls reuse the tiles. Index 0
        // becomes Thing1 in the upper row, index 1 Thing2 in the lower one; DressTutorial finds
        // the tiles by these names and rows.
        if (i == int(dressUpItemList.size())) {
            SceneObject& made = dressUpItemBase->object().Copy(&(i % 2 ? lowerRow : upperRow)->object());
            made.name = "Thing" + NumberText(i + 1);
            made.active(true);
            dressUpItemList.emplace_back(*made.GetComponent<DressUpItem>());
        }
        dressUpItemList[std::size_t(i)]->Show(baseCategory, i + 1, IsNew(baseCategory, i + 1, seen));
    }
    dressUpItemBase->object().active(false);
    upperRow->LayOut();
    lowerRow->LayOut();
    for (int type = 0; type < int(tabNews.size()); type++) {
        const std::vector<int> known = GetOldDressUp(Type(type));
        bool news = false;
        // The count is that of the open kind, which serves for all of them because GetTypeMaxNum
        // gives each kind the same number.
        for (int item = 1; item <= count; item++) {
            news = news || IsNew(Type(type), item, known);
        }
        // The open tab needs no mark, as its new tiles carry their own.
        tabNews[std::size_t(type)]->active(news && Type(type) != baseCategory);
    }
}

void DressUpWindow::Click(DressUpItem& item) {
    SaveData& save = *SaveData::instance;
    const int count = save.GetDress(item.category, item.itemNo);
    if (count == 0) {
        return;                                      // what nobody has yet is seen here, but says nothing
    }
    if (count < 0) {
        save.SetDress(item.category, item.itemNo, SaveData::UseFlag::Have);
    } else {
        // With all places taken, a kind gets through only if CheckDressUse is true for it.
        // Otherwise the tap offers another place, and nothing is put on or saved.
        if (save.GetDressUseNum() >= save.data.dressCapacity && !save.CheckDressUse(item.category)) {
            BuyCapacity();
            return;
        }
        save.SetDress(item.category, item.itemNo, SaveData::UseFlag::Use);
        if (item.newSprite->active()) {
            // Records the whole kind, not just this thing, so its other marks go too. It must run
            // before CreateShopitemList, which compares against this record.
            SetOldDressUp(item.category);
        }
    }
    save.Save();
    CreateShopitemList();
    hamsterPicture->SetDress();
    hamsterPicture->Pose();
    hamsterAnimation->SetDress();
    UpdateStatus();
}

void DressUpWindow::BuyCapacity() {
    dressCapacityPlusButton->Sell([]() -> std::optional<BuyDiamondButton::Item> {
        if (SaveData::instance->data.dressCapacity >= kMostPlaces) {
            // Nothing is offered once the player has three places.
            return {};
        }
        return BuyDiamondButton::Priced(CatalogueItem::DressCapacity, DiamondShop::DressCapacityPrice(),
                                        DiamondShop::DressCapacityPriceTypeDiamond() ? CurrencyType::Diamond : CurrencyType::Coin);
    });
}

void DressUpWindow::UpdateStatus() {
    SaveData& save = *SaveData::instance;
    const auto worn = [&save](Type type) { return std::pair(save.GetUseDress(type), save.GetDress(type, save.GetUseDress(type))); };
    const auto head = worn(Type::head), face = worn(Type::face), clothes = worn(Type::clothes);
    // The order here is head, face, clothes, while DressType counts head, clothes, face; swapping
    // them would look up the wrong things.
    const Mst_Accessory sum = save.oRMAccessMst->GetRaceMst_ParamaterAll(head.first, head.second, face.first, face.second,
                                                                         clothes.first, clothes.second);
    for (const auto& [label, value] : {std::pair(&speedLabel, sum.speed), {&staminaLabel, sum.stamina}, {&gutsLabel, sum.guts},
                                       {&gluttonousLabel, sum.gluttonous}}) {
        ShowValue(**label, std::max(value, 0));
    }
    dressCapacityLabel->text(NumberText(save.GetDressUseNum()) + " / " + NumberText(save.data.dressCapacity));
    plusButton->active(save.data.dressCapacity < kMostPlaces);
}

// One that changes hops, and says for a second by how much.
void DressUpWindow::ShowValue(Label& label, int value) {
    // The label itself remembers the old value, so its text must stay a plain number. Going from
    // 12 to 15 gives 3 and the note "+3"; a drop brings its own minus sign.
    const int change = value - std::atoi(label.text().c_str());
    label.text(NumberText(value));
    if (change == 0 || !window->openFlag()) {
        return;
    }
    Tween::ScaleFrom(label.object(), 1.5f, {.duration = 0.4f, .curve = Curve::OutBack});
    SceneObject& note = *label.object().parent()->Find("Change");
    note.GetComponent<Label>()->text((change > 0 ? "+" : "") + NumberText(change));
    // Switched off and on again, so that a note still showing from the last change starts afresh.
    note.active(false);
    note.active(true);
}

// --------------------------------------------------------------------------------------------------------- what is new

std::vector<int> DressUpWindow::GetOldDressUp(Type type) {
    // With nothing stored yet, the present counts stand in for the old ones, so a first visit
    // marks nothing as new.
    return SplitNumbers(Preferences::GetText(SeenKey(type), JoinNumbers(SaveData::instance->GetDressList(type))));
}
void DressUpWindow::SetOldDressUp(Type type) {
    Preferences::SetText(SeenKey(type), JoinNumbers(SaveData::instance->GetDressList(type)));
}
bool DressUpWindow::IsNew(Type type, int itemNo, const std::vector<int>& seen) {
    // New means none then and some now: a count that went from 0 to 2 is marked, one from 1 to 3
    // is not. Item numbers start at 1, the list at 0, and a number beyond a shorter stored list is
    // never new.
    return SaveData::instance->GetDress(type, itemNo) != 0 && itemNo <= int(seen.size()) && seen[std::size_t(itemNo - 1)] == 0;
}
