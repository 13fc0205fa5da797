/*
 * Enters a widget under its tutorial and step whenever it is enabled; a later widget with the same
 * pair replaces it.
 */
#include "guide/tutorials/TutorialTarget.h"

#include "core/define/IslandTutorialData.h"
#include "guide/tutorials/TutorialUIManager.h"

COMPONENT(TutorialTarget, FIELD(Function), FIELD(IndexPhase), FIELD(PositionTarget), FIELD(SizeTarget));

void TutorialTarget::SetTutorial() {
    TutorialUIManager::Instance()->TutorialPhaseDic.GetOrAdd(Function).TargetDic.GetOrAdd(IndexPhase) = this;
}
