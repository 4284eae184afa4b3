/*
 * Lists the goods of a shelf in rows of three, shows the collections in the same rows, and puts
 * the question before a purchase. The chosen shelf and the kind kept by typeTabs go through Goods
 * and CreateShopitemList into lines, and Show fills the reused row objects from there. newItems
 * switches between shelf and collections, and baseCategory keeps the shelf to go back to
 * meanwhile. OpenConfirmationWindow remembers the piece in currentShopItem, SetPriceAndBuy hands
 * it to the purchase, and MakeWay or BoughtAtOnce clears it again.
 */
#include "shop/ShopWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UINotice.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/RecycledRows.h"
#include "engine/ScrollView.h"
#include "engine/World.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Shelves.h"
#include "shop/ShopItem.h"
#include "shop/ShopNewCatalogDialog.h"
#include "shop/ShopPurchase.h"
#include "shop/TabItem.h"
#include "shop/TypeTabs.h"

#include <algorithm>
#include <set>

COMPONENT(ShopRow)
COMPONENT(ShopWindow)

using UseFlag = ORMAccess::UseFlagType;
using BuildingCategory = ORMAccessMst::BuildingCategory;

namespace {
// What carries the number of a collection: the newest first.
std::vector<const Mst_Building*> Collections() {
    std::vector<const Mst_Building*> found;
    for (const Mst_Building& building : SaveData::instance->buildingList) {
        if (building.new_flag > 0 && building.money_type != 2 && building.release_lv >= 0) {
            found.push_back(&building);
        }
    }
    // Pieces of one collection end up side by side, which OpenNewItemWindow needs for its
    // headings. Being stable, the sort keeps them in the order of buildingList.
    std::ranges::stable_sort(found, std::greater(), &Mst_Building::new_flag);
    return found;
}
}

bool ShopWindow::IsPutOn(const Mst_Building& building) { return building.bottom == 1; }
bool ShopWindow::HasSound(const Mst_Building& building) { return building.sound_id > 0 || !building.sound_name.empty(); }

// Also one whose things are for later levels: players see what they have to look forward to.
int ShopWindow::GetNewFlag() {
    const auto collections = Collections();
    return collections.empty() ? 0 : collections.front()->new_flag;
}

// ---------------------------------------------------------------------------------------------------------- opening

void ShopWindow::Open() {
    CageWindowManager::CancelFunctionStatic();
    NoteNewReleases();
    ::Show(newItemNotice, SaveData::instance->data.newestShopFlag < GetNewFlag());
    // Opening leads back to the shelves, even if the collections were shown last.
    newItems = false;
    if (CityTutorial::Tutorial) {                    // it leads to the first kitchen
        constexpr int kitchens = 1;
        // The shelf is set before Choose, because Choose may run onChoose at once and its
        // listeners should find the new shelf.
        baseCategory = RewardCategory::Decoration;
        typeTabs->Choose(kitchens);
    }
    CreateShopitemList();
    messageWindow->Open();
    CityTutorial::SetData(CityTutorial::Place::SelectKitchen, false);
}

void ShopWindow::SetTabOpenCity(RewardCategory category) {
    // Makers have no shelf of their own, they stand with the decoration. NoteNewReleases does the
    // same with its marks.
    baseCategory = category == RewardCategory::Maker ? RewardCategory::Decoration : category;
    typeTabs->Choose(Shelves::All);
    Open();
}

// A new level has brought new things: they wear a mark as long as the shop is open.
void ShopWindow::NoteNewReleases() {
    // The list is emptied on each opening and filled only while the notice is above 0. As the
    // notice is set to 0 here, these marks are gone the next time the shop opens.
    newReleaseList.clear();
    if (UINotice::GetNotice(UINoticeType::Shop) > 0) {
        UINotice::SetNotice(UINoticeType::Shop, 0);
        newReleaseList = SaveData::instance->GetMstBuildingFromReleaseLv(SaveData::instance->GetCurrentLevelNum());
        // Of the list only the highest release level stays: with levels 3, 5 and 5, the two of
        // level 5 are kept.
        int latest = 0;
        for (const Mst_Building* building : newReleaseList) {
            latest = std::max(latest, building->release_lv);
        }
        std::erase_if(newReleaseList, [latest](const Mst_Building* building) { return building->release_lv != latest; });
    }
    std::set<RewardCategory> shelves;
    for (const Mst_Building* building : newReleaseList) {
        // The categories of buildings follow one another from RewardCategory::Building on, so
        // category 0 is Building itself.
        const auto category = RewardCategory(int(RewardCategory::Building) + building->category);
        shelves.insert(category == RewardCategory::Maker ? RewardCategory::Decoration : category);
    }
    for (const auto& tab : tabItemList) {
        ::Show(tab->newSprite, shelves.contains(tab->category) || BuyDiamondWindow::GetTabIsNew(tab->category));
    }
}

