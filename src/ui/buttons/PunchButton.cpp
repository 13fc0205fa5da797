/*
 * Connects clicks of the Button on the same object to a short scale tween that runs on real time.
 */
#include "ui/buttons/PunchButton.h"

#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/ui/Button.h"

COMPONENT(PunchButton, FIELD(Power), FIELD(Duration), FIELD(Vibrato), FIELD(Elasticity));

void PunchButton::OnStart() { GetComponent<Button>()->OnClick.Append(this, &PunchButton::Punch); }

void PunchButton::Punch() {
    // A second punch would start from a scale that is already off.
    if (IsTweening(GetTransform())) return;
    TweenPunchScale(GetTransform(), {Power, Power, Power}, Duration, Vibrato, static_cast<float>(Elasticity))
        .SetClock(Clock::Real);
}
