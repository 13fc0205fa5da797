/*
 * Switches on the one symbol whose position in the list equals the number of the kind, so the list
 * must follow KIND's order.
 */
#include "characters/EmotionBalloon.h"

#include "engine/objects/Transform.h"

COMPONENT(EmotionBalloon, FIELD_AS(mWindow, "Window"), FIELD(Innners));

void EmotionBalloon::SetInner(KIND kind) {
    for (int32_t i = 0; i < Innners.Count(); ++i) Innners[i]->SetActive(i == static_cast<int32_t>(kind));
}

void EmotionBalloon::SetLeft() { mWindow->GetTransform()->SetLocalScale({-1, 1, 1}); }
