#pragma once

#include "engine/cameras/VirtualCamera.h"
#include "engine/values/List.h"

namespace engine {

// A virtual camera that interpolates between those of its children, by weights.
class MixingCamera : public VirtualCamera {
public:
    int PartCount() const { return m_Parts.Count(); }
    const List<Ref<VirtualCamera>>& Parts() const { return m_Parts; }
    void SetWeight(int part, float weight) { m_Weights[part] = weight; }

    CameraShot Shot() const override;
    // The parts move by themselves.
    void Move(float /*seconds*/) override {}

    void OnAwake() override;

private:
    List<Ref<VirtualCamera>> m_Parts = List<Ref<VirtualCamera>>::Empty();
    List<float> m_Weights = List<float>::Empty();

    DESCRIBED(MixingCamera);
};

} // namespace engine
