#include "island/companions/PurrletFacialExpressionData.h"

#include "engine/assets/DataAsset.h"

DESCRIBE(PurrletFacialExpressionData::PurrletFacialExpression, FIELD(Name), FIELD(Id), FIELD(TextureId),
         FIELD(TextureOffset));
DESCRIBE(PurrletFacialExpressionData, FIELD(NoBlinkNameList), FIELD(PurrletFacialExpressions));
DATA_ASSET(PurrletFacialExpressionData);
