/*
 * Lists what the player owns and lets a tapped thing be put up or sold. Create is the hub: changes
 * of shelf or mode, and a finished sale, end in it, and it rebuilds the list and refills the
 * tiles. In placing mode Choose closes the window and hands over to the placing, whose callbacks
 * put up the next copy or open the window again. In sale mode Choose sets saleBuilding and the
 * amounts, which the slider, the confirmation and SaleBuilding share until EndSale drops the
 * building.
 */
#include "shop/BoxWindow.h"

#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/SoundManager.h"
#include "app/UINotice.h"
#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "engine/RecycledRows.h"
#include "engine/ScrollView.h"
#include "engine/Slider.h"
#include "engine/Text.h"
#include "engine/World.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "room/FeatherToyManager.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/Grants.h"
#include "shop/Shelves.h"
#include "shop/TabItem.h"
#include "shop/TypeTabs.h"
#include "town/CreateFurniture.h"
#include "town/ExtensionManager.h"

#include <algorithm>
#include <set>

COMPONENT(BoxWindow)

using UseFlag = ORMAccess::UseFlagType;
using BuildingCategory = ORMAccessMst::BuildingCategory;

namespace {
constexpr int kTeasers = 7;                          // their kind, on the shelf for care
bool InBox(const Tbl_User_Item& row) { return row.use_flag == int(UseFlag::Get); }
}

// ---------------------------------------------------------------------------------------------------------- the list

void BoxWindow::Open() {
    CageWindowManager::CancelFunctionStatic();
    UINotice::SetNotice(UINoticeType::Box, 0);
    Create();
    messageWindow->Open();
    CityTutorial::OpenPaperTutorialStatic(CityTutorial::PaperTutorialType::Box);
}

// Makers have no shelf of their own here and are shown under Decoration. The kind is still
// translated with the category that was passed in, since baseCategory has already lost that
// difference. A kind of 0 or less goes to the tabs as it is.
void BoxWindow::SetTab(RewardCategory category, int kind) {
    isPlacement = true;
    baseCategory = category == RewardCategory::Maker ? RewardCategory::Decoration : category;
    typeTabs->Set(baseCategory, {},
                  kind > 0 ? Shelves::KindOf(SaveData::ChangeCategoryToBuildingCategory(category), kind) : kind);
    Open();
}

// A tap on the shelf that is already shown changes nothing, so its selected kind and the place in
// the list are kept.
void BoxWindow::OpenShelf(int category) {
    if (baseCategory != RewardCategory(category)) {
        baseCategory = RewardCategory(category);
        typeTabs->Set(baseCategory, {}, Shelves::All);
        SoundManager::PlaySE("ChangeShopCategory");
        Create();
    }
}

void BoxWindow::SetMode(const std::string& value) {
    isPlacement = value == "0";
    if (!isPlacement && baseCategory == RewardCategory::Food) {
        baseCategory = RewardCategory::Building;     // dishes and flowers aren't sold
        typeTabs->Set(baseCategory, {}, Shelves::All);
    }
    Create();
}

