/*
 * Tests the daily counts of watched adverts around the two hours at which a day changes, and how
 * reading an old save fills in what it lacks.
 */
#include "save/shop/Ad.h"

#include "core/DateTimeUtil.h"
#include "engine/describe/MessagePack.h"
#include "engine/testing/GameTest.h"

namespace Data::User {
namespace {

struct AdTest : GameTest {
    static void SetTime(int day, int hour, int minute = 0) {
        DateTimeUtil::SetServerTime(DateTimeUtil::GetDateTime(2025, 6, day, hour, minute, 0, 0).UnixSeconds());
    }
};

// The counts belong to days that begin at 15:00 UTC, but they are only reset at 18:00.
TEST_F(AdTest, CountsByTwoKindsOfDays) {
    Ad ad;
    SetTime(1, 14);
    ad.GotPresent();
    SetTime(1, 15, 30);
    // The view from 14:00 is still stored, but it belongs to the day before and isn't reported.
    EXPECT_EQ(ad.GetViewCountDay_Present(), 0);
    EXPECT_EQ(ad.GetViewCountDay(), 0);
    SetTime(1, 16);
    ad.UpdateViewCountDay();
    ad.GotPresent();
    // The update at 16:00 came too early to reset anything, so the old view and the new one make
    // 2.
    EXPECT_EQ(ad.GetViewCountDay_Type(1), 2);
    SetTime(1, 18);
    ad.UpdateViewCountDay();
    EXPECT_EQ(ad.GetViewCountDay_Type(1), 0);
    EXPECT_EQ(ad.GetViewCountDay_Type(9999), -1);
}

TEST_F(AdTest, CompletesAnOldFile) {
    const Ad ad = MessagePack::Read<Ad>(MessagePack::FromJson(R"({"mCreateVersion": 7, "record": null})"));
    // The file has no mDatas, so reading creates the entries, the last one numbered by its index.
    // The mCreateVersion of the file isn't kept.
    EXPECT_EQ(ad.mDatas.Count(), 7);
    EXPECT_EQ(ad.mDatas[6]->mUseType, 6);
    EXPECT_EQ(ad.mCreateVersion, 0);
}

} // namespace
} // namespace Data::User
