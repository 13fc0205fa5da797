/*
 * Describes an order of offers and finds its lowest id, wherever that is in the list.
 */
#include "design/shop/SaleSettingOfferOrder.h"

#include <limits>

DESCRIBE(SaleSettingOfferOrder, FIELD(segments), FIELD(groupid), FIELD(lists));

int32_t SaleSettingOfferOrder::MinOfferId() const {
    int32_t lowest = std::numeric_limits<int32_t>::max();
    for (const int32_t id : lists) lowest = std::min(lowest, id);
    return lowest;
}
