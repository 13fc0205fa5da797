/*
 * Works out what a sale sells now, at which price, and whether the player can buy it. Most methods
 * get the product and the store's item from mShopData and mPItem, which return the single product
 * or the step that Present picks by the player's purchases. IsOnSale combines the store's data,
 * open payments, the purchase count, the sale's time and what the player owns. Purchases, refusals
 * and a forced end change the record in mPlayerSaleInfo and hand it to the shop's data, but don't
 * save it.
 */
#include "shop/sales/SaleItem.h"

#include "core/DateTimeUtil.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/items/ItemHelper.h"
#include "save/UserData.h"
#include "shop/ShopManager.h"
#include "shop/purchases/PurchaseManager.h"
#include "shop/purchases/Purchases.h"
#include "shop/sales/SaleConditions.h"
#include "shop/sales/SaleLists.h"

namespace {

constexpr int32_t None = -1; // the id if there is no product, or no offer in steps

} // namespace

// A count outside the steps falls back to the first step, so the getters still have a product when
// everything is bought. With three steps, 1 purchase gives the second step, and 3 give the first
// again.
const SaleItem::Step* SaleItem::Present() const {
    if (!mSaleSetting || mSaleSetting->shopid != None || mSaleSetting->specialofferid == None || m_Steps.IsEmpty())
        return nullptr;
    const int32_t bought = mPlayerSaleInfo ? mPlayerSaleInfo->CurrentBuyCount() : 0;
    return &m_Steps[bought >= 0 && bought < m_Steps.Count() ? bought : 0];
}

Shared<SaleItem::Product> SaleItem::mShopData() const {
    if (mSaleSetting && mSaleSetting->shopid != None) return m_ShopData;
    const Step* step = Present();
    return step ? step->Sold : nullptr;
}

Shared<PItem> SaleItem::mPItem() const {
    if (mSaleSetting && mSaleSetting->shopid != None) return m_PItem;
    const Step* step = Present();
    return step ? step->Item : nullptr;
}

// Each id gets a step, even if the table has no product for it, so that a step's index stays equal
// to the number of purchases before it. Steps are added to those already there, so call this once
// for a sale, after setting mSpecialOfferData.
void SaleItem::SetSpecialOfferShopData() {
    if (!mSpecialOfferData) return;
    for (const int32_t id : mSpecialOfferData->shopitemids) {
        const Shared<Product> product = GetTables().mShopItemDatas->datas.Get(id);
        const bool isInStore = product && !product->productid.IsEmpty();
        m_Steps.Add({product, isInStore ? PurchaseManager::Instance()->GetItem(product->productid) : nullptr});
    }
}

Shared<SaleItem::Product> SaleItem::GetSpecialOfferShopData(int32_t step) const {
    return step >= 0 && step < m_Steps.Count() ? m_Steps[step].Sold : nullptr;
}

Shared<PItem> SaleItem::GetSpecialOfferPItem(int32_t step) const {
    return step >= 0 && step < m_Steps.Count() ? m_Steps[step].Item : nullptr;
}

// KeepOneSpecialOffer sorts by this value last, lowest first. A sale without an offer gets the
// highest value, and an offer without a StageClear condition counts as stage 0.
int32_t SaleItem::GetSpecialOfferClearStage() const {
    if (mSaleSetting->specialofferid == None) return INT32_MAX;
    const auto stage = SaleConditions::HaveConditionType(*mSaleSetting, SaleConditions::Type::StageClear);
    return stage && !stage->param.IsEmpty() ? stage->param[0] : 0;
}

bool SaleItem::IsSoldOut(const SaleSettingDatas::SaleSettingData& aSaleSetting,
                         const Data::User::Shop::SaleInfo& aPlayerSaleInfo) {
    const Shared<ShopItemDatas> products = GetTables().mShopItemDatas;
    const auto offer = products ? products->specialofferdatas.Get(aSaleSetting.specialofferid) : nullptr;
    const int32_t bought = aPlayerSaleInfo.buycount;
    if (offer && bought >= offer->shopitemids.Count()) return true;
    const bool isUnique = !aSaleSetting.mewkinid.IsEmpty() || !aSaleSetting.equipid.IsEmpty() ||
                          !aSaleSetting.buildingid.IsEmpty() || !aSaleSetting.biologyid.IsEmpty();
    if (isUnique && bought > 0) return true;
    return aSaleSetting.limit != None && bought >= aSaleSetting.limit;
}

// The start comes from the setting, but the end from the player's record, because a duration can
// give each player a different end. 0 leaves that side open, and the second of the end itself
// still counts.
bool SaleItem::IsInSaleTime(const SaleSettingDatas::SaleSettingData& aSaleSetting,
                            const Data::User::Shop::SaleInfo& aPlayerSaleInfo) {
    const int64_t now = DateTimeUtil::NowSeconds();
    if (aSaleSetting.starttime != 0 && now < aSaleSetting.starttime) return false;
    return aPlayerSaleInfo.endtime == 0 || now <= aPlayerSaleInfo.endtime;
}

bool SaleItem::IsRemainTransaction() const {
    const Shared<Product> product = mShopData();
    const Shared<PItem> item = mPItem();
    if (!product || product->productid.IsEmpty() || !item || !item->storeInfo) return false;
    const Ref<PurchaseManager> store = PurchaseManager::Instance();
    // A purchase that the store reports as made only counts while the shop knows it as paid for. A
    // deferred payment counts if either the store or the log says so.
    const PaymentStore::PurchaseState state = store->CheckReceiptPurchaseState(product->productid);
    if (state == PaymentStore::PurchaseState::Purchased)
        return ShopManager::Instance()->Buying->IsPaidFor(product->productid);
    return state == PaymentStore::PurchaseState::Deferred || store->LogData.IsDeferred(product->productid);
}

