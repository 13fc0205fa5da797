#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class ParticleSystem;
}

// Coins that fall, and are then pulled back to where they came from.
class PuzzleEffectCollectCoin : public Component {
public:
    static constexpr float COIN_FALL_WAIT = 2;

    void Init() { m_Seconds = 0; }
    void OnUpdate() override;

private:
    Ref<ParticleSystem> mPS;
    float m_Seconds = -1; // seconds since the start; negative before it
    DESCRIBED(PuzzleEffectCollectCoin);
};
