#include "popups/shop/JemStorePopup.h"

#include "../server/ServerTest.h"
#include "../ui/PopupTest.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleCatalog.h"
#include "shop/store/PracticeStore.h"

namespace {

constexpr int32_t Jewels55 = 4002, Vip = 5000;

// The market as a new player finds it, with a store and a game server behind it.
struct JemStorePopupTest : WithPopups<ServerTest> {
    PracticeStore::Choice Answer = PracticeStore::Choice::Buy;

    JemStorePopupTest() {
        RectTransform& place = *Manager->GetTransform()->AsRect();
        place.SetAnchorMin({0, 0});
        place.SetAnchorMax({1, 1});
        place.SetSizeDelta({0, 0});
        TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
        LogIn("ann");
        Data::UserData::Instance()->mPlayer->Uuid = "ann";
        dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [this](auto) -> Task<PracticeStore::Choice> {
            co_return Answer;
        };
        Sell({4000, 4001, Jewels55, 4003, 4004, 4005, Vip});
    }

    static void Sell(const List<int32_t>& products) {
        const Ref<ShopManager> shop = ShopManager::Instance();
        shop->Catalog->UpdateServerSaleSettingStart();
        for (const int32_t product : products) {
            const auto setting = New<SaleSettingDatas::SaleSettingData>();
            setting->offerid = setting->shopid = product;
            setting->specialofferid = setting->limit = setting->duration = -1;
            shop->Catalog->UpdateServerSaleSetting(setting, 1);
        }
        shop->Catalog->UpdateServerSaleSettingEnd();
    }
    static int32_t Jewels() { return Data::UserData::Instance()->mItem->PaidJewel(); }

    StartedTask<bool> Enter() {
        const auto store = WithPopups::Ask(JemStorePopup::Show({}));
        Await([] { return ShopManager::Instance()->Buying->IsCompleteGetTierInfo(); });
        Frames(2);
        return store;
    }
    void AwaitDialog(const char* id) {
        Await([=, this] {
            return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == id &&
                   Manager->CurrentPopup()->IsPlayable();
        });
    }
};

TEST_F(JemStorePopupTest, SellsJewelsAndCloses) {
    const int32_t before = Jewels();
    const auto store = Enter();
    Press("Sale4002/Buy");
    AwaitDialog("GetItemPopup");
    EXPECT_EQ(Jewels(), before + 55);
    Press("GetItemPopup/Close");
    Await([&] { return !store.IsRunning(); });
    EXPECT_TRUE(*store.Result());
    EXPECT_FALSE(Manager->CurrentPopup());
}

TEST_F(JemStorePopupTest, StaysOpenWhenThePlayerRefuses) {
    Answer = PracticeStore::Choice::Refuse;
    const auto store = Enter();
    Press("Sale4002/Buy");
    AwaitDialog("PurchaseErrorPopup");
    Press("PurchaseErrorPopup/Close");
    AwaitDialog("JemStorePopup");
    Press("JemStorePopup/Close");
    Await([&] { return !store.IsRunning(); });
    EXPECT_FALSE(*store.Result());
}

} // namespace
