#include "popups/shop/JemStorePopup.h"

#include "../shop/MarketTest.h"
#include "core/DateTimeUtil.h"
#include "core/define/Ad.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "engine/async/WorkerPool.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/ScreenCover.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Device.h"
#include "engine/platform/Screen.h"
#include "engine/platform/ScriptedAdverts.h"
#include "engine/text/Parse.h"
#include "engine/ui/Label.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "shop/ShopManager.h"
#include "shop/SubscriptionTickets.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleCatalog.h"
#include "shop/sales/SaleLists.h"
#include "shop/sales/StoreGoods.h"
#include "shop/store/PracticeStore.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/UiHooks.h"

namespace {

constexpr int32_t Jewels55 = 4002, Vip = 5000;

// The store of a new player, with a payment store and a game server.
struct JemStorePopupTest : MarketTest {
    JemStorePopupTest() : MarketTest(false) { Sell({4000, 4001, Jewels55, 4003, 4004, 4005, Vip}); }

    static void Sell(const List<int32_t>& products, int64_t end = 0) {
        const Ref<ShopManager> shop = ShopManager::Instance();
        shop->Catalog->UpdateServerSaleSettingStart();
        for (const int32_t product : products) {
            const auto setting = New<SaleSettingDatas::SaleSettingData>();
            setting->offerid = setting->shopid = product;
            setting->specialofferid = setting->limit = setting->duration = -1;
            setting->endtime = end;
            if (product > Vip) setting->limit = 1;
            if (product == StoreGoods::PresentProduct)
                setting->offertype = static_cast<int32_t>(SaleSettingDatas::OfferType::SPECIAL);
            shop->Catalog->UpdateServerSaleSetting(setting, 1);
        }
        shop->Catalog->UpdateServerSaleSettingEnd();
    }
    // Adds a product that is sold for tickets.
    static void AddForTickets(int32_t id, int32_t item, int32_t cost) {
        const auto product = GetTables().mShopItemDatas->datas.Add(id, New<ShopItemDatas::ShopItemData>());
        product->id = id;
        product->tab = static_cast<int32_t>(SaleItem::Product::Tab::Vip);
        product->costtype = static_cast<int32_t>(SaleItem::Product::CostType::VipTickets);
        product->cost = cost;
        product->productid = "";
        product->items.Add(New<ShopItemDatas::Item>(item, 1));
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

TEST_F(JemStorePopupTest, HasAPresentForWhoWatchesAFilm) {
    Data::UserData& save = *Data::UserData::Instance();
    save.mIsland->GetInfoPerIsland(0)->AddProgressKey("S0002_03");
    Adverts::Use<ScriptedAdverts>();
    bool watches = false;
    int asked = 0;
    UiHooks::OfferAdvert = [&](Define::Ad::UseType use, const Callback<bool>& watched) {
        asked += use == Define::Ad::UseType::Present;
        watched(watches);
    };
    Sell({StoreGoods::PresentProduct});
    const int32_t before = save.mItem->Jewel();
    const auto store = Enter();
    Press("Sale1500/Buy");
    Frames(20);
    EXPECT_EQ(save.mItem->Jewel(), before);
    watches = true;
    Press("Sale1500/Buy");
    AwaitDialog("GetItemPopup");
    EXPECT_EQ(save.mItem->Jewel(), before + 100);
    EXPECT_EQ(asked, 2);
}

// If a name contains a number, such as "5 Hearts", the product must contain that many.
TEST_F(JemStorePopupTest, SellsAsManyAsTheNamesSay) {
    int32_t compared = 0;
    for (const auto& [id, product] : GetTables().mShopItemDatas->datas) {
        const Text name = product->LocalizedName();
        const auto number = ParseOr<int32_t>(name.View().substr(0, name.View().find(' ')), 0);
        if (number == 0 || product->items.Count() != 1) continue;
        EXPECT_EQ(product->items[0]->num, number) << name.View();
        ++compared;
    }
    EXPECT_GT(compared, 5);
}

TEST_F(JemStorePopupTest, TellsWhenTheStoreCannotBeReached) {
    Device::Get().FixedReachability = Network::None;
    const auto store = WithPopups::Ask(JemStorePopup::Show({}));
    Await([] { return FindObject("Jewels/Away")->IsActiveInHierarchy(); });
    EXPECT_TRUE(FindObject<Label>("Jewels/Away")->GetText().Contains("99"));
    EXPECT_FALSE(FindObject("Jewels/Empty")->IsActiveInHierarchy());
    Screen::Get().Width = 720; // rebuilds the shelves
    Screen::Get().Height = 1280;
    Frames(5);
    EXPECT_TRUE(FindObject("Jewels/Away")->IsActiveInHierarchy());
}

TEST_F(JemStorePopupTest, SellsJewelsAndCloses) {
    const int32_t before = Jewels();
    const auto store = Enter();
    EXPECT_TRUE(ScreenCover::IsThere());
    Press("Sale4002/Buy");
    AwaitDialog("GetItemPopup");
    EXPECT_EQ(Jewels(), before + 550);
    const auto counted = [] { return UserDataManager::Instance()->DisplayJewel(); };
    const int32_t all = Data::UserData::Instance()->mItem->Jewel();
    EXPECT_LT(counted(), all) << "they have yet to fly there";
    Await([&] { return counted() == all; });
    Press("GetItemPopup/Close");
    Await([&] { return !store.IsRunning(); });
    EXPECT_EQ(counted(), all);
    EXPECT_TRUE(*store.Result());
    EXPECT_FALSE(Manager->CurrentPopup());
    EXPECT_FALSE(ScreenCover::IsThere());
}

TEST_F(JemStorePopupTest, GivesTheTicketsOfTheSubscriptionsFirstMonth) {
    const auto store = Enter();
    Press("Sale5000/Buy");
    AwaitDialog("SubscriptionLegalPopup");
    Press("SubscriptionLegalPopup/Buy");
    AwaitDialog("GetItemPopup");
    EXPECT_EQ(Data::UserData::Instance()->mItem->AllVipTicket(), 1500);
    EXPECT_TRUE(Data::UserData::Instance()->mShop->IsVipValid());
    EXPECT_EQ(SubscriptionTickets::GiveDue(), 0) << "once";
}

// The player has paid while the game couldn't deliver the product.
TEST_F(JemStorePopupTest, HandsOverWhatWasPaidForBefore) {
    const int32_t before = Jewels();
    Answer = PracticeStore::Choice::PayLater;
    const auto first = Enter();
    Press("Sale4002/Buy");
    AwaitDialog("PurchaseErrorPopup");
    Press("PurchaseErrorPopup/Close");
    AwaitDialog("JemStorePopup");
    Press("JemStorePopup/Close");
    Await([&] { return !first.IsRunning(); });
    EXPECT_EQ(Jewels(), before);

    FinishWorkers();
    Restart(); // the payment arrives meanwhile
    OpenCanvas();
    Begin();
    const auto second = StartProcessTask(JemStorePopup::Show({}));
    AwaitDialog("GetItemPopup");
    EXPECT_EQ(Jewels(), before + 550);
    Press("GetItemPopup/Close");
    Await([&] { return !second.IsRunning(); });
    EXPECT_TRUE(*second.Result());
}

TEST_F(JemStorePopupTest, TakesTicketsAndStaysOpen) {
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    constexpr int32_t Crown = 110006, Wand = 140022;
    AddForTickets(9001, Crown, 30);
    AddForTickets(9002, Wand, 30);
    Sell({9001, 9002});
    items.AddVipTicket(40);
    const auto store = Enter();
    Press("JemStorePopup/VipStore");
    Press("Sale9001/Buy");
    AwaitDialog("VipItemBuyPopup");
    Press("VipItemBuyPopup/Close");
    AwaitDialog("JemStorePopup");
    EXPECT_EQ(items.AllVipTicket(), 40);

    Press("Sale9001/Buy");
    AwaitDialog("VipItemBuyPopup");
    Press("VipItemBuyPopup/Buy");
    AwaitDialog("GetItemPopup");
    Press("GetItemPopup/Close");
    AwaitDialog("JemStorePopup");
    Frames(2);
    EXPECT_EQ(items.AllVipTicket(), 10);
    EXPECT_TRUE(items.HasDressUpItem(Crown));
    EXPECT_FALSE(Scenes::Find("Sale9001")) << "nobody has it twice";

    Press("Sale9002/Buy"); // not enough tickets left
    AwaitDialog("CommonPopupMini");
    Press("CommonPopupMini/OK");
    AwaitDialog("JemStorePopup");
    EXPECT_FALSE(items.HasDressUpItem(Wand));
}

// The explanation of tickets opens only once by itself, but always when a player without enough tickets wants to buy
// something.
TEST_F(JemStorePopupTest, TellsWhereTicketsComeFrom) {
    const auto press = [this](const char* dialog, const char* button) {
        AwaitDialog(dialog);
        Press((Text(dialog) + "/" + button).View());
    };
    AddForTickets(9001, 110006, 30);
    Sell({9001, Vip});
    const auto store = Enter();
    Press("JemStorePopup/VipStore");
    press("VipShortPopup", "Close");
    press("JemStorePopup", "JemStore");
    press("JemStorePopup", "VipStore");
    Frames(30);
    press("JemStorePopup", "Sale9001/Buy");
    press("VipShortPopup", "OK");
    press("SubscriptionLegalPopup", "Buy");
    press("GetItemPopup", "VipInfo");
    press("SubscriptionLegalPopup", "Close");
    press("GetItemPopup", "Close");
    press("LoginBonusVipPopup", "Close");
    Await([&] { return !store.IsRunning(); });
    EXPECT_EQ(Data::UserData::Instance()->mItem->AllVipTicket(), 1500);
}

TEST_F(JemStorePopupTest, TellsWhenASaleHasEndedMeanwhile) {
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    AddForTickets(9001, 110006, 30);
    Sell({9001});
    items.AddVipTicket(30);
    const auto store = Enter();
    Press("JemStorePopup/VipStore");
    Press("Sale9001/Buy");
    AwaitDialog("VipItemBuyPopup");
    ShopManager::Instance()->Lists->GetSaleItemByShopId(9001)->ForceSoldOut();
    Press("VipItemBuyPopup/Buy");
    AwaitDialog("PurchaseErrorPopup");
    Press("PurchaseErrorPopup/Close");
    AwaitDialog("JemStorePopup");
    Frames(2);
    EXPECT_EQ(items.AllVipTicket(), 30);
    EXPECT_FALSE(Scenes::Find("Sale9001"));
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

// The server can define another order for some players.
TEST_F(JemStorePopupTest, PutsForwardWhatTheServerNames) {
    const auto order = New<SaleSettingOrder>();
    order->isNormal = 1;
    order->segments = {1, 1, 1, 1, 1, 1, 1, 1, 1};
    order->lists = {New<SaleSettingOrder::OrderInfo>(), New<SaleSettingOrder::OrderInfo>()};
    order->lists[0]->id = Jewels55;
    order->lists[1]->id = 4004;
    const auto names = [] {
        StoreGoods goods = StoreGoods::On(SaleItem::Product::Tab::Purchase);
        if (const auto found = ShopManager::Instance()->Catalog->GetOrderSetting(true)) goods.Arrange(*found);
        List<int32_t> ids;
        for (const auto& sale : goods.Singles) ids.Add(sale->mShopData()->id);
        return ids;
    };
    const auto store = Enter();
    EXPECT_EQ(names(), (List<int32_t>{4000, 4001, Jewels55, 4003, 4004, 4005}));
    ShopManager::Instance()->Catalog->UpdateServerOrderSetting(order);
    EXPECT_EQ(names(), (List<int32_t>{Jewels55, 4004, 4000, 4001, 4003, 4005}));
    PressBack();
}

// The dialog with tabs also sells products for jewels.
TEST_F(JemStorePopupTest, TurnsItsPages) {
    constexpr int32_t Boomerangs = 13, Price = 30;
    Data::User::Item& items = *Data::UserData::Instance()->mItem;
    Sell({4000, Jewels55, Vip, Boomerangs});
    ShopManager::Instance()->Catalog->ServerSettings().Last()->limit = 2;
    const auto shop = WithPopups::Ask(JemStorePopup::ShowTabs());
    Await([] { return static_cast<bool>(Scenes::Find("Sale4002")); });
    Press("ShopPopup/TabVip");
    EXPECT_TRUE(FindObject("ShopPopup/PassPage/VipBuy")->IsActiveInHierarchy());
    Press("ShopPopup/TabSale");
    items.AddFreeJewel(Price - 1 - items.Jewel());
    Press("Sale13/Buy");
    AwaitDialog("CommonPopupMini");
    Press("CommonPopupMini/Shop");
    AwaitDialog("ShopPopup");
    Frames(2);
    EXPECT_TRUE(FindObject("Sale4002")->IsActiveInHierarchy()) << "there is more";

    items.AddFreeJewel(1);
    Press("ShopPopup/TabSale");
    Press("Sale13/Buy");
    AwaitDialog("GetItemPopup");
    Press("GetItemPopup/Close");
    AwaitDialog("ShopPopup");
    EXPECT_EQ(items.Jewel(), 0);
    EXPECT_EQ(items.GetBooster(Define::Item::BoosterId::BoosterBoomerang), 3);
    Frames(2);
    EXPECT_EQ(FindObject("Sale13/LimitNumText")->GetComponent<Label>()->GetText(), "1 left");
}

TEST_F(JemStorePopupTest, ShowsAPartnerAliveBeforeItIsBought) {
    AddForTickets(9001, 20002, 30);
    Sell({9001});
    const auto store = Enter();
    Press("JemStorePopup/VipStore");
    Press("Sale9001/Goods");
    AwaitDialog("ShowPartnerPopup");
    PressBack();
    AwaitDialog("JemStorePopup");
}

// A sale ends exactly with its last second.
TEST_F(JemStorePopupTest, TakesNoMoneyOnceASaleIsOver) {
    const int64_t end = DateTimeUtil::NowSeconds() + 3600;
    constexpr int32_t Set = 8000;
    const auto set = GetTables().mShopItemDatas->datas.Add(
        Set, New<ShopItemDatas::ShopItemData>(*GetTables().mShopItemDatas->datas[4002]));
    set->id = Set;
    set->items.Add(New<ShopItemDatas::Item>(10014, 1));
    Sell({Set}, end);
    const auto store = Enter();
    const Ref<TavroButton> buy = FindObject("Sale8000/Buy")->GetComponent<TavroButton>();
    DateTimeUtil::SetServerTime(end);
    Frames();
    EXPECT_TRUE(buy->Interactable());
    EXPECT_EQ(FindObject<Label>("Sale8000/LimitTimeText")->GetText(), "0:00 left");
    DateTimeUtil::SetServerTime(end + 1);
    Frames();
    EXPECT_FALSE(buy->Interactable());
    EXPECT_EQ(FindObject<Label>("Sale8000/LimitTimeText")->GetText(), "It is over");
}

// Counts the draw calls.
struct CountingGpu : Gpu {
    int Calls = 0;
    bool Draws() const override { return true; }
    void Draw(DrawList& list) override {
        list.Finish();
        Calls += static_cast<int>(list.Batches().size());
    }
};

// The store must stay fast, no matter how many products are on sale.
TEST_F(JemStorePopupTest, OpensAndScrollsWithHundredsOfProducts) {
    auto products = List<int32_t>{Vip};
    for (int32_t i = 0; i < 200; ++i) {
        const int32_t id = 100000 + i;
        const auto product = GetTables().mShopItemDatas->datas.Add(
            id, New<ShopItemDatas::ShopItemData>(*GetTables().mShopItemDatas->datas[4000 + i % 6]));
        product->id = id;
        if (i % 10 == 0) product->items.Add(New<ShopItemDatas::Item>(10014, 1)); // a set of several items
        products.Add(id);
    }
    Sell(products);
    CountingGpu& gpu = Gpu::Use<CountingGpu>();
    const auto store = Enter();
    EXPECT_TRUE(store.IsRunning());
    for (int i = 0; i < 20; ++i) {
        gpu.Calls = 0;
        Frames();
        EXPECT_LE(gpu.Calls, 60);
        Drag("JemStorePopup/Rack/Jewels", {-900, 0});
    }
}

} // namespace
