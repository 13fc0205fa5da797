#pragma once

#include "design/shop/SaleSettingDatas.h"

// Offers that some players see together.
struct SaleSettingOfferOrder {
    List<int8_t> segments; // by SegmentRank; 0 for players who don't see them
    int32_t groupid = 0;
    List<int32_t> lists; // offer ids, in order

    bool CheckSegment(SaleSettingDatas::SegmentRank rank) const { return SaleSettingDatas::IsFor(segments, rank); }
    int32_t MinOfferId() const; // INT32_MAX if there are no offers
    DESCRIBED(SaleSettingOfferOrder);
};
