// Plays half a year as somebody does who looks in three times a day, for ten minutes each time, and prints what comes of it: when
// each level of the home is reached, what is new on each of the first days, and what is still to be had at the end. Wishes, prices,
// times, experience and pay are the game's own; what the player makes of them is written below. Nothing is bought with diamonds.
#include "app/MainManager.h"
#include "data/SaveData.h"
#include "engine/Device.h"
#include "engine/Driver.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/Random.h"
#include "engine/Text.h"
#include "engine/World.h"
#include "play/StageRewards.h"
#include "room/CatManager.h"
#include "stage/StageData.h"
#include "stage/WorldManager.h"
#include "town/ExtensionManager.h"
#include "town/Orders.h"
#include "../stages/StageCurves.h"

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <random>
#include <set>

namespace {
// They must rise through the day: every visit sets the clock to its hour, and work that was begun
// earlier is measured against it.
constexpr int kVisits[] = {8, 13, 20};           // o'clock
constexpr int kMinutes = 10;                     // of each
constexpr int kPlays = 3;                        // of stages in a visit
constexpr int kAllStars = 3;                     // of a stage
constexpr int kGardens = 10;
// The strokes of a visit are numbered 0, 1 and 2, and each number is paid by its own rate.
constexpr int kPaidStrokes = 3;                  // of each cat in a visit: then it rests
constexpr int kKitchen = 1, kPlanter = 2;        // types of makers
constexpr double kMinute = 60, kHour = 3600;

using Orders::Kind;
using Category = SaveData::BuildingCategory;

// A bed, a kitchen, a planter: what it is at work on, and until when.
struct Thing {
    // Points into the game's own list of buildings, so two things of one kind share the pointer,
    // and MakeRoom counts twins by it.
    const Mst_Building* what;
    // In seconds, on the clock of Player. With something in makes it is the end of the work,
    // without it the end of the rest; 0 means free from the start.
    double until = 0;                            // its work, or its rest
    int makes = 0;                               // a flower, a dish, or the cat in its care; 0: nothing
    int identityNo = 0;                          // of that cat
    bool is(Category category, int type) const { return what->category == int(category) && what->type == type; }
};

// Keeps the clock and the list of what stands at home, while coins, stars, cats and dishes stay in
// SaveData. SaveData::instance must exist before a Player is made, as the reference to it is bound
// at once.
class Player {
public:
    int wishes = 0, earned = 0;
    enum Source { Wish, Meal, Stroke };
    int exp[3] = {};                             // that each has brought
    int starWorld = 0;                           // stages won there
    std::set<std::string> news;                  // of this day

    // Takes over what stands in the rooms already. Everything counts as idle and free, so the
    // first Tend gives it work.
    Player() {
        for (const auto category : {UserItemCategory::Building, UserItemCategory::Maker}) {
            for (const PlacedRow& row : save.oRMAccess->List<PlacedRow>(category)) {
                things.push_back({save.GetMstBuilding(category == UserItemCategory::Maker ? Category::maker : Category::building, row.id)});
            }
        }
        Own(*save.GetMstBuilding(int(Category::maker), kKitchen, 1));      // which the tour of the home brings
    }

    // Stars won in earlier visits pay for cats first. Then each minute runs in a fixed order: the
    // coins of a stage and of a wish can be spent in the same minute, and what was bought gets its
    // first work at once.
    void Visit(double at) {
        now = at;
        TakeInCats();
        // The clock moves with the minutes, so short work can be collected and begun again within
        // one visit. Tend hears how much of the visit is left: 600 seconds in the first minute, 60
        // in the last.
        for (int minute = 0; minute < kMinutes; minute++, now += kMinute) {
            if (minute < kPlays) {
                PlayStage();
            }
            GrantWishes();
            Shop();
            Tend((kMinutes - minute) * kMinute);
        }
        // Comes after the last minute, so that dishes which became ready during the visit can be
        // eaten too.
        Feed();
        for (const CatRow& cat : Orders::Cats()) {
            for (int stroke = 0; stroke < kPaidStrokes && cat.id > 0; stroke++) {
                Earn(SaveData::GetStrokeExp(stroke), Stroke);
            }
        }
        constexpr double night = 12 * kHour;
        // Only what is free by now is given work here. If the next visit comes before that work is
        // done, Tend passes over it and it simply goes on.
        Tend(night);                             // what takes long grows meanwhile
    }

