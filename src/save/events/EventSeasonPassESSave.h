#pragma once

#include "save/events/EventStageSave.h"

namespace Data::User {

// The season pass. Points from the event's stages raise its level, and each level has a free reward and one for players
// with a ticket.
class EventSeasonPassESSave : public EventStageSave {
public:
    int32_t CurrentSeasonPassLevel = 0; // as last shown
    int32_t CurrentSeasonPassPointTotal = 0;
    int32_t BeforeSeasonPassPoint = 0; // as last shown
    // The rewards that the player has received, by level.
    Dict<int32_t, bool> TicketRewardReceiveDataList = Dict<int32_t, bool>::Empty();
    Dict<int32_t, bool> FreeRewardReceiveDataList = Dict<int32_t, bool>::Empty();
    bool IsPurchasedTicket = false;
    bool IsPurchasedTicketDefferred = false; // paid, but not confirmed by the store
    int32_t EnableFirstTwiceChance = 0;      // not 0 if the first try of a stage counts twice
    bool IsCompleted = false;                // the last level is reached
    bool toBuyTicket = false;                // the player is on the way to buy the ticket; not stored

    void AddTicketRewardReceiveData(int32_t level) { TicketRewardReceiveDataList.Put(level, true); }
    void AddFreeRewardReceiveData(int32_t level) { FreeRewardReceiveDataList.Put(level, true); }

    bool CheckTransaction() const; // true while the purchase of a ticket is unfinished
    // True while the purchase of a ticket is unfinished, and if the player has a ticket for a season that has not
    // started, because it was sold while the clock was ahead.
    bool IsAwaited() const override;
    bool IsOwed() const override;
    using IEventSave::IsOpen;
    // True if the season is open. With these flags it is also open after the end, while such a purchase is pending.
    bool IsOpen(bool checkTransaction, bool checkDefferred) const;

    void InitWork() override;

private:
    DESCRIBED(EventSeasonPassESSave);
};

} // namespace Data::User
