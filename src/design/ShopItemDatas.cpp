/*
 * Describes the shop table: its items, special offers and box data, each as a nested type of its
 * own.
 */
#include "design/ShopItemDatas.h"

DESCRIBE(ShopItemDatas::Item, FIELD(itemid), FIELD(num));
// Both productid and productid_dev are described, so choosing between them is left to the code
// that uses the item.
DESCRIBE(ShopItemDatas::ShopItemData, FIELD(id), FIELD(tab), FIELD(costtype), FIELD(cost), FIELD(pid), FIELD(productid),
         FIELD(child_productid), FIELD(productid_dev), FIELD(child_productid_dev), FIELD(doller), FIELD(image),
         FIELD(itemimage), FIELD(sale), FIELD(items), FIELD(discountsource));
DESCRIBE(ShopItemDatas::SpecialOfferItemData, FIELD(id), FIELD(shopitemids));
DESCRIBE(ShopItemDatas::BoxData, FIELD(id), FIELD(addperstage), FIELD(purchasable), FIELD(maxsaving));
DESCRIBE(ShopItemDatas, FIELD(version), FIELD(datas), FIELD(specialofferdatas), FIELD(jemboxdatas));
