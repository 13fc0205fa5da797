#pragma once

#include "core/Prelude.h"
#include "engine/describe/Enum.h"
#include "engine/objects/Component.h"
#include "island/companions/PurrletFacialExpressionData.h"

namespace engine {
class Material;
class SkinnedMeshRenderer;
class Texture;
} // namespace engine

// The eyes of a cat: one material, whose texture holds an expression in each of its cells. They blink, and what a cat
// feels may put other eyes in their place for a while.
//     cat->FacialExpressionController->OnBlinkEye(0);
class PurrletFacialExpressionController : public Component {
public:
    using Expression = PurrletFacialExpressionData::PurrletFacialExpression;

    void OnStart() override { Init(); }
    void OnUpdate() override;

    // The first call of any kind does this.
    void Init();
    void OnChangeEye(int32_t id); // and they stay open
    void OnBlinkEye(int32_t id);
    void ChangeOverrideEye(int32_t id, bool isBlink);
    void ResetOverrideEye();
    void SetBlinkInterval();
    bool IsEnableBlink(int32_t id);

    const Expression* GetExpressionDataFromId(int32_t id) const;
    Shared<Texture> GetTexture(int32_t id);
    Shared<Material> GetMaterial();
    // After the cat has another face; none is possible.
    void UpdateSkinnedMeshRenderer(const Ref<SkinnedMeshRenderer>& mesh);

    bool IsGreeting = false;

private:
    ENUM(eState, int32_t, Open, Close);
    static constexpr int32_t NORMAL_TEX = 0, EMOTION_TEX = 10;
    static constexpr float BlinkIntervalMin = 1.5f, BlinkIntervalMax = 2.5f, BlinkingInterval = 0.1f;

    void Show(const Expression* expression);
    void ShowOpenEyes();

    Shared<PurrletFacialExpressionData> FacialExpressionDataEye;
    Ref<SkinnedMeshRenderer> m_Mesh;
    Shared<Material> m_Material;
    Shared<Texture> MainTexture00, EmotionTexture00;
    Nullable<int32_t> m_OpenEye, m_OverrideEye;
    bool IsBlink = false, IsOverride = false, IsOverrideBlink = false;
    float ToBlinkInterval = 2, BlinkIntervalCount = 0;
    eState State = eState::Open;
    bool IsInitStart = false;
    DESCRIBED(PurrletFacialExpressionController);
};
