#include "Store.h"

#include "engine/files/Folders.h"
#include "engine/testing/GameTest.h"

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

} // namespace
