/*
 * Show loads a template and puts a copy of it under the visitor; Setup then loads the atlas and
 * picks the picture. Until a sprite is set, OnLateUpdate does nothing. After that it counts down
 * the time, shows or hides the bubble as the island allows, and turns it to the camera.
 */
#include "island/signs/TouristThinkTargetConrtoller.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/ResManager.h"
#include "core/extensions/SceneObjectExtensions.h"
#include "engine/draw/Camera.h"
#include "engine/draw/SpriteAtlas.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "island/IslandFocus.h"

COMPONENT(TouristThinkTargetConrtoller, FIELD(BgObject), FIELD(EventSpriteRenderer), FIELD_AS(m_Seconds, "Seconds"));

void TouristThinkTargetConrtoller::Show(const Ref<SceneObject>& tourist, int32_t sectionId) {
    const auto make = [=](const Shared<Template>& original) {
        if (original && tourist)
            Instantiate(original->Get<TouristThinkTargetConrtoller>(), tourist->GetTransform())->Setup(sectionId);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(AddressableKeyEnum::TouristThinkTarget, {tourist, make},
                                                           ResManager::CachePriority::Scene);
}

void TouristThinkTargetConrtoller::Setup(int32_t effectId) {
    // The bubble stays hidden while the atlas loads, so that it doesn't show without its picture.
    SetEnable(false);
    const auto arrived = [this, effectId](const Shared<SpriteAtlas>& atlas) {
        // Id 12 gives "icontarget_000012".
        const Shared<Sprite> icon = atlas ? atlas->GetSprite(Format("icontarget_{0:D6}", effectId)) : nullptr;
        // Without a picture there is nothing to show, so the whole object goes instead of waiting
        // for its time to end.
        if (!icon) return Destroy(GetSceneObject());
        EventSpriteRenderer->SetSprite(icon);
        // Shows and turns the bubble at once, instead of in the next late update.
        OnLateUpdate();
    };
    ResManager::Instance()->AddressableLoadAsset<SpriteAtlas>(AddressableKeyEnum::IconTargetAtlas, {this, arrived},
                                                              ResManager::CachePriority::Scene);
}

void TouristThinkTargetConrtoller::SetEnable(bool isShown) {
    Extensions::SafeSetActive(BgObject, isShown);
    Extensions::SafeSetActive(EventSpriteRenderer, isShown);
}

void TouristThinkTargetConrtoller::OnLateUpdate() {
    // The sprite also tells that loading is done, so the time that loading takes isn't taken off
    // m_Seconds.
    if (!EventSpriteRenderer->GetSprite() || !IslandManager::HasInstance()) return;
    const IslandManager& island = *IslandManager::Instance();
    // The time runs on while the bubble is hidden, so it may end without being seen again.
    if ((m_Seconds -= Time::Delta()) <= 0) return Destroy(GetSceneObject());
    SetEnable(island.Focus->IsDispIcon3D() && !island.IsEditMode);
    if (island.Camera) GetTransform()->SetRotation(island.Camera->GetTransform()->Rotation());
}
