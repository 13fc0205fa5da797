#pragma once

#include "save/events/EventStageSave.h"

struct EventBingoData;
namespace Define::Event {
class BingoSheet;
}

namespace Data::User {

// The bingo event. Tickets from the event's stages open the fields of bingo sheets, one sheet after another.
class EventBingoSave : public EventStageSave {
public:
    int32_t TicketNum = 0;             // each opens a field
    int32_t AccumulationTicketNum = 0; // tickets received in total
    int32_t BingoNum = 0;
    int32_t SheetIndex = 0;                                          // the current sheet, from 0
    bool IsTripleChance = false;                                     // for the next stage
    Dict<int32_t, Shared<Define::Event::BingoSheet>> BingoSheetDict; // by index
    Dict<int32_t, bool> RewardReceiveDataDict;                       // by number of bingos
    DateTime NextShowSaleSpeechBubble;

    void AddSheet(int32_t index);
    void NextSheet();
    Shared<Define::Event::BingoSheet> GetCurrentSheet() const; // null if there is none
    // Draws the rewards of the current sheet, if that isn't done yet.
    void LotterySpaceReward(const EventBingoData& bingoData);

    void AddBingoNum(int32_t num) { BingoNum += num; }
    void AddRewardReceiveData(int32_t bingoNum) { RewardReceiveDataDict.Put(bingoNum, true); }

    // The speech bubble about the sale is shown once a day.
    void SetNextShowSaleSpeechBubble();
    bool IsShowSaleSpeechBubble() const;

    bool IsOpen() const override; // also while tickets are left

    void InitWork() override;

private:
    DESCRIBED(EventBingoSave);
};

} // namespace Data::User
