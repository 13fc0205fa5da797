/*
 * Switches between a timer gauge and a turn counter and passes times on to the gauge; a reference
 * that isn't set is skipped.
 */
#include "puzzle/hud/MonsterQuestInfo.h"

#include "engine/tween/GraphicTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/CanvasGroup.h"
#include "puzzle/hud/MonsterColorTimer.h"

COMPONENT(MonsterQuestInfo, FIELD(colorTimer), FIELD(turnCounter), FIELD(canvasGroup));

void MonsterQuestInfo::Choose(bool isTimer) {
    if (colorTimer && isTimer) colorTimer->Init();
    if (colorTimer) colorTimer->GetSceneObject()->SetActive(isTimer);
    if (turnCounter) turnCounter->SetActive(!isTimer);
}

void MonsterQuestInfo::SetTimer(float currentTime, float maxTime) {
    if (colorTimer) colorTimer->SetTimer(currentTime, maxTime);
}

void MonsterQuestInfo::SetOpen(bool isOpen) {
    if (colorTimer) colorTimer->TimerSetActive(isOpen);
}

void MonsterQuestInfo::SetVisibleTimer(bool visible) {
    if (!canvasGroup) return;
    // Stops a fade still under way, or two tweens would write the alpha at once. Showing takes 0.2
    // seconds, hiding a full second.
    KillTweens(canvasGroup);
    TweenAlpha(canvasGroup, visible ? 1.0f : 0.0f, visible ? 0.2f : 1.0f).SetEase(Ease::Linear);
}
