#pragma once

#include "engine/assets/Asset.h"
#include "engine/values/Vector2.h"

// The expressions that the eyes of cats can have: cells of one of two textures, moved to by an offset.
struct PurrletFacialExpressionData : Asset {
    struct PurrletFacialExpression {
        Text Name;
        int32_t Id = 0;
        int32_t TextureId = 0; // 0 for the cat's own eyes, 10 for those of strong emotions
        Vector2 TextureOffset;
        DESCRIBED(PurrletFacialExpression);
    };

    List<Text> NoBlinkNameList = List<Text>::Empty(); // parts of the names of materials whose eyes stay open
    List<PurrletFacialExpression> PurrletFacialExpressions = List<PurrletFacialExpression>::Empty();
    DESCRIBED(PurrletFacialExpressionData);
};
