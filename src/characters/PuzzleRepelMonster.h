#pragma once

#include "characters/Monster.h"

namespace engine {
class ParticleSystem;
class Renderer;
class SoundClip;
struct OperationValue;
} // namespace engine

// A monster whose animator states have the names that MonsterModel lists for its number. A state with the name of an
// act takes precedence.
class PuzzleRepelMonster : public Monster {
public:
    void Init(PuzzleGame& game) override { m_Game = &game; }

private:
    Motion MotionOf(Act act) override;
    void OnBegin(Act act) override;
    void OnBlow() override { SetForm(false); }
    void SetForm(bool isAngry);
    void Show(float opacity);
    bool HasState(const Text& name) const;
    // Called by clips. Integer is the index of the sound, Float its volume, String a port or empty.
    void PlaySE2(const OperationValue& sound) const;

    int32_t m_Model = 0;
    List<Ref<ParticleSystem>> AttackEffectList = List<Ref<ParticleSystem>>::Empty();
    List<Shared<SoundClip>> SE = List<Shared<SoundClip>>::Empty();
    const PuzzleGame* m_Game = nullptr;
    // Counts the beginnings and ends of attacks, so that delayed effects of an earlier attack are dropped.
    int32_t m_Attacks = 0;
    float m_Opacity = 1;
    DESCRIBED(PuzzleRepelMonster);
};
