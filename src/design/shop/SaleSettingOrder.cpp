/*
 * Describes an order of products and looks up a product's recommendation in the language of the
 * game.
 */
#include "design/shop/SaleSettingOrder.h"

#include "core/hooks/TextHooks.h"

DESCRIBE(SaleSettingOrder::OrderInfo, FIELD(id), FIELD(recommendjp), FIELD(recommenden));
DESCRIBE(SaleSettingOrder, FIELD(segments), FIELD_AS(isNormal, "normal"), FIELD_AS(isContinue, "continue"),
         FIELD(lists));

Text SaleSettingOrder::OrderInfo::LocalizeRecommend() const {
    return TextHooks::Language() == LANGUAGE::JAPANESE ? recommendjp : recommenden;
}

Text SaleSettingOrder::GetRecommendString(int32_t id) const {
    // Find returns a pointer to the list's entry, or null for an unlisted product, which gets an
    // empty text.
    const auto* info = lists.Find([&](const auto& entry) { return entry->id == id; });
    return info ? (*info)->LocalizeRecommend() : "";
}
