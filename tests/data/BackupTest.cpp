// What the server keeps of the record, slot by slot, and what SaveData reports itself.
#include "Game.h"

#include "data/SaveData.h"
#include "engine/Text.h"
#include "net/URL.h"
#include "server/Server.h"

#include <set>

using Velmora::Scenic::WWW::Json::URL;

TEST(Backup, HasItsValuesInTheirSlots) {
    LoadScene("Start");
    SaveData& save = *SaveData::instance;
    const auto slots = Split(save.JoinUserItems(), "_");
    std::set<int> places;                            // each once and without a gap, or a restore would read others' values
    for (const RecordField& field : RecordFields()) {
        // A negative backup marks a field without a slot. For the others insert().second turns
        // false as soon as a second field claims a slot that is taken.
        EXPECT_TRUE(field.backup < 0 || places.insert(field.backup).second) << field.name;
    }
    const int total = int(slots.size());
    ASSERT_EQ(std::pair(*places.begin(), *places.rbegin()), std::pair(0, total - 1));
    const struct { std::size_t slot; const char* newPlayer; } cases[] = {
        {4, "22"}, {8, "35"}, {43, "1"}, {46, "1"}, {47, "1"}, {53, "1500"}};
    for (const auto& [slot, newPlayer] : cases) {
        EXPECT_EQ(slots[slot], newPlayer) << slot;
    }
    save.SetUserItems(45, 0);
    save.SetUserItems(47, 7);
    save.SetUserItems(15, 60);
    // The last slot is total - 1, so this number lies just behind the end and must do no harm.
    save.SetUserItems(total, 1);                      // of a newer game
    EXPECT_TRUE(save.data.notificationFlag && save.data.pushNotificationFlag);
    EXPECT_EQ(save.data.playTime, 60);
}

// Whoever writes the new home may save, as reading it does.
TEST(Backup, ANewHomeIsNotMixedWithTheOld) {
    LoadScene("Start");
    SaveData& save = *SaveData::instance;
    save.GetDressItem(DressType::head, 2);
    save.AddItemCityFromItemId(3, 9, true);
    // The old hat and plant are still counted in memory when the callback empties their texts. The
    // Save inside it must not pack those old counts over the new, empty texts.
    EXPECT_TRUE(save.Rebuild([&save] {
        save.data.headDress = save.data.cityPlant = "";
        save.data.coinNum = 77;
        save.Save();
    }));
    EXPECT_EQ(save.GetDress(DressType::head, 2), 0);
    EXPECT_EQ(save.GetItemCityNumFromItemId(3), 0);
    // The getters above answer from memory; loading again shows that the file holds the new home
    // as well.
    World::Clear();
    LoadScene("Start");
    EXPECT_EQ(SaveData::instance->GetDress(DressType::head, 2), 0);
    EXPECT_EQ(SaveData::instance->data.coinNum, 77);
}

TEST(Backup, ALiftedPlayLockIsReported) {
    Server server;
    URL::hosts(server.address());
    LoadScene("Start");
    SaveData& save = *SaveData::instance;
    for (int next : {60, 75, 90}) {
        save.AddPlayLockStage(SaveData::PlayUnlockType::Stroke);
        EXPECT_EQ(save.data.playLockStage, next);
    }
    Steps(1);
    const auto sent = server.requests("/history/insertUserAction");
    ASSERT_EQ(sent.size(), 3u);
    std::string old, strokes;
    for (const auto& request : sent) {
        // The three requests may arrive in any order, so the greatest value is taken. They name
        // the lock before it was raised: the last step goes from 75 to 90 and reports 75.
        // Comparing as text is enough while the numbers have equally many digits.
        old = std::max(old, request["action_state01"]);
        strokes = std::max(strokes, request["action_state03"]);
        EXPECT_EQ(request["action_state02"], "6");
    }
    EXPECT_EQ(old + " " + strokes, "75 3");
}

TEST(Backup, NoticesAreDeclinedFiveTimes) {
    for (int times = 1; times <= 5; times++) {
        // Asked before it is counted: the first five questions still get false, and the sixth,
        // after the loop, gets true. Another id, 1, is not affected.
        EXPECT_FALSE(SaveData::GetDialogNoIdList(12));
        SaveData::SaveDialogNoIdList(12);
    }
    EXPECT_TRUE(SaveData::GetDialogNoIdList(12));
    EXPECT_FALSE(SaveData::GetDialogNoIdList(1));
    EXPECT_EQ(SaveData::TimeConvertToString(3725), "01:02:05");
}
