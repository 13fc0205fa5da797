/*
 * Asks the server for the due log-in bonuses, then for the progress of the beginners' and the
 * individual ones, and turns the answers into requests for the home screen. All steps share
 * GetLoginBonus(). AskForDue has to come first: TakeOver stores its response there, and the two
 * later steps read it, either to spare a request or to correct the day count. FetchLoginBonuses
 * runs the three in this order at the title and finally decides whether the home screen has to ask
 * again.
 */
#include "app/title/LoginBonusFetch.h"

#include "core/DateTimeUtil.h"
#include "design/DesignTables.h"
#include "design/island/ReleaseFunctionData.h"
#include "engine/text/Parse.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"
#include "social/UserDataManager.h"

namespace {

using namespace tavro_App_API;

constexpr int32_t LoginBonusFunction = 13;     // id of the feature; its row contains the stage that unlocks the bonuses
constexpr int32_t FirstIndividualBonus = 2000; // follows the beginners' bonus
constexpr int32_t LastBeginnerDay = 7;
// TakeOver compares with <= Running, so the order of the values matters: Completed and Over must
// stay above Running.
enum BeginnerStatus { Running = 2, Completed = 3, Over = 4 };

Data::User::Player& ThePlayer() { return *Data::UserData::Instance()->mPlayer; }

// The bonuses stay closed if the table or its row is missing. Reaching exactly the stage in param2
// is enough to open them.
bool AreOpen() {
    const Shared<ReleaseFunctionData> functions = GetTables().ReleaseFunctionMasterData;
    const auto row = functions ? functions->GetFunctionData_Id(LoginBonusFunction) : nullptr;
    return row && ThePlayer().CurrentStageDisplayID() >= row->param2;
}

// Sets when the pause between comeback bonuses ends. A bonus that begins now starts a full pause;
// otherwise the end can only move earlier. With 48 hours and a current time of 1000000, the latest
// end is 1172800: a stored 2000000 is cut to that, while 1100000 stays. With no hours given,
// nothing changes.
void PauseComebacks(int32_t hours, bool begins) {
    if (hours <= 0) return;
    int64_t& end = ThePlayer().InterruptIntervalTime;
    const int64_t latest = DateTimeUtil::NowSeconds() + int64_t(hours) * 3600;
    end = begins ? latest : std::min(end, latest); // the old time may be too late, if the clock was ahead
    Data::UserData::Instance()->SavePlayerData();
}

void TakeOver(const Shared<LoginBonusResponse>& answer, bool isAtTitle) {
    LoginBonusState& state = GetLoginBonus();
    state.mLoginBonusResponse = answer;
    ThePlayer().ClearLoginBonusDailyDispData(*answer);
    state.mLastLoginBonusConnectionTime = state.mLastLoginBonusBeginnerConnectionTime = DateTimeUtil::Now();

    const bool areOpen = AreOpen();
    // Cleared before FetchLoginBonuses may set it again at its end. In the opposite order, the
    // repeat for the following bonus would be lost.
    state.mLoginBonusConnectionRequest = false;
    if (!areOpen) state.mLoginBonusBeginnerAgainOpenRequest = false;
    const Shared<LoginBonusDailyMaster> daily = answer->Daily;
    const Shared<LoginBonusComebackMaster> comeback = answer->Comeback;
    const Shared<LoginBonusBeginnerMaster> beginner = answer->Beginner;
    // Opens only for a day that differs from the previous one: day 3 after day 2 is shown, but day
    // 3 with PrevDay 3 isn't.
    state.mLoginBonusDailyOpenRequest = areOpen && daily && daily->Day != 0 && daily->Day != daily->PrevDay;
    state.mLoginBonusComebackOpenRequest = areOpen && comeback && comeback->Day != 0;
    state.mLoginBonusBeginnerOpenRequest =
        areOpen && beginner && beginner->TotalLoginDay != 0 && beginner->Status <= BeginnerStatus::Running;
    state.mLoginBonusIndividualOpenRequest = state.mLoginBonusIndividualActivateRequest =
        areOpen && !answer->Individual.IsEmpty();
    state.mLoginBonusPeriodLimitedOpenRequest = areOpen && !answer->PeriodLimited.IsEmpty();
    state.mLoginBonusReceivedRequest = state.mLoginBonusDailyOpenRequest || state.mLoginBonusComebackOpenRequest ||
                                       state.mLoginBonusBeginnerOpenRequest || state.mLoginBonusIndividualOpenRequest ||
                                       state.mLoginBonusPeriodLimitedOpenRequest;

    // Without a daily bonus to open, the earlier value stays.
    if (state.mLoginBonusDailyOpenRequest) state.mLoginBonusFromTitle = isAtTitle;
    if (comeback) PauseComebacks(comeback->InterruptIntervalTime, state.mLoginBonusComebackOpenRequest);
    if (state.mLoginBonusIndividualOpenRequest) {
        // Starts from an empty list, so that IDs of an earlier response don't remain. An ID that
        // isn't a number becomes 0.
        state.mLoginBonusIndividualOpenList = {};
        for (const LoginBonusIndividualMaster& bonus : answer->Individual)
            state.mLoginBonusIndividualOpenList.Add(ParseOr(bonus.EventID.View(), 0));
    }
    UserDataManager::Instance()->Save();
}

} // namespace

