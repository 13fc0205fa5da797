/*
 * Describes the shop's products and answers what a product contains. Its name and description
 * depend on the first item that grants something: a booster lends the product its own texts, and
 * otherwise wording keys made from the product's id are used. The order of the items therefore
 * matters.
 */
#include "design/shop/ShopItemDatas.h"

#include "core/hooks/TextHooks.h"
#include "design/items/ItemHelper.h"

DESCRIBE(ShopItemDatas::Item, FIELD(itemid), FIELD(num));
DESCRIBE(ShopItemDatas::ShopItemData, FIELD(id), FIELD(tab), FIELD(costtype), FIELD(cost), FIELD(pid), FIELD(productid),
         FIELD(child_productid), FIELD(productid_dev), FIELD(child_productid_dev), FIELD(doller), FIELD(image),
         FIELD(itemimage), FIELD(sale), FIELD(items), FIELD(discountsource));
DESCRIBE(ShopItemDatas::SpecialOfferItemData, FIELD(id), FIELD(shopitemids));
DESCRIBE(ShopItemDatas::BoxData, FIELD(id), FIELD(addperstage), FIELD(purchasable), FIELD(maxsaving));
DESCRIBE(ShopItemDatas, FIELD(version), FIELD(datas), FIELD(specialofferdatas), FIELD(jemboxdatas));

namespace {

// Returns the booster that is the product's first item, or null.
const Define::Item::BoosterId* FindBooster(const ShopItemDatas::ShopItemData& product) {
    // A booster in second place isn't considered, so such a product keeps its own name.
    const Shared<ShopItemDatas::Item> first = product.GetFirstItem();
    return first ? Define::Item::ItemIdToBoosterIdTbl.Find(static_cast<Define::Item::Id>(first->itemid)) : nullptr;
}

} // namespace

// The type isn't among the described fields, so it stays Normal until code sets it.
bool ShopItemDatas::Item::IsUniqueItem() const { return ItemHelper::IsUniqueItem(itemid, type); }

ShopItemDatas::ShopItemData::ShopItemData(const ShopItemData& product) {
    *this = product;
    // After the assignment both products point to the same items. Each is replaced by a new
    // object, so that changing an item of the copy leaves the original alone.
    for (Shared<Item>& item : items) item = New<Item>(item->itemid, item->num);
}

Text ShopItemDatas::ShopItemData::LocalizedName() const {
    const auto* booster = FindBooster(*this);
    return booster ? ItemHelper::GetBoosterName(*booster) : TextHooks::GetWording(KeyName());
}

Text ShopItemDatas::ShopItemData::LocalizedDesc() const {
    const auto* booster = FindBooster(*this);
    return booster ? ItemHelper::GetBoosterUseDescription(*booster) : TextHooks::GetWording(KeyDesc());
}

Shared<ShopItemDatas::Item> ShopItemDatas::ShopItemData::GetFirstItem() const {
    // Both values must be above 0: of the entries (0, 5), (7, 0) and (8, 2), given as id and
    // number, the third is returned.
    const auto* first = items.Find([](const auto& item) { return item->itemid > 0 && item->num > 0; });
    return first ? *first : nullptr;
}

bool ShopItemDatas::ShopItemData::CheckHaveItem(int32_t itemid) const {
    return items.Find([&](const auto& item) { return item->itemid == itemid && item->num > 0; }) != nullptr;
}

// Adds up all entries, so 10 paid, 3 free and another 5 paid jewels give Paid 15 and Free 3.
ShopItemDatas::ShopItemData::Jewels ShopItemDatas::ShopItemData::GetJewels() const {
    Jewels jewels;
    for (const Shared<Item>& item : items) {
        if (item->itemid == static_cast<int32_t>(Define::Item::Id::PaidJewel)) jewels.Paid += item->num;
        if (item->itemid == static_cast<int32_t>(Define::Item::Id::FreeJewel)) jewels.Free += item->num;
    }
    return jewels;
}
