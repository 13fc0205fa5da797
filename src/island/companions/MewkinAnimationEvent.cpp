/*
 * Passes on what the clips of a cat's animator call: items go into the cat's right hand, triggers
 * to a group of synchronized animators, and the steps of eating to the skewer that it holds.
 * MewkinBaseController sets the cat when it prepares its components; without one, the events for
 * the hand do nothing.
 */
#include "island/companions/MewkinAnimationEvent.h"

#include "island/companions/MewkinBaseController.h"
#include "island/companions/hand_0006Controller.h"
#include "island/synchro/AnimatorSynchroGroupSetter.h"

// Clips call these by name, so a method that is renamed here no longer answers the clips that use
// its old name.
COMPONENT(MewkinAnimationEvent, OPERATION(OnCreateItemRightHand), OPERATION(CallSyncTriggerAction),
          OPERATION(OnNikuyakiEating1), OPERATION(OnNikuyakiEating2), OPERATION(OnNikuyakiEating3),
          OPERATION(OnAnimationEventForGutsPose), OPERATION(OnAnimationEvent));

void MewkinAnimationEvent::OnCreateItemRightHand(int32_t itemId) {
    if (Mewkin) Mewkin->SetRightHand(itemId);
}

void MewkinAnimationEvent::CallSyncTriggerAction(int32_t groupId) {
    if (const auto group = AnimatorSynchroGroupSetter::GetGroup(groupId)) group->CallTriggerAction();
}

// Looked up at each event, because the item may have changed since the last one. Null if there is
// no cat, nothing in its hand, or an item of another kind.
Ref<hand_0006Controller> MewkinAnimationEvent::Skewer() const {
    const Ref<SceneObject> item = Mewkin ? Mewkin->RightHand.BaseObject : Ref<SceneObject>();
    return item ? item->GetComponent<hand_0006Controller>(Search::Below) : nullptr;
}
void MewkinAnimationEvent::OnNikuyakiEating1() {
    if (const Ref<hand_0006Controller> skewer = Skewer()) skewer->ChangeMeat01();
}
void MewkinAnimationEvent::OnNikuyakiEating2() {
    if (const Ref<hand_0006Controller> skewer = Skewer()) skewer->ChangeMeat02();
}
void MewkinAnimationEvent::OnNikuyakiEating3() {
    if (const Ref<hand_0006Controller> skewer = Skewer()) skewer->ChangeMeat03();
}
