/*
 * Lights one of up to four lamps, chosen by hit or miss and by on or off.
 */
#include "puzzle/hud/NNRR20LUnit.h"

COMPONENT(NNRR20LUnit, FIELD(miss_off), FIELD(miss_on), FIELD(hit_off), FIELD(hit_on));

void NNRR20LUnit::SetHitOrMiss(bool hit) {
    mHitUnit = hit;
    // Changing the kind also turns the unit off.
    SetOnOff(false);
}

void NNRR20LUnit::SetOnOff(bool on) {
    const Ref<SceneObject> shown = mHitUnit ? (on ? hit_on : hit_off) : (on ? miss_on : miss_off);
    for (const Ref<SceneObject>& lamp : {miss_off, miss_on, hit_off, hit_on})
        if (lamp) lamp->SetActive(lamp == shown);
}
