#pragma once

#include "save/events/EventStageSave.h"

struct EventBingoData;
namespace Define::Event {
class BingoSheet;
}

namespace Data::User {

// Tickets from the event's stages open the spaces of bingo sheets, one sheet after another.
class EventBingoSave : public EventStageSave {
public:
    int32_t TicketNum = 0;             // each opens a space
    int32_t AccumulationTicketNum = 0; // ever received
    int32_t BingoNum = 0;
    int32_t SheetIndex = 0;                                          // the current one, from 0
    bool IsTripleChance = false;                                     // of the next stage
    Dict<int32_t, Shared<Define::Event::BingoSheet>> BingoSheetDict; // by index
    Dict<int32_t, bool> RewardReceiveDataDict;                       // by the number of bingos
    DateTime NextShowSaleSpeechBubble;

    void AddSheet(int32_t index);
    void NextSheet();
    Shared<Define::Event::BingoSheet> GetCurrentSheet() const; // or none
    void LotterySpaceReward(const EventBingoData& bingoData);  // draws what the current sheet gives, once

    void AddBingoNum(int32_t num) { BingoNum += num; }
    void AddRewardReceiveData(int32_t bingoNum) { RewardReceiveDataDict.Put(bingoNum, true); }

    // The bubble about the sale shows once a day.
    void SetNextShowSaleSpeechBubble();
    bool IsShowSaleSpeechBubble() const;

    bool IsOpen() const override; // as long as there are tickets too

    void InitWork() override;

private:
    DESCRIBED(EventBingoSave);
};

} // namespace Data::User
