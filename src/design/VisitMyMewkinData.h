/*
 * Holds ten item ids as plain numbers, which are 0 until they are assigned or read through the
 * description.
 */
#pragma once

#include "core/Prelude.h"

// What another player's companion wears.
struct VisitMyMewkinData {
    int32_t HelmItemId = 0;
    int32_t FaceItemId = 0;
    int32_t WearItemId = 0;
    int32_t RightHandItemId = 0;
    int32_t LeftHandItemId = 0;
    int32_t BackItemId = 0;
    int32_t EffectItemId = 0;
    int32_t MaterialItemId = 0;
    int32_t MotionItemId = 0;
    int32_t WallPaperItemId = 0;
    DESCRIBED(VisitMyMewkinData);
};
