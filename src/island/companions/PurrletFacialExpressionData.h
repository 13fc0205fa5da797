#pragma once

#include "engine/assets/Asset.h"
#include "engine/describe/Enum.h"
#include "engine/values/Nullable.h"

// The faces that cats can make. The parts of a face are bones of the head, which wait inside it until they are needed.
struct PurrletFacialExpressionData : Asset {
    ENUM(EyeShape, int32_t, AsItMoves, Open, Happy, Asleep); // AsItMoves keeps the eyes of the animation

    struct PurrletFacialExpression {
        Text Name;
        int32_t Id = 0;
        EyeShape Eyes = EyeShape::AsItMoves;
        float EyeSize = 1;
        bool HasOpenMouth = false;
        Nullable<float> Brows; // in degrees: sad above 0, stern below; empty for no brows
        bool IsBlinking = true;
        DESCRIBED(PurrletFacialExpression);
    };

    List<PurrletFacialExpression> PurrletFacialExpressions = List<PurrletFacialExpression>::Empty();
    const PurrletFacialExpression* Find(int32_t id) const;
    DESCRIBED(PurrletFacialExpressionData);
};
