/*
 * Unpacks a receipt layer by layer, from the outer JSON through its payload to the purchase, and
 * copies the values into the struct.
 */
#include "shop/store/StoreReceipt.h"

#include "engine/describe/Json.h"

namespace {

struct Receipt {
    Text Payload;
    DESCRIBED(Receipt);
};
DESCRIBE(Receipt, FIELD(Payload));

struct Payload {
    Text json;
    Text signature;
    DESCRIBED(Payload);
};
DESCRIBE(Payload, FIELD(json), FIELD(signature));

struct Purchase {
    Text orderId;
    int32_t purchaseState = 0;
    int64_t purchaseTime = 0; // milliseconds
    DESCRIBED(Purchase);
};
DESCRIBE(Purchase, FIELD(orderId), FIELD(purchaseState), FIELD(purchaseTime));

} // namespace

StoreReceipt::StoreReceipt(const PaymentStore::Product& product) {
    const auto payload = Json::Read<Payload>(Json::Read<Receipt>(product.Receipt).Payload);
    // The colons are needed because Purchase alone is the text member of StoreReceipt here.
    const auto purchase = Json::Read<::Purchase>(payload.json);
    OrderId = purchase.orderId;
    State = static_cast<PaymentStore::PurchaseState>(purchase.purchaseState);
    // Drops the rest of a second: 1999 becomes 1.
    Time = purchase.purchaseTime / 1000;
    // Kept as received, since the signature belongs to exactly this text.
    Purchase = payload.json;
    Signature = payload.signature;
}
