/*
 * Switches the object in mButtonMain, not the component's own, and writes the stage number as it
 * is given.
 */
#include "home/puzzle/HomeBtnPlay.h"

#include "engine/objects/SceneObject.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"

COMPONENT(HomeBtnPlay, FIELD(mButtonMain), FIELD(mStageNumber));

void HomeBtnPlay::SetActive(bool isActive) { mButtonMain->SetActive(isActive); }
void HomeBtnPlay::SetStageNumber(int32_t num) { mStageNumber->SetText(Format("{0}", num)); }
