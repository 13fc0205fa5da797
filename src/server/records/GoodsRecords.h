/*
 * Holds the data that are exchanged with the server for goods that the player receives, buys or
 * loses. Presents and restored presents arrive as lists, and the request that follows names them
 * by their IDs. A purchase is verified with either a receipt or a transaction request and
 * acknowledged with PostReceiptAckRequest; all three carry PurchaseUniqueID and UUID. The structs
 * have no logic of their own.
 */
#pragma once

#include "core/Prelude.h"
#include "design/events/Schedule.h"
#include "server/records/ResponseBase.h"

namespace tavro_App_API {

struct Items {
    int32_t ItemID = 0;
    int32_t Num = 0;
    DESCRIBED(Items);
};

struct Present {
    int32_t ExpirationAt = 0;
    // The type needs its namespace, because the member hides the struct Items inside Present.
    List<tavro_App_API::Items> Items;
    Text Message;
    Text PresentID;
    Text SenderFriendID;
    int32_t Type = 0;
    int32_t Version = 0;
    DESCRIBED(Present);
};

struct GetPresentsResponse : ResponseBase {
    List<Present> Presents;
    DESCRIBED(GetPresentsResponse);
};

struct PresentAckRequest {
    List<Text> PresentIDSlice;
    DESCRIBED(PresentAckRequest);
};

struct RestoreData {
    Text Data;
    Text RestoreID;
    DESCRIBED(RestoreData);
};

struct GetRestorePresentsResponse : ResponseBase {
    List<RestoreData> RestoreDataSlice;
    DESCRIBED(GetRestorePresentsResponse);
};

struct PutRestorePresentsRequest {
    List<Text> RestoreIDs;
    DESCRIBED(PutRestorePresentsRequest);
};

struct PromotionCodeUseRequest {
    Text Code;
    DESCRIBED(PromotionCodeUseRequest);
};

struct PromotionCodeUseResponse : ResponseBase {
    int64_t LockedAt = 0;
    DESCRIBED(PromotionCodeUseResponse);
};

struct ExternalPromotionCodeStockResponse : ResponseBase {
    int64_t MaxCode = 0;
    int64_t UseCode = 0;
    DESCRIBED(ExternalPromotionCodeStockResponse);
};

struct AllocateExternalPromotionCodeRequest {
    Text ExternalProjectID;
    DESCRIBED(AllocateExternalPromotionCodeRequest);
};

struct AllocateExternalPromotionCodeResponse : ResponseBase {
    Text Code;
    DESCRIBED(AllocateExternalPromotionCodeResponse);
};

struct ConfiscateItem {
    int32_t ItemID = 0;
    int32_t ItemNum = 0;
    DESCRIBED(ConfiscateItem);
};

struct Confiscate {
    int64_t CreatedAt = 0;
    bool IsAbsolute = false;
    List<ConfiscateItem> ItemList;
    Text UniqueID;
    int64_t UpdatedAt = 0;
    DESCRIBED(Confiscate);
};

struct ConfiscateListResponse : ResponseBase {
    List<Confiscate> ConfiscateList;
    DESCRIBED(ConfiscateListResponse);
};

struct PostVerifyReceiptRequest {
    // A float holds about seven digits: 0.99 is stored as the nearest float, and 16777217 becomes
    // 16777216. Don't compare prices for equality.
    float Cost = 0;
    float CostDoll = 0;
    Text CurrencyCode;
    bool IsRestore = false;
    bool IsSubscription = false;
    Text PurchaseUniqueID;
    Text Receipt;
    Text Signature;
    Text UUID;
    DESCRIBED(PostVerifyReceiptRequest);
};

struct GetSubscriptionResponse : ResponseBase {
    int32_t Count = 0;
    int32_t ExpiryAt = 0;
    bool IsTrial = false;
    int32_t PurchaseAt = 0;
    int32_t Status = 0;
    DESCRIBED(GetSubscriptionResponse);
};

struct PostVerifyReceiptResponse : ResponseBase {
    // Starts as false, so a purchase doesn't count as valid until an answer has set this.
    bool IsValid = false;
    int32_t Status = 0;
    // Held through Shared, so check that it is set before use. It has its own Status, which is
    // separate from the one above.
    Shared<GetSubscriptionResponse> Subscription;
    DESCRIBED(PostVerifyReceiptResponse);
};

struct PostVerifyTransactionRequest {
    bool IsSubscription = false;
    Text PurchaseUniqueID;
    Text Receipt;
    Text Signature;
    Text UUID;
    DESCRIBED(PostVerifyTransactionRequest);
};

struct PostVerifyTransactionResponse : ResponseBase {
    bool IsAck = false;
    int32_t Status = 0;
    DESCRIBED(PostVerifyTransactionResponse);
};

struct PostReceiptAckRequest {
    Text CurrencyChargeFlagBody;
    // Must be the same ID as in the verification, since it ties the acknowledgement to that
    // purchase.
    Text PurchaseUniqueID;
    Text UUID;
    DESCRIBED(PostReceiptAckRequest);
};

struct ScheduleResponse : ResponseBase {
    // The element type comes from the events' design header, so changing Schedule there also
    // changes what is read from this answer.
    List<Schedule> Schedules;
    DESCRIBED(ScheduleResponse);
};

} // namespace tavro_App_API