void BoxWindow::Create() {
    // A sale in progress is given up first, so no amount chosen for the old list outlives it.
    EndSale();
    if (!isPlacement) {
        CityTutorial::OpenPaperTutorialStatic(CityTutorial::PaperTutorialType::BuildingSale);
    }
    if (baseCategory == RewardCategory::Interior) {
        CityTutorial::OpenPaperTutorialStatic(CityTutorial::PaperTutorialType::Tidy);
    }
    Show(placementMode, isPlacement);
    Show(saleMode, !isPlacement);
    for (const auto& tab : tabItemList) {
        tab->Set(tab->category == baseCategory);
        Show(tab, isPlacement || tab->category != RewardCategory::Food);
    }
    // For food, 1 stands for plants and 2 for dishes, as Items reads them.
    std::vector<int> kinds{Shelves::All, 1, 2};
    if (baseCategory != RewardCategory::Food) {
        kinds = Shelves::Kinds(baseCategory);
        if (baseCategory == RewardCategory::Building) {
            kinds.push_back(kTeasers);
        }
    }
    // Must come before Things, which asks the tabs for the selected kind to filter by.
    typeTabs->Set(baseCategory, kinds, typeTabs->selected());
    // The tiles point into this vector, so it may change only where the rows are filled again
    // right after, as here.
    things = Things();
    Show(noItemObject, things.empty());
    rows->GetComponent<ScrollView>()->Reset();
    // Rounds up to whole planks and shows at least three: 10 things give 12 / 3 = 4 planks, while
    // 0 to 9 give 3.
    rows->Show(std::max(3, int(things.size() + 2) / 3), [this](SceneObject& object, int index) {       // empty planks, too
        const BoxRow& row = *object.GetComponent<BoxRow>();
        for (std::size_t i = 0; i < row.items.size(); i++) {
            // The second tile (i = 1) of plank 2 shows thing 7. Places past the end get no thing
            // and stay empty.
            const std::size_t place = std::size_t(index) * 3 + i;
            const BoxThing* thing = place < things.size() ? &things[place] : nullptr;
            // Only in sale mode are tiles covered. Teasers and the ways to clear have no building,
            // so CheckSale turns them down as well.
            row.items[i]->Init(thing, thing && !isPlacement && !CheckSale(thing->building));
        }
    });
}

std::vector<BoxThing> BoxWindow::Things() const { return baseCategory == RewardCategory::Food ? Items() : Buildings(); }

std::vector<BoxThing> BoxWindow::Items() const {
    const int kind = typeTabs->selected();
    std::vector<BoxThing> list;
    for (const Mst_Item& item : SaveData::instance->mstItemList) {
        // The sign only marks new things, so a stored -3 is listed as 3.
        const int held = std::abs(SaveData::instance->GetItemCityNumFromItemId(item.id));       // below 0: new
        const bool plant = item.category == 1, dish = item.category == 2;
        if (held > 0 && (kind == Shelves::All ? plant || dish : kind == 1 ? plant : dish)) {
            list.push_back({.item = &item, .itemNum = held});
        }
    }
    return list;
}

std::vector<BoxThing> BoxWindow::Buildings() const {
    const int kind = typeTabs->selected();
    const bool all = kind == Shelves::All;
    std::vector<BoxThing> list;
    if (baseCategory == RewardCategory::Interior) {
        using Clear = BoxThing::Clear;
        // Each way to clear is paired with the kind it belongs to. All three appear under All and
        // InUse; a fence also under 3 and a painting under 4, while the floor has no further kind.
        for (const auto& [clear, own] :
             {std::pair(Clear::Floor, int(Shelves::InUse)), {Clear::Fence, 3}, {Clear::Painting, 4}}) {
            if (all || kind == Shelves::InUse || kind == own) {
                list.push_back({.clear = clear});
            }
        }
    }
    if (baseCategory == RewardCategory::Building && (all || kind == kTeasers)) {
        const std::vector<int>& toys = SaveData::instance->featherToyList;
        for (std::size_t i = 0; i < toys.size(); i++) {
            // The list is indexed by id - 1, so place 0 holds the toy with id 1. An amount of 0
            // means not owned, and a negative one counts by its size.
            if (const Mst_Feather_Toy* toy = SaveData::instance->GetFeatherToyFromId(int(i) + 1); toy && toys[i] != 0) {
                list.push_back({.toy = toy, .itemNum = std::abs(toys[i])});
            }
        }
    }
    for (const auto category : Shelves::Rows(baseCategory)) {
        for (const Tbl_User_Item& row : SaveData::instance->oRMAccess->GetDataItemList(category)) {
            const Mst_Building* building = SaveData::instance->GetMstBuilding(row.item_id);
            const bool used = row.use_flag == int(UseFlag::Cage1) || row.use_flag == int(UseFlag::Building);
            // Rows in any other state, such as sold ones, count neither as owned nor as in the
            // box.
            if (!building || !(InBox(row) || used)) {
                continue;
            }
            // Copies of one building are gathered in one entry. Teasers and ways to clear hold a
            // null building and so can't match here.
            auto thing = std::ranges::find(list, building, &BoxThing::building);
            if (thing == list.end()) {
                thing = list.insert(list.end(), {.building = building});
            }
            // Every owned copy raises the maximum, but only those in the box raise itemNum and are
            // kept as rows. Two in the box and one in use give 2 and 3.
            thing->itemMaxNum++;
            if (InBox(row)) {
                thing->itemNum++;
                thing->userItemList.push_back(row);
            }
        }
    }
    // InUse drops buildings whose copies all lie in the box; another kind drops those of a
    // different kind. Entries without a building were filtered when they were added and stay.
    std::erase_if(list, [&](const BoxThing& thing) {
        return thing.building && !all &&
               (kind == Shelves::InUse ? thing.itemNum == thing.itemMaxNum : Shelves::KindOf(*thing.building) != kind);
    });
    return list;
}

