// Files, preferences and databases: what the player keeps.
#include "Game.h"

#include "engine/Database.h"
#include "engine/Files.h"
#include "engine/Preferences.h"
#include "engine/Random.h"

#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <filesystem>

namespace fs = std::filesystem;
namespace {
struct Shelf {
    int id = -1;
    std::string name = "unnamed";
    float width = 1.5f;
    FIELDS(Shelf, id, name, width)
};
struct TallShelf : Shelf {
    std::int64_t Height = 0;
    FIELDS(TallShelf, Height)
};
}

TEST(Files, AreReplacedWholeOrNotAtAll) {
    const std::string path = TestFolder() + "/SS/猫.png";
    EXPECT_FALSE(Files::Read(path));
    ASSERT_TRUE(Files::Write(path, std::string("a\0b", 3)));
    EXPECT_EQ(Files::Read(path), std::string("a\0b", 3));

    // The place beside it can't be written: the old file stays.
    ExpectError("can't write");
    ASSERT_EQ(mkdir(Files::TemporaryName(path).c_str(), 0700), 0);
    EXPECT_FALSE(Files::Write(path, "new"));
    EXPECT_EQ(Files::Read(path), std::string("a\0b", 3));
    EXPECT_EQ(Files::TemporaryName(path).find(".png"), std::string::npos);

    EXPECT_TRUE(Files::DeleteFolder(Files::TemporaryName(path)));
    ASSERT_TRUE(Files::Write(TestFolder() + "/SS/b/c.txt", "c"));
    EXPECT_EQ(Files::List(TestFolder() + "/SS"), std::vector<std::string>{"猫.png"});
    EXPECT_TRUE(Files::Delete(path));
    EXPECT_TRUE(Files::Delete(path));
    EXPECT_TRUE(Files::DeleteFolder(TestFolder() + "/SS"));
    EXPECT_FALSE(Files::Exists(TestFolder() + "/SS/b/c.txt"));
}

// A killed game leaves no lock, nor does a program that it had started and that goes on.
TEST(Files, AreOneGamesAtATime) {
    PlayAndKill(0, [](const std::function<void()>& ready) {
        if (Files::TakePlayerFolder() && std::system("sleep 20 >/dev/null 2>&1 &") == 0) {
            ready();
            pause();
        }
    });
    EXPECT_TRUE(Files::TakePlayerFolder());
    const pid_t second = Fork();
    if (second == 0) {
        _exit(Files::TakePlayerFolder());
    }
    int got = -1;
    waitpid(second, &got, 0);
    EXPECT_EQ(got, 0);
}

// This test plays both parts: it carries itself elsewhere, with content beside it, and there it looks what the game reads.
TEST(Files, OfTheGameAreThoseBesideTheProgram) {
    const fs::path program = fs::read_symlink("/proc/self/exe"), beside = program.parent_path() / "content";
    if (fs::exists(beside)) {
        EXPECT_EQ(Files::contentFolder(), beside);
        return;
    }
    EXPECT_TRUE(Files::Exists(Files::contentFolder() + "/texts.csv"));
    const fs::path elsewhere = program.parent_path() / ("carried-" + std::to_string(getpid()));
    fs::create_directories(elsewhere / "content");
    fs::create_hard_link(program, elsewhere / "tests");
    setenv("CARRIED", (elsewhere / "tests").c_str(), 1);
    EXPECT_EQ(std::system("\"$CARRIED\" --here --gtest_filter=Files.OfTheGameAreThoseBesideTheProgram"), 0);
    fs::remove_all(elsewhere);
}

TEST(Preferences, KeepKindsApartAndOutliveTheProgram) {
    Preferences::SetInt("key\n\"猫\"", 5);
    Preferences::SetFloat("volume", 1);
    Preferences::SetFloat("half", 0.1f);
    Preferences::SetText("name", "ミケ");
    Preferences::SetText("gone", "x");
    Preferences::Delete("gone");
    ASSERT_TRUE(Preferences::Save());
    Preferences::SetInt("not saved", 1);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("key\n\"猫\""), 5);
    EXPECT_EQ(Preferences::GetFloat("volume"), 1);
    EXPECT_EQ(Preferences::GetFloat("half"), 0.1f);
    EXPECT_EQ(Preferences::GetText("name"), "ミケ");
    EXPECT_FALSE(Preferences::Has("gone"));
    EXPECT_FALSE(Preferences::Has("not saved"));
    EXPECT_EQ(Preferences::GetInt("volume", 9), 9);
    EXPECT_EQ(Preferences::GetText("gone", "none"), "none");
}

TEST(Preferences, OutliveAKill) {
    Preferences::SetInt("volume", 5);
    Steps(1);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("volume"), 5);

    // A disk that was full takes them once it has room.
    const std::string full = Files::TemporaryName(Files::dataFolder() + "/preferences.json");
    ASSERT_EQ(mkdir(full.c_str(), 0700), 0);
    ExpectError("can't write");
    Preferences::SetInt("volume", 6);
    Steps(60);
    ASSERT_TRUE(Files::DeleteFolder(full));
    Steps(600);
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("volume"), 6);
}

