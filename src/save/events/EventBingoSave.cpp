/*
 * Describes the stored fields of the bingo event and manages its sheets. The sheets lie in
 * BingoSheetDict by index, and SheetIndex selects the one that GetCurrentSheet and
 * LotterySpaceReward work on. Going on to the next sheet leaves the earlier ones in the
 * dictionary.
 */
#include "save/events/EventBingoSave.h"

#include "core/DateTimeUtil.h"
#include "core/define/Event.h"
#include "core/define/Schedule.h"
#include "save/MakeMissing.h"
#include "save/TimeMarks.h"

namespace Data::User {

using Define::Event::BingoSheet;

DESCRIBE(EventBingoSave, FIELD(version), FIELD(SaveTimeStamp, Past), FIELD(ID), FIELD(EventId), FIELD(Type),
         FIELD(_Flags), FIELD(ValidAt, Anytime), FIELD(InValidAt, Anytime), FIELD(BufferedAt, Anytime),
         FIELD(CurrentStageDispID), FIELD(LastStageDispID), FIELD(CurrentStageIndex), FIELD(TotalPlayNum),
         FIELD(StatsPlayCount), FIELD(LosePlayCount), FIELD(PlayCount), FIELD(ResultForceOpenCount), FIELD(TicketNum),
         FIELD(AccumulationTicketNum), FIELD(BingoNum), FIELD(SheetIndex), FIELD(IsTripleChance), FIELD(BingoSheetDict),
         FIELD(RewardReceiveDataDict), FIELD(NextShowSaleSpeechBubble, Today));

void EventBingoSave::InitWork() {
    // Index 0 matches the initial SheetIndex, so a new save has a current sheet at once.
    if (BingoSheetDict.IsAbsent()) AddSheet(0);
    MakeMissing(RewardReceiveDataDict);
}

void EventBingoSave::AddSheet(int32_t index) {
    const auto sheet = New<BingoSheet>();
    sheet->Initialize();
    BingoSheetDict.Put(index, sheet);
}

// SheetIndex rises before the sheet is stored, so the new sheet is also the current one: from 0,
// sheet 1 is added and selected.
void EventBingoSave::NextSheet() { AddSheet(++SheetIndex); }

Shared<BingoSheet> EventBingoSave::GetCurrentSheet() const { return BingoSheetDict.Get(SheetIndex); }

void EventBingoSave::LotterySpaceReward(const EventBingoData& bingoData) {
    if (const Shared<BingoSheet> sheet = GetCurrentSheet()) sheet->LotterySpaceReward(bingoData);
}

void EventBingoSave::SetNextShowSaleSpeechBubble() { NextShowSaleSpeechBubble = DateTimeUtil::GetNextDayChangeTime(); }
bool EventBingoSave::IsShowSaleSpeechBubble() const { return NextShowSaleSpeechBubble <= DateTimeUtil::Now(); }

// Leftover tickets extend the event beyond the normal check, but only while IsBeforeBufferedAt
// holds.
bool EventBingoSave::IsOpen() const { return IEventSave::IsOpen() || (TicketNum > 0 && IsBeforeBufferedAt()); }

} // namespace Data::User
