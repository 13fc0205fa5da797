#pragma once

#include "engine/draw/ParticleSystem.h"
#include "puzzle/effects/PuzzlePoolObject.h"

// An effect of particles, which ends with the last of them.
class PuzzleEffectOneShot : public PuzzlePoolObject {
public:
    void Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) override;
    void OnUpdate() override;

protected:
    bool EndsByItself() const override { return true; }
    virtual void OnParticlesOut() {} // the first of them have come
    const List<Ref<ParticleSystem>>& CheckList() const { return m_CheckList; }
    bool IsAlive() const;

private:
    List<Ref<ParticleSystem>> m_CheckList; // found at the first use
    int32_t m_Frames = -1;                 // since it was taken
    DESCRIBED(PuzzleEffectOneShot);
};

// Debris that is carried on by what broke it.
class PuzzleEffectBreakRocket : public PuzzleEffectOneShot {
public:
    void SetBurstSpeed(Vector3 spd) { m_BurstSpeed = spd; }

protected:
    void OnParticlesOut() override;

private:
    Vector3 m_BurstSpeed;
    DESCRIBED(PuzzleEffectBreakRocket);
};
