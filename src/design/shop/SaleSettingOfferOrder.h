#pragma once

#include "design/shop/SaleSettingDatas.h"

// Offers that stand together for some players.
struct SaleSettingOfferOrder {
    List<int8_t> segments; // by SegmentRank; 0 for players whom it does not concern
    int32_t groupid = 0;
    List<int32_t> lists; // of offers, in order

    bool CheckSegment(SaleSettingDatas::SegmentRank rank) const { return SaleSettingDatas::IsFor(segments, rank); }
    int32_t MinOfferId() const; // the highest number when there are no offers
    DESCRIBED(SaleSettingOfferOrder);
};
