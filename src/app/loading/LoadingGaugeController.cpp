/*
 * Moves the bar and its percentage toward a shared target by a fixed share of the remaining
 * distance per frame, so it slows down near the end.
 */
#include "app/loading/LoadingGaugeController.h"

#include "engine/text/Format.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

COMPONENT(LoadingGaugeController, FIELD(Fill), FIELD(Percentage));

namespace {

constexpr float ShareInAFrame = 0.02f; // share of the remaining distance

} // namespace

void LoadingGaugeController::SetPercentage(float per, bool isForce) {
    PercentageTarget = std::max<float>(PercentageTarget, per);
    if (isForce) PercentageNow = per;
}

void LoadingGaugeController::OnUpdate() {
    PercentageNow = PercentageNow + (PercentageTarget - PercentageNow) * ShareInAFrame;
    Write();
}

void LoadingGaugeController::Write() {
    Fill->SetFillAmount(PercentageNow);
    // The cast cuts off the fraction: 0.918 shows as 91%.
    Percentage->SetText(Format("{0}%", static_cast<int32_t>(PercentageNow * 100)));
}
