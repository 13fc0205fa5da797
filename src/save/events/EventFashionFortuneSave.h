#pragma once

#include "save/events/IEventSave.h"

namespace Data::User {

// The fashion event. Points from won stages open chests, some of which hold clothes.
class EventFashionFortuneSave : public IEventSave {
public:
    bool IsEventEnd = false; // the event's end was shown
    int32_t TotalUseFortunePointCount = 0;
    int32_t TotalGetFortunePointCount = 0;
    int32_t TotalUseKeyCount = 0;
    int32_t TotalUseLoupeCount = 0;
    int32_t TotalGetDressReward = 0;
    // The following are absent until the event's screen was opened.
    List<int32_t> RandomPositionRewardIndex; // the reward at each place
    List<bool> OpenedRewardIndex;
    List<bool> ExposedRewardIndex; // revealed, but not opened
    // The clothes by grade: the current ones, and others that the player may choose instead for some time.
    Dict<int32_t, int32_t> DressRewardIds;
    Dict<int32_t, int32_t> DressChangeRewardIds; // 0 for none
    Dict<int32_t, int64_t> DressChangeTimeLimits;
    Dict<int32_t, int32_t> DressRedrawCount;
    Dict<int32_t, bool> DressRedrawFlg;
    bool GotHonorItem = false;

    // Not stored.
    bool IsGetPckaxe_PuzzleStart = false; // the current stage has given its points
    int32_t FortunePointNum = 0;

    // Returns the points for the current stage, and sets whether it is the player's first try.
    int32_t GetFortunePointCount(bool& _isFisrtCharenge) const;

    int32_t OpenedCount() const; // how many chests are open
    // True if the points suffice for all closed chests, so that the player needs no more of them.
    bool CanPayForAll() const;
    bool IsPlayEnable() const override;

protected:
    void GoOn() override;

private:
    DESCRIBED(EventFashionFortuneSave);
};

} // namespace Data::User
