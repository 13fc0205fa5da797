#include "island/companions/PurrletFacialExpressionController.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "engine/draw/Material.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/draw/Texture2D.h"
#include "engine/frame/Time.h"
#include "engine/values/Random.h"

COMPONENT(PurrletFacialExpressionController, FIELD(FacialExpressionDataEye), FIELD_AS(m_Mesh, "SkinnedMeshRenderer"));

// What is asked for before the strong emotions have their texture is shown at once as far as it can be, and again when
// it arrives; without it a cat keeps its own eyes.
void PurrletFacialExpressionController::Init() {
    if (std::exchange(IsInitStart, true)) return;
    if (!m_Mesh) m_Mesh = GetSceneObject()->GetComponent<SkinnedMeshRenderer>(Search::Below);
    GetMaterial();
    SetBlinkInterval();
    m_OpenEye = 0;
    const auto arrived = [this](const Shared<Texture2D>& texture) {
        EmotionTexture00 = texture;
        ShowOpenEyes();
    };
    if (ResManager::IsExist())
        ResManager::Instance()->AddressableLoadAsset<Texture2D>(
            AddressableKeyEnum::BLTIN_island_eye_common_deformer_png, {this, arrived},
            ResManager::CachePriority::Scene);
}

void PurrletFacialExpressionController::SetBlinkInterval() {
    ToBlinkInterval = Random::Range(BlinkIntervalMin, BlinkIntervalMax);
}

Shared<Material> PurrletFacialExpressionController::GetMaterial() {
    if (m_Material || !m_Mesh) return m_Material;
    const List<Shared<Material>>& shared = m_Mesh->SharedMaterials();
    for (int i = shared.Count() - 1; i >= 0 && !m_Material; --i)
        if (shared[i] && shared[i]->Name().Contains("Eye")) m_Material = m_Mesh->OwnMaterials()[i];
    if (m_Material) MainTexture00 = m_Material->GetTexture();
    return m_Material;
}

Shared<Texture> PurrletFacialExpressionController::GetTexture(int32_t id) {
    if (id == NORMAL_TEX) return MainTexture00;
    return id == EMOTION_TEX ? EmotionTexture00 : Shared<Texture>();
}

const PurrletFacialExpressionController::Expression* PurrletFacialExpressionController::GetExpressionDataFromId(
    int32_t id) const {
    if (!FacialExpressionDataEye) return nullptr;
    return FacialExpressionDataEye->PurrletFacialExpressions.Find(
        [id](const Expression& each) { return each.Id == id; });
}

void PurrletFacialExpressionController::Show(const Expression* expression) {
    const Shared<Material> material = GetMaterial();
    if (!expression || !material) return;
    const Shared<Texture> texture = GetTexture(expression->TextureId);
    if (!texture) return;
    material->SetTexture(texture);
    material->SetTextureOffset(expression->TextureOffset);
}

void PurrletFacialExpressionController::ShowOpenEyes() {
    const Nullable<int32_t> eye = m_OverrideEye.HasValue() ? m_OverrideEye : m_OpenEye;
    if (eye.HasValue()) Show(GetExpressionDataFromId(eye.Value()));
}

void PurrletFacialExpressionController::OnUpdate() {
    if (IsOverride ? !IsOverrideBlink : !IsBlink) return;
    BlinkIntervalCount += Time::Delta();
    const bool isClosed = State == eState::Close;
    if (BlinkIntervalCount < (isClosed ? BlinkingInterval : ToBlinkInterval)) return;
    BlinkIntervalCount = 0;
    State = isClosed ? eState::Open : eState::Close;
    if (isClosed) ShowOpenEyes();
    else Show(GetExpressionDataFromId(1));
}

bool PurrletFacialExpressionController::IsEnableBlink(int32_t id) {
    const Expression* expression = GetExpressionDataFromId(id);
    const Shared<Material> material = GetMaterial();
    if (!expression || expression->TextureId == EMOTION_TEX) return false;
    return !material || !FacialExpressionDataEye->NoBlinkNameList.Find(
                            [&](const Text& part) { return material->Name().Contains(part); });
}

void PurrletFacialExpressionController::OnBlinkEye(int32_t id) {
    Init();
    if (IsOverride || !IsEnableBlink(id)) return;
    IsBlink = true;
    SetBlinkInterval();
    m_OpenEye = id;
}

void PurrletFacialExpressionController::OnChangeEye(int32_t id) {
    if (IsOverride && !IsGreeting) return;
    Init();
    IsBlink = false;
    if (!GetExpressionDataFromId(id)) return;
    m_OpenEye = id;
    Show(GetExpressionDataFromId(id));
}

void PurrletFacialExpressionController::ChangeOverrideEye(int32_t id, bool isBlink) {
    Init();
    IsOverride = true;
    IsOverrideBlink = isBlink && IsEnableBlink(id);
    if (!GetExpressionDataFromId(id)) return;
    m_OverrideEye = id;
    ShowOpenEyes();
}

void PurrletFacialExpressionController::ResetOverrideEye() {
    m_OverrideEye = {};
    if (std::exchange(IsOverride, false)) ShowOpenEyes();
    IsOverrideBlink = false;
}

void PurrletFacialExpressionController::UpdateSkinnedMeshRenderer(const Ref<SkinnedMeshRenderer>& mesh) {
    m_Mesh = mesh;
    if (!mesh) return;
    m_Material = {};
    GetMaterial();
    ShowOpenEyes();
}