    int Level() const { return save.GetCurrentLevelNum(); }
    int ToBuy() const {
        return int(std::ranges::count_if(save.buildingList, [this](const Mst_Building& one) {
            return Sold(one) && !bought.contains(one.id);
        }));
    }
    // A negative level marks what is not for sale at all. Other kinds of money and a price of 0
    // are left out too, so Cheapest can't choose them.
    bool Sold(const Mst_Building& one) const {
        return one.release_lv >= 0 && one.release_lv <= Level() && one.money_type == 0 && one.money > 0;
    }
    int Count(Category category, int type) const {
        return int(std::ranges::count_if(things, [=](const Thing& thing) { return thing.is(category, type); }));
    }

private:
    SaveData& save = *SaveData::instance;
    std::vector<Thing> things;
    std::set<int> bought;                        // kinds of furniture
    double now = 0;

    // The sum for the source grows by the full amount, while the experience itself stops at that
    // of the last level. If one gain lifts the player by several levels, only the highest gets
    // into the news.
    void Earn(int exp, Source from) {
        const int before = Level();
        this->exp[from] += exp;
        save.data.trainingExp = std::min(save.data.trainingExp + exp, save.userLevelList.back().exp);
        if (Level() > before) {
            news.insert("level " + std::to_string(Level()));
        }
    }
    // Counts income only: whoever spends takes from coinNum directly, so that earned never falls.
    void Gain(int coins) {
        save.data.coinNum += coins;
        earned += coins;
    }