// ----------------------------------------------------------------------------------------------------------- putting up

void BoxWindow::Refuse(const char* key) {
    limitWindow->text(LocalizationCustom::Get(key));
    limitWindow->Open();
}

void BoxWindow::Choose(const BoxThing& thing) {
    if (!isPlacement) {
        // From here on saleNumMax is at least 1, which the clamp in ChangeSaleNum relies on.
        if (thing.itemNum <= 0) {
            Refuse("927");
            return;
        }
        saleBuilding = thing.building;
        saleNumMax = thing.itemNum;
        saleNum = 1;
        saleSlider->steps = saleNumMax;
        SetSaleInfo();
        saleVolumeWindow->Open();
        return;
    }
    ExtensionManager& floors = *ExtensionManager::Instance;
    if (thing.clear == BoxThing::Clear::Floor) {
        floors.SetRemoveFloorInterior();
    } else if (thing.clear != BoxThing::Clear::None) {
        floors.TakeAwayInterior(thing.clear == BoxThing::Clear::Fence ? InteriorType::Fence : InteriorType::Painting);
    } else if (thing.toy) {
        FeatherToyManager::Instance->SetFeatherToy(thing.toy);
    } else if (thing.userItemList.empty()) {
        // Past this line thing.building is set, because only buildings collect rows.
        return;                                      // dishes, and what stands in the home already: the numbers on the tile say so
    } else if (thing.building->category == int(BuildingCategory::interior)) {
        floors.SetInterior(FromUserItem<InteriorRow>(thing.userItemList.front()));
    } else if (!PutUp(*thing.building, {})) {
        // The window stays open when nothing could be put up.
        return;
    }
    messageWindow->CloseWhenOpened();
}

// Starts the placing of one copy from the box and returns false if it can't. Without `beside` it
// is the first copy, and a reached limit is explained to the player; for a following copy it ends
// silently.
bool BoxWindow::PutUp(const Mst_Building& building, std::optional<Vec3> beside) {
    if (CreateFurniture::CheckLimit(BuildingCategory(building.category), building.type)) {
        if (!beside) {
            Refuse("703");
        }
        return false;
    }
    // Read anew and not taken from the tile, whose rows date from the last Create and may have
    // been put up since. The + 2 turns a building category into the matching category of rows.
    const auto rowsOfIt =
        SaveData::instance->oRMAccess->GetDataItemList(ORMAccess::CategoryType(building.category + 2), building.id);
    const auto row = std::ranges::find_if(rowsOfIt, InBox);
    placed = &building;
    return row != rowsOfIt.end() && CreateFurniture::Instance->Create(building, row->state03, *this, beside);
}

// The next copy follows, until there is none or no more may stand there.
void BoxWindow::PlacingEnded(Vec3 place) {
    // At the limit the series simply ends. Below it, a failed PutUp, as when no copy is left in
    // the box, brings the window back.
    const bool full = CreateFurniture::CheckLimit(BuildingCategory(placed->category), placed->type);
    if (!full && !PutUp(*placed, place)) {
        Open();
    }
}

void BoxWindow::PlacingCancelled() { StartRoutine(Return()); }
Routine BoxWindow::Return() {
    // The check waits one frame, so it sees what the rest of the current frame has done.
    co_await NextFrame();
    if (CageWindowManager::MayReturn()) {
        Open();
    }
}

// ------------------------------------------------------------------------------------------------------------- selling

