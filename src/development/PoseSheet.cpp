/*
 * Draws a sheet of poses: OnStart() picks the animations and aims the camera, and Place() puts a
 * frozen copy of the model into each cell.
 */
#include "development/PoseSheet.h"

#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Transform.h"
#include "engine/ui/RawImage.h"

COMPONENT(PoseSheet, FIELD(Body), FIELD_AS(m_Camera, "Camera"), FIELD(Picture), FIELD(Shown), FIELD(Moments),
          FIELD(Columns), FIELD(Width), FIELD(Height));

void PoseSheet::OnStart() {
    List<Text> motions = List<Text>::Empty(), states;
    for (const ControllerState& state : Body->Controller()->Layers[0].States) {
        const Text motion = state.Motion ? state.Motion->Name() : state.Name;
        // Several states can share a motion, which is shown once. An empty Shown is found in every
        // name.
        if (motions.Contains(motion) || motion.View().find(Shown.View()) == std::string_view::npos) continue;
        motions.Add(motion);
        states.Add(state.Name);
    }
    // Rounds up: 7 states in 3 columns need (7 + 2) / 3 = 3 rows.
    const int rows = (states.Count() + Columns - 1) / Columns;
    // With 3 columns and 6 moments, state 4 gets row 1 and the cells 6 to 11.
    for (int i = 0; i < states.Count(); ++i)
        for (int moment = 0; moment < Moments; ++moment) Place(states[i], i / Columns, i % Columns * Moments + moment);
    Body->GetSceneObject()->SetActive(false);

    const float high = static_cast<float>(rows) * Height, wide = static_cast<float>(Columns * Moments) * Width;
    const Ref<Transform> eye = m_Camera->GetTransform();
    eye->SetLocalPosition(Vector3(wide / 2 - Width / 2, Height * 0.8f - high / 2, 0) -
                          eye->LocalRotation() * Vector3::Forward * 50);
    // The size is half the visible height. A sheet 25.2 wide needs 25.2 * 9 / 16 = 14.2 in height
    // to fit a picture of 16:9, so it decides over a lower sheet.
    m_Camera->SetOrthographicSize(std::max(high, wide * 9 / 16) / 2 * GetTransform()->WorldScale().x);
    const auto picture = New<RenderTexture>(1920, 1080);
    m_Camera->SetTarget(picture);
    Picture->SetTexture(picture);
}

void PoseSheet::Place(const Text& state, int row, int column) {
    const Ref<Animator> body = Instantiate(Body, GetTransform());
    body->GetTransform()->SetLocalPosition({static_cast<float>(column) * Width, -static_cast<float>(row) * Height, 0});
    body->SetSpeed(0);
    // Speed 0 holds the pose at this fraction of the animation: cell 8 with 6 moments shows 2/6.
    // The last moment is 5/6, not the end.
    body->Play(state, 0, static_cast<float>(column % Moments) / static_cast<float>(Moments));
}