    // ---- stages, and the cats that they and their stars bring
    // The newest one, until it is won; then those that lack a star, in turn with the star world.
    void PlayStage() {
        // One entry for each stage that was won, stage 1 at place 0. The number of entries
        // therefore tells which stage is the next.
        auto& stars = save.data.stageStars;
        const int total = StageData::stageTotal(), next = int(stars.size()) + 1;
        const bool fresh = next <= total;
        // The first of those with the fewest stars. It is looked at only when no stage is new, for
        // in an empty list it would point past the end.
        const auto weakest = std::ranges::min_element(stars);
        // With three stars everywhere only the star world is left to play, until that is won too;
        // before that the lot decides. After both, stages are played again for no new stars.
        if (!fresh && starWorld < total && (*weakest == kAllStars || Random::Range(0, 2) == 0)) {
            PlayStarWorld();
            return;
        }
        const int stage = fresh ? next : int(weakest - stars.begin()) + 1;
        // A lost play costs its minute and nothing else. Stage 10 is won with 0.99 - 0.0495 - 0.03
        // = 0.9105, about nine times out of ten.
        if (Random::Range(0.0f, 1.0f) >= StageCurves::Greedy(stage)) {
            return;
        }
        const float luck = Random::Range(0.0f, 1.0f);
        // One draw decides both stars, so the third never comes without the second: 0.2 gives
        // three stars, 0.5 two and 0.8 one. This now hides the clock of the same name.
        const int now = 1 + (luck < StageCurves::secondStar) + (luck < StageCurves::thirdStar);
        if (fresh) {
            // Must happen before the reference below is taken: the entry has to exist, and growing
            // the vector could move it.
            stars.push_back(0);
        }
        int& stored = stars[std::size_t(stage - 1)];
        // Only stars beyond the best result so far count: after 1, a play with 3 brings 2 more;
        // after 3, a play with 2 brings none and takes none away.
        const int more = std::max(now - stored, 0);
        stored += more;
        // This is the purse of stars that cats are paid from. The stars of the stages stay as they
        // are when it is spent.
        save.data.starNum += more;
        for (int row = 0; row < 3; row++) {
            Gain(StageRewards::GetCityCoin(row, stage, more));
        }
        // Goes by all stars ever won, not by those left in the purse, and rises by one level at
        // most for each win. The reward is read from nextLevel before the level goes up; one that
        // isn't coins adds 0 here.
        if (!save.levelMax && WorldManager::getStageStarsNumAll() >= save.nextLevel->star) {
            Gain(save.nextLevel->item_type == int(ORMAccessMst::ItemType::Coin) ? save.nextLevel->item_num : 0);
            save.data.level++;
            save.LoadLevel();
        }
        WinCat(stage, now);
        if (fresh) {
            // Recipes and room come with the first win only, so playing a stage again for its
            // stars can't bring them twice.
            for (const Mst_Stage_Item& item : save.mstStageItemList) {
                if (item.stage == stage) {
                    if (item.recipe == 1) {
                        save.AddItemCityNew(SaveData::ItemCategory::recipe, item.recipe_id);
                    } else {
                        save.data.catCapacityCurrent++;
                    }
                    news.insert(item.recipe == 1 ? "a recipe" : "room for a cat");
                }
            }
            // Only a new stage counts for such a wish. GrantWishes has to help once there are no
            // new ones.
            Orders::Advance({.kind = Kind::Puzzle});
        }
    }
    void PlayStarWorld() {
        // The stages there are won strictly one after another: a lost one is tried again next
        // time. No coins or stars come from here, only cats.
        if (Random::Range(0.0f, 1.0f) < StageCurves::InStarWorld(starWorld + 1)) {
            WinCat(++starWorld + WorldManager::DifficultCats, kAllStars);
        }
    }
    // Of the moves that some want to be left over nothing is known here.
    void WinCat(int stage, int stars) {
        const auto cat = save.oRMAccessMst->GetMstCatStageCondition(stage);
        // Pattern 1 asks for a number of stars in this very play, not for the best result so far.
        // All other patterns are taken as met.
        if (cat && (cat->condition_patterns1 != 1 || stars >= cat->condition_patterns1_value)) {
            TakeIn(*cat);
        }
    }
    // Who finds no place at home waits in the list.
    void TakeIn(const Mst_Cat& cat) {
        // Nobody is taken in twice, however often the stage is won. The cats at home are counted
        // before the new row goes in, so with 4 cats and room for 5 the new one still gets its
        // place.
        if (!save.oRMAccess->Find<CatRow>(cat.id)) {
            const bool room = int(Orders::Cats().size()) < save.GetCatCapacity();
            save.oRMAccess->Insert(CatRow{.id = cat.id, .room = int(room ? UserItemUse::Cage1 : UserItemUse::Get)});
            save.LoadUserCat();
            news.insert("a cat");
        }
    }
    void TakeInCats() {
        for (const Mst_Cat& cat : save.mst_catList) {
            // The purse shrinks within the loop: with 30 stars and two cats for 20 each, the first
            // one comes and the second waits with 10 left. Looking for the row first keeps a cat
            // from being paid for again.
            if (cat.need_star > 0 && cat.need_star <= save.data.starNum && !save.oRMAccess->Find<CatRow>(cat.id)) {
                save.data.starNum -= cat.need_star;
                TakeIn(cat);
            }
        }
    }

    // ---- wishes
    std::vector<OrderRow> Lines(Kind kind) const {               // still to be fulfilled
        // These are copies, so a caller may go on reading them while wishes advance.
        std::vector<OrderRow> lines;
        for (const Orders::Group& wish : Orders::Open()) {
            std::ranges::copy_if(wish, std::back_inserter(lines), [=](const OrderRow& line) { return line.kind == int(kind) && !Orders::IsDone(line); });
        }
        return lines;
    }
    void GrantWishes() {
        // Asks again until nothing comes back, so that new wishes can already be seen by Shop and
        // Tend in this minute.
        while (!Orders::Create().empty()) {}
        if (int(save.data.stageStars.size()) >= StageData::stageTotal()) {       // as at home: no stage is left to ask for
            Orders::Advance({.kind = Kind::Puzzle, .completeAtOnce = true});
        }
        for (const Orders::Group& wish : Orders::Open()) {
            // Receive puts the coins into the purse by itself, past Gain, so the difference is
            // what gets added to earned.
            const int coins = save.data.coinNum;
            if (Orders::Receive(wish)) {
                earned += save.data.coinNum - coins;
                // The experience stands in the first line of a wish and is paid once for the
                // whole, however many lines it has.
                Earn(wish.front().exp, Wish);
                wishes++;
            }
        }
    }

