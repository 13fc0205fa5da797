/*
 * Checks a plain pool that hands out its items in the order they came, and a component that
 * returns itself to its pool through OnFinish.
 */
#include "core/containers/ObjectPool.h"
#include "core/types/PoolObject.h"
#include "engine/testing/GameTest.h"

namespace {

TEST(ObjectPool, GivesTheOldestFirst) {
    ObjectPool<Shared<int>> pool;
    EXPECT_EQ(pool.Count(), 0);
    const auto a = New<int>(1), b = New<int>(2);
    pool.PutObject(a);
    pool.PutObject(b);
    EXPECT_EQ(pool.GetObject(), a);
    EXPECT_EQ(pool.GetObject(), b);
    // An empty pool gives null and makes nothing new.
    EXPECT_EQ(pool.GetObject(), nullptr);
}

struct Spark : Types::PoolObject<Spark> {};

struct PoolObjectTest : GameTest {};

TEST_F(PoolObjectTest, GoesBackWhenItIsDone) {
    ComponentPool<Spark> pool([] { return SceneObject::Create("spark(Clone)")->AddComponent<Spark>(); });
    const Ref<Spark> spark = pool.Rent();
    // The "(Clone)" ending is taken off the name.
    EXPECT_EQ(spark->Name(), "spark");
    // Renting does not set PoolParent. While it is unset, finishing returns the spark nowhere, so
    // the count stays 0.
    spark->OnFinish().Next();
    EXPECT_EQ(pool.Count(), 0);
    spark->PoolParent = &pool;
    spark->OnFinish().Next();
    EXPECT_EQ(pool.Count(), 1);
    EXPECT_EQ(pool.Rent(), spark);
    Destroy(spark->GetSceneObject());
}

} // namespace
