/*
 * Lists the JSON fields of the requests and responses about the player's profile and progress.
 * Requests list just their own fields, while responses also take ServerTime from ResponseBase. One
 * record does more than hold data: UserInfoUpdateRequest hands itself to CleanUp.
 */
#include "server/records/ProfileRecords.h"

#include "server/records/FromPlayers.h"

namespace tavro_App_API {

DESCRIBE(UserInfoUpdateRequest, FIELD(Name));
DESCRIBE(CountryUpdateRequest, FIELD(Cc), FIELD(CountryID));
DESCRIBE(IdfaUpdateRequest, FIELD(IDFA), FIELD(IDFADialog), FIELD(IDFASetting));
DESCRIBE(PutLevelRequest, FIELD(Level), FIELD(MasterQuestLevel));
// HonerRewardCount and RirePower are keys in exactly this spelling, so respelling them here and in
// the struct would change the JSON.
DESCRIBE(PutRirePowerRequest, FIELD(BuildingCount), FIELD(CostumeCount), FIELD(FriendCount), FIELD(HelpedMewkinCount),
         FIELD(HonerRewardCount), FIELD(Level), FIELD(MasterQuestLevel), FIELD(RirePower), FIELD(ResidentMewkinCount));
DESCRIBE(PutHonorRewardRequest, FIELD(Amount), FIELD(HonorID));
DESCRIBE(PutExtraItemRequest, FIELD(Amount), FIELD(ItemID));
DESCRIBE(PutMasterRankingRibbonRequest, FIELD(MasterRankingRibbonID), FIELD(MasterRankingRibbonLimitedAt));
DESCRIBE(PutActivityRequest, FIELD(ActivityData));
DESCRIBE(PutMewkinRequest, FIELD(MewkinData), FIELD(MewkinHash));
DESCRIBE(PutIslandRequest, FIELD(IslandData), FIELD(IslandHash));
DESCRIBE(PutCurrencyRequest, FIELD(FreeCurrency), FIELD(PaidCurrency));
DESCRIBE(PutDictionaryCountRequest, FIELD(DictionaryCount));
DESCRIBE(PutPlayTimeRequest, FIELD(PlayTime));
DESCRIBE(GetIslandResponse, BASE(ResponseBase), FIELD(IslandData));
DESCRIBE(GetMewkinResponse, BASE(ResponseBase), FIELD(MewkinData));
DESCRIBE(GetActivityResponse, BASE(ResponseBase), FIELD(ActivityData));
DESCRIBE(NgWordCheckResponse, BASE(ResponseBase), FIELD(IsOk));

// Defined here and not in the header, so that users of the record don't have to include
// FromPlayers.h.
void UserInfoUpdateRequest::AfterRead() { CleanUp(*this); }

} // namespace tavro_App_API
