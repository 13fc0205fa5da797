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

// An effect that flies over the board, such as a rocket or the light of a horn. On arrival its body disappears at once,
// while its particles fade out.
class PuzzleEffectFlight : public PuzzlePoolObject {
public:
    // A cubic Bézier curve, in the space of the parent.
    struct Way {
        Vector3 From, FromControl, ToControl, To;
        float Delay = 0, Seconds = 1;
        Ease Speed = Ease::Linear;
        float Reach = 1; // the share of the path after which an obstacle stops the effect

        static Way Straight(Vector3 from, Vector3 to);
        float SecondsUntilStopped() const; // including the delay
    };

    void Init(int32_t key, const Shared<PuzzleEffectPool>& pool, const Finish& finishcb) override;
    void SetPicture(const Shared<Sprite>& picture) const; // sets the sprite of the body
    void Fly(const Way& way);
    void OnUpdate() override;

protected:
    bool EndsByItself() const override { return true; }

private:
    void MoveTo(float share);
    void FadeStreak(float power); // the streak never becomes brighter again
    void Arrive();

    Ref<SceneObject> Body;      // the flying object
    Ref<SpriteRenderer> Streak; // a trail back to the start, which fades out
    List<Ref<ParticleSystem>> m_Strewn;
    float m_StreakAlpha = 1;
    Way m_Way;
    float m_Seconds = 0;
    float m_Lingering = -1; // seconds since the arrival; negative once the effect has ended
    bool m_IsFlying = false;
    DESCRIBED(PuzzleEffectFlight);
};
