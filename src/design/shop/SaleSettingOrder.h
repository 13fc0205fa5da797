#pragma once

#include "design/shop/SaleSettingDatas.h"

// The order in which some players see the shop's products.
struct SaleSettingOrder {
    struct OrderInfo {
        int32_t id = 0; // id of the product
        Text recommendjp;
        Text recommenden; // for all other languages

        Text LocalizeRecommend() const;
        DESCRIBED(OrderInfo);
    };

    List<int8_t> segments; // by SegmentRank; 0 for players to whom it doesn't apply
    // Whether the order applies to players without a subscription, and to those with one. 0 for no.
    int32_t isNormal = 0;
    int32_t isContinue = 0;
    List<Shared<OrderInfo>> lists;

    bool CheckSegment(SaleSettingDatas::SegmentRank rank) const { return SaleSettingDatas::IsFor(segments, rank); }
    bool CheckAdapt(bool normal) const { return (normal ? isNormal : isContinue) != 0; }
    Text GetRecommendString(int32_t id) const;
    DESCRIBED(SaleSettingOrder);
};
