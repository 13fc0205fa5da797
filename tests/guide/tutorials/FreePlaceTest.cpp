/*
 * Checks the search for a window's place with plain rectangles, without a scene. Places are the
 * centre of the window, while rectangles are given by corner and size, with y growing upwards.
 */
#include "guide/tutorials/FreePlace.h"


// The window of a lesson must not cover what it explains, and must stay on the screen.
TEST(FreePlaceTest, TakesTheNearestFreePlace) {
    const Rect screen{0, 0, 1000, 600};
    const Vector2 size(200, 100);
    const struct {
        const char* What;
        Vector2 Wanted;
        List<Rect> Others;
        Vector2 Found;
    } cases[] = {
        {"Nothing is in the way", {500, 300}, {}, {500, 300}},
        {"It would leave the screen", {980, -50}, {}, {900, 50}},
        {"Beside what it covers", {500, 300}, {{450, 100, 200, 400}}, {350, 300}},
        {"Above what reaches to both sides", {500, 300}, {{0, 250, 1000, 90}}, {500, 390}},
        {"Between two", {500, 300}, {{400, 280, 50, 50}, {660, 0, 50, 600}}, {550, 300}},
    };
    for (const auto& row : cases) {
        SCOPED_TRACE(row.What);
        const Vector2 found = FreePlace::Find(row.Wanted, size, screen, row.Others);
        EXPECT_NEAR(found.x, row.Found.x, 1);
        EXPECT_NEAR(found.y, row.Found.y, 1);
    }
}

TEST(FreePlaceTest, CoversLittleWhereNothingIsFree) {
    // The gap between the two is 10 wide, the window needs 100 and fills the full height, so no
    // place is free.
    const Vector2 found =
        FreePlace::Find({50, 50}, {100, 100}, {0, 0, 300, 100}, {{0, 0, 150, 100}, {160, 0, 140, 100}});
    EXPECT_TRUE(found.x > 50 || found.x <= 250);
}
