/*
 * Keeps the collections: how often each entry was made, which ranks that reaches, and which of
 * them were paid. Only two numbers per id are stored, the count and the ranks paid; the rank
 * itself is worked out from the count each time. A reward waits while fewer ranks are paid than
 * reached, and Receive closes that gap. The window lists one of three groups at a time, and a tap
 * on a tile pays, redraws the tile and opens the detail.
 */
#include "shop/CollectionListWindow.h"

#include "app/MainManager.h"
#include "app/MessageWindow.h"
#include "app/SceneParts.h"
#include "app/Tabs.h"
#include "app/UINotice.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Numbers.h"
#include "engine/RecycledRows.h"
#include "net/AtlasList.h"
#include "room/CageWindowManager.h"
#include "room/CityTutorial.h"
#include "shop/BuyDiamondWindow.h"
#include "shop/CollectionDetail.h"
#include "shop/GetWindow.h"

#include <algorithm>
#include <array>

COMPONENT(CollectionListWindow)
COMPONENT(CollectionListItem)

namespace {
using Kind = SaveData::ItemCategory;
constexpr int kAll = CollectionListWindow::OldItemNum + CollectionListWindow::Colors;

// How many ranks were paid, stored under the same id as the count but in a category of its own.
int Paid(int id) { return SaveData::instance->GetItemCityNum(Kind::collectionRank, id); }

// What the ranks need, by id.
std::array<int, 3> Needed(int id) {
    // These are totals, not steps: 75 means 75 in all, not 75 more after the first 15. GetRank and
    // GetNextNeed need them in rising order.
    constexpr std::array<int, 3> often{15, 75, 150}, half{10, 50, 100}, some{5, 30, 60}, rare{3, 15, 50}, pieces{5, 10, 14};
    // The first match wins, so the furniture test has to come first and the limits must rise. Id
    // 12 gets {5, 30, 60}, and 31 to 40 fall through to the last.
    return id > CollectionListWindow::OldItemNum ? pieces
           : id <= 5                             ? often
           : id <= 10                            ? half
           : id <= 15                            ? some
           : id <= 20                            ? rare
           : id <= 25                            ? half
           : id <= 30                            ? some
                                                 : rare;
}
// The coins that a series of furniture pays for its first and second rank; for the third it is a thing of its own.
constexpr int kCoins[][2] = {{78, 195},    {162, 405},   {324, 810},   {648, 1620},  {1080, 2700},  {1620, 4050},   {2268, 5670},   {3024, 7560},
                             {3888, 9720}, {4860, 12150}, {5940, 14850}, {7128, 17820}, {8424, 21060}, {9828, 24570}, {11340, 28350}, {12960, 32400}};
// The third rank of series 1 gives this id and each later series the next one, up to 517 for
// series 16.
constexpr int kFirstGift = 502;

std::vector<int> Ids(int list) {
    std::vector<int> ids;
    if (list == 2) {
        for (int color = 1; color <= CollectionListWindow::Colors; color++) {
            ids.push_back(CollectionListWindow::OldItemNum + color);
        }
        return ids;
    }
    for (const Mst_Item* item : SaveData::instance->GetMstItemList(list == 0 ? Kind::plant : Kind::food)) {
        // Item ids above 40 would clash with those of the furniture series, so they are not
        // listed.
        if (item && item->id <= CollectionListWindow::OldItemNum) {
            ids.push_back(item->id);
        }
    }
    return ids;
}
}

ObtainedItem CollectionListWindow::Reward(int id, int rank) {
    if (id > OldItemNum) {
        // The series index starts at 0: id 42 with rank 1 reads kCoins[1][1], 405 coins. The rank
        // must be 0 to 2.
        const int series = id - OldItemNum - 1;
        return rank < 2 ? ObtainedItem{RewardCategory::Coin, 2, kCoins[series][rank]} : ObtainedItem{RewardCategory::Goods, kFirstGift + series, 1};
    }
    constexpr int flowers[] = {1, 1, 2}, dishes[] = {1, 2, 3};
    return {RewardCategory::Diamond, 1, id <= 20 ? flowers[rank] : dishes[rank]};
}
int CollectionListWindow::Count(int id) { return SaveData::instance->GetItemCityNum(Kind::collection, id); }
int CollectionListWindow::GetNextNeed(int id) {
    const int rank = GetRank(id);
    // Ranks reached also serve as the index of the next threshold: id 3 with a count of 20 has
    // rank 1 and needs 75 - 20 = 55 more. At the last rank there is no next entry to read.
    return rank < MaxRank ? Needed(id)[std::size_t(rank)] - Count(id) : 0;
}
int CollectionListWindow::GetLastNeed(int id) { return std::max(Needed(id).back() - Count(id), 0); }
void CollectionListWindow::SetIcon(Sprite& icon, int id) {
    icon.picture(id > OldItemNum ? FindPicture("tabs/Furniture_Icon_" + NumberText(id - OldItemNum))
                                 : AtlasList::ItemPicture(SaveData::instance->GetMstItem(id)));
}

void CollectionListWindow::AddCollect(int itemId, int addNum) {
    // Without the shift, item 41 would count as the first furniture series. It becomes 57 instead,
    // which is past kAll and so not stored.
    const int id = itemId > OldItemNum ? itemId + Colors : itemId;         // newer items come behind the furniture
    if (id >= 1 && id <= kAll) {
        SaveData::instance->AddItemCity(Kind::collection, id, addNum, false);
        UpdateFlag();
    }
}
int CollectionListWindow::GetRank(int id) {
    const auto needed = Needed(id);
    // The rank is the number of thresholds reached: a count of 80 for id 3 passes 15 and 75, which
    // makes 2.
    return int(std::ranges::count_if(needed, [count = Count(id)](int need) { return count >= need; }));
}
bool CollectionListWindow::IsReward(int id) { return Paid(id) < GetRank(id); }

