/*
 * Thins out an object that stands close to the camera. In each frame, OnUpdate() derives one
 * opacity from a single base renderer and gives it to all renderers in the list, so that the parts
 * fade together. In the normal view the distance decides; otherwise the object thins only while
 * the camera blends during a story. Init() must come first, as it fills the list and creates the
 * values that the renderers share.
 */
#include "island/field/IslandDitheringShaderObjectController.h"

#include "core/hooks/IslandHooks.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Material.h"
#include "engine/draw/Renderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "island/IslandCameraController.h"
#include "island/IslandManager.h"

#include <algorithm>
#include <cmath>

COMPONENT(IslandDitheringShaderObjectController, FIELD(CheckLength), FIELD(isUseCheckRange), FIELD(CheckRange),
          FIELD(BaseRendererName));

namespace {

constexpr float Thinnest = 0.2f; // the player still sees that something is there

// False during shows and in other views, which decide for themselves what stands in the way.
bool IsFree() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    return island && island->Camera && !island->mIsMakeProgress && !IslandHooks::IsStoryPlaying() &&
           island->CameraController &&
           island->CameraController->CheckCameraState(IslandCameraController::CameraState::NORMAL);
}

// Gives the squared distance without the height, so a high camera counts as near. The island and
// its camera must exist, which both callers make sure of beforehand.
float SquareAlongGround(const Renderer& renderer) {
    const Vector3 way =
        renderer.GetTransform()->Position() - IslandManager::Instance()->Camera->GetTransform()->Position();
    return way.x * way.x + way.z * way.z;
}

// Returns the opacity while the camera moves to a story or back. It would fly right through the treetops.
float PowerInFlight(const Renderer& renderer) {
    constexpr float Whole = 4.5f, Thin = 3;
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    const Ref<IslandCameraController> rig = island && island->Camera ? island->CameraController : nullptr;
    if (!rig || !rig->Brain() || !rig->Brain()->IsBlending() || !IslandHooks::IsStoryPlaying()) return 1;
    // From 4.5 on the object is whole, at 3.75 the result is 0.5, and from 3 down it is 0, which
    // UpdateMaterial() raises to Thinnest.
    return std::clamp((std::sqrt(SquareAlongGround(renderer)) - Thin) / (Whole - Thin), 0.0f, 1.0f);
}

} // namespace

void IslandDitheringShaderObjectController::Init() {
    RendererList = GetSceneObject()->GetComponents<Renderer>(Search::Below, true);
    // Leaves out renderers that have another controller of this kind, or both would set different
    // values on them.
    RendererList.RemoveIf([this](const Ref<Renderer>& renderer) {
        const auto nearest = renderer->GetComponent<IslandDitheringShaderObjectController>();
        return nearest && nearest.Id() != Id();
    });
    m_Values = New<MaterialValues>();
}

float IslandDitheringShaderObjectController::CalcDitheringPower(const Renderer& renderer) const {
    const float far = SquareAlongGround(renderer), length = CheckLength * CheckLength;
    if (far >= length) return 1;
    const float outer = CheckLength + CheckRange;
    // With a length of 5 and a range of 2, a distance of 4 gives 1 - (25 - 16) / (49 - 25) =
    // 0.625, and 1 gives 0. Without the range, 4 gives 16 / 25 = 0.64. Both reach 1 at the full
    // length, so nothing jumps there.
    return isUseCheckRange ? std::clamp(1 - (length - far) / (outer * outer - length), 0.0f, 1.0f) : far / length;
}

void IslandDitheringShaderObjectController::UpdateMaterial(Renderer& renderer, float power) {
    if (power < 1) m_Values->SetFloat("_Power", std::max(power, Thinnest));
    // Opaque objects need no values of their own, so they are drawn together with others of their kind.
    const bool isThin = power < 1, wasThin = static_cast<bool>(renderer.OwnValues());
    if (isThin != wasThin) renderer.SetOwnValues(isThin ? m_Values : nullptr);
}

void IslandDitheringShaderObjectController::OnUpdate() {
    // Takes the first renderer with the set name, or the first that still exists if no name is
    // set.
    const Ref<Renderer>* base = RendererList.Find([this](const Ref<Renderer>& renderer) {
        return renderer && (BaseRendererName.IsEmpty() || renderer->GetSceneObject()->Name() == BaseRendererName);
    });
    // Without a base renderer, everything stays opaque.
    const float power = !base ? 1 : IsFree() ? CalcDitheringPower(**base) : PowerInFlight(**base);
    for (const Ref<Renderer>& renderer : RendererList)
        if (renderer) UpdateMaterial(*renderer, power);
}