    // ---- work
    void Tend(double left) {
        for (Thing& thing : things) {
            // Still at work or at rest. The same test follows after Collect, because a bed that
            // has just been emptied begins its rest there, while a maker stays free and goes on at
            // once.
            if (thing.until > now) {
                continue;
            }
            Collect(thing);
            if (thing.until <= now) {
                Begin(thing, left);
            }
        }
    }
    void Collect(Thing& thing) {
        // Empties the thing while reading it, so nothing can be collected twice. 0 means that a
        // rest is over or that nothing was begun: there is nothing to pay.
        const int made = std::exchange(thing.makes, 0);
        if (made == 0) {
            return;
        }
        if (thing.what->category == int(Category::building)) {
            Gain(thing.what->create_num);
            Orders::Advance({.kind = Kind::Care, .itemId = thing.what->type, .catNo = made, .identityNo = thing.identityNo});
            // The rest starts when the player collects, not when the work was done: a bed that was
            // ready at 9 and is emptied at 13 rests from 13 on.
            thing.until = now + thing.what->cool_time;
            return;
        }
        const bool planter = thing.what->type == kPlanter;
        // A planter gives as many flowers as its kind says, a kitchen always one dish. For the
        // wish below, the whole harvest is reported once.
        save.AddItemCityFromItemId(made, planter ? thing.what->create_num : 1, false);
        Orders::Advance({.kind = planter ? Kind::Plant : Kind::Cooking, .itemId = made});
    }
    // Each of the three may find nothing to do. Then until stays in the past and Tend tries again
    // in the next minute.
    void Begin(Thing& thing, double left) {
        if (thing.what->category == int(Category::building)) {
            CareFor(thing);
        } else if (thing.what->type == kPlanter) {
            Plant(thing, left);
        } else {
            Cook(thing);
        }
    }
    // Who wishes for it; else somebody who wishes for no care at all, for the coins.
    void CareFor(Thing& thing) {
        const std::vector<OrderRow> wished = Lines(Kind::Care);
        // A cat can be in one bed at a time. Cats of the same kind differ by identityNo, so both
        // numbers have to match.
        const auto busy = [this](const CatRow& cat) {
            return std::ranges::any_of(things, [&](const Thing& other) {
                return other.what->category == int(Category::building) && other.makes == cat.id && other.identityNo == cat.identityNo;
            });
        };
        const CatRow* best = nullptr;
        // Kept in a variable of its own, because best points into it until the end.
        const std::vector<CatRow> cats = Orders::Cats();
        for (const CatRow& cat : cats) {
            const auto line = std::ranges::find_if(wished, [&](const OrderRow& one) { return one.catNo == cat.id && one.catIdentityNo == cat.identityNo; });
            const bool wishes = line != wished.end();
            // A cat that wishes for another kind of furniture is passed over, so that it is free
            // when that one is. One that wishes for this kind displaces any choice made before it.
            if (!busy(cat) && (!wishes || line->target == thing.what->type) && (!best || wishes)) {
                best = &cat;
            }
        }
        if (best) {
            thing.makes = best->id, thing.identityNo = best->identityNo;
            thing.until = now + thing.what->create_time;
        }
    }