// Noted first: the grants save it, too.
bool CollectionListWindow::Receive(int id) {
    const int paid = Paid(id), rank = GetRank(id);
    if (paid >= rank) {
        return false;
    }
    SaveData::instance->AddItemCity(Kind::collectionRank, id, rank - paid, false);
    std::vector<ObtainedItem> rewards;
    // Pays each rank that was skipped, not just the highest: with 1 paid and 3 reached, Reward is
    // asked for ranks 1 and 2.
    for (int i = paid; i < rank; i++) {
        rewards.push_back(Reward(id, i));
        BuyDiamondWindow::GetItem(rewards.back().category, rewards.back().id, rewards.back().volume);
    }
    UpdateFlag();
    // The window only shows the rewards; they are given even if there is none.
    if (const auto window = CageWindowManager::Window<GetWindow>()) {
        window->Open(rewards);
    }
    return true;
}

bool CollectionListWindow::IsHeld(const Mst_Building& piece) {
    constexpr int decoration = 2;
    // Decorations and buildings are looked up under separate types, so the piece's category
    // decides which one to ask.
    return MainManager::GetIdentityNo(piece.category == decoration ? ORMAccess::CategoryType::Decoration : ORMAccess::CategoryType::Building, piece.id) > 0;
}
void CollectionListWindow::SetFurniture() {
    for (int color = 1; color <= Colors; color++) {
        const auto pieces = SaveData::instance->GetMstBuildingFromColor(color);
        const auto held = std::ranges::count_if(pieces, [](const Mst_Building* piece) { return IsHeld(*piece); });
        // The count is set from what is held rather than added to, so repeated calls don't inflate
        // it. It is written only when it differs.
        if (Count(OldItemNum + color) != int(held)) {
            SaveData::instance->SetItemCity(Kind::collection, OldItemNum + color, int(held), false);
        }
    }
}
void CollectionListWindow::UpdateFlag() {
    bool waits = false;
    for (int id = 1; id <= kAll; id++) {
        waits |= IsReward(id);
    }
    UINotice::SetNotice(UINoticeType::Collection, waits);
}

void CollectionListWindow::CountFurniture() {
    // The recount comes first, because the notice depends on the ranks that follow from it.
    SetFurniture();
    UpdateFlag();
}

void CollectionListWindow::OnStart() {
    if (SaveData::instance) {
        CountFurniture();
    }
}
void CollectionListWindow::Open() {
    CageWindowManager::CancelFunctionStatic();
    CountFurniture();
    OpenList("0");
    listWindow->Open();
    CityTutorial::OpenPaperTutorialStatic(CityTutorial::PaperTutorialType::Collection);
}
void CollectionListWindow::OpenList(std::string category) {
    // Text that isn't a number opens the flowers, and a number out of range goes to the nearest
    // list: "7" becomes 2.
    list = std::clamp(ReadInt(category).value_or(0), 0, 2);
    tabs->chosen(list);
    ShowList();
}
void CollectionListWindow::ShowFlags() {
    for (std::size_t i = 0; i < flags.size(); i++) {
        // A flag's place in the vector is the number of its list, so the flags must be set in the
        // scene in the order of the tabs.
        flags[i]->active(std::ranges::any_of(Ids(int(i)), IsReward));
    }
}
void CollectionListWindow::ShowList() {
    ShowFlags();
    const std::vector<int> ids = Ids(list);
    int known = 0, ranks = 0;
    for (int id : ids) {
        known += Count(id) > 0;
        ranks += GetRank(id);
    }
    itemLabel->text(NumberText(known) + "/" + NumberText(int(ids.size())));
    // Each entry has three ranks, so 20 entries show their ranks out of 60.
    rankLabel->text(NumberText(ranks) + "/" + NumberText(int(ids.size()) * MaxRank));
    rows->Show(int(ids.size()), [ids](SceneObject& tile, int index) { tile.GetComponent<CollectionListItem>()->Initialize(ids[std::size_t(index)]); });
}

// ---------------------------------------------------------------------------------------------------------------- a tile

void CollectionListItem::Initialize(int newId) {
    constexpr int size = 60;
    id = newId;
    const int count = CollectionListWindow::Count(id);
    CollectionListWindow::SetIcon(*icon, id);
    icon->FitInto(size);
    icon->color(count > 0 ? Color(1, 1, 1) : Color(0.74f, 0.65f, 0.54f));
    icon->alpha(count > 0 ? 1 : 0.35f);
    lockObject->active(count <= 0);
    GetComponent<Button>()->usable(count > 0);
    // At rank 3 the index is held at 2, so a finished entry goes on showing the last threshold: a
    // count of 200 for id 3 stands against 150.
    currentNum->text(count > 0 ? AmountText(count) + "/" + AmountText(Needed(id)[std::size_t(std::min(CollectionListWindow::GetRank(id), 2))]) : "");
    flagObject->active(CollectionListWindow::IsReward(id));
    for (std::size_t i = 0; i < starObjects.size(); i++) {
        starObjects[i]->spriteName(int(i) < CollectionListWindow::GetRank(id) ? "star_1" : "star_2");
    }
}
void CollectionListItem::Click() {
    if (CollectionListWindow::Count(id) > 0) {
        // Paying comes before redrawing, so that the tile and the tabs lose their flags at once.
        // An entry with nothing to pay still opens its detail.
        CollectionListWindow::Receive(id);
        Initialize(id);
        collectionListWindow->ShowFlags();
        collectionListWindow->detail->Open(id);
    }
}
