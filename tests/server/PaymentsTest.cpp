#include "Payments.h"
#include "ServerTest.h"
#include "server/Api.h"
#include "server/records/GoodsRecords.h"

namespace {

using namespace tavro_App_API;
using AppServer::API;

constexpr int Month = 30 * 86400;

struct PaymentsTest : ServerTest {
    // Buys a product like the practice store, and returns the request with its receipt.
    PostVerifyReceiptRequest Pay(const Payments::Wish& wish) {
        const auto answer = Server.Handle({.Method = "POST", .Path = "/practice-store", .Body = Json::Write(wish)});
        const auto receipt = Json::Read<Payments::Receipt>(answer.Body.View());
        const Text order = Json::Parse(receipt.Purchase.View())["orderId"].ToText();
        return {.PurchaseUniqueID = order, .Receipt = receipt.Purchase, .Signature = receipt.Signature};
    }
    // Returns the server's verdict: 0 for an invalid receipt, 1 to give the product, and 2 if the player already has
    // it.
    int32_t Verify(const PostVerifyReceiptRequest& receipt) {
        const auto answer = Ask<PostVerifyReceiptResponse>(API::PostPaymentVerifyReceipt, {receipt});
        return answer->IsValid ? answer->Status : 0;
    }
    // Expects that the server refuses to judge the receipt, so that the purchase stays open.
    void ExpectRefused(const PostVerifyReceiptRequest& receipt) { Ask(API::PostPaymentVerifyReceipt, {receipt}, 400); }
    void Acknowledge(const PostVerifyReceiptRequest& receipt) {
        Ask(API::PostPaymentReceiptAck, {PostReceiptAckRequest{.PurchaseUniqueID = receipt.PurchaseUniqueID}});
    }
};

TEST_F(PaymentsTest, GivesEachPurchaseOnceAndToWhomItBelongs) {
    LogIn("ann");
    const auto receipt = Pay({.ProductId = "tavro.jewel.55"});
    auto forged = receipt;
    forged.Receipt = receipt.Receipt.Replace("jewel.55", "jewel.780");
    auto other = receipt;
    other.PurchaseUniqueID = Pay({.ProductId = "tavro.jewel.55"}).PurchaseUniqueID;
    EXPECT_EQ(Verify(forged), 0);
    EXPECT_EQ(Verify(other), 0);
    const PostVerifyReceiptRequest unknown{.PurchaseUniqueID = "TVR.lost", .Receipt = "{}", .Signature = ""};
    ExpectRefused(unknown); // may have been paid before the server lost its orders
    EXPECT_EQ(Verify(Pay({.ProductId = "tavro.jewel.55", .OrderId = unknown.PurchaseUniqueID})), 1);
    EXPECT_EQ(Verify(receipt), 1);
    EXPECT_EQ(Verify(receipt), 1) << "the game may have ended before the player got it";
    LogIn("ben");
    ExpectRefused(receipt);
    Acknowledge(receipt); // ignored, since the order belongs to another player
    LogIn("ann");
    EXPECT_EQ(Verify(receipt), 1);
    Acknowledge(receipt);
    EXPECT_EQ(Verify(receipt), 2);

    const auto later = Pay({.ProductId = "tavro.jewel.55", .IsLater = true});
    ExpectRefused(later);
    EXPECT_EQ(Verify(Pay({.ProductId = "tavro.jewel.55", .OrderId = later.PurchaseUniqueID})), 1);
}

TEST_F(PaymentsTest, RenewSubscriptionsUntilTheyEnd) {
    LogIn("ann");
    const auto receipt = Pay({.ProductId = "tavro.viplicense.month"});
    const auto first = Ask<PostVerifyReceiptResponse>(API::PostPaymentVerifyReceipt, {receipt})->Subscription;
    ASSERT_TRUE(first);
    EXPECT_EQ(first->Count, 1);
    Acknowledge(receipt);
    EXPECT_EQ(Verify(receipt), 1) << "subscriptions may always be looked at again";
    const auto look = [&](const Text& order) {
        return Ask<GetSubscriptionResponse>(API::GetPaymentSubscription, {Text("u"), Text("p"), order});
    };
    Server.SetClockAhead(Month + 100);
    EXPECT_EQ(look(receipt.PurchaseUniqueID)->Count, 2);
    EXPECT_EQ(look("other")->Status, 3);
    Server.EndSubscription(receipt.PurchaseUniqueID);
    Server.SetClockAhead(3 * Month);
    EXPECT_EQ(look(receipt.PurchaseUniqueID)->Status, 3);
    EXPECT_EQ(look(receipt.PurchaseUniqueID)->Count, 2);
}

} // namespace