    int Have(int item) const { return save.GetItemCityNumFromItemId(item); }
    // Counts planters, not flowers, and those that are ripe but not yet collected as well.
    int Growing(int flower) const {
        return int(std::ranges::count_if(things, [=](const Thing& thing) { return thing.is(Category::maker, kPlanter) && thing.makes == flower; }));
    }
    const Mst_Recipe* RecipeOf(int dish) const {
        const auto recipe = std::ranges::find(save.mstRecipeList, dish, &Mst_Recipe::item_id);
        return recipe == save.mstRecipeList.end() ? nullptr : &*recipe;
    }
    // Harvests that are wanted of each flower: by cats, and for the dishes that cats want.
    std::map<int, int> WantedFlowers() const {
        // In harvests, not flowers. Where several lines want the same flower the largest number
        // holds, not the sum.
        std::map<int, int> wanted;
        for (const OrderRow& line : Lines(Kind::Plant)) {
            wanted[line.target] = std::max(wanted[line.target], line.needed - line.progress);
        }
        for (const OrderRow& line : Lines(Kind::Cooking)) {
            const Mst_Recipe* recipe = RecipeOf(line.target);
            for (std::size_t i = 0; recipe && i < recipe->need_item_id().size(); i++) {
                // What lies in stock is taken off first. A dish that needs 4 of a flower, wanted
                // twice, with 1 in stock: 4 * 2 - 1 = 7 are missing, and (7 + 2) / 3 makes 3
                // harvests.
                const int flower = recipe->need_item_id()[i], missing = recipe->need_item_num()[i] * (line.needed - line.progress) - Have(flower);
                constexpr int each = 3;
                if (flower > 0 && missing > 0) {
                    wanted[flower] = std::max(wanted[flower], (missing + each - 1) / each);
                }
            }
        }
        for (auto& [flower, harvests] : wanted) {
            // What grows already needn't be planted again. This may fall to 0 or below, so users
            // of the map must check for more than 0.
            harvests -= Growing(flower);
        }
        return wanted;
    }
    // What is wanted and ripe before the player leaves, else what is wanted, else what there is least of.
    void Plant(Thing& planter, double left) {
        const std::map<int, int> wanted = WantedFlowers();
        const Mst_Item* best = nullptr;
        std::tuple<bool, bool, int> worth;
        for (const Mst_Item* flower : save.GetMstItemList(SaveData::ItemCategory::plant)) {
            // The colour of a planter says which type of flower grows in it.
            if (flower->type != planter.what->color || flower->isEvent()) {
                continue;
            }
            const auto want = wanted.find(flower->id);
            // Compared from left to right: a wanted flower that ripens too late still beats an
            // unwanted one that is ripe in time. The stock is negative so that less is better: -2
            // beats -5.
            const std::tuple now{want != wanted.end() && want->second > 0, flower->time <= left, -Have(flower->id)};
            if (!best || now > worth) {
                best = flower, worth = now;
            }
        }
        if (best) {
            planter.makes = best->id;
            // Here now is the clock again; the tuple of that name ended with the loop.
            planter.until = now + best->time;
        }
    }
    void Cook(Thing& kitchen) {
        const std::vector<OrderRow> wished = Lines(Kind::Cooking);
        const Mst_Recipe* best = nullptr;
        std::pair<bool, int> worth;
        for (const Mst_Recipe& recipe : save.mstRecipeList) {
            const Mst_Item* dish = save.GetMstItem(recipe.item_id);
            // Recipes count from 1, places from 0. A recipe with id 0 would wrap round to a huge
            // place and drop out at the comparison with the size.
            const std::size_t place = std::size_t(recipe.id) - 1;
            bool possible = dish && dish->type == kitchen.what->color && recipe.money <= save.data.coinNum && place < save.recipeList.size() &&
                            save.recipeList[place] != 0;
            for (std::size_t i = 0; possible && i < recipe.need_item_id().size(); i++) {
                // An id of 0 or less is an empty slot and needs nothing.
                possible = recipe.need_item_id()[i] <= 0 || Have(recipe.need_item_id()[i]) >= recipe.need_item_num()[i];
            }
            // A dish that somebody wishes for goes first, then the one with the smallest stock. It
            // only counts if it is possible right now; kitchens don't wait for ingredients.
            const std::pair now{std::ranges::count(wished, recipe.item_id, &OrderRow::target) > 0, -Have(recipe.item_id)};
            if (possible && (!best || now > worth)) {
                best = &recipe, worth = now;
            }
        }
        if (!best) {
            return;
        }
        // Coins and ingredients go when the cooking begins, so the next kitchen in the same round
        // sees only what is left.
        save.data.coinNum -= best->money;
        for (std::size_t i = 0; i < best->need_item_id().size(); i++) {
            if (best->need_item_id()[i] > 0) {
                save.AddItemCityFromItemId(best->need_item_id()[i], -best->need_item_num()[i], false);
            }
        }
        kitchen.makes = best->item_id;
        kitchen.until = now + best->time;
    }
    // A dish for each cat, its favourite if there is one.
    void Feed() {
        for (const CatRow& cat : Orders::Cats()) {
            const Mst_Cat* kind = save.GetMstCat(cat.id);
            // Fetched anew for each cat, as the one before has just eaten something. When nothing
            // is left, the remaining cats go without.
            const auto dishes = save.GetItemCitySort(SaveData::ItemCategory::food);
            if (!kind || dishes.empty() || dishes.front().num <= 0) {
                return;
            }
            const bool favourite = Have(kind->like_recipe_id) > 0;
            save.AddItemCityFromItemId(favourite ? kind->like_recipe_id : dishes.front().index, -1, false);
            Earn(CatManager::MealExp(Level(), kind->eating_exp, favourite), Meal);
        }
    }

