#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "events/frame/EventItems.h"
#include "events/frame/Rivals.h"
#include "save/events/EventSpRankingSave.h"

// The players of a ranking. The server matches them once and keeps their scores; the save contains their names and
// clothes.
//     if (co_await group.Match() && co_await group.Refresh()) Show(group.Place());
class RankingGroup {
public:
    using Member = Data::User::EventSpRankingSave::CompetitionRankingMatchingUsers;

    // The prizes for a range of places.
    struct Prize {
        int32_t First = 0, Last = 0;
        List<EventItems::Prize> Items;
    };

    virtual ~RankingGroup() = default;

    virtual Task<bool> Match() = 0;                   // resumes an interrupted start; returns false without a response
    virtual Task<bool> Refresh() = 0;                 // reports all pending wins, and fetches the scores and prizes
    virtual List<Shared<Member>> Members() const = 0; // sorted by score, including the player
    virtual const List<Prize>& Prizes() const = 0;

    virtual bool IsResultDue() const = 0; // true after the end
    // Grants and saves the prizes for the player's place, once. Returns false if that was done before, or if the server
    // doesn't provide them; then it can be called again.
    virtual Task<bool> TakePrize(List<WinEntry>& won) = 0;

    int32_t Place() const; // the player's place from 1 on; 0 if the player isn't in the group
    int32_t Podium = 3;    // the number of places that are shown on crates

protected:
    // Raises the player's score to at least 1 if they have scored. Call it before pending wins are reported: the server
    // may accept them without returning the scores, and players without points get no prize.
    void NoteWins(bool hasScored) const;

    // Updates the members. Players who aren't in the records have left, and others may have joined. Returns false if
    // the records are empty.
    template <class T, class Record>
    static Task<bool> Follow(List<Shared<T>>& members, List<Record> records) {
        if (records.IsEmpty()) co_return false;
        auto strangers = List<Shared<T>>::Empty();
        for (const Record& record : records) {
            if (members.Find([&](const Shared<T>& member) { return member->FriendID == record.FriendID; })) continue;
            strangers.Add(New<T>());
            strangers.Last()->FriendID = record.FriendID;
        }
        if (!strangers.IsEmpty()) co_await Rivals(strangers).Introduce();
        members.AddAll(strangers);
        TakeScores(members, records);
        co_return true;
    }

private:
    template <class T, class Record>
    static void TakeScores(List<Shared<T>>& members, const List<Record>& records) {
        members.RemoveIf([&](const Shared<T>& member) {
            const auto* record = records.Find([&](const Record& each) { return each.FriendID == member->FriendID; });
            if (record) TakeScore(*member, record->Score, record->RirePower);
            if (record) member->UserActivityManifest = record->ActivityData;
            if (record) member->UpdatedAt = record->UpdatedAt;
            return !record;
        });
    }
    static void TakeScore(Member& member, int32_t score, int32_t power);
};
