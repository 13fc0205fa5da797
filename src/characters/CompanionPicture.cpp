#include "characters/CompanionPicture.h"

#include "assets/ResManager.h"
#include "design/companions/MewkinData.h"
#include "engine/anim/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/ui/Image.h"
#include "island/companions/IslandCompanions.h"

COMPONENT(CompanionPicture, FIELD(Stand));

// An animator that is off forgets what it should play.
void CompanionPicture::Play() {
    const Ref<Animator> animator = m_Companion ? m_Companion->GetComponent<Animator>(Search::Below, true) : nullptr;
    if (animator && !m_Animation.IsEmpty()) animator->Play(m_Animation, 0, 0);
}

void CompanionPicture::ShowMewkin(const Ref<SceneObject>& view, int32_t mewkinId, const Text& animation) {
    if (const Ref<CompanionPicture> present = view->GetComponent<CompanionPicture>(Search::Below, true))
        return present->Show(mewkinId, animation);
    const auto make = [=](const Shared<Template>& original) {
        constexpr float Larger = 1.35f; // than a flat picture, since there is air around it
        const Ref<SceneObject> made = Instantiate(original->Root(), view->GetTransform(), false);
        const Vector2 size = view->GetRect()->Size();
        const float side = std::max(size.x, size.y) * Larger;
        made->GetRect()->SetSizeDelta({side, side});
        made->GetComponent<CompanionPicture>()->Show(mewkinId, animation);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>("CompanionScreen", {view->GetTransform(), make},
                                                           ResManager::CachePriority::Scene);
}

void CompanionPicture::Turn(float pixels) {
    constexpr float DegreesPerPixel = 0.27f;
    if (!m_Companion) return;
    const Vector3 angles = m_Companion->GetTransform()->LocalEulerAngles();
    m_Companion->GetTransform()->SetLocalEulerAngles({angles.x, angles.y - pixels * DegreesPerPixel, angles.z});
}

void CompanionPicture::Show(int32_t mewkinId, const Text& animation) {
    m_Animation = animation;
    if (std::exchange(m_Shown, mewkinId) == mewkinId && m_Companion) return Play();
    if (m_Companion) Destroy(m_Companion);
    const auto info = MewkinData::Find(mewkinId);
    if (!info) return;
    const auto place = [=, this](const Shared<Template>& model) {
        if (m_Shown != mewkinId || m_Companion) return;
        m_Companion = ResManager::InstantiateSceneObject(model, Stand);
        // It stays where it is, and looks at the viewer.
        for (const auto& agent : m_Companion->GetComponents<NavigationAgent>(Search::Below, true))
            agent->SetEnabled(false);
        m_Companion->GetTransform()->SetLocalEulerAngles({0, 180, 0});
        Play();
        if (const Ref<Image> flat = GetTransform()->Parent()->GetComponent<Image>()) flat->SetEnabled(false);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(
        IslandCompanions::GetMewkinAssetDataKeyName(info->templateid), {this, place}, ResManager::CachePriority::Scene);
}
