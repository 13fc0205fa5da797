#pragma once

#include "design/companions/MyMewkinClothesData.h"

// Sells clothes for the player's cat, for jewels or for what the island and its stages give.
namespace ClothesShop {

using Clothes = MyMewkinClothesData::MyMewkinClothesInfo;

int32_t CountMoney(const Clothes& clothes); // how much the player has of what pays for it
inline bool CanPay(const Clothes& clothes) { return CountMoney(clothes) >= clothes.price; }
// Takes the price and gives the clothes: the save has both or neither. False when it can't be bought.
bool Buy(const Clothes& clothes);

} // namespace ClothesShop
