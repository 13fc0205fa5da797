/*
 * Keeps one current manager per process and, through static calls, the list of effects that count
 * as running. Effects are added by their creator and leave the list when they end.
 */
#include "puzzle/effects/POGOEffectManager.h"

#include "engine/values/Static.h"
#include "puzzle/effects/POGOEffect.h"

COMPONENT(POGOEffectManager);

static Static<Ref<POGOEffectManager>> s_Instance;

void POGOEffectManager::OnEnable() { s_Instance = this; }

// Clears the instance only if it is still this one, so a manager enabled in the meantime stays
// current.
void POGOEffectManager::OnDisable() {
    if (s_Instance == this) s_Instance = nullptr;
}

Ref<POGOEffectManager> POGOEffectManager::Instance() { return s_Instance; }

// Hands the effect back even without a manager, so calls can be chained.
Ref<POGOEffect> POGOEffectManager::AddEffect(const Ref<POGOEffect>& effect) {
    if (const auto manager = Instance()) manager->activeEffects.Add(effect);
    return effect;
}

void POGOEffectManager::RemoveEffect(const Ref<POGOEffect>& effect) {
    if (const auto manager = Instance()) manager->activeEffects.Remove(effect);
}

int32_t POGOEffectManager::CurrentEffetNum() {
    const auto manager = Instance();
    if (!manager) return 0;
    // Effects that were destroyed with their scene are never removed by RemoveEffect.
    manager->activeEffects.RemoveIf([](const Ref<POGOEffect>& effect) { return !effect; });
    return manager->activeEffects.Count();
}
