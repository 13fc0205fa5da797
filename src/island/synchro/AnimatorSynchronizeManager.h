#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Static.h"
#include "island/synchro/AnimatorSynchronizer.h"

// Lets all groups of animators keep time. The scene has one.
class AnimatorSynchronizeManager : public Component {
public:
    void OnUpdate() override;

    // Whoever makes a group lets it go again.
    static Shared<AnimatorSynchronizer> CreateSynchronizer();
    static Shared<AnimatorSynchronizer> CreateSynchronizerParentChildren();
    static void Release(const Shared<AnimatorSynchronizer>& group);
    static void ReleaseAll();

private:
    using Groups = List<Shared<AnimatorSynchronizer>>;
    static inline Static<Groups> synchronizers{Groups::Empty()};
    DESCRIBED(AnimatorSynchronizeManager);
};
