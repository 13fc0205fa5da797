/*
 * Turns the dollars paid in the last 30 days into a group. Both public functions share SegmentOf
 * and differ only in the amount they take from mActRecord.
 */
#include "shop/sales/SpendSegments.h"

#include "save/UserData.h"
#include "save/analytics/ActRecord.h"
#include "save/shop/Shop.h"
#include "shop/ShopManager.h"
#include "shop/sales/SaleLists.h"

#include <algorithm>
#include <iterator>

namespace SpendSegments {
namespace {

constexpr int32_t Days = 30;
// The highest amount of each group from 0 to 6, in ascending order, as the binary search needs it.
constexpr float Most[] = {0, 1.99f, 4.99f, 9.99f, 19.99f, 39.99f, 74.99f}; // dollars

int32_t SegmentOf(float amount) {
    // The subscription counts if the player has made no other purchase in these days.
    if (amount <= 0 && Data::UserData::Instance()->mShop->IsVipValid())
        if (const Shared<SaleItem> vip = ShopManager::Instance()->Lists->GetVipSaleItem())
            amount += vip->mShopData()->doller;
    // Finds the first limit that isn't below the amount: 5 gives 3, and 80 is above all limits and
    // gives 7.
    return static_cast<int32_t>(std::ranges::lower_bound(Most, amount) - std::begin(Most));
}

} // namespace

int32_t GetMySegment() { return SegmentOf(Data::UserData::Instance()->mActRecord->GetPurchaseAmount(Days, false)); }
int32_t GetMySegmentARPPU() { return SegmentOf(Data::UserData::Instance()->mActRecord->GetPurchaseARPPU(Days)); }

} // namespace SpendSegments
