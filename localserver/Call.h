#pragma once

#include "Store.h"
#include "engine/text/Format.h"
#include "server/Endpoint.h"
#include "server/records/SessionRecords.h"

class EventCalendar;

// Thrown to refuse a call, with the status and the code of the response.
struct Refusal {
    int Status = 400;
    int32_t Code = 0;
    std::function<void()> Note; // stores what must be kept although the call fails
};

// A request of the game, as the operations see it.
struct Call {
    const AppServer::Endpoint& Of;
    Text Session;      // as sent by the game
    Text Player;       // the caller's friend code; absent before the log-in
    List<Text> Inputs; // the parts of the path and the values of the query, in the order of the endpoint
    Text Body;
    Store& Data;
    const EventCalendar& Events;
    int64_t Now;
    Text Server;            // the server's own address
    bool IsPrivate = false; // whether only the game that started the server can reach it

    template <class T>
    T Read() const {
        return Json::Read<T>(Body.View());
    }
    // Returns a record of the calling player.
    template <class T>
    T Mine(const char* kind, const Text& name = "") const {
        return Data.Get<T>(Player, kind, name);
    }
    template <class T>
    void Keep(const char* kind, const Text& name, const T& record) const {
        Data.Put(Player, kind, name, record);
    }
};

// Handles a call. The response is an empty record of the right type, which the operation fills in.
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

// Returns the number of the game day, which begins at 18:00 UTC.
int64_t GameDay(int64_t time);
// Returns by how many seconds to move a yearly period that first ended at this time, so that it is the current or next
// one.
int64_t UntilThisYear(int64_t end, int64_t now);
// Returns a random code like "8F3K-22XQ-K7RM", which can't be guessed and is easy to read aloud.
Text RandomCode(int groups = 3);

namespace tavro_App_API {
struct Present;
}
// Puts a present into the player's box, where it stays until the game has taken it. Returns its id.
Text SendPresent(Store& data, const Text& to, const tavro_App_API::Present& present);
// Delivers the operator's letters that the player has not received yet.
void DeliverMail(Store& data, const Text& player, int64_t now);
