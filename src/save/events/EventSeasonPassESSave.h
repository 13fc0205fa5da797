#pragma once

#include "save/events/EventStageSave.h"

namespace Data::User {

// Points from the event's stages raise a level, and each level has a reward for all and one for those with a ticket.
class EventSeasonPassESSave : public EventStageSave {
public:
    int32_t CurrentSeasonPassLevel = 0; // as the pass last showed it
    int32_t CurrentSeasonPassPointTotal = 0;
    int32_t BeforeSeasonPassPoint = 0; // as the pass last showed them
    // The rewards that the player has, by level.
    Dict<int32_t, bool> TicketRewardReceiveDataList = Dict<int32_t, bool>::Empty();
    Dict<int32_t, bool> FreeRewardReceiveDataList = Dict<int32_t, bool>::Empty();
    bool IsPurchasedTicket = false;
    bool IsPurchasedTicketDefferred = false; // paid for, but the store has not confirmed it
    int32_t EnableFirstTwiceChance = 0;      // not 0 when a first try counts twice
    bool IsCompleted = false;                // there are no more levels
    bool toBuyTicket = false;                // the player is on the way to the ticket; not stored

    void AddTicketRewardReceiveData(int32_t level) { TicketRewardReceiveDataList.Put(level, true); }
    void AddFreeRewardReceiveData(int32_t level) { FreeRewardReceiveDataList.Put(level, true); }

    bool CheckTransaction() const;   // the purchase of a ticket is not finished
    bool IsAwaited() const override; // the ticket, or with one the season, if a clock that was ahead has sold it early
    using IEventSave::IsOpen;
    // After the end too, while a purchase of the kinds asked for is pending.
    bool IsOpen(bool checkTransaction, bool checkDefferred) const;

    void InitWork() override;

private:
    DESCRIBED(EventSeasonPassESSave);
};

} // namespace Data::User
