/*
 * Benchmarks a jewel store with a chosen number of products, first opening it and then dragging
 * its shelf. Both benchmarks build a Beach, whose constructor adds made-up products to the shared
 * tables and the shop catalog before it shows the screen, and then call Open, which runs frames
 * until a product is found in the scene.
 */
#include "DialogScreen.h"
#include "design/DesignTables.h"
#include "popups/shop/JemStorePopup.h"
#include "save/UserData.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleCatalog.h"

#include <benchmark/benchmark.h>

namespace {

// A window, and a jewel store with this many products.
struct Beach : DialogScreen {
    explicit Beach(int32_t count) {
        Stock(count);
        ShowAnother();
    }

    // Opens the store and waits until its products are visible.
    void Open() {
        const auto store = StartProcessTask(JemStorePopup::Show({}));
        // The number in Sale100000 is the id that Stock gives its first product, so the two have
        // to change together.
        RunUntil([] { return PopupManager::Instance()->GetActivePopupCount() > 0 && Scenes::Find("Sale100000"); });
        Frames(1);
    }

private:
    static void Stock(int32_t count) {
        const Ref<ShopManager> shop = ShopManager::Instance();
        const Shared<ShopItemDatas> products = GetTables().mShopItemDatas;
        shop->Catalog->UpdateServerSaleSettingStart();
        for (int32_t i = 0; i < count; ++i) {
            // Copies one of the six rows 4000 to 4005 in turn, so product 7 is a copy of row 4001.
            // The copy can take an id of its own while the row keeps its old one.
            const auto product = New<ShopItemDatas::ShopItemData>(*products->datas[4000 + i % 6]);
            const auto setting = New<SaleSettingDatas::SaleSettingData>();
            setting->offerid = setting->shopid = product->id = 100000 + i;
            setting->specialofferid = setting->limit = setting->duration = -1;
            products->datas.Put(product->id, product);
            shop->Catalog->UpdateServerSaleSetting(setting, 1);
        }
        shop->Catalog->UpdateServerSaleSettingEnd();
    }
};

} // namespace

// Measures the time from the tap until the store is open, when nothing of it is loaded yet.
static void JewelStoreOpens(benchmark::State& state) {
    for (auto _ : state) {
        // Building and destroying the Beach happens with the timer stopped, so only Open is
        // measured.
        state.PauseTiming();
        auto beach = std::make_unique<Beach>(static_cast<int32_t>(state.range(0)));
        state.ResumeTiming();
        beach->Open();
        state.PauseTiming();
        beach.reset();
        state.ResumeTiming();
    }
}
BENCHMARK(JewelStoreOpens)->Arg(6)->Arg(200)->Unit(benchmark::kMillisecond)->Iterations(3)->UseRealTime();

static void JewelStoreScrolls(benchmark::State& state) {
    Beach beach(static_cast<int32_t>(state.range(0)));
    beach.Open();
    beach.Frames(60);
    beach.TouchDown("JemStorePopup/Rack/Jewels");
    float way = -40;
    int frames = 0;
    for (auto _ : state) {
        beach.TouchMove({way, 0});
        // Turns round after every 20 moves: moves 1 to 20 pass -40 and moves 21 to 40 pass 40, so
        // a long run doesn't keep pushing the shelf one way.
        if (++frames % 20 == 0) way = -way;
    }
}
BENCHMARK(JewelStoreScrolls)->Arg(200)->Unit(benchmark::kMicrosecond)->UseRealTime();
