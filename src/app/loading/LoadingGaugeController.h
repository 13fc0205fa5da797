#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine

// The progress bar of the loading screen:
//     LoadingGaugeController::SetPercentage(0.91f, false);
class LoadingGaugeController : public Component {
public:
    // Sets the progress from 0 to 1. It never decreases until it is reset. With isForce, the bar jumps there without an
    // animation.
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
