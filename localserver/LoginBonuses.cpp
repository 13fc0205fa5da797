#include "Accounts.h"
#include "DataFile.h"
#include "core/define/Common.h"
#include "engine/files/Log.h"
#include "engine/text/Parse.h"
#include "server/Api.h"
#include "server/records/LoginBonusRecords.h"

using AppServer::API;
using namespace tavro_App_API;

namespace {

constexpr int32_t DailyDays = 7;
// Days without a visit. After the present for coming back, the game can hold back offers and results for an hour. This
// is only for players who were away for longer than any result waits. Those who come once a month for half an hour
// would never see one.
constexpr int32_t ComebackDays = 14, RareDays = 3, ResultDays = 56;

// Moves a seasonal bonus to its current or next year, where it has another id.
void MoveToNow(LoginBonusPeriodLimitedMaster& season, int64_t now) {
    const int64_t later = UntilThisYear(season.InvalidAt, now);
    season.EventID = ToText(ParseOr(season.EventID.View(), 0) + later / YearSeconds);
    season.ValidAt += static_cast<int32_t>(later);
    season.InvalidAt += static_cast<int32_t>(later);
}

// Returns all login bonuses from data/bonuses.json, with the seasonal ones moved to this year. Returns an empty
// response if one of those for all players has a mistake: the title needs a response, and the presents wait.
LoginBonusResponse Bonuses(const Call& call) {
    constexpr const char* File = "bonuses.json";
    const JsonValue file = DataFile::Read(File);
    LoginBonusResponse bonuses;
    try {
        bonuses.Daily = DataFile::ReadWhole<Shared<LoginBonusDailyMaster>>(File, file["Daily"]);
        bonuses.Beginner = DataFile::ReadWhole<Shared<LoginBonusBeginnerMaster>>(File, file["Beginner"]);
        bonuses.Comeback = DataFile::ReadWhole<Shared<LoginBonusComebackMaster>>(File, file["Comeback"]);
    } catch (const Error& error) {
        Log::Counted(Log::Level::Error, Format("Nobody gets presents for logging in. {0}", error.what()));
        return {};
    }
    bonuses.Individual = DataFile::ReadEntries<LoginBonusIndividualMaster>(File, file["Individual"]);
    bonuses.PeriodLimited = DataFile::ReadEntries<LoginBonusPeriodLimitedMaster>(File, file["PeriodLimited"]);
    for (LoginBonusPeriodLimitedMaster& season : bonuses.PeriodLimited) MoveToNow(season, call.Now);
    return bonuses;
}

// The player's progress in a bonus that gives one present on each day of playing.
struct BonusProgress {
    int32_t Received = 0; // number of presents received
    int64_t LastDay = 0;
    DESCRIBED(BonusProgress);
};
DESCRIBE(BonusProgress, FIELD(Received), FIELD(LastDay));

constexpr const char *Series = "bonus", *Beginner = "beginner", *Comeback = "comeback";

BonusProgress ProgressOf(const Call& call, const Text& id) { return call.Mine<BonusProgress>(Series, id); }
// True if this day isn't today. A day in the future counts as past, since it was stored while the clock was wrong.
bool HasPassed(const Call& call, int64_t day) { return day != GameDay(call.Now); }
// Returns the day of the bonus whose presents are due today, or 0.
int32_t DueDay(const Call& call, const Text& id, int32_t days) {
    const BonusProgress progress = ProgressOf(call, id);
    return progress.Received < days && HasPassed(call, progress.LastDay) ? progress.Received + 1 : 0;
}
// Counts a received present once, even if the game repeats the receipt after the next day has begun.
void Receive(const Call& call, const Text& id, int32_t days, int64_t day) {
    const BonusProgress progress = ProgressOf(call, id);
    const bool isNew = progress.LastDay < day || progress.LastDay > GameDay(call.Now);
    if (progress.Received < days && isNew) call.Keep(Series, id, BonusProgress{progress.Received + 1, day});
}

bool HasStarted(const Call& call, const Text& id) { return !call.Data.GetText(call.Player, Series, id).IsAbsent(); }

Shared<LoginBonusBeginnerMaster> BeginnerBonus(const Call& call) {
    const LoginBonusResponse bonuses = Bonuses(call);
    if (!bonuses.Beginner) return nullptr;
    const BonusProgress progress = ProgressOf(call, Beginner);
    const int32_t days = bonuses.Beginner->BeginnerRecords.Count();
    enum { First = 1, Running, NextOne, Over } status = progress.Received == 0 ? First : Running;
    if (progress.Received >= days && HasPassed(call, progress.LastDay)) {
        const auto* next = bonuses.Individual.Find([](const LoginBonusIndividualMaster& bonus) {
            return bonus.EventID == Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID;
        });
        const bool isLeft = next && ProgressOf(call, next->EventID).Received < next->IndividualRecords.Count();
        status = isLeft ? NextOne : Over;
    }
    bonuses.Beginner->Status = status;
    bonuses.Beginner->TotalLoginDay = status <= Running ? progress.Received : 0;
    return bonuses.Beginner;
}

// True until the end of the day on which the last present was received.
bool IsRunning(const Call& call, const Text& id, int32_t days) {
    const BonusProgress progress = ProgressOf(call, id);
    return progress.Received < days || !HasPassed(call, progress.LastDay);
}

// True while the player receives a bonus for beginners. The daily bonus is paused meanwhile: one present a day is
// enough.
bool IsBeginner(const Call& call, const LoginBonusResponse& bonuses) {
    const Text again = Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID;
    const auto* second = bonuses.Individual.Find([&](const auto& bonus) { return bonus.EventID == again; });
    return IsRunning(call, Beginner, bonuses.Beginner->BeginnerRecords.Count()) ||
           (second && HasStarted(call, again) && IsRunning(call, again, second->IndividualRecords.Count()));
}

// True if the player receives a present for coming back today.
bool IsBack(const Call& call, const Account& account) {
    return account.DaysAway >= ComebackDays || ProgressOf(call, Comeback).LastDay == GameDay(call.Now);
}

void GiveBonuses(Call& call, LoginBonusResponse& answer) {
    const Account account = CountDay(call.Data, call.Player, call.Now);
    answer = Bonuses(call);
    if (!answer.Daily) return;
    const bool isBeginner = IsBeginner(call, answer);
    const BonusProgress first = ProgressOf(call, Beginner);
    const bool isFirstDay = first.Received == 0 || (first.Received == 1 && !HasPassed(call, first.LastDay));
    const int32_t received = account.DailyDayReceived; // counts received presents, not days
    answer.Daily->PrevDay = received;
    answer.Daily->Day = isBeginner || !HasPassed(call, account.DailyReceivedOn) ? received : received % DailyDays + 1;
    answer.Beginner = BeginnerBonus(call);
    // The game hands out everything that is due according to this response.
    answer.Beginner->TotalLoginDay = DueDay(call, Beginner, answer.Beginner->BeginnerRecords.Count());
    answer.Comeback->Day = account.DaysAway >= ComebackDays;
    if (answer.Comeback->Day && account.DaysAway < ResultDays) answer.Comeback->InterruptIntervalTime = 0;
    const bool isBack = IsBack(call, account);
    bool isOther = isBeginner || isBack; // bonuses for all players come first, individual ones can wait
    for (LoginBonusPeriodLimitedMaster& bonus : answer.PeriodLimited) {
        const int32_t days = bonus.PeriodLimitedRecords.Count();
        if (bonus.ValidAt > call.Now || call.Now >= bonus.InvalidAt || isFirstDay || isBack) continue;
        bonus.TotalLoginDay = DueDay(call, bonus.EventID, days);
        isOther |= IsRunning(call, bonus.EventID, days);
    }
    // A player who comes rarely never finishes the season's presents, so the individual ones don't wait for them.
    if (account.DaysAway >= RareDays) isOther = isBeginner;
    for (LoginBonusIndividualMaster& bonus : answer.Individual)
        if (HasStarted(call, bonus.EventID) &&
            (!isOther || bonus.EventID == Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID))
            bonus.TotalLoginDay = DueDay(call, bonus.EventID, bonus.IndividualRecords.Count());
    const auto isNotDue = [](const auto& bonus) { return bonus.TotalLoginDay == 0; };
    answer.Individual.RemoveIf(isNotDue);
    answer.PeriodLimited.RemoveIf(isNotDue);
    answer.ReceivedDate = ToText(GameDay(call.Now));
}

void TakeReceipt(Call& call, ResponseBase&) {
    const auto request = call.Read<LoginBonusAckRequest>();
    const LoginBonusResponse bonuses = Bonuses(call);
    const int64_t today = GameDay(call.Now), day = std::min(ParseOr(request.ReceivedDate.View(), today), today);
    Account account = GetAccount(call.Data, call.Player);
    if (request.DailyDay > 0 && request.DailyDay != account.DailyDayReceived) {
        account.DailyDayReceived = request.DailyDay;
        account.DailyReceivedOn = day;
    }
    if (account.DaysAway >= ComebackDays) call.Keep(Series, Comeback, BonusProgress{1, day});
    account.DaysAway = 0;
    call.Keep("account", "", account);
    Receive(call, Beginner, bonuses.Beginner->BeginnerRecords.Count(), day);
    for (const LoginBonusIndividualMaster& bonus : bonuses.Individual)
        if (!request.IndividualEventIDs.IsAbsent() && request.IndividualEventIDs.Contains(bonus.EventID))
            Receive(call, bonus.EventID, bonus.IndividualRecords.Count(), day);
    for (const LoginBonusPeriodLimitedMaster& bonus : bonuses.PeriodLimited)
        if (!request.EventIDs.IsAbsent() && request.EventIDs.Contains(bonus.EventID))
            Receive(call, bonus.EventID, bonus.PeriodLimitedRecords.Count(), day);
}

// Returns all individual bonuses, with the number of presents that the player has received.
List<LoginBonusIndividualMaster> Individual(const Call& call) {
    List<LoginBonusIndividualMaster> all = Bonuses(call).Individual;
    for (LoginBonusIndividualMaster& bonus : all) bonus.TotalLoginDay = ProgressOf(call, bonus.EventID).Received;
    return all;
}

} // namespace

