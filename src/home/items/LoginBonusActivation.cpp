/*
 * Finds the scheduled bonuses whose conditions the player meets and asks the server to start them.
 * ActivateAll filters the schedules in force by saved ids and by the condition in the manifest,
 * and passes the rest to Activate. The second beginners' bonus takes its own path, as it depends
 * on the first one being completed. A successful start is noted in the player's save, which
 * prevents a repeat, and in the session, which makes HomeLoginBonus ask for new answers.
 */
#include "home/items/LoginBonusActivation.h"

#include "core/DateTimeUtil.h"
#include "core/define/OtherFlag.h"
#include "design/events/LoginBonusIndividualManifest.h"
#include "design/events/Schedule.h"
#include "engine/text/Parse.h"
#include "events/LoginBonusSchedules.h"
#include "events/ScheduleManager.h"
#include "save/UserData.h"
#include "save/island/Island.h"
#include "save/items/Item.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "server/BriefCalls.h"
#include "server/records/LoginBonusRecords.h"
#include "session/LoginBonusState.h"
#include "session/ServiceState.h"

namespace LoginBonusActivation {
namespace {

using namespace tavro_App_API;

// These are compared with the numbers from the manifest, so the order matters. Costume needs an
// explicit value because 4 isn't used here.
enum ActivateType { LimitedTime, StageReached, IslandProgress, Beginner2, Costume = 5 };

Data::UserData& Save() { return *Data::UserData::Instance(); }
// Text that isn't a number gives -1, which callers treat as invalid.
int32_t NumberOf(const Text& id) { return ParseOr(id.View(), -1); }

bool IsPlayerReady() {
    return Save().mIsland->IsPassedProgressKey("S0000_18") &&
           Save().mPlayer->OtherFlag.IsOn(Define::OtherFlag::Id::FirstResourceDownloadedAfterReloaded);
}

struct Bonus {
    int32_t Id;
    Text ScheduleID;
    LoginBonusIndividualManifest Manifest;
};

bool HasBegun(const Bonus& bonus) { return Save().mPlayer->LoginBonusIndividualListCheck(bonus.Id); }

List<Bonus> InForce() {
    List<Bonus> found;
    const int64_t now = DateTimeUtil::NowSeconds();
    for (const Shared<Schedule>& schedule : ScheduleManager::Instance()->mCurrentSchedule_LoginBonusList) {
        const int32_t id = NumberOf(schedule->ScheduleID);
        // The end is exclusive: with ValidAt 100 and InvalidAt 200, a bonus is in force at 100 but
        // no longer at 200.
        if (id < 0 || now < schedule->ValidAt || now >= schedule->InvalidAt) continue;
        found.Add({id, schedule->ScheduleID, LoginBonusSchedules::ManifestOf(*schedule)});
    }
    return found;
}

// Forgets bonuses that the server no longer lists, since it may reuse their ids.
void ForgetOld() {
    List<int32_t> known;
    for (const Shared<Schedule>& schedule : ScheduleManager::Instance()->mCurrentSchedule_LoginBonusList)
        if (const int32_t id = NumberOf(schedule->ScheduleID); id >= 0) known.Add(id);
    // Schedules outside their period count as known, too. If none is listed, the saved ids stay
    // untouched.
    if (!known.IsEmpty()) Save().mPlayer->LoginBonusIndividualListSub(known);
}

// Beginner2 falls through to false, which leaves it to ActivateSecondForBeginners.
bool IsDue(const LoginBonusIndividualManifest& bonus) {
    const int32_t type = bonus.GetActivateType();
    if (type == LimitedTime) return true;
    if (bonus.args.Count() < 2 || bonus.args[1].IsEmpty()) return false;
    const Text& needed = bonus.args[1];
    if (type == IslandProgress) return Save().mIsland->IsPassedProgressKey(needed);
    const int32_t number = NumberOf(needed);
    if (number < 0) return false;
    // The stage itself must be behind the player: a needed 20 is met from 21 on.
    if (type == StageReached) return number < Save().mPlayer->CurrentStageDisplayID();
    return type == Costume && Save().mItem->HasDressUpItem(number);
}

// Asks the server to start a bonus. Other code waits for this, so the request is brief. If the server doesn't answer,
// the bonus starts the next time.
Task<bool> Activate(Bonus bonus) {
    const LoginBonusActivateRequest request{.LoginBonusID = bonus.ScheduleID};
    // Nothing is recorded unless the server has accepted, so a failed start is tried again later.
    if (!co_await BriefCalls::Ask(ApiRequest::PutLoginBonusesActivate, request)) co_return false;
    GetLoginBonus().mLoginBonusConnectionRequest = true;
    Save().mPlayer->LoginBonusIndividualListAdd(bonus.Id);
    Save().SavePlayerData();
    co_return true;
}

Task<Begun> ActivateAll(bool isForIslandAlone) {
    Begun begun;
    if (GetService().OfflineMode || !IsPlayerReady()) co_return begun;
    ForgetOld();
    for (const Bonus& bonus : InForce()) {
        const int32_t type = bonus.Manifest.GetActivateType();
        // The request stands last, so the server is asked only about bonuses that pass every other
        // test.
        if (HasBegun(bonus) || (isForIslandAlone && type != IslandProgress) || !IsDue(bonus.Manifest) ||
            !co_await Activate(bonus))
            continue;
        begun.Any = true;
        begun.Clothes |= type == Costume;
    }
    co_return begun;
}

} // namespace

Task<Begun> CheckActivateLoginBonus() { return ActivateAll(false); }
Task<Begun> ActivateLoginBonus() { return ActivateAll(true); }

Task<bool> ActivateSecondForBeginners() {
    constexpr int32_t Completed = 3;
    const auto beginner = GetLoginBonus().mLoginBonusBeginnerResponse;
    bool hasBegun = false;
    // Without a beginners' answer, or with another Status, no request is sent.
    if (beginner && beginner->Status == Completed)
        for (const Bonus& bonus : InForce()) {
            if (!bonus.Manifest.IsBeginner2()) continue;
            if (HasBegun(bonus)) break; // later ones are for players who start later
            if (co_await Activate(bonus)) hasBegun = true;
        }
    co_return hasBegun;
}

} // namespace LoginBonusActivation
