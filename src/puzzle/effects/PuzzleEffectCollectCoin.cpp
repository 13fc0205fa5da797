/*
 * Leaves the particles alone for two seconds after Init, then shrinks their velocities and
 * positions towards zero a little in each update.
 */
#include "puzzle/effects/PuzzleEffectCollectCoin.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/frame/Time.h"

COMPONENT(PuzzleEffectCollectCoin, FIELD(mPS), OPERATION(Init));

void PuzzleEffectCollectCoin::OnUpdate() {
    if (m_Seconds < 0 || !mPS) return;
    m_Seconds += Time::Delta();
    if (m_Seconds < COIN_FALL_WAIT) return;
    for (Particle& coin : mPS->Particles()) {
        coin.Velocity = coin.Velocity * (1 - 1 / 5.0f);
        coin.Position = coin.Position * (1 - 1 / 6.5f);
    }
}
