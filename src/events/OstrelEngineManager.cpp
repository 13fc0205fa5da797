/*
 * Takes the settings of the help from the shop's special offers and resets its state for a stage.
 * UpdateEngineSetting switches the help off and lets the first fitting row switch it on again;
 * InitEngine does nothing while it is off.
 */
#include "events/OstrelEngineManager.h"

#include "core/hooks/ShopHooks.h"
#include "design/DesignTables.h"
#include "design/player/OstrelEngineDatas.h"
#include "save/UserData.h"
#include "save/shop/Shop.h"

COMPONENT(OstrelEngineManager);

void OstrelEngineManager::UpdateEngineSetting() {
    constexpr int32_t ColorHelp = 1, OnceOffer = 110000606;
    const Shared<OstrelEngineDatas> table = GetTables().mOstrelEngineDatas;
    // Without the table, the previous settings stay in force.
    if (!table) return;
    mNo1Enable = mIsNo1OnceExecute = false;
    mShopID = 0;
    const Shared<Data::UserData> data = Data::UserData::Instance();
    for (const auto& row : table->sortedlist) {
        const Nullable<int32_t> offer = ShopHooks::SpecialOffer(row->shopid);
        if (!offer.HasValue()) continue;
        // Done before the test below, so that offers of later or unsuitable rows are removed from
        // the save as well.
        data->mShop->RemoveSaleInfo(offer.Value());
        data->SaveShopData();
        const auto* help = table->ae1datas.Find([&](const auto& entry) { return entry->shopid == row->shopid; });
        if (mNo1Enable || row->kind != ColorHelp || !help) continue;
        mNo1Enable = true;
        mNo1Ratio = (*help)->ratio;
        mNo1LoseCountThr = (*help)->losecountthr;
        mNo1Interval = (*help)->interval;
        mIsNo1OnceExecute = row->shopid == OnceOffer;
        mShopID = row->shopid;
    }
}

void OstrelEngineManager::InitEngine() {
    if (!mNo1Enable) return;
    mNo1TargetPODeciceded = false;
    mNo1CheckClearKindNum = 0;
}
