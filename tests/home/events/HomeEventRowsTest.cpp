/*
 * Checks that the states named in the table of events are also known to the tables of states,
 * entry steps and buttons. It goes through the rows without stopping at a failure, so one run
 * reports every gap, with the event from the trace and the table from the message.
 */
#include "home/events/HomeEventRows.h"

#include "core/define/Schedule.h"
#include "engine/testing/GameTest.h"
#include "home/HomeButtonRows.h"
#include "home/HomeEntrySteps.h"
#include "home/HomeStates.h"

#include <algorithm>

namespace {

using S = HomeGame::STATE;

struct HomeEventRowsTest : GameTest {
    static bool HasStep(S state) {
        return std::ranges::find(HomeEntrySteps::All(), state, &HomeEntrySteps::Step::Target) !=
               HomeEntrySteps::All().end();
    }
    static bool HasButton(S state) {
        return std::ranges::find(HomeButtonRows::All(), state, &HomeButtonRows::Row::Opens) !=
               HomeButtonRows::All().end();
    }
};

// An event that is missing in one of these tables would run, but players would never see it.
TEST_F(HomeEventRowsTest, NameWhatTheHomeKnows) {
    for (const HomeEventRows::Row& row : HomeEventRows::All()) {
        SCOPED_TRACE(EnumName(row.Event).Str());
        EXPECT_TRUE(HomeStates::Find(row.Start)) << "HomeStates";
        EXPECT_TRUE(HomeStates::Find(row.Screen)) << "HomeStates";
        // Not every event has a state of its own for playing, so None is allowed here.
        EXPECT_TRUE(row.Play == S::None || HomeStates::Find(row.Play)) << "HomeStates";
        EXPECT_TRUE(HasStep(row.Start)) << "HomeEntrySteps";
        // An event with a result to show needs its screen among the entry steps too, besides its
        // start.
        EXPECT_TRUE(!row.ResultDue || HasStep(row.Screen)) << "HomeEntrySteps";
        EXPECT_TRUE(HasButton(row.Screen)) << "HomeButtonRows";
    }
}

} // namespace