void ShopWindow::OpenShelf(int category) {
    // A tap on the shelf that is already open does nothing, unless the collections are shown: then
    // it brings the shelf back.
    if (newItems || baseCategory != RewardCategory(category)) {
        baseCategory = RewardCategory(category);
        newItems = false;
        if (BuyDiamondWindow::GetTabIsNew(baseCategory)) {
            BuyDiamondWindow::UpdateTabKeyValue(baseCategory);
        }
        const auto tab = std::ranges::find(tabItemList, baseCategory, [](const auto& one) { return one->category; });
        ::Show((*tab)->newSprite, false);            // seen
        // Puts the kind back to All before CreateShopitemList passes selected() on. Set is used
        // and not Choose, so onChoose does not run and the sound is played once.
        typeTabs->Set(baseCategory, {}, Shelves::All);
        CreateShopitemList();
        SoundManager::PlaySE("ChangeShopCategory");
    }
}

// ------------------------------------------------------------------------------------------------------------ the list

std::vector<const Mst_Shop_Item*> ShopWindow::Goods() const {
    std::vector<const Mst_Shop_Item*> goods;
    if (baseCategory == RewardCategory::Recipe) {
        for (const Mst_Recipe& recipe : SaveData::instance->mstRecipeList) {
            if (recipe.condition_id == int(Mst_Recipe::ConditionType::Shop)) {
                goods.push_back(&recipe);
            }
        }
        return goods;
    }
    const int kind = typeTabs->selected();
    // Ids of the pieces marked Cage1, from each category that belongs to the shelf. Several copies
    // have several rows but need one entry.
    std::set<int> used;
    for (const auto category : Shelves::Rows(baseCategory)) {
        for (const Tbl_User_Item& row : SaveData::instance->oRMAccess->GetDataItemList(category)) {
            if (row.use_flag == int(UseFlag::Cage1)) {
                used.insert(row.item_id);
            }
        }
    }
    for (const Mst_Building* building : Shelves::Goods(baseCategory)) {
        // All takes everything, InUse asks the set above, and any other number is compared with
        // the kind of the piece. isSold applies to all three, so a piece in use that is no longer
        // sold is not listed.
        const bool wanted = kind == Shelves::All || (kind == Shelves::InUse ? used.contains(building->id)
                                                                            : Shelves::KindOf(*building) == kind);
        if (wanted && building->isSold()) {
            goods.push_back(building);
        }
    }
    return goods;
}

void ShopWindow::CreateShopitemList() {
    const bool recipes = baseCategory == RewardCategory::Recipe;
    // Recipes have no kinds, and the empty list hides the round tabs. The chosen kind is handed
    // back as it was, so a rebuilt list keeps it.
    typeTabs->Set(baseCategory, recipes ? std::vector<int>() : Shelves::Kinds(baseCategory), typeTabs->selected());
    std::vector<Line> list;
    const auto goods = Goods();
    for (std::size_t i = 0; i < goods.size(); i++) {
        // Every third piece begins a new line. Seven goods give three lines, and the last one has
        // two null places.
        if (i % 3 == 0) {
            list.emplace_back();
        }
        list.back().items[i % 3] = goods[i];
    }
    Show(std::move(list));
}

