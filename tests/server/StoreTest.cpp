#include "Store.h"

#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/testing/GameTest.h"
#include "engine/text/Format.h"
#include "engine/text/Parse.h"

#include <sqlite3.h>

#include <future>

namespace {

struct StoreTest : GameTest {};

TEST_F(StoreTest, KeepsAllOfAChangeOrNothing) {
    const Text file = Folders::Temporary() + "/players.db", odd = "'; DROP TABLE records; --";
    {
        Store store(file);
        store.PutText("ann", "note", odd, odd);
        EXPECT_THROW(store.Change([&] {
            store.RemoveAll("ann", "note");
            throw Error(ErrorKind::State, "refused");
        }),
                     Error);
    }
    const Store store(file);
    EXPECT_EQ(store.GetText("ann", "note", odd), odd);
    EXPECT_TRUE(store.GetText("ann", "note", "other").IsAbsent());
}

TEST_F(StoreTest, BeginsAnewBesideADamagedFile) {
    const Text file = Folders::Temporary() + "/players.db";
    for (const char* aside : {"/players.db.damaged", "/players.db.damaged2"}) {
        Files::Write(file, std::string(5000, 'x'));
        {
            Store store(file);
            store.PutText("ann", "note", "", "new");
        }
        EXPECT_EQ(Store(file).GetText("ann", "note", ""), "new");
        EXPECT_EQ(Files::Read(Folders::Temporary() + aside).Count(), 5000);
    }
    EXPECT_THROW(Store(Folders::Temporary() + "/none/players.db"), Error);
}

// A second game starts a second server, until it notices the first one.
TEST_F(StoreTest, TwoServersTakeTurns) {
    const Text path = Folders::Temporary() + "/players.db";
    constexpr int32_t Times = 200;
    const auto count = [&path] {
        Store store(path);
        for (int i = 0; i < Times; ++i)
            store.Change([&] {
                const int32_t before = ParseOr(store.GetText("", "count", "").View(), 0);
                store.PutText("", "count", "", ToText(before + 1));
            });
    };
    auto other = std::async(std::launch::async, count);
    EXPECT_NO_THROW(count());
    EXPECT_NO_THROW(other.get());
    EXPECT_EQ(Store(path).GetText("", "count", ""), ToText(2 * Times));
}

// Earlier versions kept their latest changes in a second file.
TEST_F(StoreTest, OpensBesideAServerOfAnEarlierVersion) {
    const Text path = Folders::Temporary() + "/players.db", second = path + "-wal";
    Store(path).PutText("ann", "note", "", "old");
    sqlite3* earlier = nullptr;
    sqlite3_open(path.Str().c_str(), &earlier);
    EXPECT_EQ(sqlite3_exec(earlier, "PRAGMA journal_mode = WAL; UPDATE records SET json = 'newer'", {}, {}, {}),
              SQLITE_OK);
    {
        Store store(path);
        EXPECT_EQ(store.GetText("ann", "note", ""), "newer");
        EXPECT_TRUE(Files::Exists(second));
        store.PutText("ann", "note", "", "newest");
        sqlite3_close(earlier);
    }
    const Store store(path);
    EXPECT_EQ(store.GetText("ann", "note", ""), "newest");
    EXPECT_FALSE(Files::Exists(second));
}

// The server was killed. Then the player has copied the file here from another computer.
TEST_F(StoreTest, ReadsANewerCopyAfterACrash) {
    const Text here = Folders::Temporary() + "/here", there = Folders::Temporary() + "/there";
    for (const Text& folder : {here, there}) Files::MakeFolder(folder);
    Store killed(here + "/players.db");
    killed.PutText("ann", "note", "", "old");
    for (const Text& file : Files::FindFiles(here)) Files::Copy(file, Files::Join(there, Files::NameOf(file)));
    const Text newer = Folders::Temporary() + "/players.db";
    Store(newer).PutText("ann", "note", "", "new");
    Files::Copy(newer, there + "/players.db");
    EXPECT_EQ(Store(there + "/players.db").GetText("ann", "note", ""), "new");
}

} // namespace
