/*
 * Loads a partner's model, puts it under a parent object and lets a camera draw it into a texture.
 * Init() must come first, as it makes the texture, and it makes a new one each time, so images
 * have to fetch it again. Loads end later, so each carries a request number, and SetPartner() and
 * Reset() raise the number to outdate the earlier ones.
 */
#include "characters/PartnerViewer.h"

#include "assets/ResManager.h"
#include "characters/Partner.h"
#include "design/DesignTables.h"
#include "design/companions/PartnerDatas.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RenderTexture.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"

COMPONENT(PartnerViewer, FIELD(mCamera), FIELD(mPartnerParent));

static constexpr int32_t FirstPartner = 20001; // replaces partners that the table doesn't know

void PartnerViewer::Init(int32_t width, int32_t height) {
    Reset();
    // Undoes the scale of the canvas, so that the model keeps its size.
    const float scale = GetTransform()->WorldScale().x;
    if (!std::exchange(mSetScale, true) && scale != 0) {
        // For a local scale of 1 under a parent of 0.5, the world scale is 0.5 and the result 2,
        // which makes 1 in the world.
        const float own = GetTransform()->LocalScale().x / scale;
        GetTransform()->SetLocalScale({own, own, own});
    }
    // A layout without a size yet may give 0, so each side has at least one pixel.
    mRenderTexture = New<RenderTexture>(std::max(width, 1), std::max(height, 1));
    if (mCamera) mCamera->SetTarget(mRenderTexture);
}

void PartnerViewer::SetPartner(int32_t partnerId, Vector3 pos, float scl, int32_t animIndex,
                               const Callback<>& finishLoadCb, const Callback<Text>& finishAnimationCb) {
    RemovePartner();
    const uint32_t request = ++m_Request;
    const Shared<PartnerDatas> table = GetTables().mPartnerDatas;
    const bool isKnown = table && table->datas.Contains(partnerId);
    const auto show = [=, this](const Shared<Template>& model) {
        if (request != m_Request) return;
        const Ref<SceneObject> made = Instantiate(model->Root(), mPartnerParent->GetTransform(), false);
        mPartner = made->GetComponent<Partner>(Search::Below);
        made->GetTransform()->SetLocalPosition(pos);
        made->GetTransform()->SetLocalScale({scl, scl, scl});
        // With 0 the model keeps its initial animation, and finishAnimationCb isn't stored.
        if (animIndex != 0) ChangePartnerAnim(animIndex, finishAnimationCb);
        finishLoadCb();
    };
    const auto fail = [=, this] {
        if (request == m_Request) finishLoadCb();
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(
        "Cha_" + Text(std::to_string(isKnown ? partnerId : FirstPartner)), {this, show},
        ResManager::CachePriority::Scene, {this, fail}, {this, fail});
}

void PartnerViewer::ChangePartnerAnim(int32_t animIndex, const Callback<Text>& finishAnimationCb) {
    if (mPartner) mPartner->ChangeAnime(animIndex, finishAnimationCb, false);
}

void PartnerViewer::RemovePartner() {
    if (mPartnerParent)
        for (const Ref<Transform>& shown : mPartnerParent->GetTransform()->Children()) Destroy(shown->GetSceneObject());
    mPartner = nullptr;
}

void PartnerViewer::Reset() {
    // Models still loading must not appear after a reset.
    ++m_Request;
    if (mCamera) mCamera->SetTarget(nullptr);
    mRenderTexture = nullptr;
    RemovePartner();
}
