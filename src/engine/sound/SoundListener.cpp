/*
 * Keeps the enabled listeners in the order of enabling, so when the active one is disabled, the
 * one before it takes over.
 */
#include "engine/sound/SoundListener.h"

#include "engine/values/Static.h"

namespace engine {

COMPONENT(SoundListener);

namespace {

Static<List<Ref<SoundListener>>> s_On;

} // namespace

Ref<SoundListener> SoundListener::Active() { return s_On.IsEmpty() ? nullptr : s_On.Last(); }

void SoundListener::OnEnable() { s_On.Add(this); }
void SoundListener::OnDisable() { s_On.Remove(this); }

} // namespace engine