void ShopWindow::Show(std::vector<Line> list) {
    // The rows read lines through the callback below, also later while scrolling, so the list has
    // to be kept in the member and not in the argument.
    lines = std::move(list);
    for (const auto& tab : tabItemList) {
        tab->Set(!newItems && tab->category == baseCategory);
    }
    Write(shelfLabel, newItems                                 ? LocalizationCustom::Get("new")
                      : baseCategory == RewardCategory::Recipe ? LocalizationCustom::Get("whats cooking")
                                                               : "");
    // The collections count as shelf None, so changing between them and a shelf scrolls back to
    // the top, as another shelf or kind does.
    const std::pair now(newItems ? RewardCategory::None : baseCategory, typeTabs->selected());
    if (std::exchange(seen, now) != now) {           // after a purchase it stays where it was
        rows->GetComponent<ScrollView>()->Reset();
    }
    // A row object is used again for other lines, so each call has to set everything, also hide a
    // heading left from before.
    rows->Show(int(lines.size()), [this](SceneObject& object, int index) {
        const Line& line = lines[std::size_t(index)];
        ShopRow& row = *object.GetComponent<ShopRow>();
        ::Show(row.heading, line.newFlag > 0);
        if (line.newFlag > 0) {
            row.newFlag = line.newFlag;
            row.titleLabel->text(ShopNewCatalogDialog::TitleOf(line.newFlag));
            row.page->picture(ShopNewCatalogDialog::PageOf(line.newFlag));
        }
        // Headings and unfilled places pass null to Init. A row may have three tiles at most,
        // because a line has three places. The mark is found by comparing pointers, so both lists
        // must point to the same records.
        for (std::size_t i = 0; i < row.items.size(); i++) {
            row.items[i]->Init(line.items[i], std::ranges::find(newReleaseList, line.items[i]) != newReleaseList.end());
        }
    });
}

// ------------------------------------------------------------------------------------------------------- the collections

void ShopWindow::OpenNewItemWindow() {
    newItems = true;
    std::vector<Line> list;
    int newFlag = 0;
    std::size_t place = 0;
    for (const Mst_Building* building : Collections()) {
        // A new number puts a heading first and starts counting anew, so no collection shares a
        // row with another. Numbers 5, 5, 5, 5, 3 give heading 5, a row of three, a row of one,
        // heading 3 and a row of one. The first piece gets its heading because newFlag starts at 0
        // and Collections takes only numbers above that.
        if (std::exchange(newFlag, building->new_flag) != building->new_flag) {
            list.push_back({.newFlag = newFlag});
            place = 0;
        }
        if (place % 3 == 0) {
            list.emplace_back();
        }
        list.back().items[place++ % 3] = building;
    }
    // Hides the round tabs and leaves All as the kind, so the shelf is shown whole after the
    // collections.
    typeTabs->Set(RewardCategory::None, {}, Shelves::All);
    Show(std::move(list));
    PlayerRecord& data = SaveData::instance->data;
    // The dialog opens by itself once for each new collection: the number is stored, and the next
    // visit finds it equal.
    if (const int latest = GetNewFlag(); data.newestShopFlag < latest) {
        data.newestShopFlag = latest;
        SaveData::instance->Save();
        shopNewCatalogDialog->Set(latest, latest);
        ::Show(newItemNotice, false);
    }
}

void ShopWindow::CloseNewItemWindow() {
    newItems = false;
    CreateShopitemList();
}

void ShopRow::Click() { catalogue->Set(newFlag, ShopWindow::GetNewFlag()); }

// --------------------------------------------------------------------------------------------------------- the question