bool SaleItem::IsOnSale() {
    const Shared<Product> product = mShopData();
    const Shared<PItem> item = mPItem();
    if (!product) return false;
    const bool isInStore = !product->productid.IsEmpty();
    if (isInStore && (!item || !item->storeInfo)) return false;
    // Looks at all steps, not just the current one: a single item without the store's data blocks
    // the whole offer. Steps without an item pass.
    if (m_Steps.Find([](const Step& step) { return step.Item && !step.Item->storeInfo; })) return false;
    // A product that waits for the player's payment keeps its own offer, and blocks all others with the same product.
    const PurchaseLog& log = PurchaseManager::Instance()->LogData;
    if (isInStore && log.IsDeferred(product->productid))
        return !log.BeginLogSaleSetting || log.BeginLogSaleSetting->offerid == mSaleSetting->offerid;
    if (IsSoldOut()) return false;
    // Comes before the time check, so an open payment keeps the sale up after its end.
    if (IsRemainTransaction()) return true;
    if (IsInSaleTime()) return !SaleLists::HaveAlreadyUniqueItem(*mSaleSetting);
    // A sale that has not started yet just waits. The device's clock may be wrong, so only the server's ends a sale.
    if (HaveEndTime() && DateTimeUtil::NowSeconds() > EndTime() && DateTimeUtil::IsServerTimeKnown()) ForceSoldOut();
    return false;
}

void SaleItem::ForceSoldOut() {
    mPlayerSaleInfo->buycount = INT32_MAX;
    Data::UserData::Instance()->mShop->SetSaleInfo(mPlayerSaleInfo);
}

void SaleItem::CountPurchase() {
    // The payment for an earlier period of the sale may be confirmed when the next one has started.
    if (!HaveLimit() || mPlayerSaleInfo->resaleid != mSaleSetting->resaleid) return;
    // ForceSoldOut sets the highest value, and one more would overflow.
    if (int32_t& bought = mPlayerSaleInfo->buycount; bought < INT32_MAX) ++bought;
    Data::UserData::Instance()->mShop->SetSaleInfo(mPlayerSaleInfo);
}

void SaleItem::CountRefusal() {
    if (!SaleConditions::HaveConditionType(*mSaleSetting, SaleConditions::Type::ExcludeMultiCanceler)) return;
    ++mPlayerSaleInfo->cancelnum;
    Data::UserData::Instance()->mShop->SetSaleInfo(mPlayerSaleInfo);
}

SaleItem::Product::Tab SaleItem::ShopMode() const {
    const Shared<Product> product = mShopData();
    return product ? static_cast<Product::Tab>(product->tab) : Product::Tab::None;
}

bool SaleItem::HaveUniqueItem() const {
    const Shared<Product> product = mShopData();
    return product && product->items.Find([](const auto& item) { return item && item->IsUniqueItem(); });
}

bool SaleItem::HaveLimit() const { return mSaleSetting->limit != None || mSpecialOfferData || HaveUniqueItem(); }

// CreateOnSaleDict doesn't store a new record if this is false. The sale then begins afresh each
// time its list is built, as there is no count or end to remember.
bool SaleItem::NeedSaveSaleInfo() const {
    return HaveLimit() || HaveEndTime() || SaleConditions::NeedSaveConditions(*mSaleSetting);
}

bool SaleItem::IsSubscription() const {
    if (const Shared<PItem> item = mPItem()) return PurchaseManager::IsSubscription(item->StoreProductID);
    const Shared<Product> product = mShopData();
    return product && PurchaseManager::IsSubscription(product->productid);
}

// Returns the name in the sale's setting. Otherwise returns the name of the product, or of its first item.
Text SaleItem::LocalizedName() const {
    if (!mSaleSetting->titlekey.IsEmpty()) return TextHooks::GetWording(mSaleSetting->titlekey);
    // From here on the sale needs a product. Its first item only lends its name if the product's
    // own is empty; without items the name stays empty.
    const Shared<Product> product = mShopData();
    const Text name = product->LocalizedName();
    const auto first = product->GetFirstItem();
    return name.IsEmpty() && first ? ItemHelper::GetName(first->itemid) : name;
}

namespace {

Text FormatPrice(const SaleItem::Product& product, const Shared<PItem>& item) {
    return item && item->storeInfo && !item->formattedPrice.IsEmpty() ? item->formattedPrice
                                                                      : Text(std::to_string(product.cost));
}

} // namespace

Text SaleItem::GetFormattedPrice() const { return FormatPrice(*mShopData(), mPItem()); }

// A cost of 0 wins over any price from the store. GetFormattedPrice doesn't make this check.
Text SaleItem::PriceOf(const Product& product, const Shared<PItem>& item) {
    return product.cost == 0 ? TextHooks::GetWording("PURCHASE_FREE") : FormatPrice(product, item);
}

int32_t SaleItem::GetCost() const {
    // The cast drops the fraction: a store price of 4.99 gives 4. Without the store's data, the
    // cost in the table is used.
    const Shared<PItem> item = mPItem();
    return item && item->storeInfo ? static_cast<int32_t>(item->Cost) : mShopData()->cost;
}
