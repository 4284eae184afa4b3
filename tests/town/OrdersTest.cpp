// The wishes of the cats: what they ask for, what fulfils them, and what they pay.
#include "room/Home.h"

#include "Trials.h"
#include "app/MessageWindow.h"
#include "app/UINotice.h"
#include "data/SaveData.h"
#include "engine/Button.h"
#include "engine/Label.h"
#include "engine/WorldSprite.h"
#include "play/StageModeManager.h"
#include "room/AnimalSelectWindow.h"
#include "room/CageManager.h"
#include "stage/StageData.h"
#include "town/FurnitureManager.h"
#include "town/OrderItem.h"
#include "town/OrderManager.h"

#include <set>

using Orders::Kind;

// Draw is random, so each level gets ten thousand wishes, and the rules are checked on each line
// of each of them.
TEST(Orders, AskOfEachLevelOnlyWhatCanBeHad) {
    LoadScene("Start");
    SaveData& player = *SaveData::instance;
    for (const Mst_User_Level& level : player.userLevelList) {
        SCOPED_TRACE(level.id);
        // Set first: both Choices::Now and GetLevel go by the player's present total.
        player.data.trainingExp = level.exp;
        const Orders::Choices choices = Orders::Choices::Now();
        const HomeLevel now = player.GetLevel();
        int diamonds = 0;
        for (int i = 0; i < 10'000; i++) {
            const Orders::Group wish = Orders::Draw(choices, now, 1);
            ASSERT_TRUE(wish.size() >= 1 && wish.size() <= 3);
            // A wish has one to three lines and opens with something to care for.
            ASSERT_EQ(wish.front().kind, int(Kind::Care));
            std::set<std::pair<int, int>> asked;
            for (const OrderRow& line : wish) {
                // The insertion fails if the pair is already in the set, so no wish asks twice for
                // the same target in the same way.
                ASSERT_TRUE(asked.insert({line.kind, line.target}).second);
                ASSERT_GT(line.needed, 0);
                ASSERT_GE(line.exp, 0);
                if (line.kind == int(Kind::Cooking)) {
                    // The line names the dish, not the recipe, so the recipe is found by its
                    // item_id. Recipe ids count from 1 and recipeList from 0: recipe 4 is at index
                    // 3, where 0 means that the player doesn't have it.
                    const auto recipe = std::ranges::find(player.mstRecipeList, line.target, &Mst_Recipe::item_id);
                    ASSERT_NE(player.recipeList.at(std::size_t(recipe->id) - 1), 0);
                }
                if (line.kind == int(Kind::Plant) || line.kind == int(Kind::Cooking)) {
                    const Mst_Item& item = *player.GetMstItem(line.target);
                    // A plant or dish is of no use as a wish without the thing that makes it. The
                    // maker is looked up by the item's type, with 2 for plants and 1 for dishes,
                    // and its release_lv must not lie above the level.
                    const Mst_Building* maker = player.GetMstBuilding(int(SaveData::BuildingCategory::maker), line.kind == int(Kind::Plant) ? 2 : 1, item.type);
                    ASSERT_TRUE(maker && maker->release_lv <= level.id);
                }
            }
            // The diamonds of a whole wish stand on its first line.
            diamonds += wish.front().diamond;
        }
        // Fewer than 5,000 in 10,000 draws is less than half a diamond a wish on average.
        EXPECT_LT(diamonds, 5'000);              // they stay something special
    }
}

// Each report meets the same five lines, freshly inserted with a need of 3, and the progress of
// all five is compared, so a line that moves without reason is noticed as well.
TEST(Orders, AdvanceByWhatTheyAskFor) {
    Home home(2);
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    const auto wish = [&](int group, int index, Kind kind, int target, int catNo) {
        rows.Insert(OrderRow{.group = group, .index = index, .catNo = catNo, .kind = int(kind), .target = target, .needed = 3});
    };
    const int cats[] = {Orders::Cats().at(0).id, Orders::Cats().at(1).id};
    // No cat of the home has this number. Its line asks for item 7 like two others, yet stays at 0
    // when item 7 is reported.
    constexpr int away = 900;
    const struct {
        Orders::Report report;
        std::vector<int> progress;               // of the five lines below
    } cases[] = {
        {{.kind = Kind::Care, .itemId = 2, .catNo = cats[0]}, {1, 0, 0, 0, 0}},
        {{.kind = Kind::Care, .itemId = 2, .catNo = cats[1]}, {0, 0, 0, 0, 0}},          // another cat
        {{.kind = Kind::Plant, .itemId = 7, .number = 2}, {0, 2, 2, 0, 0}},              // both cats wish for it
        {{.kind = Kind::Plant, .itemId = 8}, {0, 0, 0, 0, 0}},
        {{.kind = Kind::Puzzle, .number = 10}, {0, 0, 0, 3, 0}},                         // no more than it needs
        {{.kind = Kind::Plant, .itemId = 7, .number = 0, .completeAtOnce = true, .group = 2}, {0, 0, 3, 0, 0}},
    };
    for (const auto& [report, progress] : cases) {
        // Clears the progress of the case before; the same five keys are inserted again below.
        rows.DeleteUserItem(ORMAccess::CategoryType::Order);
        wish(1, 0, Kind::Care, 2, cats[0]);
        wish(1, 1, Kind::Plant, 7, cats[0]);
        wish(2, 0, Kind::Plant, 7, cats[1]);
        wish(2, 1, Kind::Puzzle, -1, cats[1]);
        wish(3, 0, Kind::Plant, 7, away);
        Orders::Advance(report);
        std::vector<int> after;
        std::vector<OrderRow> lines = rows.List<OrderRow>();
        // Sorted by group and index, so that the comparison doesn't rest on the order in which
        // List returns the rows.
        std::ranges::sort(lines, {}, [](const OrderRow& line) { return std::pair(line.group, line.index); });
        for (const OrderRow& line : lines) {
            after.push_back(line.progress);
        }
        EXPECT_EQ(after, progress) << ToText(report.kind) << report.itemId;
    }
}

TEST(Orders, PayOnceAndTheNextOneWalksIn) {
    Home home;
    SaveData& player = *SaveData::instance;
    Tap("Footer/Tiles/Wishes");
    Steps(40);
    // A copy, so the wish can still be handed to Receive and RewardOf after it was paid.
    const Orders::Group first = Orders::Open().at(0);
    for (const OrderRow& line : first) {
        // Number 0 with completeAtOnce fills the line whatever it needs, and the group keeps other
        // wishes out of it.
        OrderManager::OrderAddProgress(Kind(line.kind), line.target, 0, true, -1, line.group);
    }
    // The notice counts wishes, not lines: one, however many lines were filled.
    EXPECT_EQ(UINotice::GetNotice(UINoticeType::Order), 1);
    const int coins = player.data.coinNum, exp = player.data.trainingExp;
    // The board was opened before the wish came true. Init brings its notes up to date, so that
    // Collect can be tapped.
    Get<OrderManager>("/Wishes").Init();
    Tap("Wishes/Board/Frame/Content/Notes/1/Taken/Collect");
    // The tap has paid already. A second Receive refuses, and the sums below hold exactly one
    // reward.
    EXPECT_FALSE(Orders::Receive(first));
    Steps(40);
    const Orders::Reward reward = Orders::RewardOf(first);
    EXPECT_EQ(player.data.coinNum, coins + reward.coins);
    EXPECT_EQ(player.data.trainingExp, exp + reward.exp);
    const std::string note = "Wishes/Board/Frame/Content/Notes/1/Taken/";
    // Where the cat rests on its note, to compare with after the animation was cut short.
    const Vec3 place = Find(note + "Cat").localPosition();
    Tap("Wishes/Granted/Frame/Content/Ok");
    Steps(70);                                   // the cat is on its way out
    EXPECT_NE(Find(note + "Cat").localPosition(), place);
    // Closed while the cat is still moving. The next opening must put it back in its place and
    // take the stamp away, or the new wish would show the end of the old one.
    Get<OrderManager>("/Wishes").Close();
    Steps(40);
    Tap("Footer/Tiles/Wishes");
    Steps(40);
    EXPECT_EQ(Find(note + "Cat").localPosition(), place);
    EXPECT_FALSE(Find(note + "Stamp").active());
    ASSERT_EQ(Orders::Open().size(), 1u);
    // The paid wish has left the open ones, and its successor carries the next group number.
    EXPECT_EQ(Orders::Open().at(0).front().group, first.front().group + 1);
    // The new wish isn't fulfilled yet, so there is nothing to announce.
    EXPECT_EQ(UINotice::GetNotice(UINoticeType::Order), 0);
}

// After half a year: thousands came true, and only the latest are still remembered and sent to the server.
TEST(Orders, ThatCameTrueDontPileUp) {
    LoadScene("Start");
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    const int cat = Orders::Cats().at(0).id;
    std::vector<Tbl_User_Item> past;
    // A receipt marks a wish as paid. Here it equals the group, so the highest receipt is 1000.
    for (int group = 1; group <= 1000; group++) {
        past.push_back(ToUserItem(OrderRow{.group = group, .receipt = group, .catNo = cat, .kind = int(Kind::Care), .needed = 1, .progress = 1}));
    }
    rows.InsertNewOrder(past);
    // Fulfilled, with progress equal to needed, but without a receipt: the one wish that Receive
    // can still pay.
    const Orders::Group wish{{.group = 1001, .reward = "1000_5", .catNo = cat, .kind = int(Kind::Care), .needed = 1, .progress = 1}};
    rows.Insert(wish.front());
    EXPECT_TRUE(Orders::Receive(wish));
    const auto kept = rows.List<OrderRow>();
    // Paying also tidies up: of 1001 rows the latest 100 remain.
    EXPECT_EQ(kept.size(), 100u);
    // The new receipt goes on from the highest one, 1000.
    EXPECT_EQ(kept.back().receipt, 1001);
    // Numbering continues after 1001 although most rows are gone, so the latest must be among
    // those that are kept.
    EXPECT_EQ(Orders::Create().front().group, 1002);
}

TEST(Orders, HaveARowForEachKind) {
    for (const EnumName& kind : EnumNames<Kind>()) {
        // A kind that was added without its row, or a row out of order, would give back a
        // different kind here.
        EXPECT_EQ(int(Orders::NatureOf(Kind(kind.value)).kind), kind.value) << kind.name;
    }
}

// A board that is opened shows the wish that has come true, and after it was paid what the same cat wishes for next.
TEST(Orders, ShowThemselvesOnTheBoard) {
    Home home;
    Trials::WatchWindows();                      // none of them is a surprise
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    const int cat = Orders::Cats().at(0).id;
    // Inserted as already fulfilled, so the board has something to collect the moment it opens.
    rows.Insert(OrderRow{.group = 1, .reward = "1000_5", .catNo = cat, .kind = int(Kind::Care), .target = 1, .needed = 1, .progress = 1});
    Tap("Footer/Tiles/Wishes");
    Steps(60);
    // No note was tapped: the board has opened the window of the fulfilled wish by itself.
    Tap("Wishes/Wish/Frame/Content/Collect");
    Steps(60);
    EXPECT_FALSE(Find("Wishes/Wish/Frame").active());
    Tap("Wishes/Granted/Frame/Content/Ok");
    // The next wish opens by itself too, once the cat has come back with it.
    WaitUntil([] { return Find("Wishes/Wish/Frame").active(); }, "the next wish");
    Steps(1);
    EXPECT_EQ(Orders::Open().at(0).front().group, 2);
    // The cat has grown back to more than half its size, so it can be seen on the note again.
    EXPECT_GT(Find("Wishes/Board/Frame/Content/Notes/1/Taken/Cat").localScale().x, 0.5f);
    EXPECT_TRUE(Get<Button>("Wishes/Board/Frame/Content/Notes/1").usable());
    EXPECT_FALSE(Get<Button>("Wishes/Board/Frame/Content/Notes/6").usable());        // it is free
}

// While one cat comes back with its next wish, the other's note still hangs there to be stamped.
TEST(Orders, AreStampedThoughTheNextOneIsCollectedAtOnce) {
    Home home(2);
    for (int group = 1; group <= 2; group++) {
        SaveData::instance->oRMAccess->Insert(OrderRow{.group = group, .reward = "1000_5", .catNo = Orders::Cats().at(std::size_t(group - 1)).id, .kind = int(Kind::Care),
                                                       .target = 1, .needed = 1, .progress = 1});
    }
    const std::string notes = "Wishes/Board/Frame/Content/Notes/";
    // Asks the note anew on each call, because the wish it holds is replaced while the test runs.
    const auto group = [&](const char* note) { return Get<OrderItem>(notes + note).wish().front().group; };
    Tap("Footer/Tiles/Wishes");
    Steps(60);
    Tap("Wishes/Wish/Frame/Content/Collect");
    Steps(40);
    Tap("Wishes/Granted/Frame/Content/Ok");
    Steps(30);
    // The second wish is collected on the board itself while the first cat is still on its way.
    Tap(notes + "2/Taken/Collect");
    // Groups 1 and 2 are taken, so a number above 2 can only be a new wish.
    WaitUntil([&] { return group("1") > 2; }, "the first cat's next wish");
    // Renewing the first note must leave the second alone, or its stamp would fall on a wish that
    // nobody has fulfilled.
    EXPECT_EQ(group("2"), 2);
    Steps(60);
    Tap("Wishes/Granted/Frame/Content/Ok");
    Steps(30);
    EXPECT_TRUE(Find(notes + "2/Taken/Stamp").active());
    EXPECT_EQ(group("2"), 2);
    WaitUntil([&] { return group("2") > 2; }, "the second cat's next wish");
    // After both changes each note still belongs to the cat it had before.
    EXPECT_EQ(Get<OrderItem>(notes + "1").wish().front().catNo, Orders::Cats().at(0).id);
    EXPECT_EQ(Get<OrderItem>(notes + "2").wish().front().catNo, Orders::Cats().at(1).id);
}

// More cats than notes: one was away while the board was looked at, and is back when its wish comes true.
TEST(Orders, ThatHaveComeTrueAreOnTheBoardHoweverManyThereAre) {
    Home home(7);
    auto& room = Get<CageManager>("Room");
    auto& board = Get<OrderManager>("/Wishes");
    board.Open();
    const Orders::Group wish = Orders::Open().front();
    // The same call stands before and after a look at the board: the cat is gone for that look,
    // and home again when its wish is fulfilled.
    room.ChangeCatAtlas(wish.front().catNo, 0, 1);
    board.Open();
    room.ChangeCatAtlas(wish.front().catNo, 0, 1);
    for (const OrderRow& line : wish) {
        OrderManager::OrderAddProgress(Kind(line.kind), line.target, 0, true, -1, line.group);
    }
    ASSERT_EQ(UINotice::GetNotice(UINoticeType::Order), 1);
    board.Open();
    // A fulfilled wish takes the first note, even if it had none the last time the board was
    // opened.
    EXPECT_TRUE(Orders::IsDone(board.orderItemList.front()->wish()));

    const std::vector<Orders::Group> wishes = Orders::Open();
    // Without more wishes than notes, the loop below would not show that a wish without a note
    // gets one.
    ASSERT_GT(wishes.size(), board.orderItemList.size());
    for (const Orders::Group& one : wishes) {                    // and each leads to its note
        board.OpenAt(one.front().group);
        // Exactly one: the wish has been given a note, and no second note repeats it.
        EXPECT_EQ(std::ranges::count(board.orderItemList, one.front().group, [](const auto& note) { return note->group(); }), 1);
        EXPECT_NE(Show("Wish/Frame/Ribbon/Title", "text").find(Orders::NameOf(one.front())), std::string::npos);
    }
}

TEST(Orders, ThatBringFullLoveLetItBeCelebrated) {
    Home home;
    const int cat = Orders::Cats().at(0).id;
    // One point short of full, so the single point of love from the wish below completes it.
    CatManager::AddLove(cat, 0, CatManager::fullLove - 1);
    EXPECT_EQ(SaveData::instance->data.loveMaxAnimalNo, 0);
    SaveData::instance->oRMAccess->Insert(OrderRow{.group = 1, .reward = "1000_5", .catNo = cat, .kind = int(Kind::Care), .target = 1, .needed = 1, .progress = 1, .love = 1});
    ASSERT_TRUE(Orders::Receive(Orders::Open().front()));
    EXPECT_EQ(CatManager::LoveMaxNum, 1);
    // A name that can be searched for in the label.
    SaveData::instance->oRMAccess->UpdateName(ORMAccess::CategoryType::Cat, cat, 0, "Mocha");
    World::Clear();                              // killed before the player has looked
    // The first start celebrates and the second doesn't. The world is cleared in between, so that
    // it was told must have been stored.
    for (const bool told : {false, true}) {
        LoadScene("Start");
        LoadScene("Cage");
        auto& cats = Get<AnimalSelectWindow>("Life/Cats");
        cats.Open();
        EXPECT_EQ(cats.loveMaxWindow->openFlag(), !told);
        EXPECT_EQ(cats.loveMaxLabel->text().find("Mocha") != std::string::npos, !told);
        Steps(40);
        World::Clear();
    }
}

// Two made-up levels lie 1000 apart, so the result reads in thousandths of that step: 89 at level
// 1 is 8.9 percent, and at level 63 nothing is left.
TEST(Orders, BringLessOfALevelTheHigherItIs) {
    LoadScene("Start");
    Mst_User_Level now = SaveData::instance->userLevelList.front(), next = now;
    next.exp = now.exp + 1000;
    for (const auto& [level, exp] : {std::pair(1, 89), {6, 82}, {7, 80}, {63, 0}}) {
        // Only the id changes. Both totals stay, so the difference comes from the level's number
        // alone.
        now.id = level;
        EXPECT_EQ(Orders::Draw({.cares = {1}}, {&now, &next}, 1).front().exp, exp) << level;
    }
}

// "Go" shows the thing that does it, the box that holds it, or the shop that sells it.
TEST(Orders, LeadToWhereTheyAreFulfilled) {
    Home home;
    ORMAccess& rows = *SaveData::instance->oRMAccess;
    // The care is named by what the thing does, the row in the box by the building; for the bath
    // both happen to be 6.
    constexpr int scratchingPost = 5, bath = 6, bathInTheBox = 6;
    // Owned but not standing in the room: Get is also the state of a thing that was put into its
    // box.
    rows.Insert(PlacedRow{.category = ORMAccess::CategoryType::Building, .id = bathInTheBox, .use = UserItemUse::Get});
    const int cat = Orders::Cats().at(0).id;
    rows.Insert(OrderRow{.group = 1, .index = 0, .reward = "1000_5", .catNo = cat, .kind = int(Kind::Care), .target = scratchingPost, .needed = 1});
    rows.Insert(OrderRow{.group = 1, .index = 1, .reward = "1000_5", .catNo = cat, .kind = int(Kind::Care), .target = bath, .needed = 1});
    rows.Insert(OrderRow{.group = 1, .index = 2, .reward = "1000_5", .catNo = cat, .kind = int(Kind::Funiture), .target = -1, .needed = 1});
    const std::pair<const char*, const char*> leads[] = {{"1", "Shop/Frame"}, {"2", "Things/Frame"}, {"3", "Shop/Frame"}};
    for (const auto& [line, window] : leads) {
        // Go closes the board, so each round starts from the footer again.
        Tap("Footer/Tiles/Wishes");
        Steps(40);
        Tap("Wishes/Board/Frame/Content/Notes/1");
        Steps(40);
        Tap(std::string("Wishes/Wish/Frame/Content/") + line + "/Go");
        Steps(60);
        EXPECT_TRUE(Find(window).activeInHierarchy()) << line;
        EXPECT_FALSE(Find("Wishes/Board/Frame").active());
        Tap(std::string(window) + "/Close");
        Steps(60);
    }
}

// Both cats wish for a meal at the bowl. Whose wish it was eats; while it is busy nobody else takes its place unasked.
TEST(Orders, LeadToCareForTheCatThatWishes) {
    Home home{2};
    SaveData& save = *SaveData::instance;
    constexpr int bowl = 3, bed = 1;
    const std::vector<CatRow> cats = Orders::Cats();
    // Group 1 belongs to the first cat and group 2 to the second, both for the bowl.
    for (int group = 1; group <= 2; group++) {
        save.oRMAccess->Insert(OrderRow{.group = group, .reward = "1000_5", .catNo = cats[std::size_t(group - 1)].id, .kind = int(Kind::Care), .target = bowl, .needed = 1});
    }
    const auto go = [](int note) {
        Tap("Footer/Tiles/Wishes");
        Steps(40);
        Tap("Wishes/Board/Frame/Content/Notes/" + std::to_string(note));
        Steps(40);
        Tap("Wishes/Wish/Frame/Content/1/Go");
        Steps(60);
    };
    FurnitureManager &dish = Get<FurnitureManager>("Room/building3_0"), &bedding = Get<FurnitureManager>("Room/building1_0");
    ASSERT_EQ(dish.mstBuilding->type, bowl);
    ASSERT_EQ(bedding.mstBuilding->type, bed);
    // The second cat is busy in bed, so the way to the bowl opens the care bar, but Start can't be
    // used. The first cat, which wishes for the same, isn't put in its place.
    bedding.StartCare(cats[1].id, 0);
    go(2);
    EXPECT_FALSE(Get<Button>("Care/Bar/Start").usable());
    Tap("Care/Bar/Close");
    Steps(60);
    // Ends the stay in bed at once, and the tap concludes it, so the cat is free for the second
    // try.
    bedding.SuccessShortening();
    bedding.FurnitureTap();
    Steps(60);
    go(2);
    Tap("Care/Bar/Start");
    // The number of the cat that is being cared for: the one whose note was tapped, not the first
    // in the list.
    EXPECT_EQ(dish.buildingItem->createNo, cats[1].id);
    Steps(60);
    dish.SuccessShortening();
    dish.FurnitureTap();
    // The fulfilled wish now comes first, so group 2 stands before group 1.
    EXPECT_TRUE(Orders::IsDone(Orders::Open().front()));
    EXPECT_EQ(Orders::Open().front().front().catNo, cats[1].id);
}

// The event's map has few stages, and is still the last one that was shown.
TEST(Orders, ForNewStagesAreOpenAsLongAsTheMainMapHasSome) {
    Home home;
    StageData::Load();
    // One stage is left without a star, so a wish for a new stage can still be fulfilled.
    Trials::Stars(StageData::stageTotal() - 1, 1);
    const OrderRow wish{.group = 1, .reward = "1000_5", .catNo = Orders::Cats().at(0).id, .kind = int(Kind::Puzzle), .target = -1, .needed = 1};
    SaveData::instance->oRMAccess->Insert(wish);
    for (const PlayKind map : {PlayKind::EventMap, PlayKind::StarWorld, PlayKind::Map}) {
        StageModeManager::SetKind(map);
        Get<OrderManager>("/Wishes").Open();
        // Opening the board must not fill in the wish, whichever map was shown last.
        EXPECT_EQ(Orders::Open().at(0).front().progress, 0) << ToText(map);
        EXPECT_TRUE(Orders::Choices::Now().stages);
    }
    // Now no new stage is left. The wish could never be fulfilled by playing, so opening the board
    // completes it.
    Trials::Stars(StageData::stageTotal(), 1);
    StageModeManager::SetKind(PlayKind::EventMap);
    Get<OrderManager>("/Wishes").Open();
    EXPECT_TRUE(Orders::IsDone(Orders::Open().at(0)));
}

TEST(Orders, TellAKittenFromItsMother) {
    LoadScene("Start");
    // Mother and kitten have the same id, so a name looked up by id alone would be the same for
    // both.
    const CatRow mother = Orders::Cats().at(0), kitten{.id = mother.id, .identityNo = 1, .room = mother.room, .form = 2};
    SaveData::instance->oRMAccess->Insert(kitten);
    EXPECT_NE(Orders::NameOf({.catNo = mother.id}), Orders::NameOf({.catNo = mother.id, .catIdentityNo = 1}));
}

TEST(Orders, ACatSaysWhatItWishesForAndLeadsToItsNote) {
    Home home;
    // Init sees to it that there is a wish without opening the board, which would cover the room.
    Get<OrderManager>("/Wishes").Init();
    const PictureRef wish = Orders::PictureOf(Orders::Open().front().front());
    WaitUntilShown("Room/Wishing/Bubble");
    EXPECT_EQ(Get<WorldSprite>("Room/Wishing/Bubble/Thing").picture(), wish);
    Steps(20);
    Tap("Room/Wishing/Bubble");
    Steps(40);
    // The tap leads to the window of the wish, and the bubble has done its work and goes.
    EXPECT_TRUE(Get<OrderManager>("/Wishes").animalOrderWindow->openFlag());
    EXPECT_FALSE(Find("Room/Wishing/Bubble").active());
}
