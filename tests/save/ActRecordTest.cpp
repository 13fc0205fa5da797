/*
 * Tests the dated logs of purchases, jewels, items, progress and adverts, and the decisions drawn
 * from them: the player's segment and whether interstitial adverts may appear. A test sets the
 * server clock, writes entries through the Add methods and reads sums back over a span of days, so
 * the clock has to be moved before an entry is written or a span is read. The decisions also need
 * their manifest in the design tables, which the tests put there themselves.
 */
#include "save/analytics/ActRecord.h"

#include "core/DateTimeUtil.h"
#include "core/define/Ad.h"
#include "core/define/Common.h"
#include "design/DesignTables.h"
#include "design/events/InterstitialManifest.h"
#include "design/events/SegmentationManifest.h"
#include "engine/describe/Json.h"
#include "engine/testing/GameTest.h"
#include "save/UserData.h"
#include "save/analytics/ActRecordInterstitial.h"
#include "save/analytics/ActRecordUserSegment.h"
#include "save/analytics/ActiionLogSaves.h"

namespace Data::User {
namespace {

using Segment = ActRecord::UserSegment::eUserSegment;
using Define::Common::DAY_TO_SECOND;

constexpr int32_t FreeHeart = static_cast<int32_t>(Define::Ad::UseType::FreeHeart);
constexpr int32_t ForceUnpaid = static_cast<int32_t>(Define::Ad::UseType::ForceUnpaid);

int64_t Seconds(int month, int day, int hour = 0) {
    return DateTimeUtil::GetDateTime(2025, month, day, hour, 0, 0, 0).UnixSeconds();
}

// The clock stands at 14:00, well inside a day, so the start of the day can't be mistaken for the
// current time.
struct ActRecordTest : GameTest {
    ActRecordTest() { DateTimeUtil::SetServerTime(Seconds(3, 10, 14)); }
    ActRecord& Record = *UserData::Instance()->mActRecord;
};

TEST_F(ActRecordTest, KnowsWhereItsDaysBegin) {
    // Today counts as the first day, so 7 days reach back to the 4th, not the 3rd, and 0 gives the
    // same limit as 1.
    EXPECT_EQ(ActRecord::GetLogLimit(0), Seconds(3, 10));
    EXPECT_EQ(ActRecord::GetLogLimit(1), Seconds(3, 10));
    EXPECT_EQ(ActRecord::GetLogLimit(7), Seconds(3, 4));
    DateTimeUtil::SetServerTime(Seconds(3, 31));
    // 30 stands for a calendar month. 31 March goes back to the last day of February, where
    // counting days would give 2 March.
    EXPECT_EQ(ActRecord::GetLogLimit(30), Seconds(2, 28));
}

TEST_F(ActRecordTest, KeepsTheNewestPurchasesAndCountsAll) {
    // The log holds 100 entries, so the 101st pushes out the first. Counts without a limit survive
    // this and still say 101, while a span of days finds only what the log has kept.
    for (int i = 0; i < 101; ++i) Record.AddPurchaseLog(5, i == 100 ? 3.f : 1.f, 100);
    EXPECT_EQ(Record.mPurchaseLog.Count(), 100);
    EXPECT_EQ(Record.GetPurchaseCount(-1), 101);
    EXPECT_EQ(Record.GetPurchaseCount(365), 100);
    EXPECT_EQ(Record.GetPurchaseCount(5, -1), 101);
    // 99 purchases at 1 and the newest at 3 make 102, and in yen it is 100 times 100. 102 divided
    // by the 100 kept entries gives the 1.02 below.
    EXPECT_FLOAT_EQ(Record.GetPurchaseAmount(1, false), 102);
    EXPECT_FLOAT_EQ(Record.GetPurchaseAmount(1, true), 10000);
    EXPECT_FLOAT_EQ(Record.GetPurchaseMax(1, false), 3);
    EXPECT_FLOAT_EQ(Record.GetPurchaseARPPU(1), 1.02f);
}

TEST_F(ActRecordTest, ForgetsJewelsAfterThreeMonths) {
    Record.AddJewelConsumeLog(7, 10);
    DateTimeUtil::SetServerTime(Seconds(6, 10));
    Record.AddJewelConsumeLog(7, 20);
    // 90 stands for three calendar months, which reach back to 10 March and include the first
    // entry. 89 is counted in days and begins on 14 March, so only the 20 is left.
    EXPECT_EQ(Record.GetJewelConsumeAmount(90), 30);
    EXPECT_EQ(Record.GetJewelConsumeAmount(89), 20);
    // The three months now begin on 11 March, so writing the next entry drops the one of 10 March.
    DateTimeUtil::SetServerTime(Seconds(6, 11));
    Record.AddJewelConsumeLog(8, INT32_MAX);
    EXPECT_EQ(Record.mJewelConsumeLog.Count(), 2);
    // Adding 20 to INT32_MAX would overflow, so the sum stops there. The count for 7 is still 2,
    // because it outlives the dropped entry.
    EXPECT_EQ(Record.GetJewelConsumeAmount(-1), INT32_MAX);
    EXPECT_EQ(Record.GetJewelConsumeCount(7, -1), 2);
}

TEST_F(ActRecordTest, CountersStopAtTheirEnd) {
    // The counter already holds the largest signed 16-bit value, and one more must not wrap it
    // round to a negative number.
    Record.mBuyDict.Put(5, 32767);
    Record.AddJewelConsumeLog(5, 1);
    EXPECT_EQ(Record.GetBuyCount(5), 32767);
    Record.AddItemConsumeLog(3, 30000);
    Record.AddItemConsumeLog(3, 30000);
    EXPECT_EQ(Record.GetItemConsumeCount(3, -1), 32767);
    EXPECT_EQ(Record.GetItemConsumeCount(3, 1), 32767);
}

TEST_F(ActRecordTest, SumsUpADay) {
    Record.AddProgressLog(true, true, 3);
    // Both calls fall on the same day and share one entry. The second adds a play, but with its
    // flags false it adds no stage and its 2 stars leave the 3 as they are.
    Record.AddProgressLog(false, false, 2);
    EXPECT_EQ(Record.mProgressLog.Count(), 1);
    EXPECT_EQ(Record.GetProgressPlayCnt(1), 2);
    EXPECT_EQ(Record.GetProgressStage(1), 1);
    EXPECT_EQ(Record.GetProgressStar(1), 3);
    // Here -1 finds nothing, unlike in the purchase and jewel counts, where it lifts the limit.
    EXPECT_EQ(Record.GetProgressStar(-1), 0);
}

TEST_F(ActRecordTest, CountsAdvertsByDaysAndByOffers) {
    const int32_t place = Record.AddAdvertisementOfferLog(FreeHeart, false);
    Record.AddAdvertisementOfferLog(ForceUnpaid, true);
    Record.SetViewedFlagInAdvertisementOfferLog(place, true);
    // Marking the same entry again must not count a second view, and place 99 lies beyond the two
    // entries and is ignored.
    Record.SetViewedFlagInAdvertisementOfferLog(place, true);
    Record.SetViewedFlagInAdvertisementOfferLog(99, true);
    EXPECT_EQ(Record.mAdvertisementViewedCount, 1);
    EXPECT_EQ(Record.GetAdvertisementViewedCountWithinPeriod(-1, 1), 2);
    EXPECT_EQ(Record.GetAdvertisementViewedCountWithinPeriod(FreeHeart, -1), 1);
    // Only the newest offer is looked at, which is the ForceUnpaid one. In the next line, -1 lifts
    // both restrictions.
    EXPECT_EQ(Record.GetAdvertisementOfferCountWithinTimes(FreeHeart, 1), 0);
    EXPECT_EQ(Record.GetAdvertisementOfferCountWithinTimes(-1, -1), 2);
}

struct Spending {
    int DaysAgo;
    float Yen;
};
struct SegmentCase {
    std::vector<Spending> Spent;
    std::vector<int32_t> Watched;
    Segment Is;
};

TEST_F(ActRecordTest, JudgesThePlayersSegment) {
    const auto manifest = New<SegmentationManifest>();
    manifest->DaysOfPaidOrUnPaid = 365;
    manifest->DaysOfAdsViewed = 10;
    manifest->DaysOfPaidBreakAway = 50;
    manifest->DaysOfPaidSemiGood = 20;
    manifest->DaysOfPaidGood = 10;
    manifest->IsUse_JP_Yen = 1;
    manifest->PriceOfJudge_JP_Yen = 3000;
    // ForceUnpaid adverts alone don't count as watching. A purchase 60 days ago lies outside the
    // 50 days of DaysOfPaidBreakAway; one 30 days ago lies inside them but outside the 20 of
    // DaysOfPaidSemiGood. 1000 and 2000 reach the price of 3000 within 20 days, but only 2000 of
    // it falls within 10, so that player isn't PaidGood.
    const std::vector<SegmentCase> cases = {
        {{}, {}, Segment::UnpaidPerfectly},
        {{}, {ForceUnpaid}, Segment::UnpaidPerfectly},
        {{}, {FreeHeart, ForceUnpaid}, Segment::Unpaid},
        {{{60, 9000}}, {}, Segment::PaidBreakaway},
        {{{30, 9000}}, {}, Segment::Paid},
        {{{15, 1000}, {0, 2000}}, {}, Segment::PaidSemiGood},
        {{{5, 3000}}, {}, Segment::PaidGood},
    };
    for (const SegmentCase& test : cases) {
        // The manifest stays away until the records are complete, so that no half-built case is
        // judged by its rules.
        GetTables().mSegmantationManifest = nullptr;
        Record.mPurchaseLog.Clear();
        Record.mAdvertisementOfferLog.Clear();
        for (const Spending& spending : test.Spent) {
            Record.AddPurchaseLog(1, 0, spending.Yen);
            // AddPurchaseLog dates the entry by the server clock, so the age is applied
            // afterwards.
            Record.mPurchaseLog.Last().mTime -= spending.DaysAgo * DAY_TO_SECOND;
        }
        for (const int32_t type : test.Watched) Record.AddAdvertisementOfferLog(type, true);
        GetTables().mSegmantationManifest = manifest;
        Record.mUserSegment->JudgeSegment();
        EXPECT_EQ(Record.mUserSegment->GetSegment(), test.Is) << EnumName(test.Is).View();
    }
    const auto log = Data::UserData::Instance()->mActionLogSaves->mActionLogList.Last();
    // The text is compared as a whole, so the order of the keys matters too. The dollar price is 0
    // because the manifest above doesn't set it.
    EXPECT_EQ(Json::Parse(log->flag_body)["seg_condition"].ToText(),
              R"({"DaysOfPaidOrUnPaid":365,"DaysOfAdsViewed":10,"DaysOfPaidBreakAway":50,"DaysOfPaidGood":10,)"
              R"("DaysOfPaidSemiGood":20,"IsUse_JP_Yen":1,"PriceOfJudge_JP_Yen":3000,"PriceOfJudge_Us_Doller":0})");
    // 9 belongs to no segment, as might come from a damaged save, and reads as None.
    Record.mUserSegment->mSegment = 9;
    EXPECT_EQ(Record.mUserSegment->GetSegment(), Segment::None);
}

// Starts with a player who may see adverts, so a test has to spoil just one condition to see a
// refusal. The lottery number 49 lies just below the rate of 50.
struct InterstitialTest : ActRecordTest {
    InterstitialTest() {
        GetTables().mInterstitialManifest = Rules;
        Rules->NumOfJudgeOffer = 10;
        Rules->NumOfJudgeViewedRate = 30;
        Rules->DaysOfJudgeNewUserPlay = 2;
        Rules->DaysOfJudgeReturnFromLastLogin = 7;
        Rules->DaysOfPeriodExcludeReturnUser = 3;
        Rules->HoursOfPeriodExcludeAfterAdsViewed = 4;
        Rules->NumOfJudgeOpenLotteryRate = 50;
        Record.mFirstLoginTime = Seconds(1, 1);
        Adverts.mLastLoginTimeForInterstitial = Seconds(3, 9);
        Adverts.mOpenLotteryNumber = 49;
    }
    Shared<InterstitialManifest> Rules = New<InterstitialManifest>();
    ActRecord::Interstitial& Adverts = *Record.mInterstitial;
};

TEST_F(InterstitialTest, LeavesSomePlayersAlone) {
    EXPECT_TRUE(Adverts.IsEnableInterstitialAds(false));

    Adverts.mOpenLotteryNumber = 50;
    EXPECT_FALSE(Adverts.IsEnableInterstitialAds(false));
    Adverts.mOpenLotteryNumber = 0;
    // A first login two days ago still makes a new player, but 0, a login that was never noted,
    // doesn't.
    Record.mFirstLoginTime = Seconds(3, 8);
    EXPECT_FALSE(Adverts.IsEnableInterstitialAds(false));
    Record.mFirstLoginTime = 0;
    EXPECT_TRUE(Adverts.IsEnableInterstitialAds(false));

    Adverts.OnViewedInterstitialAds();
    EXPECT_TRUE(Adverts.IsExcludeBoosterChance());
    EXPECT_FALSE(Adverts.IsEnableInterstitialAds(false));
    // The view at 14:00 blocks adverts for four hours, which are over by 19:00.
    DateTimeUtil::SetServerTime(Seconds(3, 10, 19));
    EXPECT_TRUE(Adverts.IsEnableInterstitialAds(false));

    GetTables().mInterstitialManifest = nullptr;
    EXPECT_FALSE(Adverts.IsEnableInterstitialAds(false));
    // Passes if it returns, since there is no manifest to read the rules from.
    Adverts.OnViewedInterstitialAds();
}

TEST_F(InterstitialTest, LeavesReturningPlayersAloneForSomeDays) {
    Adverts.mLastLoginTimeForInterstitial = Seconds(3, 2);
    // With true the method only answers, and with false it also stores when the exclusion ends.
    // The player was away for 8 days, more than the 7 allowed.
    EXPECT_TRUE(Adverts.IsJudgeExclude_ReturnUser(true));
    EXPECT_EQ(Adverts.mEndTimeOfExcludeReturnUser, 0);
    EXPECT_TRUE(Adverts.IsJudgeExclude_ReturnUser(false));
    Adverts.mLastLoginTimeForInterstitial = Seconds(3, 10);
    // The last login is recent now, so only the stored end time still excludes the player. It
    // holds exactly three days after 10 March, 14:00, and is over an hour later.
    DateTimeUtil::SetServerTime(Seconds(3, 13, 14));
    EXPECT_TRUE(Adverts.IsJudgeExclude_ReturnUser(false));
    DateTimeUtil::SetServerTime(Seconds(3, 13, 15));
    EXPECT_FALSE(Adverts.IsJudgeExclude_ReturnUser(false));
}

TEST_F(InterstitialTest, AimsAtThoseWhoWatchLittle) {
    Record.mUserSegment->mSegment = static_cast<int32_t>(Segment::Unpaid);
    for (int i = 0; i < 9; ++i) Record.AddAdvertisementOfferLog(FreeHeart, i < 3);
    // Nine offers are fewer than the ten needed for a judgement. The tenth makes it 3 views of 10,
    // and 30 percent is still little enough; a fourth view makes 40 percent and ends it.
    EXPECT_FALSE(Adverts.IsTargetSegment());
    Record.AddAdvertisementOfferLog(FreeHeart, false);
    EXPECT_TRUE(Adverts.IsTargetSegment());
    Record.SetViewedFlagInAdvertisementOfferLog(5, true);
    EXPECT_FALSE(Adverts.IsTargetSegment());
}

} // namespace
} // namespace Data::User
