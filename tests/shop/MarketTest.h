#pragma once

#include "../server/ServerTest.h"
#include "../ui/PopupTest.h"
#include "core/hooks/TextHooks.h"
#include "engine/async/WorkerPool.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "shop/ShopManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleCatalog.h"
#include "shop/sales/SaleLists.h"
#include "shop/store/PracticeStore.h"

// Base class for tests of the shop's dialogs, with a payment store and a game server. The test sets the player's
// answers in the store.
struct MarketTest : WithPopups<ServerTest> {
    struct Planned {
        int32_t Offer = 0, Product = -1, Steps = -1, Limit = -1, Priority = 0, Type = 0, Companion = 0, Building = 0;
        Text Picture = "";
    };
    PracticeStore::Choice Answer = PracticeStore::Choice::Buy;

    explicit MarketTest(bool knowsPrices = true) { Begin(knowsPrices); }

    void Begin(bool knowsPrices = true) {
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
        if (!knowsPrices) return;
        const auto prices = StartProcessTask(ShopManager::Instance()->Buying->GetTierInfo());
        Await([&] { return !prices.IsRunning(); });
    }
    // Kills and restarts the game.
    void StartAnew() {
        FinishWorkers();
        Restart();
        OpenCanvas();
        Begin();
    }
    static void Plan(std::initializer_list<Planned> sales) {
        const Ref<ShopManager> shop = ShopManager::Instance();
        shop->Catalog->UpdateServerSaleSettingStart();
        for (const Planned& sale : sales) {
            const auto setting = New<SaleSettingDatas::SaleSettingData>();
            setting->offerid = sale.Offer;
            setting->shopid = sale.Product;
            setting->specialofferid = sale.Steps;
            setting->limit = sale.Limit;
            setting->priority = sale.Priority;
            setting->duration = -1;
            setting->offertype = sale.Type;
            setting->bgUrl = sale.Picture;
            if (sale.Building > 0) setting->buildingid = {sale.Building};
            if (sale.Companion > 0) setting->mewkinid = {sale.Companion};
            shop->Catalog->UpdateServerSaleSetting(setting, 1);
        }
        shop->Catalog->UpdateServerSaleSettingEnd();
        shop->Lists->CreateOnSaleDict();
    }
    static int32_t Jewels() { return Data::UserData::Instance()->mItem->PaidJewel(); }

    void AwaitDialog(const char* id) {
        Await([=, this] {
            return Manager->CurrentPopup() && Manager->CurrentPopup()->Id() == id &&
                   Manager->CurrentPopup()->IsPlayable();
        });
    }
};
