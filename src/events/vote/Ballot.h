#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "save/events/PopularityVoteEventSave.h"

struct EventPopularityVoteData;

// Whom players may vote for, and what this one has given to whom. What the server has counted is saved before the
// player sees it:
//     const int32_t counted = co_await m_Ballot->Give(candidate, 3);
class Ballot {
public:
    Ballot(Shared<EventPopularityVoteData> design, Shared<Data::User::PopularityVoteEventSave> save);

    const List<int32_t>& Candidates() const { return m_Candidates; }   // as the design orders them
    const List<int32_t>& TakenPlaces() const { return m_TakenPlaces; } // that it gives to another one, too
    int32_t Favourite() const; // who has most of the player's votes, or stands first; 0 without candidates
    int32_t VotesFor(int32_t candidate) const;
    int32_t Tickets() const;
    bool IsOpen() const;

    // At most as many as there are tickets. Tells how many the server has counted.
    Task<int32_t> Give(int32_t candidate, int32_t count);
    // Votes to which the server has not answered, as after a lost connection. It is told again.
    bool HasLoose() const;
    Task<> TellLoose();

private:
    using Vote = Shared<Data::User::PopularityVoteEventSave::VoteData>;
    void Move(const Vote& vote, int32_t count);
    Task<bool> Tell(Vote vote);
    void Count(const Vote& vote, int32_t count);

    Shared<EventPopularityVoteData> m_Design;
    Shared<Data::User::PopularityVoteEventSave> m_Save;
    List<int32_t> m_Candidates, m_TakenPlaces;
};
