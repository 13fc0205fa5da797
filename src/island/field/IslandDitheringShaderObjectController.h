#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class MaterialValues;
class Renderer;
} // namespace engine

// A tall thing that gets thinner the nearer the camera comes, so that the player sees what is behind it.
class IslandDitheringShaderObjectController : public Component {
public:
    void Init();                                              // after something was put below it
    float CalcDitheringPower(const Renderer& renderer) const; // 1 for a solid one
    void UpdateMaterial(Renderer& renderer, float power);

    void OnStart() override { Init(); }
    void OnUpdate() override;

private:
    float CheckLength = 13.5f; // from the camera, along the ground
    bool isUseCheckRange = true;
    float CheckRange = 2.5f;    // in which it changes
    Text BaseRendererName = ""; // its distance counts for all
    List<Ref<Renderer>> RendererList = List<Ref<Renderer>>::Empty();
    Shared<MaterialValues> m_Values;
    DESCRIBED(IslandDitheringShaderObjectController);
};
