/*
 * Stores a season pass and decides how long a ticket keeps its save alive and its screen open. The
 * checks add a ticket, a deferred payment or a pending purchase to the rules of the base classes.
 */
#include "save/events/EventSeasonPassESSave.h"

#include "core/DateTimeUtil.h"
#include "core/define/Schedule.h"
#include "core/hooks/ShopHooks.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {

DESCRIBE(EventSeasonPassESSave, FIELD(version), FIELD(SaveTimeStamp, Past), FIELD(ID), FIELD(EventId), FIELD(Type),
         FIELD(_Flags), FIELD(ValidAt, Anytime), FIELD(InValidAt, Anytime), FIELD(BufferedAt, Anytime),
         FIELD(CurrentSeasonPassLevel), FIELD(CurrentSeasonPassPointTotal),
         FIELD_AS(BeforeSeasonPassPoint, "BeforeSeasonPassPointTotal"), FIELD(TicketRewardReceiveDataList),
         FIELD(FreeRewardReceiveDataList), FIELD(CurrentStageDispID), FIELD(LastStageDispID), FIELD(CurrentStageIndex),
         FIELD(IsPurchasedTicket), FIELD(IsPurchasedTicketDefferred), FIELD(TotalPlayNum), FIELD(StatsPlayCount),
         FIELD(LosePlayCount), FIELD(PlayCount), FIELD(ResultForceOpenCount), FIELD(EnableFirstTwiceChance),
         FIELD(IsCompleted));

void EventSeasonPassESSave::InitWork() { MakeMissing(TicketRewardReceiveDataList, FreeRewardReceiveDataList); }

bool EventSeasonPassESSave::CheckTransaction() const {
    // A pass that hasn't been started has no transaction, even if the shop reports one for its
    // type and event.
    return IsStarted() && ShopHooks::IsEventTicketPending(Type, EventId);
}

bool EventSeasonPassESSave::IsAwaited() const {
    // The base check calls IsOwed, which is overridden below, and so covers a ticket before the
    // start unless the end was watched. The last condition covers it even then.
    return EventStageSave::IsAwaited() || CheckTransaction() ||
           (IsPurchasedTicket && DateTimeUtil::NowSeconds() < ValidAt);
}

bool EventSeasonPassESSave::IsOwed() const {
    return EventStageSave::IsOwed() || (IsPurchasedTicket && !Has(FlagBit::WatchedEndPopup));
}

bool EventSeasonPassESSave::IsOpen(bool checkTransaction, bool checkDefferred) const {
    // A deferred payment keeps the pass open up to BufferedAt even after the end popup was
    // watched. A pending transaction has no such time limit.
    return IsOpen() || (checkDefferred && IsPurchasedTicketDefferred && IsBeforeBufferedAt()) ||
           (checkTransaction && CheckTransaction());
}

} // namespace Data::User
