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

// The player's cat power on the portrait in the header: the points, and how far it is to the next rank.
class CockpitRirePower : public Component {
public:
    void InitDisp(); // at once, unless it is still being counted up
    // What the last stages have brought, one kind after the other. The callback may save and forget it: it is called
    // before anything moves.
    void UpdateGauge(const Callback<>& saveAct);

    void OnStart() override { InitDisp(); }
    void OnUpdate() override;

private:
    static bool IsOpen(); // the player has come so far
    void OnClick_RireRank();
    struct Gain {
        Define::RirePower::CalcType Kind{};
        int32_t Points = 0;
    };
    Task<> Play(int32_t points);
    Task<> Fill(int32_t from, int32_t to);
    void Show(int32_t points);

    List<Gain> m_Gains = List<Gain>::Empty(); // still to be counted
    bool m_IsCounting = false;
    Ref<SceneObject> DisplayRoot, GetEffect;
    Ref<Label> CurrentPointText, ContentText, PointText;
    Ref<Image> GaugeImage;
    DESCRIBED(CockpitRirePower);
};
