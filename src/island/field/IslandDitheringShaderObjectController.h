#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class MaterialValues;
class Renderer;
} // namespace engine

// Makes a tall thing the more transparent the nearer the camera comes, so that the player sees what is behind it.
class IslandDitheringShaderObjectController : public Component {
public:
    void Init();                                              // called again after something was put below it
    float CalcDitheringPower(const Renderer& renderer) const; // 1 for an opaque one
    void UpdateMaterial(Renderer& renderer, float power);

    void OnStart() override { Init(); }
    void OnUpdate() override;

private:
    float CheckLength = 13.5f; // distance from the camera, along the ground, below which it becomes transparent
    bool isUseCheckRange = true;
    float CheckRange = 2.5f;    // width of the zone in which that changes
    Text BaseRendererName = ""; // the one whose distance counts for all; empty for the first one
    List<Ref<Renderer>> RendererList = List<Ref<Renderer>>::Empty();
    Shared<MaterialValues> m_Values;
    DESCRIBED(IslandDitheringShaderObjectController);
};
