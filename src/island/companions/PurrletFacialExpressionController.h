#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"
#include "island/companions/PurrletFacialExpressionData.h"

namespace engine {
class SkinnedMeshRenderer;
}

// The face of a cat, in addition to its animations: it blinks and changes its eyes, and an emotion may replace the
// whole face for a while.
//     cat->FacialExpressionController->OnBlinkEye(0);
class PurrletFacialExpressionController : public Component {
public:
    using Expression = PurrletFacialExpressionData::PurrletFacialExpression;

    void OnStart() override { Init(); }
    void OnUpdate() override;
    void OnLateUpdate() override; // after the animator

    // Does nothing after the first call.
    void Init();
    void OnChangeEye(int32_t id); // stops blinking
    void OnBlinkEye(int32_t id);
    void ChangeOverrideEye(int32_t id, bool isBlink);
    void ResetOverrideEye();
    void SetBlinkInterval();
    bool IsEnableBlink(int32_t id) const;
    const Expression* GetExpressionDataFromId(int32_t id) const;
    // Called when the cat has got another head. The mesh may be null.
    void UpdateSkinnedMeshRenderer(const Ref<SkinnedMeshRenderer>& mesh);

    bool IsGreeting = false;

private:
    ENUM(eState, int32_t, Open, Close);
    static constexpr float BlinkIntervalMin = 1.5f, BlinkIntervalMax = 2.5f, BlinkingInterval = 0.1f;

    struct Part {
        Ref<Transform> Bone;
        Vector3 Rest;
    };
    void Place(const Part& part, Vector3 way, float degrees = 0, float size = 1) const;
    void Show(const Expression& face);

    Shared<PurrletFacialExpressionData> FacialExpressionDataEye;
    Ref<SkinnedMeshRenderer> m_Mesh;
    Part m_Eyes, m_Smile, m_Mouth, m_LeftBrow, m_RightBrow;
    int32_t m_OpenEye = 0;
    Nullable<int32_t> m_OverrideEye;
    bool IsBlink = false, IsOverride = false, IsOverrideBlink = false;
    float ToBlinkInterval = 2, BlinkIntervalCount = 0;
    eState State = eState::Open;
    bool IsInitStart = false;
    DESCRIBED(PurrletFacialExpressionController);
};
