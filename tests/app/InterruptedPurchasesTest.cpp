#include "HomeTest.h"
#include "save/items/Item.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "shop/store/PracticeStore.h"

namespace {

struct InterruptedPurchasesTest : HomeTest {
    static Purchases& Buying() { return *ShopManager::Instance()->Buying; }
    static int32_t Jewels() { return Save().mItem->PaidJewel(); }

    Task<bool> BuyJewels() {
        Await([] { return Buying().IsCompleteGetTierInfo(); });
        dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [](auto) -> Task<PracticeStore::Choice> {
            co_return PracticeStore::Choice::Buy;
        };
        return Buying().PurchaseShopItem(ShopManager::Instance()->Lists->GetSaleItemByShopId(4002));
    }
    void ReturnToTitle() {
        GameStateTransition::Restart();
        Await([] { return !HomeGame::IsExist() && CanPlay(); });
        Press("DefaultCanvas/TitleScreen/Play");
        Await([] { return HomeGame::IsExist() && HomeGame::Instance()->State() != HomeGame::STATE::Init; });
    }
};

// The game can return to the title during a purchase, for example when the server refuses another call.
TEST_F(InterruptedPurchasesTest, BringJewelsOnceAlthoughTheGameReturnsToItsTitle) {
    ComeHome();
    for (const char* call : {"receipt/verify", "receipt/ack"}) {
        SCOPED_TRACE(call);
        const int32_t before = Jewels(), heard = Heard(call);
        Server.Add({.Path = call, .Delay = 0.5f});
        const auto buying = BuyJewels();
        Await([&] { return Heard(call) > heard; });
        ReturnToTitle();
        int calm = 0;
        Await([&] {
            const Ref<PopupBase> front = PopupManager::Instance()->CurrentPopup();
            if (front && IsFront(front->Id().Str().c_str())) PressBack();
            calm = IsAtHome() && !Buying().IsBusy() ? calm + 1 : 0;
            return calm > 60; // a response of the server may open more dialogs
        });
        EXPECT_EQ(Jewels(), before + 550);
    }
}

} // namespace
