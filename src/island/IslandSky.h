#pragma once

#include "engine/values/Color.h"
#include "engine/values/Nullable.h"
#include "island/IslandManager.h"

// Sun and moon, and the colours that stories give the sky.
class IslandSky : public IslandConcern {
public:
    using IslandConcern::IslandConcern;

    float IntensitySunMax = 1, IntensityMoonMax = 0.6f;
    float Evening = 0; // for fireworks: how dark it becomes, from 0 to 1, also by day

    void InitSky(); // replaces the title's sky by the one over the sea
    void InitLight();
    void UpdateLight();

    // Changes the sky. The first call remembers the sky before it, which ResetSkyColor restores.
    void ChangeSkyColor(Color skyTint, Color skyLight, float atmosphereThickness, float exposure, float nighttimeOnly);
    void ResetSkyColor();

private:
    // The properties of the sky's material.
    struct Look {
        Color Tint, Light;
        float Thickness = 0, Exposure = 0, Nighttime = 0;
    };
    static void Show(const Look& look);
    void FallDark(Color daylight);
    Nullable<Look> m_Before;
    float m_Evening = 0;
    Nullable<Color> m_Sea; // the background by day, before it is tinted
};
