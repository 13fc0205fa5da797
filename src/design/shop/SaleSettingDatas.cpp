/*
 * Describes the sale records and decides which players a sale is for. An A/B group is looked up in
 * the sale's list of group values, while a spending rank serves as an index into a list with one
 * entry per rank.
 */
#include "design/shop/SaleSettingDatas.h"

DESCRIBE(SaleSettingDatas::Condition, FIELD(type), FIELD_AS(param, "params"));
DESCRIBE(SaleSettingDatas::Info, FIELD(title), FIELD(color), FIELD(bannerPosY));
DESCRIBE(SaleSettingDatas::SaleSettingData, FIELD(offerid), FIELD(shopid), FIELD(specialofferid), FIELD(permanent),
         FIELD(resaleid), FIELD(starttime), FIELD(endtime), FIELD(isdisptimeremain), FIELD(duration), FIELD(limit),
         FIELD(priority), FIELD(titlekey), FIELD(showno1), FIELD(salelayout), FIELD(mewkinid), FIELD(equipid),
         FIELD(buildingid), FIELD(biologyid), FIELD(abtest), FIELD(offertype), FIELD(segments), FIELD(newsegments),
         FIELD(bgUrl), FIELD(buildingImageUrl), FIELD(bannerUrl), FIELD(conditions), FIELD(info));
DESCRIBE(SaleSettingDatas, FIELD(datas));

bool SaleSettingDatas::SaleSettingData::IsABTypeMatch(ABType type) const {
    // The second test calls this method again with Default, which skips this line, so the
    // recursion ends after one step.
    if (type == ABType::NONE) return IsABTypeNone() || IsABTypeDefault();
    return type >= ABType::Default && type <= ABType::C && abtest.Contains(static_cast<int32_t>(type));
}

bool SaleSettingDatas::IsFor(const List<int8_t>& segments, SegmentRank rank) {
    const auto index = static_cast<int32_t>(rank);
    // Ranks beyond the end of the list count as 0. With {0, 5}, rank E gives true, while Z and D
    // give false.
    return index >= 0 && index < segments.Count() && segments[index] != 0;
}
