/*
 * Checks a sequence that a component's method computes step by step, only when Next asks for it,
 * and that ends with its component.
 */
#include "engine/async/Steps.h"

#include "engine/testing/GameTest.h"

namespace engine {
namespace {

struct Area : Component {
    int Hidden = 0;
    Steps<bool> Change(int count) {
        for (; Hidden < count; ++Hidden) co_yield false;
        if (count > 5) ThrowError(ErrorKind::State, "too many");
        co_yield true;
    }
};

struct StepsTest : GameTest {};

TEST_F(StepsTest, GiveTheirValuesWhenAsked) {
    const Ref<Area> area = SceneObject::Create("area")->AddComponent<Area>();
    Steps<bool> change = area->Change(2);
    EXPECT_EQ(area->Hidden, 0);
    // There is no value before the first Next.
    EXPECT_THROW(change.Value(), Error);
    std::string values;
    while (change.Next()) values += change.Value() ? "1" : "0";
    EXPECT_EQ(values, "001");
    EXPECT_FALSE(change.Next());

    // Hidden is still 2, so this yields false for 2 to 5 and then throws, because 6 is more than
    // 5. After the error the sequence is over.
    change = area->Change(6);
    EXPECT_THROW(while (change.Next()), Error);
    EXPECT_FALSE(change.Next());

    change = area->Change(9);
    Destroy(area);
    EXPECT_FALSE(change.Next()) << "the object whose method it is has gone";
}

} // namespace
} // namespace engine
