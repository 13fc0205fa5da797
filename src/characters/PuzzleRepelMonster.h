#pragma once

#include "characters/Monster.h"

namespace engine {
class ParticleSystem;
class Renderer;
class SoundClip;
struct OperationValue;
} // namespace engine

// A monster whose states are called as MonsterModel tells for the number of its model. What it does besides has a state
// with the name of the act.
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
    // Called by clips, with the place of the sound, its volume and maybe a port
    void PlaySE2(const OperationValue& sound) const;

    int32_t m_Model = 0;
    List<Ref<ParticleSystem>> AttackEffectList = List<Ref<ParticleSystem>>::Empty();
    List<Shared<SoundClip>> SE = List<Shared<SoundClip>>::Empty();
    const PuzzleGame* m_Game = nullptr;
    int32_t m_Attacks = 0; // begun or ended; what was to light up later belongs to one of them
    float m_Opacity = 1;
    DESCRIBED(PuzzleRepelMonster);
};
