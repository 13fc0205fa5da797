/*
 * Drives a real camera from the enabled virtual cameras. In the Cameras step of a frame the
 * virtual cameras move first; then Refresh of each enabled brain chooses one, cuts or starts a
 * blend if the choice has changed, and writes position, rotation and field of view. m_Weight is
 * the progress of the blend from 0 to 1, and 1 means that none is running.
 */
#include "engine/cameras/CameraBrain.h"

#include "engine/draw/Camera.h"
#include "engine/frame/FrameLoop.h"
#include "engine/frame/Time.h"
#include "engine/objects/Lifecycle.h"
#include "engine/objects/Transform.h"

#include <algorithm>

namespace engine {

COMPONENT(CameraBrain, FIELD(BlendStyle), FIELD(BlendSeconds));

static float Ease(CameraBlendStyle style, float t) {
    using Style = CameraBlendStyle;
    switch (style) {
        case Style::EaseInOut: return t * t * (3 - 2 * t);
        case Style::EaseIn: return t * (2 - t); // ends gently
        case Style::EaseOut: return t * t;      // starts gently
        case Style::HardIn: return t * t * t;
        case Style::HardOut: return 1 - (1 - t) * (1 - t) * (1 - t);
        default: return t;
    }
}

static std::vector<CameraBrain*>& All() {
    static std::vector<CameraBrain*> all;
    return all;
}

CameraBrain::~CameraBrain() { std::erase(All(), this); }
void CameraBrain::OnDisable() { std::erase(All(), this); }
void CameraBrain::OnEnable() {
    All().push_back(this);
    // After being off, it starts afresh.
    m_Active = nullptr;
    m_Weight = 1;
}

Ref<VirtualCamera> CameraBrain::Choose() const {
    const VirtualCamera* best = nullptr;
    // Live() is in the order of enabling, so >= lets the last enabled one win among equal
    // priorities.
    for (const VirtualCamera* each : VirtualCamera::Live())
        if (each->IsOwnView() && (!best || each->Priority >= best->Priority)) best = each;
    return const_cast<VirtualCamera*>(best);
}

// A blend starts either from the old camera, which may still be moving, or from the fixed shot in
// m_From.
CameraShot CameraBrain::Before() const { return m_FollowsLeft && m_Left ? m_Left->Shot() : m_From; }

bool CameraBrain::HasReached(const Ref<VirtualCamera>& camera) const {
    if (!camera || !camera->IsOn() || !camera->GetSceneObject()->IsActiveInHierarchy()) return true;
    // Compares positions only; rotation and field of view may still differ.
    return Distance(GetTransform()->Position(), camera->Shot().Position) < 0.01f;
}

void CameraBrain::Refresh(float seconds) {
    const Ref<VirtualCamera> chosen = Choose();
    const Ref<Camera> camera = GetComponent<Camera>();
    if (!chosen || !camera) return;
    bool hasChanged = false;
    if (!m_Active || m_Active.Id() != chosen.Id()) {
        hasChanged = true;
        const bool cuts = !m_Active || BlendStyle == CameraBlendStyle::Cut || !(BlendSeconds > 0);
        m_From = {GetTransform()->Position(), GetTransform()->Rotation(), camera->FieldOfView()};
        m_Left = m_Active;
        // Must be read before m_Weight is reset below. If a blend from A to B is interrupted by C,
        // the weight is under 1, and the new blend starts at the place reached so far instead of
        // jumping to B.
        m_FollowsLeft = m_Weight >= 1;
        m_Active = chosen;
        m_Passed = 0;
        m_Weight = cuts ? 1 : 0;
    } else if (m_Weight < 1) {
        m_Passed += seconds;
        // With BlendSeconds = 2 and 0.5 seconds passed, the weight is 0.25, which EaseInOut turns
        // into a share of about 0.16.
        m_Weight = BlendSeconds > 0 ? std::min(m_Passed / BlendSeconds, 1.0f) : 1;
    }
    CameraShot shot = chosen->Shot();
    if (m_Weight < 1) {
        const CameraShot from = Before();
        const float share = Ease(BlendStyle, m_Weight);
        shot.Position = from.Position + (shot.Position - from.Position) * share;
        shot.Rotation = Slerp(from.Rotation, shot.Rotation, share);
        shot.FieldOfView = from.FieldOfView + (shot.FieldOfView - from.FieldOfView) * share;
    }
    if (!(GetTransform()->Position() == shot.Position)) GetTransform()->SetPosition(shot.Position);
    if (!(GetTransform()->Rotation() == shot.Rotation)) GetTransform()->SetRotation(shot.Rotation);
    camera->SetFieldOfView(shot.FieldOfView);
    // Called last, so that the handler finds Active() and the real camera already updated.
    if (hasChanged) OnActivated(chosen);
}

static const FrameHook s_Cameras(FrameStep::Cameras, [] {
    // Loops over copies, because code called from here may enable or disable cameras and so change
    // the lists.
    const std::vector<VirtualCamera*> all = VirtualCamera::Live();
    for (VirtualCamera* camera : all) Lifecycle::Guard(*camera, "Move", [&] { camera->Move(Time::Delta()); });
    const std::vector<CameraBrain*> brains = All();
    for (CameraBrain* brain : brains) Lifecycle::Guard(*brain, "Refresh", [&] { brain->Refresh(Time::Delta()); });
});

} // namespace engine
