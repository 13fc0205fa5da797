/*
 * Blends the shots of the virtual cameras on its direct children into one. OnAwake collects these
 * parts once and marks them, so that a brain doesn't choose them alone; Shot then mixes the
 * enabled ones by their current weights.
 */
#include "engine/cameras/MixingCamera.h"

#include "engine/objects/Transform.h"

namespace engine {

COMPONENT(MixingCamera, BASE(VirtualCamera));

void MixingCamera::OnAwake() {
    for (const Ref<Transform>& child : GetTransform()->Children())
        if (const Ref<VirtualCamera> part = child->GetSceneObject()->GetComponent<VirtualCamera>()) {
            part->m_IsPart = true;
            m_Parts.Add(part);
            // The first part starts with the full weight, so the mix equals that part until
            // SetWeight is called.
            m_Weights.Add(m_Weights.IsEmpty() ? 1.0f : 0.0f);
        }
}

CameraShot MixingCamera::Shot() const {
    CameraShot mix{{}, Quaternion::Identity, 0};
    float sum = 0;
    for (int i = 0; i < m_Parts.Count(); ++i) {
        const float weight = m_Weights[i];
        if (!m_Parts[i] || !m_Parts[i]->IsOn() || !(weight > 0)) continue;
        const CameraShot part = m_Parts[i]->Shot();
        sum += weight;
        // A running average, so the weights needn't add up to 1. With weights 1 and 3, the first
        // share is 1 and the second 3 / 4.
        const float share = weight / sum;
        // A single part is used without rounding errors.
        if (share == 1) {
            mix = part;
            continue;
        }
        mix.Position = mix.Position + (part.Position - mix.Position) * share;
        mix.Rotation = Slerp(mix.Rotation, part.Rotation, share);
        mix.FieldOfView += (part.FieldOfView - mix.FieldOfView) * share;
    }
    return sum > 0 ? mix : VirtualCamera::Shot();
}

} // namespace engine