void ShopWindow::OpenConfirmationWindow(const Mst_Shop_Item& item) {
    using Get = LocalizationCustom;
    // Only the address is kept, so the record must live until the question is answered.
    currentShopItem = &item;
    // AsRecipe gives null for what is no recipe, and the cast below counts on that being a
    // building.
    if (const Mst_Recipe* recipe = ShopPurchase::AsRecipe(item)) {
        Shelves::ShowPicture(*buyItemIcon, SaveData::instance->GetMstItem(recipe->item_id), 104);
        buyItemName->text(Get::Get("700") + recipe->GetName(Get::LocalizeType::Normal) + Get::Get("701"));
        priceLabel->text(AmountText(ShopPurchase::PriceOf(*recipe)));
        payIcon->spriteName("coin");
        for (const auto& part : {possesionObject, createdMenuGrid, limitObject, continueObject, putOnFunction, soundFunction}) {
            ::Show(part, false);
        }
    } else {
        const auto& building = static_cast<const Mst_Building&>(item);
        Shelves::ShowPicture(*buyItemIcon, building, 116);
        buyItemName->text(Get::Get("699") + Shelves::Name(building) + Get::Get("732"));
        priceLabel->text(AmountText(building.money));
        payIcon->spriteName(building.money_type == 1 ? "diamond" : "coin");
        int owned = 0, placed = 0;
        // The category numbers of the stored rows run two ahead of those of the buildings: 0
        // becomes 2.
        const auto category = ORMAccess::CategoryType(building.category + 2);
        for (const Tbl_User_Item& row : SaveData::instance->oRMAccess->GetDataItemList(category, building.id)) {
            placed += row.use_flag == int(UseFlag::Cage1);
            owned += row.use_flag == int(UseFlag::Cage1) || row.use_flag == int(UseFlag::Get);
        }
        // Shows how many are free out of those owned: with five owned and two placed it reads
        // "3/5". Rows with another flag than Cage1 or Get are in neither number.
        volumeLabel->text(NumberText(owned - placed) + "/" + NumberText(owned));
        const bool maker = building.category == int(BuildingCategory::maker);
        ::Show(possesionObject, !maker);         // also "0/0"
        ::Show(createdMenuGrid, maker);
        if (maker) {
            ShowMenu(building);
        }
        ::Show(limitObject, ShopPurchase::IsAtLimit(building));
        ::Show(continueObject, ShopPurchase::ComesInNumbers(building));
        ::Show(putOnFunction, IsPutOn(building));
        ::Show(soundFunction, HasSound(building));
    }
    // The flag lives in the purchase and would otherwise carry over from the question before.
    SetContinue(false);
    confirmationWindow->Open();
    CityTutorial::SetData(CityTutorial::Place::BuyKitchen, false);
}

// What a kitchen cooks, or what grows in a planter.
void ShopWindow::ShowMenu(const Mst_Building& building) {
    const bool kitchen = building.Is(MakerType::Kitchen);
    std::vector<const Mst_Item*> menu = SaveData::instance->GetMstItemList(kitchen ? SaveData::ItemCategory::food
                                                                                   : SaveData::ItemCategory::plant);
    // For a maker, color holds the type of the items it makes. Hidden recipes are left out, but a
    // food without a recipe stays.
    std::erase_if(menu, [&](const Mst_Item* item) {
        const Mst_Recipe* recipe = kitchen ? SaveData::instance->GetRecipeFromItemId(item->id) : nullptr;
        return item->type != building.color || (recipe && recipe->isHide());
    });
    const auto places = createdMenuGrid->GetComponentsBelow<Sprite>(true);
    // The grid has a fixed number of places: spare ones are switched off, and a menu longer than
    // that is cut.
    for (std::size_t i = 0; i < places.size(); i++) {
        places[i]->object().active(i < menu.size());
        if (i < menu.size()) {
            Shelves::ShowPicture(*places[i], menu[i], 40);
        }
    }
    Center(*createdMenuGrid, 6);
}

void ShopWindow::SetContinue(bool wanted) {
    purchase->continueFlag = wanted;
    continueObject->Find("Tick")->GetComponent<Sprite>()->spriteName(wanted ? "check_on" : "check_off");
}
void ShopWindow::ToggleContinue() { SetContinue(!purchase->continueFlag); }

void ShopWindow::SetPriceAndBuy() {
    // Once MakeWay or BoughtAtOnce has run, a second yes finds no piece and buys nothing.
    if (currentShopItem && !confirmationWindow->isAnimated()) {
        purchase->SetPriceAndBuy(*currentShopItem);
    }
}

void ShopWindow::MakeWay() {
    confirmationWindow->CloseWhenOpened();
    messageWindow->CloseWhenOpened();
    currentShopItem = nullptr;
}
void ShopWindow::OpenAgain() { StartRoutine(Return()); }
Routine ShopWindow::Return() {
    // Waits a frame, so that MayReturn is asked after the step that ended the placing.
    co_await NextFrame();
    if (CageWindowManager::MayReturn()) {
        Open();
    }
}

void ShopWindow::BoughtAtOnce() {
    confirmationWindow->CloseWhenOpened();
    currentShopItem = nullptr;
    // The shop stays open here, so its tiles are filled anew after the purchase. Shelf and kind
    // are the same, and the list does not scroll.
    CreateShopitemList();
}
