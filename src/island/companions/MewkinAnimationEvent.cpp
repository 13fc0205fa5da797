#include "island/companions/MewkinAnimationEvent.h"

#include "island/companions/MewkinBaseController.h"

COMPONENT(MewkinAnimationEvent, OPERATION(OnCreateItemRightHand), OPERATION(OnAnimationEventForGutsPose),
          OPERATION(OnAnimationEvent));

void MewkinAnimationEvent::OnCreateItemRightHand(int32_t itemId) {
    if (Mewkin) Mewkin->SetRightHand(itemId);
}
