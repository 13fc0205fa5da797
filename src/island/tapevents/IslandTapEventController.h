#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

namespace engine {
class BoxCollider;
}

// Stands at the root of what a tap event shows on the island: a find, or a monster that waits. It can be tapped even if
// its mark doesn't show.
class IslandTapEventController : public Component {
public:
    int32_t TapEventId = -1;
    bool IsTapUIShow = false; // it has a mark, or one is loading
    bool IsSecret = false;    // hidden until its step has been made

    void Init(int32_t id);
    // Shows or hides the monster, which is away while it recovers.
    void EnableViewObject(bool isShown);
    bool IsEnableViewObject() const { return ViewObject && ViewObject->IsActive(); }
    void SetEnableCollider(bool isOn);

private:
    Ref<BoxCollider> Collider;
    Ref<SceneObject> ViewObject;
    DESCRIBED(IslandTapEventController);
};
