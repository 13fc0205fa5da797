#pragma once

#include "design/companions/MyMewkinClothesData.h"
#include "save/companions/DressUp.h"

#include <span>

// What everybody needs to know of a type of clothes.
struct ClothesKind {
    using Types = MyMewkinClothesData::EnumClothesType;

    Types Type;
    int32_t Data::User::DressUpItems::*Worn; // the item that the player's cat wears
    const char* Address;                     // of its parts, with the number of the template
    int32_t NoItem;                          // stands for nothing, or for the plain look
    const char* Bought;                      // the cat's joy over a new one

    static std::span<const ClothesKind> All(); // in the order in which they are put on
    static const ClothesKind* Find(Types type);
    static const ClothesKind* Find(int32_t itemId); // by the range of ids
};