bool BoxWindow::CheckSale(const Mst_Building* building) {
    return building && building->category != int(BuildingCategory::maker) && building->money_type == 0 && building->money > 0;
}
int BoxWindow::GetSaleMoney(const Mst_Building* building, int copies) {
    // One copy is rounded before multiplying, so the total is always a multiple of the single
    // price. At a price of 33 a copy brings 6.6, so 7, and three bring 21, not 20.
    return building ? RoundAwayFromZero(float(building->money) * saleRate) * copies : 0;
}

void BoxWindow::SetSaleInfo() {
    Shelves::ShowPicture(*buildingSprite, *saleBuilding, 80);
    buildingNameLabel->text(Shelves::Name(*saleBuilding));
    saleNumLabel->text("x" + NumberText(saleNum));
    buildingPriceLabel->text(AmountText(GetSaleMoney(saleBuilding, saleNum)));
    // Maps 1 to saleNumMax onto 0 to 1: 3 of 5 is 2 / 4 = 0.5. A single copy would divide by zero,
    // so the slider is put at its end.
    saleSlider->SetQuietly(saleNumMax > 1 ? float(saleNum - 1) / float(saleNumMax - 1) : 1);
}

void BoxWindow::UpdateSaleSlider() {
    // The reverse of the mapping in SetSaleInfo: 0.5 with 5 copies gives 2 + 1 = 3. SetSaleInfo
    // then moves the slider onto the exact step.
    saleNum = saleNumMax > 1 ? RoundToInt(saleSlider->value() * float(saleNumMax - 1)) + 1 : 1;
    SetSaleInfo();
}
void BoxWindow::ChangeSaleNum(int by) {
    saleNum = std::clamp(saleNum + by, 1, saleNumMax);
    SetSaleInfo();
}

void BoxWindow::OpenSaleConfirmation() {
    if (saleNum > 0 && saleNum <= saleNumMax && CheckSale(saleBuilding)) {
        saleConfirmationWindow->text(
            FillPlaces(LocalizationCustom::Get("sell question"), {Shelves::Name(*saleBuilding), NumberText(saleNum)}));
        saleConfirmationWindow->Open();
    }
}

// The rows stay, for what is bought again later. They and the coins are stored in one step.
void BoxWindow::SaleBuilding() {
    SaveData& save = *SaveData::instance;
    // Also stops a call after EndSale, when saleBuilding is null.
    if (!CheckSale(saleBuilding)) {
        return;
    }
    auto copies = save.oRMAccess->GetDataItemList(ORMAccess::CategoryType(saleBuilding->category + 2), saleBuilding->id);
    std::erase_if(copies, [](const Tbl_User_Item& row) { return !InBox(row); });
    // The rows are counted afresh, and nothing is sold unless the whole chosen number is still in
    // the box.
    if (int(copies.size()) < saleNum || saleNum <= 0) {
        return;
    }
    // The highest state03 goes first: of rows with 4, 9 and 7, a sale of two takes 9 and 7.
    std::ranges::sort(copies, std::greater(), &Tbl_User_Item::state03);
    for (int i = 0; i < saleNum; i++) {
        copies[std::size_t(i)].use_flag = int(UseFlag::Sell);
        save.oRMAccess->UpdateUserItem(copies[std::size_t(i)]);
    }
    // The old balance is noted before Raise changes it, for the log below.
    const int coins = GetSaleMoney(saleBuilding, saleNum), before = save.data.coinNum;
    Grants::Raise(save.data.coinNum, coins);
    save.Save();
    BuyDiamondWindow::SendUserItemsData({.category = int(RewardCategory::BuildingSale), .id = saleBuilding->id, .count = saleNum,
                                         .before = GetSaleMoney(saleBuilding, 1), .after = save.data.diamondPoint, .money = coins,
                                         .moneyBefore = before, .moneyAfter = save.data.coinNum});
    SoundManager::PlaySE("CashExchange");
    // Comes last, since its EndSale clears saleBuilding, which the log still needs. It also closes
    // the sale window.
    Create();
}

void BoxWindow::EndSale() {
    saleBuilding = nullptr;
    saleVolumeWindow->CloseWhenOpened();
}
