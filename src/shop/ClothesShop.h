#pragma once

#include "design/companions/MyMewkinClothesData.h"
#include "shop/ItemSale.h"

// Sells clothes for the player's cat, for jewels or for materials.
namespace ClothesShop {

using Clothes = MyMewkinClothesData::MyMewkinClothesInfo;

inline ItemSale SaleOf(const Clothes& clothes) {
    return {.Item = clothes.itemid,
            .Cost = clothes.price,
            .CostType = clothes.currencytype,
            .Use = Define::ActionLog::USE_SPOT::BuyAvator,
            .Get = Define::ActionLog::GET_SPOT::BuyAvator};
}
inline bool CanPay(const Clothes& clothes) { return SaleOf(clothes).CanPay(); }
inline bool Buy(const Clothes& clothes) { return SaleOf(clothes).Buy(); }

} // namespace ClothesShop