Task<bool> LoginBonusFetch::AskForDue(bool isAtTitle) {
    const Shared<LoginBonusResponse> news = co_await ApiRequest::GetLoginBonuses.Ask({.Mute = !isAtTitle});
    // Without a response, the flags, times and bonuses of the last one stay untouched.
    if (news) TakeOver(news, isAtTitle);
    co_return news;
}

Task<> LoginBonusFetch::AskForBeginners(CallOptions options) {
    LoginBonusState& state = GetLoginBonus();
    const Shared<LoginBonusResponse> bonuses = state.mLoginBonusResponse;
    // The due bonuses already contain the beginners' progress if it counts at least one day, which
    // saves a second request.
    if (bonuses && bonuses->Beginner && bonuses->Beginner->TotalLoginDay != 0) {
        state.mLoginBonusBeginnerResponse = bonuses->Beginner;
        co_return;
    }
    state.isLoginBonusBeginnerACK = false;
    const auto answer = co_await ApiRequest::GetLoginBonusesBeginnerProgress.Ask(options);
    if (answer) state.mLoginBonusBeginnerResponse = answer->Beginner;
}

Task<> LoginBonusFetch::AskForIndividual(CallOptions options) {
    LoginBonusState& state = GetLoginBonus();
    state.isLoginBonusIndivualACK = false;
    state.mLoginBonusIndivualResponse = co_await ApiRequest::GetLoginBonusesIndividualList.Ask(options);
    if (!state.mLoginBonusResponse || !state.mLoginBonusIndivualResponse) co_return;
    // Puts the day count of the due bonuses into the progress list, matched by EventID. If the
    // list says 2 days and the due bonus 3, the list gets 3. A due bonus that isn't in the list is
    // skipped.
    for (const LoginBonusIndividualMaster& due : state.mLoginBonusResponse->Individual) {
        const auto isSame = [&](const LoginBonusIndividualMaster& bonus) { return bonus.EventID == due.EventID; };
        if (auto* progress = state.mLoginBonusIndivualResponse->Individual.Find(isSame))
            progress->TotalLoginDay = due.TotalLoginDay; // includes today
    }
}

Task<> FetchLoginBonuses() {
    co_await LoginBonusFetch::AskForDue(true);
    co_await LoginBonusFetch::AskForBeginners();
    co_await LoginBonusFetch::AskForIndividual();

    // The home screen must repeat the request when the beginners' bonus ends and another one follows.
    const Shared<LoginBonusBeginnerMaster> beginner = GetLoginBonus().mLoginBonusBeginnerResponse;
    if (!beginner) co_return;
    // Completed, but the player's list check for the first individual bonus returns false, so that
    // bonus is still to come.
    const bool isFollowed = beginner->Status == BeginnerStatus::Completed &&
                            !ThePlayer().LoginBonusIndividualListCheck(FirstIndividualBonus);
    // On day 7 with status 2 or 4 the repeat is requested regardless of the individual bonuses;
    // with status 3 only the check above decides.
    const bool isLastDay = beginner->TotalLoginDay == LastBeginnerDay &&
                           (beginner->Status == BeginnerStatus::Running || beginner->Status == BeginnerStatus::Over);
    if (isFollowed || isLastDay) GetLoginBonus().mLoginBonusConnectionRequest = true;
}
