/*
 * Creates pooled effect objects under the island's temporary root and has each one destroyed after
 * a fixed time. Both public functions end in Show(), which does nothing if the island has no field
 * controller.
 */
#include "island/IslandEffects.h"

#include "assets/AddressableKeyHelper.h"
#include "engine/tween/Tweens.h"
#include "island/IslandManager.h"
#include "island/field/IslandFieldController.h"

namespace IslandEffects {
namespace {

constexpr float Seconds = 4; // longer than any effect lasts

void Show(const Ref<IslandManager>& island, const Text& address, Vector3 place) {
    const auto rest = [](const Ref<IslandPoolObject>& effect) {
        CallAfter(effect, Seconds, [effect] { effect->DestroyObject(); });
    };
    if (const Ref<IslandFieldController> field = IslandFieldController::Of(*island))
        field->CreateIslandPoolObject(address, island->mEffectTemporaryRoot, place, {field, rest});
}

} // namespace

void CreateEffectTemporary(int32_t key, Vector3 place, float delay) {
    if (!IslandManager::HasInstance()) return;
    const Ref<IslandManager> island = IslandManager::Instance();
    const Text address = AddressableKeyHelper::GetAddress(key);
    // Captures copies, since the locals are gone when the delay ends. The address is looked up
    // before the wait, and a delay of zero or less shows the effect at once.
    if (delay > 0) CallAfter(island, delay, [=] { Show(island, address, place); });
    else Show(island, address, place);
}

void CreateEffectTemporary(const Text& address, Vector3 place) {
    if (IslandManager::HasInstance()) Show(IslandManager::Instance(), address, place);
}

} // namespace IslandEffects
