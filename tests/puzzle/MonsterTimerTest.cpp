/*
 * Checks the colour that warns of a monster's time limit, from blue through cyan and yellow to red
 * as the share grows.
 */
#include "engine/testing/GameTest.h"
#include "puzzle/hud/MonsterColorTimer.h"

struct MonsterTimerTest : GameTest {};

TEST_F(MonsterTimerTest, WarnsMoreAndMore) {
    const Ref<MonsterColorTimer> timer = SceneObject::Create("Timer")->AddComponent<MonsterColorTimer>();
    // Between two fixed points the colour is mixed: 0.7 is halfway from cyan at 0.65 to yellow at
    // 0.75, which gives (0.5, 1, 0.5). Shares above 1 stay red.
    const struct {
        float Share;
        Color Shown;
    } cases[] = {{0, {0, 126 / 255.0f, 1}}, {0.5f, {0, 126 / 255.0f, 1}}, {0.65f, {0, 1, 1}}, {0.7f, {0.5f, 1, 0.5f}},
                 {0.75f, {1, 1, 0}},        {0.8f, {1, 0.8f, 0}},         {1, {1, 0, 0}},     {7, {1, 0, 0}}};
    for (const auto& row : cases) {
        const Color color = timer->CalculateColor(row.Share);
        EXPECT_NEAR(color.r, row.Shown.r, 0.01f) << row.Share;
        EXPECT_NEAR(color.g, row.Shown.g, 0.01f) << row.Share;
        EXPECT_NEAR(color.b, row.Shown.b, 0.01f) << row.Share;
    }
    timer->SetTimer(0, 0); // must not fail for a monster without a time limit
}
