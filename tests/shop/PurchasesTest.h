#pragma once

#include "../server/ServerTest.h"
#include "../ui/PopupTest.h"
#include "design/DesignTables.h"
#include "engine/async/WorkerPool.h"
#include "engine/files/Files.h"
#include "engine/files/Folders.h"
#include "engine/ui/Label.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "save/shop/ShopVip.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PItem.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleLists.h"
#include "shop/store/PracticeStore.h"

// Base class for tests of purchases, with a payment store and a game server. The test sets the player's answer to each
// purchase.
struct PurchasesTest : WithPopups<ServerTest> {
    using Choice = PracticeStore::Choice;
    static constexpr int32_t Jewels10 = 4000, Jewels32 = 4001, Jewels55 = 4002, Vip = 5000;

    Choice Answer = Choice::Buy;

    PurchasesTest() { Begin(); }

    static Data::UserData& Save() { return *Data::UserData::Instance(); }
    static Purchases& Buying() { return *ShopManager::Instance()->Buying; }
    static PurchaseManager& Link() { return *PurchaseManager::Instance(); }
    static int32_t Jewels() { return Save().mItem->PaidJewel(); }
    static SaleCatalog::Setting SettingOf(int32_t product) {
        const auto setting = New<SaleSettingDatas::SaleSettingData>();
        setting->offerid = setting->shopid = product;
        setting->specialofferid = setting->limit = setting->duration = -1;
        return setting;
    }
    static SaleCatalog::Setting SellSteps() { // an offer with two steps of 10 and 32 jewels
        const auto steps = GetTables().mShopItemDatas->specialofferdatas.GetOrAdd(7) =
            New<ShopItemDatas::SpecialOfferItemData>();
        steps->id = 7;
        steps->shopitemids = {Jewels10, Jewels32};
        const auto setting = SettingOf(-1);
        setting->offerid = setting->specialofferid = 7;
        return setting;
    }
    static Shared<SaleItem> SaleOf(int32_t product) { return SaleLists::CreateSaleItem(SettingOf(product)); }

    template <class T>
    T Wait(Task<T> task) {
        Await([&] { return !task.IsRunning(); });
        return *task.Result();
    }
    // Does what the game does until the shop knows its prices.
    void Begin() {
        LogIn("ann");
        Save().mPlayer->Uuid = "ann";
        Link().LoadPurchaseData();
        auto names = List<Text>::Empty();
        for (const auto& [id, product] : GetTables().mShopItemDatas->datas)
            if (product->costtype == 0 && !product->productid.IsEmpty()) names.Add(product->productid);
        Link().SetItem(names, names);
        dynamic_cast<PracticeStore*>(PaymentStore::Current())->Ask = [this](auto) -> Task<Choice> { co_return Answer; };
        ASSERT_TRUE(Wait(Buying().GetTierInfo()));
    }
    static int32_t SoldOrders() { // orders that the store still remembers
        const Text file = Folders::Data() + "/practice-store.json";
        return Files::Exists(file) ? Json::Parse(Files::ReadText(file).View()).Items().Count() : 0;
    }
    bool Buy(int32_t product) { return Wait(Buying().PurchaseShopItem(SaleOf(product))); }
    // Waits for the next dialog, and presses one of its buttons.
    void AnswerDialog(const char* button) {
        Await([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        for (const char* text : {"PurchaseErrorPopup/Title", "PurchaseErrorPopup/Message"})
            EXPECT_FALSE(FindObject<Label>(text)->GetText().IsEmpty()) << text;
        Press(Format("PurchaseErrorPopup/Buttons/{0}", button).Str());
    }
    // Kills and restarts the game.
    void StartAnew() {
        FinishWorkers();
        Restart();
        OpenCanvas();
        Begin();
    }
};
