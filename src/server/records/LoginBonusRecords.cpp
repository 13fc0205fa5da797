/*
 * Names the fields of the log-in bonus records that take part in the JSON exchange with the
 * server. A field's key is its name as spelled here, so renaming a field changes the exchanged
 * data. A new field needs an entry in its struct's list as well as in the header: ErrorResponse
 * shows the effect, where the unlisted Status stays out of the JSON.
 */
#include "server/records/LoginBonusRecords.h"

namespace tavro_App_API {

DESCRIBE(LoginBonusItem, FIELD(ItemID), FIELD(ItemNum));
DESCRIBE(LoginBonusBeginnerRecord, FIELD(Day), FIELD(ItemSet));
DESCRIBE(LoginBonusBeginnerMaster, FIELD(ABTestDivision), FIELD(BeginnerRecords), FIELD(Status), FIELD(TotalLoginDay));
DESCRIBE(LoginBonusComebackMaster, FIELD(Day), FIELD(EventID), FIELD(InterruptIntervalTime), FIELD(ItemSet),
         FIELD(ItemSetID));
DESCRIBE(DailyLoginBonusItem, FIELD(Day), FIELD(ItemList));
DESCRIBE(LoginBonusDailyMaster, FIELD(DailyItemList), FIELD(Day), FIELD(EventID), FIELD(PrevDay),
         FIELD(TodayItemSetID));
DESCRIBE(LoginBonusIndividualRecord, FIELD(Day), FIELD(ItemSet), FIELD(ItemSetID));
DESCRIBE(LoginBonusIndividualMaster, FIELD(EventID), FIELD(IndividualRecords), FIELD(TotalLoginDay));
DESCRIBE(LoginBonusPeriodLimitedRecord, FIELD(Day), FIELD(ItemSet), FIELD(ItemSetID));
DESCRIBE(LoginBonusPeriodLimitedMaster, FIELD(BannerImage), FIELD(EventID), FIELD(InvalidAt),
         FIELD(PeriodLimitedRecords), FIELD(PopUpID), FIELD(Title), FIELD(TotalLoginDay), FIELD(ValidAt));
// BASE adds the fields of ResponseBase, here ServerTime. The requests further down have no such
// base and list just their own fields.
DESCRIBE(LoginBonusResponse, BASE(ResponseBase), FIELD(Beginner), FIELD(Comeback), FIELD(Daily), FIELD(Individual),
         FIELD(PeriodLimited), FIELD(ReceivedDate));
DESCRIBE(LoginBonusBeginnerResponse, BASE(ResponseBase), FIELD(Beginner));
DESCRIBE(GetIndividualListResponse, BASE(ResponseBase), FIELD(Individual));
DESCRIBE(GetIndividualResponse, BASE(ResponseBase), FIELD(Individual));
DESCRIBE(LoginBonusAckRequest, FIELD(ABTestDivision), FIELD(DailyDay), FIELD(EventIDs), FIELD(IndividualEventIDs),
         FIELD(ReceivedDate));
DESCRIBE(LoginBonusActivateRequest, FIELD(LoginBonusID));

} // namespace tavro_App_API