    // ---- the shop: what a wish needs, then more to work with, then something pretty
    void Own(const Mst_Building& what) {
        // The reference must be to an entry of the game's list, as its address is kept. Adding may
        // move all things, so this must not be called while Tend holds one of them; Shop runs
        // before it.
        things.push_back({&what});
        save.oRMAccess->Insert(PlacedRow{.category = what.category == int(Category::maker) ? UserItemCategory::Maker : UserItemCategory::Building,
                                         .id = what.id, .identityNo = int(things.size())});
    }
    // The level says how many beds, planters … may stand. Of two of a colour one goes into the box for one of another colour.
    bool MakeRoom(const Mst_Building& what) {
        const Category category = Category(what.category);
        // The new one isn't counted yet, so one more than the number of the level may stand: with
        // 2, a third is let in, and for a fourth another one must go.
        if (Count(category, what.type) <= save.GetLevel().currentLevel->extended_lv) {
            return true;
        }
        const auto twin = std::ranges::find_if(things, [&](const Thing& thing) {
            // Only a thing that has an exact twin may go, so no colour is lost entirely. A bed
            // must be empty, for a cat may lie in it; a maker goes even while at work.
            return thing.is(category, what.type) && thing.what->color != what.color && (category == Category::maker || thing.makes == 0) &&
                   std::ranges::count(things, thing.what, &Thing::what) > 1;
        });
        const bool found = twin != things.end();
        if (found) {
            things.erase(twin);
        }
        return found;
    }
    // The colour whose kitchens or planters have most to do, each.
    int MostWanted(int type) const {
        std::map<int, double> work;
        if (type == kPlanter) {
            for (const auto& [flower, harvests] : WantedFlowers()) {
                // Colours with less to do for each maker lose: 6 harvests for two planters make 3
                // each, 4 for a single one make 4, so the second colour is chosen.
                work[save.GetMstItem(flower)->type] += std::max(harvests, 0);
            }
        } else {
            for (const OrderRow& line : Lines(Kind::Cooking)) {
                work[save.GetMstItem(line.target)->type] += line.needed - line.progress;
            }
        }
        for (auto& [color, much] : work) {
            much /= double(std::ranges::count_if(things, [&](const Thing& thing) { return thing.is(Category::maker, type) && thing.what->color == color; }));
        }
        const auto most = std::ranges::max_element(work, {}, &std::pair<const int, double>::second);
        // With no wishes to go by, colour 1 is taken.
        return most == work.end() ? 1 : most->first;
    }
    bool Buy(const Mst_Building* what) {
        const bool works = what && (what->category == int(Category::building) || what->category == int(Category::maker));
        // Nothing is paid for null, so the result of Cheapest can be handed in directly. MakeRoom
        // has to be asked last: it may give something away, which must not happen for a thing that
        // is too dear.
        if (!what || what->money > save.data.coinNum || (works && !MakeRoom(*what))) {
            return false;
        }
        save.data.coinNum -= what->money;
        if (works) {
            Own(*what);
        }
        // True only for the first of its kind, so a second one is no news, though it counts for
        // the wish below just the same.
        if (bought.insert(what->id).second) {
            news.insert(works ? "furniture that works" : "furniture");
        }
        Orders::Advance({.kind = Kind::Funiture});
        return true;
    }
    // Doesn't look at the purse: what is too dear is returned too, and the caller decides whether
    // to save up for it. Null if nothing on sale fits.
    template <class Wanted> const Mst_Building* Cheapest(Wanted wanted) const {
        const Mst_Building* best = nullptr;
        for (const Mst_Building& one : save.buildingList) {
            if (Sold(one) && wanted(one) && (!best || one.money < best->money)) {
                best = &one;
            }
        }
        return best;
    }
    void Shop() {
        const auto lacks = [this](Category category, int type, int color) {        // and saves up for it
            const auto fits = [=](const Mst_Building& one) { return one.category == int(category) && one.type == type && (color == 0 || one.color == color); };
            // Asking also buys: it is true only if nothing of the kind stands at home and it
            // couldn't be bought now either. Colour 0 accepts any.
            return std::ranges::none_of(things, [&](const Thing& thing) { return fits(*thing.what); }) && !Buy(Cheapest(fits));
        };
        for (const Kind kind : {Kind::Care, Kind::Plant, Kind::Cooking}) {
            for (const OrderRow& line : Lines(kind)) {
                if (kind == Kind::Care ? lacks(Category::building, line.target, 0)
                                       : lacks(Category::maker, kind == Kind::Plant ? kPlanter : kKitchen, save.GetMstItem(line.target)->type)) {
                    // Ends the shopping for this minute, so that ground and pretty things don't
                    // eat up the coins that the wish needs.
                    return;
                }
            }
        }
        const int floors = save.GetExtensionFloorCount(false);
        // The level must allow the next piece of ground as well as the purse. At most one is
        // bought each minute.
        if (save.GetLevel().currentLevel->extended_lv >= floors && ExtensionManager::GetPrice(floors) <= save.data.coinNum) {
            save.data.coinNum -= ExtensionManager::GetPrice(floors);
            save.AddExtensionFloor(floors + 1);
            news.insert("ground");
        }
        for (const int type : {kPlanter, kKitchen}) {
            // The same limit as in MakeRoom, so nothing is ever given away here; that happens only
            // for a wish.
            if (Count(Category::maker, type) <= save.GetLevel().currentLevel->extended_lv) {
                const int color = MostWanted(type);
                Buy(Cheapest([=](const Mst_Building& one) { return one.category == int(Category::maker) && one.type == type && one.color == color; }));
            }
        }
        const auto pretty = [](const Mst_Building& one) { return one.category == int(Category::decoration) || one.category == int(Category::goods); };
        constexpr int purse = 3;                 // times its price: the rest is kept for what works
        const bool wished = !Lines(Kind::Funiture).empty();
        const Mst_Building* next = Cheapest([&](const Mst_Building& one) { return pretty(one) && !bought.contains(one.id); });
        if (wished && !next) {
            next = Cheapest(pretty);             // one more of what is there
        }
        // A thing for 200 is bought from 600 coins on, but from 200 on if somebody wishes for
        // furniture.
        if (next && (wished || next->money * purse <= save.data.coinNum)) {
            Buy(next);
        }
    }
};
}

