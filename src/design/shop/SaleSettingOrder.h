#pragma once

#include "design/shop/SaleSettingDatas.h"

// In which order some players see the products of the shop.
struct SaleSettingOrder {
    struct OrderInfo {
        int32_t id = 0; // of the product
        Text recommendjp;
        Text recommenden; // in all other languages

        Text LocalizeRecommend() const;
        DESCRIBED(OrderInfo);
    };

    List<int8_t> segments; // by SegmentRank; 0 for players whom it does not concern
    // Not 0 when it is for players without a purchase that continues, and for those with one.
    int32_t isNormal = 0;
    int32_t isContinue = 0;
    List<Shared<OrderInfo>> lists;

    bool CheckSegment(SaleSettingDatas::SegmentRank rank) const { return SaleSettingDatas::IsFor(segments, rank); }
    bool CheckAdapt(bool normal) const { return (normal ? isNormal : isContinue) != 0; }
    Text GetRecommendString(int32_t id) const;
    DESCRIBED(SaleSettingOrder);
};
