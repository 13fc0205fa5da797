/*
 * Writes an hour into the save, lets the sky update from it, and compares the two lights and the
 * camera's daylight colour with what that hour should give. No time has to pass, because SetHour
 * calls UpdateLight itself.
 */
#include "IslandSceneTest.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Light.h"
#include "island/IslandSky.h"
#include "save/UserData.h"
#include "save/island/Island.h"

#include <cmath>

struct IslandSkyTest : IslandSceneTest {
    void SetHour(float hour) {
        Data::UserData::Instance()->mIsland->IslandHour = hour;
        Island->Sky->UpdateLight();
    }
    // Returns the light's intensity, or 0 if it is off.
    static float Shine(const Ref<Light>& light) { return light->IsOn() ? light->Intensity() : 0; }
};

TEST_F(IslandSkyTest, SunAndMoonTakeTurns) {
    const float sun = Island->Sky->IntensitySunMax, moon = Island->Sky->IntensityMoonMax;
    // No case has both lights on: at 5.5 the moon is at half and the sun at 0, at 6.5 it is the
    // reverse.
    constexpr struct {
        float Hour, Sun, Moon; // the lights as shares of their maximum
    } Cases[] = {{0, 0, 1},        {5.5f, 0, 0.5f},  {6.5f, 0.5f, 0}, {12, 1, 0},
                 {17.5f, 0.5f, 0}, {18.5f, 0, 0.5f}, {23, 0, 1}};
    for (const auto& expected : Cases) {
        SetHour(expected.Hour);
        EXPECT_FLOAT_EQ(Shine(Island->LightSun), expected.Sun * sun) << expected.Hour;
        EXPECT_FLOAT_EQ(Shine(Island->LightMoon), expected.Moon * moon) << expected.Hour;
    }
}

TEST_F(IslandSkyTest, TheDayFadesWithoutAJump) {
    // Starting just before midnight makes the first comparison, 23.99 against 0, cover the change
    // of day.
    SetHour(23.99f);
    Color before = Island->Camera->Daylight();
    for (float hour = 0; hour < 24; hour += 1 / 60.0f) {
        SetHour(hour);
        const Color now = Island->Camera->Daylight();
        // The limit holds for the three channels together, per minute of island time.
        EXPECT_LT(std::abs(now.r - before.r) + std::abs(now.g - before.g) + std::abs(now.b - before.b), 0.03f) << hour;
        before = now;
    }
    SetHour(12);
    EXPECT_EQ(Island->Camera->Daylight(), Color::White);
}
