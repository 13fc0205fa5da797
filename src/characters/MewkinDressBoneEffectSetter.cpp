/*
 * Moves the effect from the clothes to the bone of the same name in the skeleton they are bound
 * to, and watches its former parent.
 */
#include "characters/MewkinDressBoneEffectSetter.h"

#include "core/extensions/SceneObjectExtensions.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/objects/Transform.h"

COMPONENT(MewkinDressBoneEffectSetter);

void MewkinDressBoneEffectSetter::OnStart() {
    const Ref<Transform> place = GetTransform()->Parent();
    const auto clothes = GetSceneObject()->GetComponent<SkinnedMeshRenderer>(Search::Above);
    if (!place || !clothes || !clothes->RootBone()) return;
    for (const Ref<Transform>& bone :
         clothes->RootBone()->GetSceneObject()->GetComponents<Transform>(Search::Below, true)) {
        if (bone->Name() != place->Name()) continue;
        // After the move the effect is no longer below the clothes and wouldn't vanish with them.
        // If no bone matches, this stays empty and OnUpdate() removes the effect.
        baseObject = place->GetSceneObject();
        GetTransform()->SetParent(bone, false);
        return Extensions::SetLayerRecursively(GetSceneObject(), bone->GetSceneObject()->Layer());
    }
}

void MewkinDressBoneEffectSetter::OnUpdate() {
    if (!baseObject) Destroy(GetSceneObject());
}
