#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "save/events/PopularityVoteEventSave.h"

struct EventPopularityVoteData;

// The candidates of a vote, and the player's votes. Votes that the server has counted are saved before the player sees
// them:
//     const int32_t counted = co_await m_Ballot->Give(candidate, 3);
class Ballot {
public:
    Ballot(Shared<EventPopularityVoteData> design, Shared<Data::User::PopularityVoteEventSave> save);

    const List<int32_t>& Candidates() const { return m_Candidates; }   // in the order of the design
    const List<int32_t>& TakenPlaces() const { return m_TakenPlaces; } // places that the design assigns twice
    int32_t Favourite() const; // the candidate with most of the player's votes, or the first one; 0 without candidates
    int32_t VotesFor(int32_t candidate) const;
    int32_t Tickets() const;
    bool IsOpen() const;

    // Gives up to "count" votes, limited by the tickets. Returns how many the server has counted.
    Task<int32_t> Give(int32_t candidate, int32_t count);
    // True if votes were sent without a response, such as after a lost connection. They are sent again.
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
