/*
 * Registers the table of cat faces as a data asset and looks up its entries by id.
 */
#include "island/companions/PurrletFacialExpressionData.h"

#include "engine/assets/DataAsset.h"

DESCRIBE(PurrletFacialExpressionData::PurrletFacialExpression, FIELD(Name), FIELD(Id), FIELD(Eyes), FIELD(EyeSize),
         FIELD(HasOpenMouth), FIELD(Brows), FIELD(IsBlinking));
DESCRIBE(PurrletFacialExpressionData, FIELD(PurrletFacialExpressions));
DATA_ASSET(PurrletFacialExpressionData);

// Null if no face has this id. The result points into the list, so it must not outlive it.
const PurrletFacialExpressionData::PurrletFacialExpression* PurrletFacialExpressionData::Find(int32_t id) const {
    return PurrletFacialExpressions.Find([id](const PurrletFacialExpression& each) { return each.Id == id; });
}
