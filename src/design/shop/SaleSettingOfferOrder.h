#pragma once

#include "design/shop/SaleSettingDatas.h"

// The order in which offers pop up, for the players of some segments.
struct SaleSettingOfferOrder {
    List<int8_t> segments; // by SegmentRank; 0 for players to whom it doesn't apply
    int32_t groupid = 0;
    List<int32_t> lists; // offer ids, in order

    bool CheckSegment(SaleSettingDatas::SegmentRank rank) const { return SaleSettingDatas::IsFor(segments, rank); }
    int32_t MinOfferId() const; // INT32_MAX if there are no offers
    DESCRIBED(SaleSettingOfferOrder);
};
