#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Static.h"
#include "island/synchro/AnimatorSynchronizer.h"

// Updates all groups of synchronised animators. The scene has one.
class AnimatorSynchronizeManager : public Component {
public:
    void OnUpdate() override;

    // The caller releases the group when it is no longer needed.
    static Shared<AnimatorSynchronizer> CreateSynchronizer();
    static Shared<AnimatorSynchronizer> CreateSynchronizerParentChildren();
    static void Release(const Shared<AnimatorSynchronizer>& group);
    static void ReleaseAll();

private:
    using Groups = List<Shared<AnimatorSynchronizer>>;
    static inline Static<Groups> synchronizers{Groups::Empty()};
    DESCRIBED(AnimatorSynchronizeManager);
};
