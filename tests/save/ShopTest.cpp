/*
 * Checks three parts of the shop: the monthly spending limit by age, the purchase steps of sale
 * offers, and the subscription with its receipts, end and reward tickets. Time starts at Now and
 * moves on through Pass, and prices come from hooks that a test sets when it needs them. Reread
 * sends the shop through its stored form, which shows what survives a restart and what lasts just
 * for the session.
 */
#include "save/shop/Shop.h"

#include "core/DateTimeUtil.h"
#include "core/hooks/ShopHooks.h"
#include "engine/describe/MessagePack.h"
#include "engine/frame/Time.h"
#include "engine/testing/GameTest.h"
#include "save/SectionFile.h"
#include "save/shop/ShopVip.h"

namespace Data::User {
namespace {

using AGE = Shop::AGE;

struct ShopTest : GameTest {
    static constexpr int64_t Now = 1'750'000'000; // 15 June 2025
    static constexpr int64_t Day = 24 * 60 * 60;

    ShopTest() { DateTimeUtil::SetServerTime(Now); }
    static void Pass(double seconds) { Time::PassRealSeconds(seconds); }
    // Each purchase starts at Now and ends 30 days later, whatever the number of periods. The
    // receipt is passed twice, so it is also the id under which later receipts find their
    // purchase.
    void Buy(const Text& receipt, int32_t periods = 1, bool isTrial = false) {
        Mine.VIP()->Buy("vip", receipt, receipt, Now, Now + 30 * Day, periods, isTrial);
    }
    Shared<Shop> Reread() const { return New<Shop>(MessagePack::Read<Shop>(MessagePack::Write(Mine))); }

