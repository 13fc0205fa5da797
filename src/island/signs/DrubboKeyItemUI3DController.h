#pragma once

#include "core/Prelude.h"
#include "engine/objects/SceneObject.h"
#include "engine/values/Vector3.h"

namespace engine {
class Label;
}

// Shows for a few seconds, over a place of the island, how the search for the thief's treasures goes.
class DrubboKeyItemUI3DController : public Component {
public:
    static constexpr float DispTime = 5;

    Ref<SceneObject> Target; // the place that it floats over

    void Init(int32_t areaId); // shows nothing for an area that is still to come
    void SetEnable(bool isShown) { BgObject->SetActive(isShown); }

    void OnLateUpdate() override;

private:
    Ref<SceneObject> BgObject;
    Ref<Label> TextProgress;
    Vector3 Offset;
    float ScaleBase = 1;
    float DispTimer = DispTime;
    bool IsInited = false;
    DESCRIBED(DrubboKeyItemUI3DController);
};
