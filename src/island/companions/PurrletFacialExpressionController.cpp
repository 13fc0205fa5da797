/*
 * Lays a face over the animated head of a cat. OnUpdate runs the blink timer and switches State,
 * and OnLateUpdate then picks a face and writes it to the bones, so that it wins over the pose of
 * the animator. Closed eyes come first, then the override, then m_OpenEye. The override has flags
 * of its own, so ResetOverrideEye brings back the eyes and the blinking from before.
 */
#include "island/companions/PurrletFacialExpressionController.h"

#include "engine/draw/Mesh.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/values/Random.h"

COMPONENT(PurrletFacialExpressionController, FIELD_AS(FacialExpressionDataEye, "Expressions"),
          FIELD_AS(m_Mesh, "SkinnedMeshRenderer"));

using EyeShape = PurrletFacialExpressionData::EyeShape;
// Id of the face for the closed phase of a blink. If the table lacks it, that phase leaves the
// bones alone.
static constexpr int32_t ClosedEyes = 1;

void PurrletFacialExpressionController::Init() {
    // OnStart calls this too, so whichever call comes first does the work. A mesh that was set
    // before is kept.
    if (std::exchange(IsInitStart, true)) return;
    SetBlinkInterval();
    UpdateSkinnedMeshRenderer(m_Mesh ? m_Mesh : GetSceneObject()->GetComponent<SkinnedMeshRenderer>(Search::Below));
}

void PurrletFacialExpressionController::UpdateSkinnedMeshRenderer(const Ref<SkinnedMeshRenderer>& mesh) {
    m_Mesh = mesh;
    if (!mesh || !mesh->GetMesh()) return;
    mesh->FitBones();
    const std::vector<MeshSkin::Bone>& own = mesh->GetMesh()->Skin().Bones;
    const auto find = [&](std::string_view name) {
        // A bone and its rest position share an index in two lists, so the search ends with the
        // shorter one. A name that isn't found gives a part without a bone, which Place skips.
        for (int i = 0; i < mesh->Bones().Count() && i < static_cast<int>(own.size()); ++i)
            if (own[i].Name == name) return Part{mesh->Bones()[i], own[i].Position};
        return Part();
    };
    m_Eyes = find("eyes");
    m_Smile = find("smile");
    m_Mouth = find("mouth");
    m_LeftBrow = find("brow_L");
    m_RightBrow = find("brow_R");
}

void PurrletFacialExpressionController::SetBlinkInterval() {
    ToBlinkInterval = Random::Range(BlinkIntervalMin, BlinkIntervalMax);
}

const PurrletFacialExpressionController::Expression* PurrletFacialExpressionController::GetExpressionDataFromId(
    int32_t id) const {
    return FacialExpressionDataEye ? FacialExpressionDataEye->Find(id) : nullptr;
}

void PurrletFacialExpressionController::OnUpdate() {
    // When blinking stops, State may remain at Close. OnLateUpdate therefore checks the same flags
    // again, or the eyes could stay shut.
    if (IsOverride ? !IsOverrideBlink : !IsBlink) return;
    BlinkIntervalCount += Time::Delta();
    const bool isClosed = State == eState::Close;
    // With an interval of 2, the eyes stay open for 2 seconds and closed for 0.1, and so on.
    if (BlinkIntervalCount < (isClosed ? BlinkingInterval : ToBlinkInterval)) return;
    BlinkIntervalCount = 0;
    State = isClosed ? eState::Open : eState::Close;
}

void PurrletFacialExpressionController::OnLateUpdate() {
    const bool isBlinking = State == eState::Close && (IsOverride ? IsOverrideBlink : IsBlink);
    const int32_t id = isBlinking ? ClosedEyes : m_OverrideEye.ValueOr(m_OpenEye);
    if (id == 0) return; // keeps the face of the animation
    if (const Expression* face = GetExpressionDataFromId(id)) Show(*face);
}

// Moves, turns and scales a part of the face. All values are relative to its bone, whose forward direction is -y.
void PurrletFacialExpressionController::Place(const Part& part, Vector3 way, float degrees, float size) const {
    if (!part.Bone) return;
    // Starts from the rest position and not from the current one, so that repeated calls don't add
    // up.
    part.Bone->SetLocalPosition(part.Rest + way);
    part.Bone->SetLocalRotation(Quaternion::AngleAxis(degrees, Vector3::Up));
    part.Bone->SetLocalScale(Vector3::All(size));
}

void PurrletFacialExpressionController::Show(const Expression& face) {
    // With AsItMoves, the eye size and the open mouth of the face have no effect either; the brows
    // are still placed.
    if (face.Eyes != EyeShape::AsItMoves) {
        const bool isOpen = face.Eyes == EyeShape::Open;
        Place(m_Eyes, isOpen ? Vector3() : Vector3(0, 0.1f, 0), 0, face.EyeSize);
        if (face.Eyes == EyeShape::Asleep) Place(m_Smile, {0, -0.085f, 0.03f}, 180);
        else Place(m_Smile, isOpen ? Vector3() : Vector3(0, -0.075f, 0));
        Place(m_Mouth, face.HasOpenMouth ? Vector3(0, -0.088f, 0) : Vector3());
    }
    // Brows of 20 degrees turn the left one by -20 and the right one by 20, as mirror images. A
    // value of 0 still brings them out, but level.
    const Vector3 out = face.Brows.HasValue() ? Vector3(0, -0.07f, 0) : Vector3();
    Place(m_LeftBrow, out, -face.Brows.ValueOr(0));
    Place(m_RightBrow, out, face.Brows.ValueOr(0));
}

bool PurrletFacialExpressionController::IsEnableBlink(int32_t id) const {
    const Expression* face = GetExpressionDataFromId(id);
    return face && face->IsBlinking;
}

void PurrletFacialExpressionController::OnBlinkEye(int32_t id) {
    if (IsOverride || !IsEnableBlink(id)) return;
    IsBlink = true;
    SetBlinkInterval();
    m_OpenEye = id;
}

void PurrletFacialExpressionController::OnChangeEye(int32_t id) {
    if (IsOverride && !IsGreeting) return;
    IsBlink = false;
    if (GetExpressionDataFromId(id)) m_OpenEye = id;
}

void PurrletFacialExpressionController::ChangeOverrideEye(int32_t id, bool isBlink) {
    IsOverride = true;
    // Blinking needs the consent of both the caller and the face. An unknown id still starts the
    // override, but keeps the face that was set before.
    IsOverrideBlink = isBlink && IsEnableBlink(id);
    if (GetExpressionDataFromId(id)) m_OverrideEye = id;
}

void PurrletFacialExpressionController::ResetOverrideEye() {
    m_OverrideEye = nullptr;
    IsOverride = IsOverrideBlink = false;
}
