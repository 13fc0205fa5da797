#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// Points from cleared stages open chests, some of them with clothes.
class EventFashionFortuneSave : public IEventSave {
public:
    bool IsEventEnd = false; // it was shown
    int32_t TotalUseFortunePointCount = 0;
    int32_t TotalGetFortunePointCount = 0;
    int32_t TotalUseKeyCount = 0;
    int32_t TotalUseLoupeCount = 0;
    int32_t TotalGetDressReward = 0;
    // All absent until the event's screen first opens.
    List<int32_t> RandomPositionRewardIndex; // the reward behind each place
    List<bool> OpenedRewardIndex;
    List<bool> ExposedRewardIndex; // seen, but not opened
    // The clothes by grade: what is there, and what the player may have instead until some time.
    Dict<int32_t, int32_t> DressRewardIds;
    Dict<int32_t, int32_t> DressChangeRewardIds; // 0 for none
    Dict<int32_t, int64_t> DressChangeTimeLimits;
    Dict<int32_t, int32_t> DressRedrawCount;
    Dict<int32_t, bool> DressRedrawFlg;
    bool GotHonorItem = false;

    // Not stored.
    bool IsGetPckaxe_PuzzleStart = false; // the stage being played has given its points
    int32_t FortunePointNum = 0;

    // What the stage being played gives, and whether it is the player's first try.
    int32_t GetFortunePointCount(bool& _isFisrtCharenge) const;

    int32_t OpenedCount() const; // of the chests
    bool CanPayForAll() const;   // that are still closed. More points would go with the last one.
    bool IsPlayEnable() const override;

protected:
    void GoOn() override;

private:
    DESCRIBED(EventFashionFortuneSave);
};

} // namespace Data::User
