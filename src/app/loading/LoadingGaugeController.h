#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The gauge of the loading screen, which follows how far the game's loads have come:
//     LoadingGaugeController::SetPercentage(0.91f, false);
class LoadingGaugeController : public Component {
public:
    // From 0 to 1. It only rises, until it is reset; with isForce the gauge jumps there.
    static void SetPercentage(float per, bool isForce);
    static void ResetPercentage() { PercentageNow = PercentageTarget = 0; }

    void OnEnable() override { Write(); }
    void OnUpdate() override;

private:
    void Write();

    static inline Static<float> PercentageNow, PercentageTarget;
    Ref<Image> Fill;
    Ref<Label> Percentage;
    DESCRIBED(LoadingGaugeController);
};