TEST(Preferences, ABrokenFileIsSetAside) {
    const std::string path = Files::dataFolder() + "/preferences.json";
    ASSERT_TRUE(Files::Write(path, "{\"ints\": {\"a\": 1"));
    ExpectError("can't be read");
    Preferences::Reload();
    EXPECT_EQ(Preferences::GetInt("a", 2), 2);
    EXPECT_TRUE(Files::Exists(path + ".broken"));
}

TEST(Database, RowsBecomeRecords) {
    Database database(Files::databaseFolder() + "/user.db");
    database.ExecuteScript("CREATE TABLE shelf (ID INTEGER, name TEXT, height INTEGER, spare TEXT)");
    database.Execute("INSERT INTO shelf VALUES (?, ?, ?, ?)", 1, "it's a 棚; --", 5'000'000'000, nullptr);
    database.Execute("INSERT INTO shelf VALUES (?, ?, ?, ?)", 2, nullptr, 0.5, std::optional<int>());

    auto all = database.Query<TallShelf>("SELECT * FROM shelf ORDER BY id");
    ASSERT_EQ(all.size(), 2u);
    EXPECT_EQ(all[0].id, 1);
    EXPECT_EQ(all[0].name, "it's a 棚; --");
    EXPECT_EQ(all[0].Height, 5'000'000'000);
    EXPECT_EQ(all[0].width, 1.5f);
    EXPECT_EQ(all[1].name, "unnamed");

    EXPECT_EQ(database.First<Shelf>("SELECT height AS id FROM shelf WHERE ID = ?", "2")->id, 0);
    EXPECT_FALSE(database.First<Shelf>("SELECT * FROM shelf WHERE id = ?", 3));
    EXPECT_EQ(database.Value<int>("SELECT COUNT(*) FROM shelf"), 2);
    EXPECT_EQ(database.Value<std::string>("SELECT name FROM shelf WHERE id = 2"), std::nullopt);
    EXPECT_THROW(database.Execute("DELETE FROM shelf WHERE id = ?"), DatabaseError);
    EXPECT_THROW(database.Query<Shelf>("SELECT * FROM cupboard"), DatabaseError);
}

TEST(Database, WhatBelongsTogetherIsKeptTogether) {
    Database database(Files::databaseFolder() + "/user.db");
    database.ExecuteScript("CREATE TABLE coin (n INTEGER UNIQUE)");
    auto count = [&] { return database.Value<int>("SELECT COUNT(*) FROM coin").value(); };
    auto add = [&](std::vector<int> numbers) {
        Database::Transaction together(database);
        for (int number : numbers) {
            database.Execute("INSERT INTO coin VALUES (?)", number);
        }
        together.Commit();
    };
    EXPECT_THROW(add({1, 2, 1}), DatabaseError);
    EXPECT_EQ(count(), 0);
    {
        Database::Transaction outer(database);
        add({1, 2});
        EXPECT_THROW(add({3, 2}), DatabaseError);      // only the inner one is undone
        add({4});
        outer.Commit();
    }
    EXPECT_EQ(count(), 3);
    {
        Database::Transaction outer(database);
        add({5});
    }
    EXPECT_EQ(count(), 3);
    database.Close();
    EXPECT_EQ(count(), 3);
}

TEST(Database, ADiskThatIsFullUndoesAllOfIt) {
    Database database(Files::databaseFolder() + "/user.db");
    database.ExecuteScript("CREATE TABLE paper (text TEXT); PRAGMA max_page_count = 20");
    {
        Database::Transaction together(database);
        database.Execute("INSERT INTO paper VALUES ('first')");
        EXPECT_THROW(database.Execute("INSERT INTO paper VALUES (?)", std::string(1'000'000, 'x')), DatabaseError);
        // Whoever catches that error and goes on must not keep the rest alone.
        try {
            database.Execute("INSERT INTO paper VALUES ('last')");
            together.Commit();
        } catch (const DatabaseError&) {
        }
    }
    const int kept = database.Value<int>("SELECT COUNT(*) FROM paper").value();
    EXPECT_TRUE(kept == 0 || kept == 2) << kept;
}

TEST(Database, IsNeverOverwrittenWhenItCantBeOpened) {
    const std::string path = Files::databaseFolder() + "/master.db", shipped = TestFolder() + "/shipped.db";
    {
        Database source(shipped);
        source.ExecuteScript("CREATE TABLE cat (id INTEGER); INSERT INTO cat VALUES (7), (8), (9)");
    }
    Database database(path, shipped);
    EXPECT_FALSE(database.Exists());
    EXPECT_EQ(database.Value<int>("SELECT COUNT(*) FROM cat"), 3);

    Random::Seed(3);
    const char* const kShuffled = "SELECT group_concat(id) FROM (SELECT id FROM cat ORDER BY RANDOM())";
    auto order = database.Value<std::string>(kShuffled);
    Random::Seed(3);
    EXPECT_EQ(database.Value<std::string>(kShuffled), order);

    database.Execute("DELETE FROM cat");
    ASSERT_TRUE(database.Replace(*Files::Read(shipped)));
    EXPECT_EQ(database.Value<int>("SELECT COUNT(*) FROM cat"), 3);

    database.Close();
    ASSERT_TRUE(Files::Write(path, std::string(5000, 'x')));
    EXPECT_THROW(database.Value<int>("SELECT COUNT(*) FROM cat"), DatabaseError);
    EXPECT_EQ(Files::Read(path), std::string(5000, 'x'));
}
