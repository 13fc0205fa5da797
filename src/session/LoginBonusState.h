#pragma once

#include "core/Prelude.h"
#include "engine/values/DateTime.h"

namespace tavro_App_API {
struct GetIndividualListResponse;
struct LoginBonusBeginnerMaster;
struct LoginBonusResponse;
} // namespace tavro_App_API

// The server's answers about log-in bonuses, and which of them still have to be shown.
struct LoginBonusState {
    Shared<tavro_App_API::LoginBonusResponse> mLoginBonusResponse;
    Shared<tavro_App_API::LoginBonusBeginnerMaster> mLoginBonusBeginnerResponse;
    Shared<tavro_App_API::GetIndividualListResponse> mLoginBonusIndivualResponse;
    bool isLoginBonusBeginnerACK = false; // that of today has been confirmed
    bool isLoginBonusIndivualACK = false;
    bool mLoginBonusConnectionRequest = false; // the server is to be asked again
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
    bool IsBeingUpdated = false; // the home asks the server anew
    DateTime mLastLoginBonusConnectionTime, mLastLoginBonusBeginnerConnectionTime;
};

LoginBonusState& GetLoginBonus();
