/*
 * Adds up frame times and destroys the object once duration plus upper lifetime has passed, or
 * immediately without a particle system.
 */
#include "core/drawing/ParticleSelfDestroyer.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/frame/Time.h"

COMPONENT(ParticleSelfDestroyer);

void ParticleSelfDestroyer::OnUpdate() {
    const Ref<ParticleSystem> particles = GetComponent<ParticleSystem>();
    m_Seconds += Time::Delta();
    if (!particles || m_Seconds >= particles->Duration() + particles->Lifetime().y) Destroy(GetSceneObject());
}
