/*
 * Plays the particle systems below an effect and returns it to the pool once they have stopped and
 * are empty. Init restarts the systems and the frame count, which OnUpdate uses to delay the first
 * check. Derived classes can change the new particles in OnParticlesOut.
 */
#include "puzzle/effects/PuzzleEffectOneShot.h"

COMPONENT(PuzzleEffectOneShot, BASE(PuzzlePoolObject));
COMPONENT(PuzzleEffectBreakRocket, BASE(PuzzleEffectOneShot));

void PuzzleEffectOneShot::Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) {
    PuzzlePoolObject::Init(key, pool, finishcb);
    if (m_CheckList.IsAbsent()) m_CheckList = GetSceneObject()->GetComponents<ParticleSystem>(Search::Below, true);
    // Has no effect on systems that play automatically.
    for (const Ref<ParticleSystem>& system : m_CheckList)
        if (system) system->PlayOne();
    m_Frames = 0;
}

bool PuzzleEffectOneShot::IsAlive() const {
    for (const Ref<ParticleSystem>& system : m_CheckList)
        if (system && (system->IsPlaying() || !system->Particles().IsEmpty())) return true;
    return false;
}

void PuzzleEffectOneShot::OnUpdate() {
    // Particles are created after the updates, so there are none in the first frame.
    if (m_Frames < 0 || ++m_Frames < 2) return;
    // The count passes 2 only once per use, so the particles are changed a single time.
    if (m_Frames == 2) OnParticlesOut();
    if (IsAlive()) return;
    m_Frames = -1;
    DestroyObject();
}

void PuzzleEffectBreakRocket::OnParticlesOut() {
    for (const Ref<ParticleSystem>& system : CheckList()) {
        if (!system) continue;
        List<Particle>& particles = system->Particles();
        // Adds to the scattered velocities instead of replacing them. The limit covers a list that
        // is shorter than the burst.
        for (int32_t i = 0, count = std::min(system->FirstBurst(), particles.Count()); i < count; ++i)
            particles[i].Velocity += m_BurstSpeed;
    }
}
