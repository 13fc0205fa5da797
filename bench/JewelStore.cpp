#include "assets/AddressablePseudo.h"
#include "assets/LocalizeManager.h"
#include "design/DesignTables.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/files/Folders.h"
#include "engine/files/Setting.h"
#include "engine/objects/RectTransform.h"
#include "engine/testing/Driver.h"
#include "engine/ui/Canvas.h"
#include "popups/shop/JemStorePopup.h"
#include "save/UserData.h"
#include "session/MasterDataLoader.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleCatalog.h"
#include "ui/dialogs/CommonPopup.h"

#include <benchmark/benchmark.h>

namespace {

// Before the jewel store, which has so many products.
struct Beach : Driver {
    explicit Beach(int32_t count) {
        Settings::Load(Folders::Package() + "/settings.ini");
        Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(1280, 720));
        const Ref<SceneObject> canvas = SceneObject::CreateRect("Canvas");
        canvas->AddComponent<Canvas>();
        const Ref<SceneObject> dialogs = SceneObject::CreateRect("PopupManager", canvas->GetTransform());
        dialogs->GetRect()->SetSizeDelta({1920, 1080});
        dialogs->AddComponent<PopupManager>();
        const auto start = StartProcessTask(AddressablePseudo::Instance()->Init());
        RunUntil([&] { return !start.IsRunning(); }, 10000);
        LocalizeManager::SetLanguage("");
        LocalizeManager::LoadWording();
        Data::UserData::Instance()->Load(true);
        const auto tables = StartProcessTask(MasterDataLoader::LoadBuiltIn());
        RunUntil([&] { return !tables.IsRunning(); }, 10000);
        Stock(count);
        // What all dialogs share has been loaded by others.
        const auto other = StartProcessTask(CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, "A", "B"));
        RunUntil([] { return PopupManager::Instance()->GetActivePopupCount() > 0; });
        Frames(30);
        PopupManager::Instance()->CloseAll();
        Frames(30);
    }

    // Until it stands there with its goods.
    void Open() {
        const auto store = StartProcessTask(JemStorePopup::Show({}));
        RunUntil([] { return PopupManager::Instance()->GetActivePopupCount() > 0 && Scenes::Find("Sale100000"); });
        Frames(1);
    }

private:
    static void Stock(int32_t count) {
        const Ref<ShopManager> shop = ShopManager::Instance();
        const Shared<ShopItemDatas> products = GetTables().mShopItemDatas;
        shop->Catalog->UpdateServerSaleSettingStart();
        for (int32_t i = 0; i < count; ++i) {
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

// From the tap on, when nothing of it is loaded yet.
static void JewelStoreOpens(benchmark::State& state) {
    for (auto _ : state) {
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
        if (++frames % 20 == 0) way = -way;
    }
}
BENCHMARK(JewelStoreScrolls)->Arg(200)->Unit(benchmark::kMicrosecond)->UseRealTime();
