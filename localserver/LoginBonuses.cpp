#include "Accounts.h"
#include "core/define/Common.h"
#include "engine/files/Files.h"
#include "server/records/LoginBonusRecords.h"

using AppServer::API;
using namespace tavro_App_API;

namespace {

constexpr int32_t DailyDays = 7, ComebackDays = 14;

// The bonuses in force, as the server's people write them.
LoginBonusResponse Bonuses() {
    static const Text s_Text = Files::ReadText(LOCALSERVER_DATA "/bonuses.json");
    return Json::Read<LoginBonusResponse>(s_Text.View());
}

// How far a player has come in a bonus that gives something on each day of playing, one after the other.
struct BonusProgress {
    int32_t Received = 0; // days
    int64_t LastDay = 0;
    DESCRIBED(BonusProgress);
};
DESCRIBE(BonusProgress, FIELD(Received), FIELD(LastDay));

constexpr const char *Series = "bonus", *Beginner = "beginner";

BonusProgress ProgressOf(const Call& call, const Text& id) { return call.Mine<BonusProgress>(Series, id); }
// A day that lies ahead was counted by a clock that was.
bool HasPassed(const Call& call, int64_t day) { return day != GameDay(call.Now); }
// The day whose items are due now, or 0.
int32_t DueDay(const Call& call, const Text& id, int32_t days) {
    const BonusProgress progress = ProgressOf(call, id);
    return progress.Received < days && HasPassed(call, progress.LastDay) ? progress.Received + 1 : 0;
}
void Receive(const Call& call, const Text& id, int32_t days) {
    if (DueDay(call, id, days) == 0) return; // sent again
    call.Keep(Series, id, BonusProgress{ProgressOf(call, id).Received + 1, GameDay(call.Now)});
}

bool HasStarted(const Call& call, const Text& id) { return !call.Data.GetText(call.Player, Series, id).IsAbsent(); }

Shared<LoginBonusBeginnerMaster> BeginnerBonus(const Call& call) {
    const LoginBonusResponse bonuses = Bonuses();
    const BonusProgress progress = ProgressOf(call, Beginner);
    const int32_t days = bonuses.Beginner->BeginnerRecords.Count();
    enum { Due = 1, NotToday, NextOne, Over } status = NotToday;
    if (DueDay(call, Beginner, days) > 0) status = Due;
    else if (progress.Received >= days && HasPassed(call, progress.LastDay))
        status = bonuses.Individual.Find([&](const LoginBonusIndividualMaster& next) {
            return next.EventID == Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID &&
                   ProgressOf(call, next.EventID).Received < next.IndividualRecords.Count();
        })
                     ? NextOne
                     : Over;
    bonuses.Beginner->Status = status;
    bonuses.Beginner->TotalLoginDay = status <= NotToday ? progress.Received : 0;
    return bonuses.Beginner;
}

// One gift a day is enough: that of the day waits until those for beginners are over.
bool IsBeginner(const Call& call, const LoginBonusResponse& bonuses) {
    const auto isRunning = [&](const Text& id, int32_t days) {
        const BonusProgress progress = ProgressOf(call, id);
        return progress.Received < days || !HasPassed(call, progress.LastDay);
    };
    const Text again = Define::Common::BEGINNER_LOGINBONUS_AGAIN_ID;
    const auto* second = bonuses.Individual.Find([&](const auto& bonus) { return bonus.EventID == again; });
    return isRunning(Beginner, bonuses.Beginner->BeginnerRecords.Count()) ||
           (second && HasStarted(call, again) && isRunning(again, second->IndividualRecords.Count()));
}

void GiveBonuses(Call& call, LoginBonusResponse& answer) {
    const Account account = GetAccount(call.Data, call.Player);
    answer = Bonuses();
    answer.Daily->PrevDay = account.DailyDayReceived;
    answer.Daily->Day = IsBeginner(call, answer) ? answer.Daily->PrevDay : (account.LoginDays - 1) % DailyDays + 1;
    answer.Beginner = BeginnerBonus(call);
    // Whatever stands in this answer is handed out.
    answer.Beginner->TotalLoginDay = DueDay(call, Beginner, answer.Beginner->BeginnerRecords.Count());
    answer.Comeback->Day = account.DaysAway >= ComebackDays;
    for (LoginBonusIndividualMaster& bonus : answer.Individual)
        if (HasStarted(call, bonus.EventID))
            bonus.TotalLoginDay = DueDay(call, bonus.EventID, bonus.IndividualRecords.Count());
    for (LoginBonusPeriodLimitedMaster& bonus : answer.PeriodLimited)
        if (bonus.ValidAt <= call.Now && call.Now < bonus.InvalidAt)
            bonus.TotalLoginDay = DueDay(call, bonus.EventID, bonus.PeriodLimitedRecords.Count());
    const auto isNotDue = [](const auto& bonus) { return bonus.TotalLoginDay == 0; };
    answer.Individual.RemoveIf(isNotDue);
    answer.PeriodLimited.RemoveIf(isNotDue);
    answer.ReceivedDate = ToText(account.LastLoginDay);
}

void TakeReceipt(Call& call, ResponseBase&) {
    const auto request = call.Read<LoginBonusAckRequest>();
    const LoginBonusResponse bonuses = Bonuses();
    Account account = GetAccount(call.Data, call.Player);
    account.DailyDayReceived = request.DailyDay;
    account.DaysAway = 0;
    call.Keep("account", "", account);
    Receive(call, Beginner, bonuses.Beginner->BeginnerRecords.Count());
    for (const LoginBonusIndividualMaster& bonus : bonuses.Individual)
        if (!request.IndividualEventIDs.IsAbsent() && request.IndividualEventIDs.Contains(bonus.EventID))
            Receive(call, bonus.EventID, bonus.IndividualRecords.Count());
    for (const LoginBonusPeriodLimitedMaster& bonus : bonuses.PeriodLimited)
        if (!request.EventIDs.IsAbsent() && request.EventIDs.Contains(bonus.EventID))
            Receive(call, bonus.EventID, bonus.PeriodLimitedRecords.Count());
}

// All of them, with the day that the player has reached.
List<LoginBonusIndividualMaster> Individual(const Call& call) {
    List<LoginBonusIndividualMaster> all = Bonuses().Individual;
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
                   Does<GetIndividualListResponse>(
                       [](Call& call, GetIndividualListResponse& answer) { answer.Individual = Individual(call); }));
    operations.Put(API::GetLoginBonusesIndividual,
                   Does<GetIndividualResponse>([](Call& call, GetIndividualResponse& answer) {
                       for (const LoginBonusIndividualMaster& bonus : Individual(call))
                           if (bonus.EventID == call.Inputs[0])
                               answer.Individual = New<LoginBonusIndividualMaster>(bonus);
                   }));
}
