#pragma once

#include "engine/tween/Ease.h"
#include "engine/values/List.h"
#include "engine/values/Vector3.h"
#include "puzzle/effects/PuzzlePoolObject.h"

namespace engine {
class ParticleSystem;
class Sprite;
class SpriteRenderer;
} // namespace engine

// An effect that flies over the board, such as a rocket or the light of a horn. Where it arrives, its body is gone at
// once, and what it has strewn fades away.
class PuzzleEffectFlight : public PuzzlePoolObject {
public:
    // A cubic curve in the space of its parent.
    struct Way {
        Vector3 From, FromControl, ToControl, To;
        float Delay = 0, Seconds = 1;
        Ease Speed = Ease::Linear;
        float Reach = 1; // the share of the way after which something stops it

        static Way Straight(Vector3 from, Vector3 to);
        float SecondsUntilStopped() const; // with the delay
    };

    void Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) override;
    void SetPicture(const Shared<Sprite>& picture) const; // of what flies
    void Fly(const Way& way);
    void OnUpdate() override;

protected:
    bool EndsByItself() const override { return true; }

private:
    void MoveTo(float share);
    void FadeStreak(float power); // it never grows brighter again
    void Arrive();

    Ref<SceneObject> Body;      // what flies
    Ref<SpriteRenderer> Streak; // reaches back to where it began, and fades
    List<Ref<ParticleSystem>> m_Strewn;
    float m_StreakAlpha = 1;
    Way m_Way;
    float m_Seconds = 0;
    float m_Lingering = -1; // since its arrival
    bool m_IsFlying = false;
    DESCRIBED(PuzzleEffectFlight);
};
