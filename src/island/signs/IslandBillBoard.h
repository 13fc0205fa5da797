#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"

// A sign that stands in the scene: it faces the viewer, and shows only while icons may show over the island.
class IslandBillBoard : public Component {
public:
    bool IsForceActive = false; // it shows in any case

    void OnLateUpdate() override;

private:
    Ref<SceneObject> mIconObject; // all that shows
    float mScaleBase = 0;         // its size from afar, of which half is left from near; 0 for one that keeps its own
    DESCRIBED(IslandBillBoard);
};
