/*
 * Keeps the log-in bonuses of the session in step with the server and hands out what is due.
 * BringUpToDate activates bonuses, refreshes the answers and sends the home to Enter if something
 * can be granted. While it runs, IsBeingUpdated is raised, and the handlers that receive bonuses
 * or ask for them again wait until it drops. The answers are shared through GetLoginBonus().
 */
#include "home/items/HomeLoginBonus.h"

#include "app/title/LoginBonusFetch.h"
#include "assets/LocalizeManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "core/define/Common.h"
#include "design/events/Schedule.h"
#include "engine/async/Wait.h"
#include "events/ScheduleManager.h"
#include "guide/tutorials/FunctionReleaseManager.h"
#include "home/items/LoginBonusActivation.h"
#include "home/items/LoginBonusGrant.h"
#include "popups/items/GetItemPopup.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"
#include "session/ServiceState.h"

using S = HomeGame::STATE;
using namespace tavro_App_API;
using Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID;

namespace {

constexpr CallOptions Quietly{.Mute = true};

// A recent answer isn't enough: LoginBonusActivation raises mLoginBonusConnectionRequest when it
// starts a bonus, which forces a new request on the same day.
bool IsFresh() {
    const LoginBonusState& state = GetLoginBonus();
    const DateTime now = DateTimeUtil::Now();
    return state.mLoginBonusResponse && !state.mLoginBonusConnectionRequest &&
           !DateTimeUtil::IsNextDayRocket(state.mLastLoginBonusConnectionTime, now) &&
           !DateTimeUtil::IsNextDayRocket(state.mLastLoginBonusBeginnerConnectionTime, now);
}

// Loads the second beginners' bonus on the last day of the first one, so that the player sees what follows.
Task<> AskForWhatFollows() {
    constexpr int32_t LastBeginnerDay = 7;
    LoginBonusState& state = GetLoginBonus();
    const auto isNext = [](const auto& bonus) { return bonus.EventID == BEGINNER_LOGINBONUS_AGAIN_ID; };
    const auto& schedules = ScheduleManager::Instance()->mCurrentSchedule_LoginBonusList;
    const auto* next =
        schedules.Find([](const auto& schedule) { return schedule->ScheduleID == BEGINNER_LOGINBONUS_AGAIN_ID; });
    // This is one day after the next change of day. If days changed at midnight, Monday afternoon
    // would give the start of Wednesday. The schedule must cover that moment, with ValidAt
    // included and InvalidAt excluded.
    const int64_t begin = DateTimeUtil::GetNextDayChangeTime().UnixSeconds() + Define::Common::DAY_TO_SECOND;
    if (!next || !state.mLoginBonusBeginnerResponse ||
        state.mLoginBonusBeginnerResponse->TotalLoginDay != LastBeginnerDay || begin < (*next)->ValidAt ||
        begin >= (*next)->InvalidAt)
        co_return;
    // The answer is added to this list, so the list must exist even if no individual bonuses have
    // been loaded.
    if (!state.mLoginBonusIndivualResponse) state.mLoginBonusIndivualResponse = New<GetIndividualListResponse>();
    // Keeps the bonus from being added twice when this runs again.
    if (state.mLoginBonusIndivualResponse->Individual.Find(isNext)) co_return;
    const auto answer = co_await ApiRequest::GetLoginBonusesIndividual.Ask(BEGINNER_LOGINBONUS_AGAIN_ID, Quietly);
    if (answer && answer->Individual) state.mLoginBonusIndivualResponse->Individual.Add(*answer->Individual);
}

// Updates the bonuses, at most once a day unless a new one has started. Other code waits for it, so if the first
// request fails, no others are sent.
Task<> Refresh() {
    if (GetService().OfflineMode || IsFresh()) co_return;
    if (!co_await LoginBonusFetch::AskForDue(false)) co_return;
    co_await LoginBonusFetch::AskForBeginners(Quietly);
    // Needs the beginners' answer from the line above. A bonus started here can't be in the first
    // answer, so the due ones are asked for a second time.
    if (co_await LoginBonusActivation::ActivateSecondForBeginners()) co_await LoginBonusFetch::AskForDue(false);
    co_await LoginBonusFetch::AskForIndividual(Quietly);
    // Comes last, because it reads the beginners' answer and searches the individual ones.
    co_await AskForWhatFollows();
}

auto UntilUpToDate() {
    return Until([] { return !GetLoginBonus().IsBeingUpdated; });
}

} // namespace

Task<> HomeLoginBonus::BringUpToDate(HomeGame& home) {
    using Feature = FunctionReleaseManager::eFunction;
    // Lowered by its destructor, so those who wait are released however the coroutine ends.
    const RaisedFlag updating(GetLoginBonus().IsBeingUpdated);
    FunctionReleaseManager::Instance()->ReleaseFunctionPuzzleProgress(Feature::LoginBonus, true);
    co_await LoginBonusActivation::CheckActivateLoginBonus();
    co_await Refresh();
    // A busy home isn't pulled out of what it is doing.
    if (LoginBonusGrant::IsDue() && !home.IsBusy()) home.ChangeState(S::Enter);
}

bool HomeLoginBonus::HasCalendar() {
    constexpr int32_t Days = 7;
    using Feature = FunctionReleaseManager::eFunction;
    return FunctionReleaseManager::Instance()->IsReleaseFunction(Feature::LoginBonus) &&
           Data::UserData::Instance()->mPlayer->LoginBonusDailyDispDataList.Count() >= Days;
}

Task<> HomeLoginBonus::FollowProgress(HomeGame& home) {
    const bool hasBegun = (co_await LoginBonusActivation::ActivateLoginBonus()).Any;
    // The state is read after the wait, as the home may have moved on meanwhile. If it isn't idle,
    // the request flag set by the activation still makes the next Refresh ask the server.
    if (hasBegun && home.State() == S::Idle) home.ChangeState(S::GetLoginBonusApiRequest);
}

Task<> HomeLoginBonus::OnPutLoginBonusAct_Enter(HomeGame&) {
    // The server would offer everything again if it were asked before it knows that the player has received the
    // bonuses.
    co_await UntilUpToDate();
    const List<WinEntry> missed = co_await LoginBonusGrant::Receive();
    if (!missed.IsEmpty())
        co_await GetItemPopup::ShowAndCount(missed, LocalizeManager::GetWording("COMMON_GET_PRESENT_TITLE"),
                                            PopupManager::CloseType::Close, true);
}

Task<> HomeLoginBonus::OnGetLoginBonusActivate_Enter(HomeGame& home) {
    // Lowered before the wait, so that a request raised during the check isn't lost.
    GetLoginBonus().mLoginBonusIndividualActivateRequest = false;
    const bool hasNew = (co_await LoginBonusActivation::CheckActivateLoginBonus()).Clothes;
    if (hasNew) home.ChangeState(S::GetLoginBonusApiRequest);
}

Task<> HomeLoginBonus::OnGetLoginBonusApiRequest_Enter(HomeGame&) {
    co_await UntilUpToDate();
    // Returns at once if the update that has just ended left fresh answers.
    co_await Refresh();
}
