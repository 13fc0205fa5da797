/*
 * Holds the log-in bonuses as the server sends them, and the requests that confirm or activate a
 * bonus. A response holds masters, a master usually holds one record per day, and a record holds
 * the items; the comeback master has no records and holds its items itself. The structs are
 * ordered so that the element type of a List is declared above its user.
 */
#pragma once

#include "core/Prelude.h"
#include "server/records/ResponseBase.h"

namespace tavro_App_API {

struct LoginBonusItem {
    int32_t ItemID = 0;
    int32_t ItemNum = 0;
    DESCRIBED(LoginBonusItem);
};

struct LoginBonusBeginnerRecord {
    int32_t Day = 0;
    List<LoginBonusItem> ItemSet;
    DESCRIBED(LoginBonusBeginnerRecord);
};

struct LoginBonusBeginnerMaster {
    int32_t ABTestDivision = 0;
    List<LoginBonusBeginnerRecord> BeginnerRecords;
    int32_t Status = 0;
    int32_t TotalLoginDay = 0;
    DESCRIBED(LoginBonusBeginnerMaster);
};

struct LoginBonusComebackMaster {
    int32_t Day = 0;
    Text EventID;
    int32_t InterruptIntervalTime = 0;
    List<LoginBonusItem> ItemSet;
    int32_t ItemSetID = 0;
    DESCRIBED(LoginBonusComebackMaster);
};

// Calls its items ItemList where the other records per day say ItemSet, so the JSON keys differ
// too.
struct DailyLoginBonusItem {
    int32_t Day = 0;
    List<LoginBonusItem> ItemList;
    DESCRIBED(DailyLoginBonusItem);
};

struct LoginBonusDailyMaster {
    List<DailyLoginBonusItem> DailyItemList;
    int32_t Day = 0;
    Text EventID;
    int32_t PrevDay = 0;
    int32_t TodayItemSetID = 0;
    DESCRIBED(LoginBonusDailyMaster);
};

struct LoginBonusIndividualRecord {
    int32_t Day = 0;
    List<LoginBonusItem> ItemSet;
    int32_t ItemSetID = 0;
    DESCRIBED(LoginBonusIndividualRecord);
};

struct LoginBonusIndividualMaster {
    Text EventID;
    List<LoginBonusIndividualRecord> IndividualRecords;
    int32_t TotalLoginDay = 0;
    DESCRIBED(LoginBonusIndividualMaster);
};

struct LoginBonusPeriodLimitedRecord {
    int32_t Day = 0;
    List<LoginBonusItem> ItemSet;
    int32_t ItemSetID = 0;
    DESCRIBED(LoginBonusPeriodLimitedRecord);
};

// ValidAt and InvalidAt are Unix seconds in 32 bits, unlike the 64-bit ServerTime, so they can't
// go beyond 2147483647.
struct LoginBonusPeriodLimitedMaster {
    Text BannerImage;
    Text EventID;
    int32_t InvalidAt = 0;
    List<LoginBonusPeriodLimitedRecord> PeriodLimitedRecords;
    Text PopUpID;
    Text Title;
    int32_t TotalLoginDay = 0;
    int32_t ValidAt = 0;
    DESCRIBED(LoginBonusPeriodLimitedMaster);
};

// Beginner, Comeback and Daily are null until they are set, so check them before use. Individual
// and PeriodLimited can hold several events, or none.
struct LoginBonusResponse : ResponseBase {
    Shared<LoginBonusBeginnerMaster> Beginner;
    Shared<LoginBonusComebackMaster> Comeback;
    Shared<LoginBonusDailyMaster> Daily;
    List<LoginBonusIndividualMaster> Individual;
    List<LoginBonusPeriodLimitedMaster> PeriodLimited;
    Text ReceivedDate;
    DESCRIBED(LoginBonusResponse);
};

struct LoginBonusBeginnerResponse : ResponseBase {
    Shared<LoginBonusBeginnerMaster> Beginner;
    DESCRIBED(LoginBonusBeginnerResponse);
};

struct GetIndividualListResponse : ResponseBase {
    List<LoginBonusIndividualMaster> Individual;
    DESCRIBED(GetIndividualListResponse);
};

// Uses the key Individual for a single object, where GetIndividualListResponse uses it for a list,
// so the two can't replace each other.
struct GetIndividualResponse : ResponseBase {
    Shared<LoginBonusIndividualMaster> Individual;
    DESCRIBED(GetIndividualResponse);
};

// Keeps the ids of individual events in a list of their own, apart from EventIDs. ABTestDivision
// and ReceivedDate have the same names and types as in LoginBonusBeginnerMaster and
// LoginBonusResponse.
struct LoginBonusAckRequest {
    int32_t ABTestDivision = 0;
    int32_t DailyDay = 0;
    List<Text> EventIDs;
    List<Text> IndividualEventIDs;
    Text ReceivedDate;
    DESCRIBED(LoginBonusAckRequest);
};

struct LoginBonusActivateRequest {
    Text LoginBonusID;
    DESCRIBED(LoginBonusActivateRequest);
};

} // namespace tavro_App_API
