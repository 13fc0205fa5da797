/*
 * Holds the groups in a static list, so they can be created before the component exists, but they
 * are only updated while it runs.
 */
#include "island/synchro/AnimatorSynchronizeManager.h"

COMPONENT(AnimatorSynchronizeManager);

void AnimatorSynchronizeManager::OnUpdate() {
    const Groups all = synchronizers;
    for (int32_t i = all.Count() - 1; i >= 0; --i) {
        // Triggers come first, so a pause that their actions set with SetCheckTriggerIgnoreTime
        // already holds for SynchroControl in this frame.
        if (all[i]->AutoCheckTrigger) all[i]->CheckTrigger(true);
        all[i]->SynchroControl();
    }
}

Shared<AnimatorSynchronizer> AnimatorSynchronizeManager::CreateSynchronizer() {
    return synchronizers.Add(New<AnimatorSynchronizer>());
}

Shared<AnimatorSynchronizer> AnimatorSynchronizeManager::CreateSynchronizerParentChildren() {
    return synchronizers.Add(New<AnimatorSynchronizerParentChildren>());
}

void AnimatorSynchronizeManager::Release(const Shared<AnimatorSynchronizer>& group) {
    // A group that isn't in the list, such as one released before, is left alone.
    if (synchronizers.Remove(group)) group->RemoveReceiverAll();
}

void AnimatorSynchronizeManager::ReleaseAll() {
    for (const Shared<AnimatorSynchronizer>& group : synchronizers) group->RemoveReceiverAll();
    synchronizers.Clear();
}
