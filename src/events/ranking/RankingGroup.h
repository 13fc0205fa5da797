#pragma once

#include "core/Prelude.h"
#include "engine/async/Task.h"
#include "events/frame/EventItems.h"
#include "events/frame/Rivals.h"
#include "save/events/EventSpRankingSave.h"

// The players whom a ranking compares. The server matches them once, and keeps their scores; the save knows who they
// are and what they wear.
//     if (co_await group.Match() && co_await group.Refresh()) Show(group.Place());
class RankingGroup {
public:
    using Member = Data::User::EventSpRankingSave::CompetitionRankingMatchingUsers;

    // What some places bring.
    struct Prize {
        int32_t First = 0, Last = 0;
        List<EventItems::Prize> Items;
    };

    virtual ~RankingGroup() = default;

    virtual Task<bool> Match() = 0;                   // goes on where it was cut off. False without an answer
    virtual Task<bool> Refresh() = 0;                 // the scores, after all wins are told, and what each place brings
    virtual List<Shared<Member>> Members() const = 0; // the best first, and the player among them
    virtual const List<Prize>& Prizes() const = 0;

    // It is over: what the player's place brings is given and saved, once. False when the server doesn't say what; then
    // he may ask again.
    virtual bool IsResultDue() const = 0;
    virtual Task<bool> TakePrize(List<WinEntry>& won) = 0;

    int32_t Place() const; // of the player, from 1; 0 for who isn't among them
    int32_t Podium = 3;    // how many of the best stand out

protected:
    // Wins leave their queue once the server has them, also when it doesn't tell the scores then.
    void NoteWins(bool hasScored) const;

    // Who is no longer in the records has left, and others may have come. False for an answer without any, which tells
    // nothing.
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
