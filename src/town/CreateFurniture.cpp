/*
 * Builds the things of a home as copies of hidden templates. Init empties the shared lists and
 * sends each stored row through Make, which finds the template and dresses the copy, and then
 * through the private Create, which places it, resumes its work and enters it in its list. At home
 * this happens in one go, during a visit partly over several frames. The public Create makes a new
 * thing the same way but leaves it in the player's hand, on a free tile if PutBeside finds one,
 * and in no list yet.
 */
#include "town/CreateFurniture.h"

#include "data/SaveData.h"
#include "engine/Camera.h"
#include "engine/Label.h"
#include "engine/Numbers.h"
#include "net/Resources.h"
#include "room/HomeRows.h"
#include "social/PostManager.h"
#include "town/FloorManager.h"
#include "town/FurnitureManager.h"
#include "town/StationaryMove.h"

#include <algorithm>
#include <tuple>

COMPONENT(CreateFurniture)

namespace {
constexpr Color kInk{0.29f, 0.204f, 0.149f}, kFull{0.867f, 0.396f, 0.322f};

// Rows with any other use don't stand in the home: Init leaves them out there, and CheckLimit
// doesn't count them.
bool IsPlaced(const PlacedRow& row) { return row.use == UserItemUse::Cage1 || row.use == UserItemUse::Building; }
}

// -------------------------------------------------------------------------------------------------------- out of the rows

void CreateFurniture::Init() {
    Instance = *this;
    const bool visit = PostManager::Visiting();
    for (BuildingCategory category : {BuildingCategory::building, BuildingCategory::maker, BuildingCategory::goods,
                                      BuildingCategory::decoration}) {
        // The lists are static and outlive the scene, so what stood in the home shown before has
        // to go first.
        ListOf(category)->clear();
        if (const Link<FurnitureManager> base = GetFurnitureManagerBase(category)) {
            base->object().active(false);
        }
    }
    std::vector<PlacedRow> rows;
    for (BuildingCategory category : {BuildingCategory::building, BuildingCategory::maker, BuildingCategory::goods,
                                      BuildingCategory::decoration}) {
        std::ranges::copy_if(HomeRows::List<PlacedRow>(RowsOf(category)), std::back_inserter(rows),
                             [visit](const PlacedRow& row) { return visit || IsPlaced(row); });
    }
    if (!visit) {
        for (const PlacedRow& row : rows) {
            Create(row, false);
        }
        Resources::CleanCache();
        return;
    }
    // Floor by floor, and on each from the back to the front.
    std::ranges::stable_sort(rows, {}, [](const PlacedRow& row) { return std::tuple(row.floor, -row.y, -row.x); });
    // With rows on floors 1, 1, 2 and 3, the first two are made at once, so that floor 1 is
    // complete right away, and the others are left to the routine.
    const auto others = std::ranges::find_if(rows, [](const PlacedRow& row) { return row.floor != 1; });
    for (auto row = rows.begin(); row != others; ++row) {
        Create(*row, true);
    }
    // The braces copy the remaining rows into a vector that the routine owns, since `rows` ends
    // with this method while the routine runs on.
    StartRoutine(CreateFriends(*this, {others, rows.end()}));
}

Routine CreateFurniture::CreateFriends(Link<CreateFurniture> self, std::vector<PlacedRow> rows) {
    constexpr std::size_t perFrame = 5;
    for (std::size_t i = 0; i < rows.size(); i++) {
        self->Create(rows[i], true);
        // Pauses after each fifth thing: 12 rows are spread over three frames as 5, 5 and 2.
        if (i % perFrame == perFrame - 1) {
            co_await NextFrame();
        }
    }
    Resources::CleanCache();
}

// A row whose item is unknown is skipped, and the rest of the home still appears. Position comes
// before TileCheck, as in PutBeside, and the list comes last, so it holds only things that were
// fully set up.
void CreateFurniture::Create(const PlacedRow& row, bool ofFriend) {
    const BuildingCategory category = KindOf(row.category);
    const Link<FurnitureManager> thing = Make(category, row.id, row.identityNo);
    if (!thing) {
        return;
    }
    thing->SetUseItem(false, ofFriend ? &row : nullptr);
    thing->UpdatePositionFromDatabase();
    thing->stationaryMove->TileCheck(true);
    thing->ResumeWork();
    AddFurnitureNum(category, 1, thing);
}

Link<FurnitureManager> CreateFurniture::Make(BuildingCategory buildingCategory, int itemNo, int identityNo) {
    const Link<FurnitureManager> base = GetFurnitureManagerBase(buildingCategory);
    // Both are tested before copying, so a refusal leaves no half-made object in the scene.
    if (!base || !SaveData::instance->GetMstBuilding(buildingCategory, itemNo)) {
        return nullptr;
    }
    SceneObject& made = base->object().Copy();
    made.name = ToText(buildingCategory) + NumberText(itemNo) + "_" + NumberText(identityNo);
    auto& thing = *made.GetComponent<FurnitureManager>();
    thing.itemType = RowsOf(buildingCategory);
    thing.identityNo = identityNo;
    thing.SetSprite(buildingCategory, itemNo);
    thing.SetMstBuilding();
    // Init switched the template off, so the copy has to be switched on, here after its item and
    // number are set.
    made.active(true);
    thing.InitSpriteRenderer();
    return thing;
}

// ---------------------------------------------------------------------------------------------------------- new things

