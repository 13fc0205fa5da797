/*
 * Checks that an object with a ParticleSelfDestroyer is destroyed once its particles are over, and
 * soon if it has none.
 */
#include "core/drawing/ParticleSelfDestroyer.h"

#include "engine/draw/ParticleSystem.h"
#include "engine/testing/GameTest.h"

namespace {

struct ParticleSelfDestroyerTest : GameTest {};

TEST_F(ParticleSelfDestroyerTest, GoesWithTheLastParticle) {
    const Ref<SceneObject> sparks = SceneObject::Create("sparks");
    const Ref<ParticleSystem> particles = sparks->AddComponent<ParticleSystem>();
    particles->SetDuration(1);
    particles->SetLifetime(0.5f);
    sparks->AddComponent<ParticleSelfDestroyer>();
    // The last particle can be born at 1 s and live for 0.5 s. The object must outlast 1.4 s and
    // be gone by 1.7 s.
    Frames(14, 0.1f);
    EXPECT_TRUE(sparks);
    Frames(3, 0.1f);
    EXPECT_FALSE(sparks);

    const Ref<SceneObject> nothing = SceneObject::Create("nothing");
    nothing->AddComponent<ParticleSelfDestroyer>();
    Frames(2);
    EXPECT_FALSE(nothing);
}

} // namespace
