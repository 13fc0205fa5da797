/*
 * Holds the requests that report the player's profile and progress to the server, and the
 * responses that bring saved data back. The island, the mewkins and the activity travel as single
 * texts, so a change of their inner format doesn't touch these records. Numbers start at 0, which
 * can't be told apart from a 0 that was really set.
 */
#pragma once

#include "core/Prelude.h"
#include "server/records/ResponseBase.h"

namespace tavro_App_API {

struct UserInfoUpdateRequest {
    Text Name;
    // Works on the record itself, so Name must be filled in before the call.
    void AfterRead();
    DESCRIBED(UserInfoUpdateRequest);
};

struct CountryUpdateRequest {
    Text Cc;
    int32_t CountryID = 0;
    DESCRIBED(CountryUpdateRequest);
};

struct IdfaUpdateRequest {
    Text IDFA;
    int32_t IDFADialog = 0;
    int32_t IDFASetting = 0;
    DESCRIBED(IdfaUpdateRequest);
};

struct PutLevelRequest {
    int32_t Level = 0;
    int32_t MasterQuestLevel = 0;
    DESCRIBED(PutLevelRequest);
};

// Repeats Level and MasterQuestLevel from PutLevelRequest, so a change of their type concerns both
// records.
struct PutRirePowerRequest {
    int32_t BuildingCount = 0;
    int32_t CostumeCount = 0;
    int32_t FriendCount = 0;
    int32_t HelpedMewkinCount = 0;
    int32_t HonerRewardCount = 0;
    int32_t Level = 0;
    int32_t MasterQuestLevel = 0;
    int32_t RirePower = 0;
    int32_t ResidentMewkinCount = 0;
    DESCRIBED(PutRirePowerRequest);
};

struct PutHonorRewardRequest {
    int32_t Amount = 0;
    int32_t HonorID = 0;
    DESCRIBED(PutHonorRewardRequest);
};

struct PutExtraItemRequest {
    int32_t Amount = 0;
    int32_t ItemID = 0;
    DESCRIBED(PutExtraItemRequest);
};

// MasterRankingRibbonLimitedAt has 64 bits like ServerTime, so the two can be compared without a
// conversion.
struct PutMasterRankingRibbonRequest {
    int32_t MasterRankingRibbonID = 0;
    int64_t MasterRankingRibbonLimitedAt = 0;
    DESCRIBED(PutMasterRankingRibbonRequest);
};

struct PutActivityRequest {
    Text ActivityData;
    DESCRIBED(PutActivityRequest);
};

struct PutMewkinRequest {
    Text MewkinData;
    Text MewkinHash;
    DESCRIBED(PutMewkinRequest);
};

// Sends the island together with a hash, while GetIslandResponse brings back the data alone.
// PutMewkinRequest and GetMewkinResponse differ in the same way.
struct PutIslandRequest {
    Text IslandData;
    Text IslandHash;
    DESCRIBED(PutIslandRequest);
};

struct PutCurrencyRequest {
    int32_t FreeCurrency = 0;
    int32_t PaidCurrency = 0;
    DESCRIBED(PutCurrencyRequest);
};

struct PutDictionaryCountRequest {
    int32_t DictionaryCount = 0;
    DESCRIBED(PutDictionaryCountRequest);
};

struct PutPlayTimeRequest {
    int64_t PlayTime = 0;
    DESCRIBED(PutPlayTimeRequest);
};

struct GetIslandResponse : ResponseBase {
    Text IslandData;
    DESCRIBED(GetIslandResponse);
};

struct GetMewkinResponse : ResponseBase {
    Text MewkinData;
    DESCRIBED(GetMewkinResponse);
};

struct GetActivityResponse : ResponseBase {
    Text ActivityData;
    DESCRIBED(GetActivityResponse);
};

// IsOk starts as false, so a check counts as failed until a response has set it.
struct NgWordCheckResponse : ResponseBase {
    bool IsOk = false;
    DESCRIBED(NgWordCheckResponse);
};

} // namespace tavro_App_API
