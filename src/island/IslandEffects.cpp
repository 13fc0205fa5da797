#include "island/IslandEffects.h"

#include "assets/ResManager.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "engine/tween/Tweens.h"
#include "island/IslandManager.h"

namespace IslandEffects {
namespace {

constexpr float Seconds = 4; // longer than any of them lasts

template <class Key>
void Show(const Ref<IslandManager>& island, const Key& key, Vector3 place) {
    ResManager::Instance()->AddressableLoadAsset<Template>(
        key,
        {island,
         [island, place](const Shared<Template>& made) {
             const Ref<SceneObject> root = island->mEffectTemporaryRoot;
             const Ref<SceneObject> effect = Instantiate(made->Root(), root ? root->GetTransform() : nullptr);
             effect->GetTransform()->SetPosition(place);
             Destroy(effect, Seconds);
         }},
        ResManager::CachePriority::Scene);
}

} // namespace

void CreateEffectTemporary(int32_t key, Vector3 place, float delay) {
    if (!IslandManager::HasInstance()) return;
    const Ref<IslandManager> island = IslandManager::Instance();
    if (delay > 0) CallAfter(island, delay, [=] { Show(island, key, place); });
    else Show(island, key, place);
}

void CreateEffectTemporary(const Text& address, Vector3 place) {
    if (IslandManager::HasInstance()) Show(IslandManager::Instance(), address, place);
}

} // namespace IslandEffects
