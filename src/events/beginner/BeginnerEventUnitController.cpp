/*
 * Shows one goal in one of three states. Setup sets each part anew, so the same goal can be shown
 * again in another state, while Celebrate only animates the stamp.
 */
#include "events/beginner/BeginnerEventUnitController.h"

#include "engine/draw/Sprite.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "engine/tween/TransformTweens.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "popups/items/RewardUnit.h"

COMPONENT(BeginnerEventUnitController, FIELD(Flag), FIELD(LevelText), FIELD(Reward), FIELD(Stamp), FIELD(Glow),
          FIELD(FrameHighestGrade), FIELD(Reached), FIELD(Coming), FIELD(Next));

void BeginnerEventUnitController::Setup(int32_t level, const WinEntry& gift, Place place, bool isBest) {
    Flag->SetSprite(place == Place::Behind ? Reached : place == Place::Next ? Next : Coming);
    LevelText->SetText(ToText(level));
    Reward->Show(gift);
    Stamp->SetActive(place == Place::Behind);
    Glow->SetActive(place == Place::Next);
    // The best goal loses its frame once it is behind, where the stamp takes over.
    FrameHighestGrade->SetActive(isBest && place != Place::Behind);
}

// Shrinks the stamp from 2.4 times its size to normal in 0.35 seconds. It doesn't activate the
// stamp, so Setup with Place::Behind has to come first.
void BeginnerEventUnitController::Celebrate() {
    constexpr float Large = 2.4f, Seconds = 0.35f;
    Stamp->GetTransform()->SetLocalScale({Large, Large, 1});
    TweenScale(Stamp->GetTransform(), 1, Seconds).SetEase(Ease::InQuad);
}
