#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/async/Task.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

namespace Define::RirePower {
enum class CalcType : int32_t;
}

// The player's cat power on the portrait in the header: the points, and the progress towards the next rank.
class CockpitRirePower : public Component {
public:
    void InitDisp(); // updates the display at once, unless it is still counting up
    // Counts up the points that the player has just earned, one category after the other. Calls saveAct before the
    // animation, so that the caller can save them and reset the counts.
    void UpdateGauge(const Callback<>& saveAct);

    void OnStart() override { InitDisp(); }
    void OnUpdate() override;

private:
    static bool IsOpen(); // true if the player has unlocked cat power
    void OnClick_RireRank();
    struct Gain {
        Define::RirePower::CalcType Kind{};
        int32_t Points = 0;
    };
    Task<> Play(int32_t points);
    Task<> Fill(int32_t from, int32_t to);
    void Show(int32_t points);

    List<Gain> m_Gains = List<Gain>::Empty(); // points that are still to be counted up
    bool m_IsCounting = false;
    Ref<SceneObject> DisplayRoot, GetEffect;
    Ref<Label> CurrentPointText, ContentText, PointText;
    Ref<Image> GaugeImage;
    DESCRIBED(CockpitRirePower);
};