    Shop Mine;
};

TEST_F(ShopTest, LimitsWhatYoungPlayersSpendInAMonth) {
    EXPECT_TRUE(Mine.NeedSelectAge());
    Mine.AddPurchase(4000);
    // The result is -1 while the sum stays below the limit, otherwise the limit itself. Reaching
    // it is enough: 4000 + 999 passes, 4000 + 1000 gives 5000. Without a selected age the lowest
    // limit of this test applies.
    EXPECT_EQ(Mine.CheckPurchaseLimit(999), -1);
    EXPECT_EQ(Mine.CheckPurchaseLimit(1000), 5000);
    Mine.SetAge(AGE::AGE_UNDER19);
    EXPECT_EQ(Mine.CheckPurchaseLimit(15'999), -1);
    EXPECT_EQ(Mine.CheckPurchaseLimit(16'000), 20'000);
    EXPECT_FALSE(Mine.NeedSelectAge());

    Pass(20 * Day); // in July
    // The new month starts from 0. The limit of 20,000 still holds, although the age must be
    // selected again.
    EXPECT_EQ(Mine.CheckPurchaseLimit(19'999), -1);
    EXPECT_TRUE(Mine.NeedSelectAge());
    EXPECT_EQ(Mine.GetMonthPurchase(), 0);
    Mine.SetAge(AGE::AGE_OVER20);
    EXPECT_EQ(Mine.CheckPurchaseLimit(1'000'000), -1);
    EXPECT_EQ(Mine.GetMaltaAgeSegment(), 3);
}

TEST_F(ShopTest, CountsASubscriptionEachMonth) {
    Buy("1");
    EXPECT_EQ(Mine.CheckPurchaseLimit(4999), -1) << "a product that the store does not list";
    ShopHooks::StorePrice = [](const Text& product) { return product == "vip" ? Nullable<double>(980.7) : nullptr; };
    // 4019 + 980.7 stays just below 5000, so the price must not be rounded up to 981. With 4020
    // the limit is reached.
    EXPECT_EQ(Mine.CheckPurchaseLimit(4019), -1);
    EXPECT_EQ(Mine.CheckPurchaseLimit(4020), 5000);
}

TEST_F(ShopTest, KeepsTheStepOfAnOfferUntilItIsReset) {
    const auto info = New<Shop::SaleInfo>();
    info->offerid = 7;
    info->buycount = 2;
    Mine.SetSaleInfo(info);
    // Null is ignored and leaves the stored offer in place.
    Mine.SetSaleInfo(nullptr);
    const auto back = Reread()->GetSaleInfo(7);
    EXPECT_EQ(back->CurrentBuyCount(), 2);
    // The step shown to the player stays at 2 while the count goes on to 3, until the reset takes
    // over the new count.
    back->buycount = 3;
    EXPECT_EQ(back->CurrentBuyCount(), 2);
    back->ResetCurrentBuyCount();
    EXPECT_EQ(back->CurrentBuyCount(), 3);

    // 0 finds nothing, although an offer is stored whose excludeid has not been set. The shop
    // holds the same object as info, so the change below needs no second SetSaleInfo.
    EXPECT_TRUE(Mine.GetSaleInfoByExcludeId(0).IsEmpty());
    info->excludeid = 4;
    EXPECT_EQ(Mine.GetSaleInfoByExcludeId(4), (List<Shared<Shop::SaleInfo>>{info}));
}

// --- The subscription

TEST_F(ShopTest, KeepsASubscriptionUntilACheckFindsItEnded) {
    const Shared<Shop::VipInfo> vip = Mine.VIP();
    EXPECT_FALSE(vip->IsValid());
    Buy("1");
    Pass(30 * Day + 100);
    // The end date alone does not make the subscription invalid. That takes Expire, while
    // IsExpired just tells that a check is due.
    EXPECT_TRUE(vip->IsValid());
    EXPECT_TRUE(vip->IsExpired());
    vip->HoldUpdate();
    // The hold counts from the end date: 100 seconds have passed since then, and 60 more are
    // granted. After 61 seconds the check is due again.
    EXPECT_EQ(vip->updateHoldTime, 160);
    EXPECT_FALSE(vip->IsExpired());
    Pass(61);
    EXPECT_TRUE(vip->IsExpired());
    EXPECT_TRUE(Mine.IsVipFunctionValid());
    Pass(12 * 60 * 60);
    vip->HoldUpdate();
    // After 12 more hours a hold no longer keeps the functions on, though the subscription itself
    // still counts as valid.
    EXPECT_FALSE(Mine.IsVipFunctionValid());
    EXPECT_TRUE(vip->IsValid());
    EXPECT_TRUE(Reread()->IsVipFunctionValid()) << "a hold is not stored";

    vip->Expire();
    EXPECT_FALSE(vip->IsValid());
    vip->Update(Now + 60 * Day, 2);
    EXPECT_TRUE(vip->IsValid());
}

TEST_F(ShopTest, RecordsReceiptsWithTheirPurchase) {
    const Shared<Shop::VipInfo> vip = Mine.VIP();
    Buy("1");
    // The current purchase is kept apart in purchase. It moves to record when the next one
    // arrives.
    EXPECT_TRUE(vip->record.IsEmpty());
    Buy("2");
    ASSERT_EQ(vip->record.Count(), 1);
    vip->updated = true;
    // The second value names a receipt that the purchase already has. No purchase knows "3", so
    // "3b" is dropped.
    for (const auto& [receipt, first] : {std::pair("1b", "1"), {"2b", "2"}, {"3b", "3"}})
        vip->AddReceiptId(receipt, first);
    EXPECT_FALSE(vip->updated);
    EXPECT_EQ(vip->record[0]->receiptids, (List<Text>{"1", "1b"}));
    EXPECT_EQ(vip->purchase->receiptids, (List<Text>{"2", "2b"}));
    for (const auto& [receipt, isThere] : {std::pair("1b", true), {"2", true}, {"3b", false}})
        EXPECT_EQ(vip->IsRecorded(receipt), isThere) << receipt;
}

TEST_F(ShopTest, GivesTheTicketsOfAllPaidPeriods) {
    Buy("1", 5);
    // Without a price, all tickets fall under the key 0. The fourth and the fifth period both give
    // 2500.
    EXPECT_EQ(Mine.AddVipRewardTicket(), (Dict<float, int32_t>{{0, 1500 + 2000 + 2300 + 2500 + 2500}}));
    EXPECT_FALSE(Mine.CheckVipRewardTicket());

    ShopHooks::SubscriptionPrice = [] { return 9.99f; };
    // Setting the count of rewarded periods back to 0 makes all five due again.
    Mine.VIP()->reward->Ticket = 0;
    Mine.VIP()->purchase->isTrial = true;
    // The key is the price of a single ticket. The trial period has -1, and the last two periods
    // share a key, so their 2500 add up to 5000.
    const Dict<float, int32_t> tickets = {{-1, 1500}, {9.99f / 2000, 2000}, {9.99f / 2300, 2300}, {9.99f / 2500, 5000}};
    EXPECT_EQ(Mine.AddVipRewardTicket(), tickets);
    EXPECT_EQ(Mine.VIP()->reward->Ticket, 5);
}

// The 26 bytes hold one subscription, number 5, whose record list has a single null entry. Reading
// must replace that null and create the purchase and the reward that are absent.
TEST_F(ShopTest, CompletesWhatAFileLacks) {
    const auto shop =
        MessagePack::Read<Shop>(std::string_view("\x81\xACmVipInfoDict\x81\x05\x81\xA6record\x91\xC0", 26));
    EXPECT_FALSE(shop.ExistDailyInfo());
    EXPECT_TRUE(shop.VIP()->purchase->receiptids.IsEmpty());
    EXPECT_EQ(shop.GetVipInfo(5)->record[0]->count, 0);
    EXPECT_EQ(shop.GetVipInfo(5)->reward->Ticket, 0);
}

} // namespace
} // namespace Data::User
