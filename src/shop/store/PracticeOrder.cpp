/*
 * Lists the message fields that are written to and read from JSON.
 */
#include "shop/store/PracticeOrder.h"

namespace PracticeOrder {

DESCRIBE(Wish, FIELD(ProductId), FIELD(OrderId), FIELD(IsLater), FIELD(Ends));
DESCRIBE(Receipt, FIELD(Purchase), FIELD(Signature));

} // namespace PracticeOrder
