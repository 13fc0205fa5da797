/*
 * Checks when particles are born, move and end, and how they are drawn. The fixture stops the
 * system and sets a duration of half a second and a lifetime of one second, without loops or a
 * stream, so the tests can count exactly. Time passes only through frames, 50 of them for a
 * second. Commands such as Play, Stop and Clear also act on the systems below, and IsAlive takes
 * those into account.
 */
#include "engine/draw/ParticleSystem.h"

#include "engine/draw/Camera.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/Texture2D.h"
#include "engine/objects/Transform.h"
#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct ParticleSystemTest : GameTest {
    ParticleSystemTest() {
        System->Stop();
        System->SetRate(0);
        System->SetLoops(false);
        System->SetDuration(0.5f);
        System->SetLifetime(1);
    }
    // Rounding keeps small errors of the floats from losing a frame: 0.75 seconds are 37.5 frames
    // and become 38.
    void Pass(float seconds) { Frames(static_cast<int>(std::round(seconds * 50))); }

    Ref<ParticleSystem> System = SceneObject::Create("sparks")->AddComponent<ParticleSystem>();
};

TEST_F(ParticleSystemTest, BringsForthBurstsAndAStream) {
    System->SetRate(20);
    // The last burst lies exactly at the end of the duration and must never happen, neither when
    // the system ends nor when it loops.
    System->SetBursts({{0, 7}, {0.25f, 3}, {0.5f, 100}});
    System->Play();
    Frames();
    EXPECT_EQ(System->Particles().Count(), 7);
    Pass(0.75f);
    // The stream gives 20 * 0.5 = 10 particles. None has ended yet, as only 0.78 seconds have
    // passed.
    EXPECT_EQ(System->Particles().Count(), 20) << "7, 3 and half a second of the stream";
    EXPECT_FALSE(System->IsPlaying());
    EXPECT_TRUE(System->IsAlive());
    // The last particles are born at 0.5 seconds and end at 1.5, before this point.
    Pass(1);
    EXPECT_FALSE(System->IsAlive());

    System->Play();
    Frames();
    EXPECT_EQ(System->Particles().Count(), 7) << "it begins again";
    System->SetLoops(true);
    System->SetRate(0);
    Pass(0.6f);
    // The first round gave 7 and 3, and the second one, which began at 0.5 seconds, has added 7 so
    // far. Its burst of 3 would come at 0.75.
    EXPECT_EQ(System->Particles().Count(), 17) << "the second round has begun";
}

TEST_F(ParticleSystemTest, ParticlesCanBeChangedWhileTheyFly) {
    System->SetForce({0, -50, 0});
    System->Emit(2);
    // The loop changes the living particles themselves, not copies of them.
    for (Particle& particle : System->Particles()) particle = {.Position = {1, 0, 0}, .Velocity = {5, 0, 0}};
    Frames();
    const Particle& first = System->Particles()[0];
    // One frame takes 0.02 seconds: the place moves by 5 * 0.02 and the speed changes by -50 *
    // 0.02.
    EXPECT_NEAR(first.Position.x, 1.1f, 1e-4f);
    EXPECT_NEAR(first.Velocity.y, -1, 1e-4f);
    // Emitting more than the limit is no error, the surplus is just left out.
    System->Emit(100000);
    EXPECT_EQ(System->Particles().Count(), System->MaxParticles());
}

// An effect may consist of several systems, and its end must be detected in any case.
TEST_F(ParticleSystemTest, ActsOnTheSystemsBelow) {
    const Ref<SceneObject> smoke = SceneObject::Create("smoke", System->GetTransform());
    const Ref<ParticleSystem> below = smoke->AddComponent<ParticleSystem>();
    // The upper system was stopped and has no particles, so it is the new one below that counts as
    // alive here.
    EXPECT_TRUE(System->IsAlive());
    System->Stop();
    System->Clear();
    EXPECT_FALSE(System->IsAlive());
    System->Play();
    Pass(0.5f);
    EXPECT_GT(below->Particles().Count(), 0);
    smoke->SetActive(false);
    EXPECT_FALSE(below->IsAlive());
    // The upper system has its own duration of 0.5 seconds, which must run out before it can count
    // as ended.
    Pass(0.1f);
    EXPECT_FALSE(System->IsAlive());
    System->GetSceneObject()->SetActive(false);
    // Neither call may have an effect while the object is inactive.
    System->Play();
    System->Emit(5);
    EXPECT_FALSE(System->IsAlive());
}

TEST_F(ParticleSystemTest, ParticlesFaceTheirCamera) {
    Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(100, 100));
    const Ref<Camera> eye = SceneObject::Create("eye")->AddComponent<Camera>();
    eye->SetOrthographic(true);
    eye->SetClearing(CameraClearing::Color);
    eye->GetTransform()->SetPosition({10, 0, 0});
    // The camera looks from the side, where a square that didn't turn towards it would be seen
    // from its edge.
    eye->GetTransform()->LookAt({0, 0, 0});
    System->SetStartColor(Color::Green);
    System->Emit(1);
    System->Particles()[0].Velocity = {};
    System->Particles()[0].Size = 4;
    const auto seen = [](int x, int y) { return Texture2D::OfScreen(x, y, 1, 1)->Pixels()[0]; };
    Frames();
    // A size of 4 units is 40 pixels, so the square spans 30 to 70 and contains its corner near
    // (33, 67) but not (75, 50).
    EXPECT_EQ(seen(33, 67), (Color32{0, 255, 0, 255}));
    EXPECT_EQ(seen(75, 50), (Color32{0, 0, 0, 255}));
    // Turned by 45 degrees, its corners point along the axes and reach 20 * 1.41, about 28 pixels,
    // from the middle. That covers (75, 50) and frees (33, 67).
    System->Particles()[0].Angle = 45;
    Frames();
    EXPECT_EQ(seen(33, 67), (Color32{0, 0, 0, 255}));
    EXPECT_EQ(seen(75, 50), (Color32{0, 255, 0, 255}));
}

} // namespace
} // namespace engine
