/*
 * Checks the order in which a pool hands out what was returned to it, and that it makes a new
 * component only when none is waiting.
 */
#include "engine/objects/ComponentPool.h"

#include "engine/testing/GameTest.h"

using namespace engine;

namespace {

struct Bubble : Component {};
struct ComponentPoolTest : GameTest {};

} // namespace

TEST_F(ComponentPoolTest, GivesOutWhatWaitsLongestAndNothingTwice) {
    int made = 0;
    ComponentPool<Bubble> pool([&] {
        ++made;
        return SceneObject::Create("bubble")->AddComponent<Bubble>();
    });
    const Ref<Bubble> first = pool.Rent(), second = pool.Rent(), third = pool.Rent();
    // The second return of the same bubble must not count, or two renters would share it.
    for (const Ref<Bubble>& bubble : {second, first, third, second}) pool.Return(bubble);
    EXPECT_EQ(pool.Count(), 3);
    EXPECT_FALSE(first->GetSceneObject()->IsActive());
    Destroy(second->GetSceneObject());
    EXPECT_EQ(pool.Rent(), first) << "one that was destroyed is passed over";
    EXPECT_TRUE(first->GetSceneObject()->IsActive());
    EXPECT_EQ(pool.Rent(), third);
    // Nothing waits any more, so this one is made anew as the fourth.
    pool.Rent();
    EXPECT_EQ(made, 4);
}
