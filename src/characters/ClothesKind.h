#pragma once

#include "design/companions/MyMewkinClothesData.h"
#include "save/companions/DressUp.h"

#include <span>

// A type of clothes, with its field in the save, its assets and its plain look.
struct ClothesKind {
    using Types = MyMewkinClothesData::EnumClothesType;

    Types Type;
    int32_t Data::User::DressUpItems::*Worn; // the outfit's field for this type
    const char* Address;                     // format of the asset's address; {0} is the template id
    int32_t NoItem;                          // the item id for nothing, or for the plain look
    const char* Bought;                      // the animation after buying such clothes

    static std::span<const ClothesKind> All(); // all types, in the order in which they are put on
    static const ClothesKind* Find(Types type);
    static const ClothesKind* Find(int32_t itemId); // by the range of ids; null for other items
};
