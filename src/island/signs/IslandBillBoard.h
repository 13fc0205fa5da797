#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

// A sign that stands in the scene: it faces the viewer, and shows only while icons may show over the island.
class IslandBillBoard : public Component {
public:
    bool IsForceActive = false; // it shows in any case

    void OnLateUpdate() override;

private:
    Ref<SceneObject> mIconObject; // parent of all visible parts
    // Scale in the far view, of which half is left in the near one; 0 keeps the object's own.
    float mScaleBase = 0;
    DESCRIBED(IslandBillBoard);
};