// Takes the number of days and then the seed: the same seed draws the same luck, and another one
// shows how much of the result was chance.
int main(int argc, char** argv) {
    const int days = argc > 1 ? std::atoi(argv[1]) : 180;
    // A new name for each run, so that several can go side by side without sharing their saved
    // games.
    const auto folder = std::filesystem::temp_directory_path() / ("days-" + std::to_string(std::random_device()()));
    Files::playerFolder(folder.string());
    Device::Use(std::make_unique<TestDevice>());
    Driver::HoldClock({2024, 5, 1, 12});
    Random::Seed(argc > 2 ? unsigned(std::atoi(argv[2])) : 1);
    MainManager::firstScene.clear();
    // The scene has to be loaded and stepped once before Player is made below, which reads its
    // home from SaveData.
    World::LoadScene("Start");
    Game::Step();
    StageData::Load();

    Player player;
    SaveData& save = *SaveData::instance;
    const auto kinds = [&save] { return std::ranges::count_if(save.mst_catList, [&save](const Mst_Cat& cat) { return save.CheckHaveCat(cat.id); }); };
    std::printf("level  day  stages  stars  cats  wishes  coins earned    left  planters  kitchens  ground  new in the shop  not bought  exp of wishes, meals, strokes\n");
    const auto print = [&](int level, int day) {
        // Counts everything with a price that appears at this level, whatever money it costs,
        // while the column of things not bought leaves out other money than coins.
        const auto goods = std::ranges::count_if(save.buildingList, [&](const Mst_Building& building) {
            return building.release_lv == level && building.money > 0;
        });
        std::printf("%5d %4d %7d %6d %5d %7d %13d %7d %9d %9d %7d %16d %11d %13d %6d %8d\n", level, day, int(save.data.stageStars.size()),
                    WorldManager::getStageStarsNumAll(), int(kinds()), player.wishes, player.earned, save.data.coinNum,
                    player.Count(Category::maker, kPlanter), player.Count(Category::maker, kKitchen), save.GetExtensionFloorCount(false), int(goods),
                    player.ToBuy(), player.exp[Player::Wish], player.exp[Player::Meal], player.exp[Player::Stroke]);
    };
    std::string diary, byWeek;
    int wishesBefore = 0;
    for (int day = 1, level = 1; day <= days; day++) {
        player.news.clear();
        for (const int hour : kVisits) {
            // Seconds since the first midnight: the visit at 13 on the second day begins at (24 +
            // 13) * 3600 = 133200.
            player.Visit((day - 1) * 24 * kHour + hour * kHour);
            Game::Step();                        // stores the visit
            // A visit that brings several levels prints a line for each of them, with the same
            // figures.
            while (level < player.Level()) {
                print(++level, day);
            }
        }
        if (day % 7 == 0) {
            // The exchange returns the old count and stores the new one: with 40 wishes after one
            // week and 95 after two, the second week shows 55. Days after the last full week
            // aren't shown, which is 5 of 180.
            byWeek += " " + std::to_string(player.wishes - std::exchange(wishesBefore, player.wishes));
        }
        if (day <= 7) {
            // The news are a set: each kind is named once a day, in alphabetical order and not as
            // it happened.
            diary += "day " + std::to_string(day) + ": " + (player.news.empty() ? "NOTHING NEW" : Join({player.news.begin(), player.news.end()}, ", ")) + "\n";
        }
    }
    // The state at the end, so the last level usually appears a second time, with later figures.
    print(player.Level(), days);
    const int floors = save.GetExtensionFloorCount(false);
    std::printf("\nwishes that came true, week by week:%s\n\n%s\nstill to be had after %d days: %d stars, %d stages of the star world, %d cats, %d gardens (the next one for %d), %d things in the shop\n",
                byWeek.c_str(), diary.c_str(), days, kAllStars * StageData::stageTotal() - WorldManager::getStageStarsNumAll(), StageData::stageTotal() - player.starWorld,
                int(save.mst_catList.size() - std::size_t(kinds())), kGardens - floors, ExtensionManager::GetPrice(floors), player.ToBuy());
    // The world goes before its folder does, so whatever it may still store while closing finds
    // its place.
    World::Clear();
    std::filesystem::remove_all(folder);
}
