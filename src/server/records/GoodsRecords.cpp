/*
 * Lists the members of the records for presents, promotion codes, confiscated items, purchases and
 * schedules, so that generic code can go through them. Schedule is defined with the events and
 * isn't described here.
 */
#include "server/records/GoodsRecords.h"

namespace tavro_App_API {

DESCRIBE(Items, FIELD(ItemID), FIELD(Num));
// FIELD(Items) means the member of Present, not the struct Items that is described above.
DESCRIBE(Present, FIELD(ExpirationAt), FIELD(Items), FIELD(Message), FIELD(PresentID), FIELD(SenderFriendID),
         FIELD(Type), FIELD(Version));
DESCRIBE(GetPresentsResponse, BASE(ResponseBase), FIELD(Presents));
DESCRIBE(PresentAckRequest, FIELD(PresentIDSlice));
DESCRIBE(RestoreData, FIELD(Data), FIELD(RestoreID));
DESCRIBE(GetRestorePresentsResponse, BASE(ResponseBase), FIELD(RestoreDataSlice));
DESCRIBE(PutRestorePresentsRequest, FIELD(RestoreIDs));
DESCRIBE(PromotionCodeUseRequest, FIELD(Code));
DESCRIBE(PromotionCodeUseResponse, BASE(ResponseBase), FIELD(LockedAt));
DESCRIBE(ExternalPromotionCodeStockResponse, BASE(ResponseBase), FIELD(MaxCode), FIELD(UseCode));
DESCRIBE(AllocateExternalPromotionCodeRequest, FIELD(ExternalProjectID));
DESCRIBE(AllocateExternalPromotionCodeResponse, BASE(ResponseBase), FIELD(Code));
DESCRIBE(ConfiscateItem, FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(Confiscate, FIELD(CreatedAt), FIELD(IsAbsolute), FIELD(ItemList), FIELD(UniqueID), FIELD(UpdatedAt));
DESCRIBE(ConfiscateListResponse, BASE(ResponseBase), FIELD(ConfiscateList));
// The list for PostVerifyTransactionRequest lacks Cost, CostDoll, CurrencyCode and IsRestore. For
// a new purchase field, check whether it belongs to one of the requests or to both.
DESCRIBE(PostVerifyReceiptRequest, FIELD(Cost), FIELD(CostDoll), FIELD(CurrencyCode), FIELD(IsRestore),
         FIELD(IsSubscription), FIELD(PurchaseUniqueID), FIELD(Receipt), FIELD(Signature), FIELD(UUID));
DESCRIBE(GetSubscriptionResponse, BASE(ResponseBase), FIELD(Count), FIELD(ExpiryAt), FIELD(IsTrial), FIELD(PurchaseAt),
         FIELD(Status));
// Subscription is of a type that is itself an answer, so the nested data have the fields of
// ResponseBase a second time.
DESCRIBE(PostVerifyReceiptResponse, BASE(ResponseBase), FIELD(IsValid), FIELD(Status), FIELD(Subscription));
DESCRIBE(PostVerifyTransactionRequest, FIELD(IsSubscription), FIELD(PurchaseUniqueID), FIELD(Receipt), FIELD(Signature),
         FIELD(UUID));
DESCRIBE(PostVerifyTransactionResponse, BASE(ResponseBase), FIELD(IsAck), FIELD(Status));
DESCRIBE(PostReceiptAckRequest, FIELD(CurrencyChargeFlagBody), FIELD(PurchaseUniqueID), FIELD(UUID));
DESCRIBE(ScheduleResponse, BASE(ResponseBase), FIELD(Schedules));

} // namespace tavro_App_API
