#pragma once

#include "engine/draw/ParticleSystem.h"
#include "puzzle/effects/PuzzlePoolObject.h"

// A particle effect that ends with its last particle.
class PuzzleEffectOneShot : public PuzzlePoolObject {
public:
    void Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) override;
    void OnUpdate() override;

protected:
    bool EndsByItself() const override { return true; }
    virtual void OnParticlesOut() {} // called when the first particles have appeared
    const List<Ref<ParticleSystem>>& CheckList() const { return m_CheckList; }
    bool IsAlive() const;

private:
    List<Ref<ParticleSystem>> m_CheckList; // filled at the first use
    int32_t m_Frames = -1;                 // frames since the effect was taken from the pool
    DESCRIBED(PuzzleEffectOneShot);
};

// Debris that keeps the direction of the rocket that caused it.
class PuzzleEffectBreakRocket : public PuzzleEffectOneShot {
public:
    void SetBurstSpeed(Vector3 spd) { m_BurstSpeed = spd; }

protected:
    void OnParticlesOut() override;

private:
    Vector3 m_BurstSpeed;
    DESCRIBED(PuzzleEffectBreakRocket);
};
