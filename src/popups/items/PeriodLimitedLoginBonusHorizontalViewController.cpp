/*
 * Scrolls the row towards a day, a fraction of the remaining distance per frame.
 */
#include "popups/items/PeriodLimitedLoginBonusHorizontalViewController.h"

#include "engine/async/Wait.h"
#include "engine/frame/Time.h"

#include <cmath>

COMPONENT(PeriodLimitedLoginBonusHorizontalViewController, BASE(ViewBaseController));

Routine PeriodLimitedLoginBonusHorizontalViewController::LerpScroll(int32_t index) {
    // Left is the part of the distance that remains after 1/60 s.
    constexpr float Left = 0.8f, FrameRate = 60, Enough = 0.001f;
    const float goal = PositionAt(index);
    for (float way = 1; std::abs(way) > Enough;) {
        const float place = ScrollPosition();
        // Scaling the exponent by the frame time keeps the speed independent of the frame rate:
        // 20% per frame at 60 fps, 36% at 30 fps.
        way = (goal - place) * (1 - std::pow(Left, FrameRate * Time::Delta()));
        ResetScrollPosition(place + way);
        co_await Frame();
    }
}
