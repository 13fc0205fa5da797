#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

namespace tavro_App_API {
struct GetIndividualListResponse;
struct LoginBonusBeginnerMaster;
struct LoginBonusResponse;
} // namespace tavro_App_API

// The server's responses about log-in bonuses, and flags for those that must still be shown.
struct LoginBonusState {
    Shared<tavro_App_API::LoginBonusResponse> mLoginBonusResponse;
    Shared<tavro_App_API::LoginBonusBeginnerMaster> mLoginBonusBeginnerResponse;
    Shared<tavro_App_API::GetIndividualListResponse> mLoginBonusIndivualResponse;
    bool isLoginBonusBeginnerACK = false; // today's bonus has been confirmed
    bool isLoginBonusIndivualACK = false;
    bool mLoginBonusConnectionRequest = false; // the server must be asked again
    bool mLoginBonusDailyOpenRequest = false;
    bool mLoginBonusComebackOpenRequest = false;
    bool mLoginBonusPeriodLimitedOpenRequest = false;
    bool mLoginBonusBeginnerOpenRequest = false;
    bool mLoginBonusBeginnerAgainOpenRequest = false;
    bool mLoginBonusIndividualOpenRequest = false;
    bool mLoginBonusIndividualActivateRequest = false;
    List<int32_t> mLoginBonusIndividualOpenList;
    bool mLoginBonusFromTitle = false;
    bool mLoginBonusReceivedRequest = false;
    bool IsBeingUpdated = false; // true while the home screen requests the bonuses
    DateTime mLastLoginBonusConnectionTime, mLastLoginBonusBeginnerConnectionTime;
};

LoginBonusState& GetLoginBonus();
