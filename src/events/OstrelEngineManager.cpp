#include "events/OstrelEngineManager.h"

COMPONENT(OstrelEngineManager);

void OstrelEngineManager::InitEngine() {
    if (!mNo1Enable) return;
    mNo1TargetPODeciceded = false;
    mNo1CheckClearKindNum = 0;
}
