#pragma once

#include "Store.h"
#include "engine/text/Format.h"
#include "server/Endpoint.h"
#include "server/records/SessionRecords.h"

class EventCalendar;

// A call that the server refuses, with the status and the code of its answer.
struct Refusal {
    int Status = 400;
    int32_t Code = 0;
    std::function<void()> Note; // is kept nevertheless
};

// One call of the game, as an operation sees it.
struct Call {
    const AppServer::Endpoint& Of;
    Text Session;      // as the game tells it
    Text Player;       // the friend code of who calls; absent before a log-in
    List<Text> Inputs; // the parts of the path and the values of the query, in the order of the endpoint
    Text Body;
    Store& Data;
    const EventCalendar& Events;
    int64_t Now;
    Text Server; // its address

    template <class T>
    T Read() const {
        return Json::Read<T>(Body.View());
    }
    // A record of this player.
    template <class T>
    T Mine(const char* kind, const Text& name = "") const {
        return Data.Get<T>(Player, kind, name);
    }
    template <class T>
    void Keep(const char* kind, const Text& name, const T& record) const {
        Data.Put(Player, kind, name, record);
    }
};

// What an operation does beyond answering with an empty record.
using Operation = std::function<void(Call& call, tavro_App_API::ResponseBase& answer)>;

template <class Answer, class F>
Operation Does(F act) {
    return [act](Call& call, tavro_App_API::ResponseBase& answer) { act(call, static_cast<Answer&>(answer)); };
}

using Operations = Dict<AppServer::API, Operation>;
void AddAccounts(Operations& operations);
void AddFriends(Operations& operations);
void AddBackups(Operations& operations);
void AddGoods(Operations& operations);
void AddPayments(Operations& operations);
void AddContests(Operations& operations);

void AddLoginBonuses(Operations& operations);
void AddTeamEvents(Operations& operations);

constexpr int64_t YearSeconds = 31'557'600;

// Counts the days of the game, which begin at 18:00 UTC.
int64_t GameDay(int64_t time);
// What ends at that time comes again each year: how much later its present turn is, or the next one.
int64_t UntilThisYear(int64_t end, int64_t now);
// "8F3K-22XQ-K7RM": nobody guesses it, and it can be read aloud.
Text RandomCode(int groups = 3);

namespace tavro_App_API {
struct Present;
}
// Puts it into the player's box, until the game has taken it. Gives its id there.
Text SendPresent(Store& data, const Text& to, const tavro_App_API::Present& present);
// What the operator has written to the player since the last time.
void DeliverMail(Store& data, const Text& player, int64_t now);
