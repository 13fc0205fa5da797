/*
 * Checks how effects go back to their pool and come out again. Take asks the pool for an effect
 * and builds one if it gets null; Init then ties the effect to the pool and to the callback for
 * its end. An effect ends through DestroyObject, through its particles, its animation or its
 * flight, and the next Take under the same key can return the same object.
 */
#include "puzzle/effects/PuzzleEffectPool.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"
#include "puzzle/effects/PuzzleEffectFlight.h"
#include "puzzle/effects/PuzzleEffectOneShot.h"
#include "ui/effects/AnimationEvents.h"

struct PuzzleEffectPoolTest : GameTest {
    static constexpr int32_t Key = 1109;

    template <class T>
    Ref<T> Take(const PuzzlePoolObject::Finish& finished = {}) {
        Ref<PuzzlePoolObject> effect = m_Pool->Get(Key);
        if (!effect) {
            const Ref<SceneObject> made = SceneObject::Create("Effect");
            const Ref<ParticleSystem> sparks = made->AddComponent<ParticleSystem>();
            // Without loops the sparks die out by themselves: 0.1 s of emission plus 0.2 s of life
            // make about 0.3 s.
            sparks->SetLoops(false);
            sparks->SetDuration(0.1f);
            sparks->SetRate(50);
            sparks->SetLifetime(0.2f);
            effect = made->AddComponent<T>();
        }
        // Needed for a reused effect too, since the callback belongs to one use.
        effect->Init(Key, m_Pool, finished);
        return effect.As<T>();
    }

    Ref<SceneObject> m_Cemetery = SceneObject::Create("Cemetery");
    // Must stay below m_Cemetery, because members are initialized in the order of their
    // declaration and the pool is built from it.
    Shared<PuzzleEffectPool> m_Pool = New<PuzzleEffectPool>(m_Cemetery);
};

TEST_F(PuzzleEffectPoolTest, HandsOutWhatHasEndedLastFirst) {
    const auto a = Take<PuzzlePoolObject>(), b = Take<PuzzlePoolObject>();
    a->DestroyObject();
    EXPECT_FALSE(a->IsOn());
    EXPECT_EQ(a->GetTransform()->Parent(), m_Cemetery->GetTransform());
    b->DestroyObject();
    b->DestroyObject(); // a second call must not put the object into the pool twice
    EXPECT_EQ(Take<PuzzlePoolObject>(), b);
    EXPECT_EQ(Take<PuzzlePoolObject>(), a);
    // The pool is empty again after two takes, so this one is newly made.
    EXPECT_NE(Take<PuzzlePoolObject>(), a);
}

TEST_F(PuzzleEffectPoolTest, EffectsOfParticlesEndWithTheLastOneAndPlayAgain) {
    int32_t ended = 0;
    const PuzzlePoolObject::Finish finished(Process, [&] { ++ended; });
    const auto effect = Take<PuzzleEffectOneShot>(finished);
    for (int32_t use = 1; use <= 3; ++use) {
        Frames(5);
        EXPECT_GT(effect->GetComponent<ParticleSystem>()->Particles().Count(), 0);
        EXPECT_EQ(ended, use - 1);
        RunUntil([&] { return ended == use; }, 20);
        // Getting the same object proves that the effect went back by itself. This take also
        // starts the next use, which the loop then watches.
        EXPECT_EQ(Take<PuzzleEffectOneShot>(finished), effect);
    }
}

TEST_F(PuzzleEffectPoolTest, WhoeverWaitsForAnAnimationHearsOfItsEnd) {
    int32_t ended = 0;
    const PuzzlePoolObject::Finish finished(Process, [&] { ++ended; });
    const auto mute = Take<PuzzlePoolObject>(finished);
    mute->EndWithAnimation();
    EXPECT_EQ(ended, 1) << "nothing would ever tell of its end";

    // The effect went back to the pool when it ended above. With this component it now has a
    // source for the end of its animation, so EndWithAnimation waits for the event.
    const Ref<AnimationEvents> events = mute->AddComponent<AnimationEvents>();
    ASSERT_EQ(Take<PuzzlePoolObject>(finished), mute);
    mute->EndWithAnimation();
    EXPECT_EQ(ended, 1);
    events->mOnAnimationFinish(mute->GetSceneObject());
    EXPECT_EQ(ended, 2);
}

TEST_F(PuzzleEffectPoolTest, FlightsEndWhereSomethingStopsThem) {
    bool isOver = false;
    const auto rocket = Take<PuzzleEffectFlight>({Process, [&] { isOver = true; }});
    PuzzleEffectFlight::Way way = PuzzleEffectFlight::Way::Straight({1, 2, 0}, {26, 2, 0});
    way.Delay = 0.1f;
    way.Speed = Ease::InOutSine;
    // The way is 25 long, from x = 1 to x = 26, and the flight stops after 3 / 25 of it, at x = 4.
    way.Reach = 3 / 25.0f;
    rocket->Fly(way);
    Frames(4);
    EXPECT_EQ(rocket->GetTransform()->LocalPosition(), Vector3(1, 2, 0)) << "it waits";
    // Counts from the call of Fly, so it includes the four frames of waiting, as
    // SecondsUntilStopped includes the delay.
    float time = 4 * FrameTime;
    for (; rocket->GetTransform()->LocalPosition().x < 3.999f && time < 1; time += FrameTime) Frames();
    EXPECT_NEAR(time, way.SecondsUntilStopped(), 1.5f * FrameTime);
    RunUntil([&] { return isOver; }, 100);
    EXPECT_NEAR(rocket->GetTransform()->LocalPosition().x, 4, 0.001f);
}
