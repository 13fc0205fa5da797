#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class Camera;
class RenderTexture;
} // namespace engine
class Partner;

// Renders one partner to a texture:
//     m_Viewer->Init(600, 800);
//     m_Image->SetTexture(m_Viewer->GetRenderTexture());
//     m_Viewer->SetPartner(20001, static_cast<int32_t>(PATNER_ANIMIDX::IDLE1));
class PartnerViewer : public Component {
public:
    void Init(int32_t width, int32_t height);
    // Replaces the partner; an unknown id shows the first one. finishLoadCb is called also if the model can't be
    // loaded, but not if a newer call came first.
    void SetPartner(int32_t partnerId, int32_t animIndex, const Callback<>& finishLoadCb = {},
                    const Callback<Text>& finishAnimationCb = {}) {
        SetPartner(partnerId, {}, 1, animIndex, finishLoadCb, finishAnimationCb);
    }
    void SetPartner(int32_t partnerId, Vector3 pos, float scl, int32_t animIndex, const Callback<>& finishLoadCb = {},
                    const Callback<Text>& finishAnimationCb = {});
    void ChangePartnerAnim(int32_t animIndex, const Callback<Text>& finishAnimationCb = {});
    void Reset();

    Ref<Partner> GetPartner() const { return mPartner; }
    Ref<SceneObject> PartnerParent() const { return mPartnerParent; }
    const Shared<RenderTexture>& GetRenderTexture() const { return mRenderTexture; }

    void OnDestroy() override { Reset(); }

private:
    void RemovePartner();

    Ref<Camera> mCamera;
    Ref<SceneObject> mPartnerParent;
    Shared<RenderTexture> mRenderTexture;
    Ref<Partner> mPartner;
    bool mSetScale = false;
    uint32_t m_Request = 0; // number of the newest request; models of older ones are dropped

    DESCRIBED(PartnerViewer);
};