Link<FurnitureManager> CreateFurniture::Create(const Mst_Building& building, int identityNo, PlacingOrigin& origin,
                                               std::optional<Vec3> prevPos) {
    // One thing in hand at a time, and none in a friend's home. Callers have to expect null.
    if (PostManager::Visiting() || StationaryMove::NowStationaryMove) {
        return nullptr;
    }
    const Link<FurnitureManager> thing = Make(BuildingCategory(building.category), building.id, identityNo);
    if (!thing) {
        return nullptr;
    }
    SceneObject& object = thing->object();
    const Camera* camera = Camera::Of(object);
    // The middle of the view is turned into the parent's coordinates, because PutBeside sets a
    // local position. Without a camera the thing starts from the parent's origin.
    const Vec3 middle = camera ? object.parent()->InverseTransformPoint(camera->ViewportToWorld({0.5f, 0.5f})) : Vec3(0, 0, 0);
    // Downwards by the thing's own size: with a size1 of 2, two tile heights below the previous
    // one.
    const Vec3 oneStep(0, -FloorManager::TileHeight * thing->size1, 0);
    thing->stationaryMove->origin = origin;
    PutBeside(*thing->stationaryMove, prevPos ? *prevPos + oneStep - thing->WayFromTile() : Vec3(middle.x, middle.y, 0));
    thing->stationaryMove->SetStationary();
    return thing;
}

// There, or on the nearest free tiles round it.
void CreateFurniture::PutBeside(StationaryMove& thing, Vec3 place) {
    // Ring 0 is the place itself and ring 6 the last, so up to 13 by 13 = 169 places are tried,
    // the nearer rings first.
    constexpr int rings = 7;
    // Not a mere question: it moves the thing there and leaves it. On success the search can
    // therefore just return.
    const auto isFree = [&](int along, int across) {
        // The two ways run slantwise over the screen: (1, 0) becomes half a tile to the right and
        // half a tile up, (1, 1) a whole tile to the right.
        const Vec2 tiles(float(along + across) / 2, float(along - across) / 2);
        thing.object().localPosition(place + Vec3(tiles.x * FloorManager::TileWidth, tiles.y * FloorManager::TileHeight, 0));
        thing.TileCheck(true);
        return thing.CheckGround() == StationaryMove::Ground::Free;
    };
    for (int ring = 0; ring < rings; ring++) {
        for (int along = -ring; along <= ring; along++) {
            for (int across = -ring; across <= ring; across++) {
                // Only the outline of the square is tried, as the inside belonged to earlier
                // rings. The ring is compared first, so isFree doesn't move the thing for nothing.
                if (std::max(std::abs(along), std::abs(across)) == ring && isFree(along, across)) {
                    return;
                }
            }
        }
    }
    // The last try left the thing at a corner of the outermost ring; this brings it back to the
    // wanted place.
    isFree(0, 0);                                    // all is full: the player will see
}

// -------------------------------------------------------------------------------------------------------- lists and limits

CreateFurniture::Things* CreateFurniture::ListOf(BuildingCategory buildingCategory) {
    switch (buildingCategory) {
    case BuildingCategory::building: return &buildingList;
    case BuildingCategory::maker: return &makerList;
    case BuildingCategory::decoration: return &decorationList;
    case BuildingCategory::goods: return &goodsList;
    default: return nullptr;
    }
}

void CreateFurniture::AddFurnitureNum(BuildingCategory buildingCategory, int add, const Link<FurnitureManager>& thing) {
    Things* list = ListOf(buildingCategory);
    if (!list || !thing) {
        return;
    }
    // Erased first in either case, so a thing added twice stands in the list once. `add` is only a
    // direction: above 0 it enters one thing, otherwise it removes it.
    std::erase(*list, thing);
    if (add > 0) {
        list->push_back(thing);
    }
}

bool CreateFurniture::CheckLimit(BuildingCategory buildingCategory, int type) {
    if (buildingCategory == BuildingCategory::decoration || buildingCategory == BuildingCategory::interior) {
        return false;
    }
    SaveData& save = *SaveData::instance;
    const Mst_User_Level* level = save.GetLevel().currentLevel;
    // Without a level everything still in question counts as full, goods too; with one, goods have
    // no limit.
    if (!level) {
        return true;
    }
    if (buildingCategory != BuildingCategory::building && buildingCategory != BuildingCategory::maker) {
        return false;
    }
    int placed = 0;
    // Counts the player's own rows instead of the lists, which hold the friend's things during a
    // visit.
    for (const PlacedRow& row : save.oRMAccess->List<PlacedRow>(RowsOf(buildingCategory))) {
        const Mst_Building* building = save.GetMstBuilding(buildingCategory, row.id);
        placed += IsPlaced(row) && building && building->type == type;
    }
    // One more than extended_lv may stand: with 2, a third piece is still allowed, and at three
    // placed the limit is reached. SetLimitLabel adds the same 1.
    return placed > level->extended_lv;
}

// Label 0 stands for type 1. The count comes from what is shown, and without a level the labels
// stay as they are.
void CreateFurniture::SetLimitLabel(const std::vector<Link<Label>>& labels) {
    const Mst_User_Level* level = SaveData::instance->GetLevel().currentLevel;
    for (std::size_t i = 0; level && i < labels.size(); i++) {
        const auto placed = std::ranges::count_if(buildingList, [i](const Link<FurnitureManager>& thing) {
            return thing && thing->mstBuilding->type == int(i) + 1;
        });
        const int most = level->extended_lv + 1;
        labels[i]->text(NumberText(int(placed)) + "/" + NumberText(most));
        labels[i]->color(placed < most ? kInk : kFull);
    }
}

Link<FurnitureManager> CreateFurniture::GetFurnitureManagerBase(BuildingCategory buildingCategory) const {
    switch (buildingCategory) {
    case BuildingCategory::building: return buildingBase;
    case BuildingCategory::maker: return treeBase;
    case BuildingCategory::decoration: return decorationBase;
    case BuildingCategory::goods: return goodsBase;
    default: return nullptr;
    }
}
