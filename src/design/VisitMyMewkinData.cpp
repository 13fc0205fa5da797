#include "design/VisitMyMewkinData.h"

DESCRIBE(VisitMyMewkinData, FIELD(HelmItemId), FIELD(FaceItemId), FIELD(WearItemId), FIELD(RightHandItemId),
         FIELD(LeftHandItemId), FIELD(BackItemId), FIELD(EffectItemId), FIELD(MaterialItemId), FIELD(MotionItemId),
         FIELD(WallPaperItemId));
