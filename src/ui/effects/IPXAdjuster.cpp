/*
 * Decides once, at the start: 2400 by 1080 counts as wide, while exactly 2 to 1 doesn't.
 */
#include "ui/effects/IPXAdjuster.h"

#include "engine/platform/Screen.h"

COMPONENT(IPXAdjuster, FIELD(HidesOnWide), FIELD(HidesOnOthers));

void IPXAdjuster::OnStart() {
    const bool isWide = Screen::Get().Width > 2 * Screen::Get().Height;
    if (isWide ? HidesOnWide : HidesOnOthers) GetSceneObject()->SetActive(false);
}