void AddLoginBonuses(Operations& operations) {
    operations.Put(API::GetLoginBonuses, Does<LoginBonusResponse>(GiveBonuses));
    operations.Put(API::PutLoginBonusesAck, Does<ResponseBase>(TakeReceipt));
    operations.Put(API::GetLoginBonusesBeginnerProgress,
                   Does<LoginBonusBeginnerResponse>(
                       [](Call& call, LoginBonusBeginnerResponse& answer) { answer.Beginner = BeginnerBonus(call); }));
    operations.Put(API::PutLoginBonusesActivate, Does<ResponseBase>([](Call& call, ResponseBase&) {
                       const Text id = call.Read<LoginBonusActivateRequest>().LoginBonusID;
                       if (!HasStarted(call, id)) call.Keep(Series, id, BonusProgress());
                   }));
    operations.Put(API::GetLoginBonusesIndividualList,
                   Does<GetIndividualListResponse>([](Call& call, GetIndividualListResponse& answer) {
                       answer.Individual = Individual(call);
                       answer.Individual.RemoveIf([&](const auto& bonus) { return !HasStarted(call, bonus.EventID); });
                   }));
    operations.Put(API::GetLoginBonusesIndividual,
                   Does<GetIndividualResponse>([](Call& call, GetIndividualResponse& answer) {
                       for (const LoginBonusIndividualMaster& bonus : Individual(call))
                           if (bonus.EventID == call.Inputs[0])
                               answer.Individual = New<LoginBonusIndividualMaster>(bonus);
                   }));
}
