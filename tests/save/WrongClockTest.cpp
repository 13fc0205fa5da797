/*
 * Takes one player through visits at chosen server times and compares what is left of endless
 * lives, an endless rocket and some limited rockets. Each case empties the save, visits at the
 * right time, then with the clock wrong by one of the Errors, then at the right time again. Visit
 * saves and restarts in between, so the compared values have gone through the save.
 */
#include "core/DateTimeUtil.h"
#include "engine/testing/GameTest.h"
#include "puzzle/stage/EndlessItems.h"
#include "save/UserData.h"
#include "save/items/Item.h"

// The player must not lose anything by a single visit with a wrong clock, however wrong it was.
namespace Data {
namespace {

constexpr int32_t Minute = 60, Hour = 60 * Minute, Day = 24 * Hour;
constexpr int32_t EndlessRocket = 11001, LimitedRocket = 10101;
constexpr int64_t Now = 1'750'000'000;
// Zero is the control: an honest second visit has to pass the same checks. With -10 minutes the
// second visit happens nine minutes before the first.
constexpr int64_t Errors[] = {0,    -10 * Minute, 10 * Minute, -9 * Hour,  9 * Hour,
                              -Day, 60 * Day,     -60 * Day,   -900 * Day, 900 * Day};

struct WrongClockTest : GameTest {
    static void BeginAnew() {
        UserData::Instance()->ClearAllSave();
        UserData::DeleteInstance();
    }
    // Starts the game at this time, and removes expired items as the home does.
    User::Item& Visit(int64_t time) {
        if (UserData::Instance()->mStages) UserData::Instance()->SaveAll(true);
        Restart();
        DateTimeUtil::SetServerTime(time);
        UserData::Instance()->Load(false);
        UserData::Instance()->BringBackTimes();
        // Use this reference only until the next Visit, which restarts the game and loads the save
        // again.
        User::Item& items = *UserData::Instance()->mItem;
        items.UpdateInfinityLifeReminingPlayTime();
        items.UpdateInfinityBoosterReminingPlayTime(EndlessRocket);
        EndlessItems::EndLives();
        EndlessItems::EndBooster(static_cast<Define::Item::Id>(EndlessRocket));
        items.CheckAllItemDeadline();
        return items;
    }
    static void Grant(User::Item& items) {
        items.AddInfinityLifeTime(2 * Hour);
        items.AddInfinityBoosterTime(EndlessRocket, 2 * Hour);
    }
    static void ExpectLeft(const User::Item& items, int32_t seconds) {
        EXPECT_NEAR(items.GetInfinityLifeRemineSec(), seconds, 2);
        EXPECT_NEAR(items.GetInfinityBoosterRemineSec(EndlessRocket), seconds, 2);
        EXPECT_EQ(items.mIsInfinityLifeState, seconds > 0);
        EXPECT_EQ(items.IsInfinityBoosterState(EndlessRocket), seconds > 0);
    }
};

TEST_F(WrongClockTest, EndsNothingForGood) {
    for (const int64_t error : Errors) {
        SCOPED_TRACE(error);
        BeginAnew();
        User::Item& items = Visit(Now);
        Grant(items);
        items.AddFreeLimitedBooster(LimitedRocket, 3, Now + Day, Now);
        Visit(Now + Minute + error);
        const User::Item& later = Visit(Now + 10 * Minute);
        // Two hours were granted at Now and ten minutes have passed, which leaves 110. Three hours
        // after the grant nothing may be left, so a wrong clock doesn't prolong anything either.
        ExpectLeft(later, 110 * Minute);
        EXPECT_EQ(later.GetItemInventry(LimitedRocket), 3);
        EXPECT_EQ(later.GetDeadlineList(LimitedRocket), List<int64_t>::OfSize(3, Now + Day));
        ExpectLeft(Visit(Now + 3 * Hour), 0);
    }
}

TEST_F(WrongClockTest, LeavesWhatIsBoughtMeanwhile) {
    for (const int64_t error : Errors) {
        SCOPED_TRACE(error);
        BeginAnew();
        Visit(Now);
        Grant(Visit(Now + Minute + error));
        // Here the grant itself falls into the wrong visit. With an error of 0, nine minutes have
        // passed since then and 111 are left.
        EXPECT_GT(Visit(Now + 10 * Minute).GetInfinityLifeRemineSec(), 100 * Minute);
        EXPECT_GT(UserData::Instance()->mItem->GetInfinityBoosterRemineSec(EndlessRocket), 100 * Minute);
    }
}

} // namespace
} // namespace Data
