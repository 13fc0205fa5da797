#pragma once

#include "island/facilities/FacilityBaseController.h"

// A stall with masks. Each visitor tries one on and keeps it.
class Facility0014Controller : public FacilityBaseController {
protected:
    Routine UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) override;

private:
    using Emotion = FacilityTargetPos::EnumEmotion;
    static constexpr Emotion OmenEmotionList[] = {Emotion::EmoOmenGrivak, Emotion::EmoOmenSnoutle, Emotion::EmoOmenFox};
    DESCRIBED(Facility0014Controller);
};
