/*
 * Checks a holder that applies a requested status at the next update and counts whole milliseconds
 * spent in it. The tests drive a fake clock, so times are exact. Change waits for Update, while
 * Reset shows at once and is announced again by the following Update.
 */
#include "core/containers/StatusManager.h"
#include "engine/testing/GameTest.h"

namespace {

enum class Step { Wait, Load, Main };

struct StatusManagerTest : GameTest {};

TEST_F(StatusManagerTest, AppliesTheLastChangeAtTheNextUpdate) {
    StatusManager<Step> status(Step::Wait);
    status.Update();
    EXPECT_FALSE(status.IsChanged());
    Time::PassRealSeconds(2.0005);
    EXPECT_EQ(status.GetStayTime(), 2000);
    // The first of these two requests is overwritten before it takes effect, so Load never
    // appears, not even as the previous status.
    status.Change(Step::Load);
    status.Change(Step::Main);
    EXPECT_EQ(status.GetStatus(), Step::Wait);
    status.Update();
    EXPECT_TRUE(status.IsChanged());
    EXPECT_EQ(status.GetStatus(), Step::Main);
    EXPECT_EQ(status.GetPreStatus(), Step::Wait);
    EXPECT_EQ(status.GetStayTime(), 0);
    Time::PassRealSeconds(1);
    status.Change(Step::Main);
    status.Update();
    EXPECT_FALSE(status.IsChanged());
    EXPECT_EQ(status.GetStayTime(), 1000);
    status.Change(Step::Load, true);
    EXPECT_TRUE(status.IsChanged());
}

TEST_F(StatusManagerTest, AResetIsAnnouncedOnceMoreUnlessUsed) {
    StatusManager<Step> status(Step::Wait);
    status.Reset(Step::Load, true);
    EXPECT_TRUE(status.IsChanged());
    Time::PassRealSeconds(1);
    EXPECT_EQ(status.GetStayTime(), 0);
    status.Update();
    EXPECT_TRUE(status.IsChanged());
    EXPECT_EQ(status.GetPreStatus(), Step::Load);
    Time::PassRealSeconds(1);
    EXPECT_EQ(status.GetStayTime(), 1000);

    status.Reset(Step::Main, true);
    // Reading this way consumes the announcement: the next Update reports no change, and the stay
    // time remains 0.
    EXPECT_EQ(status.GetStatusAndMarkUsed(), Step::Main);
    status.Update();
    EXPECT_FALSE(status.IsChanged());
    EXPECT_EQ(status.GetPreStatus(), Step::Load);
    Time::PassRealSeconds(1);
    EXPECT_EQ(status.GetStayTime(), 0);
}

} // namespace
