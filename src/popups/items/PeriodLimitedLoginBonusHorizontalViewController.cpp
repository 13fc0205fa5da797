#include "popups/items/PeriodLimitedLoginBonusHorizontalViewController.h"

#include "engine/async/Wait.h"
#include "engine/frame/Time.h"

#include <cmath>

COMPONENT(PeriodLimitedLoginBonusHorizontalViewController, BASE(ViewBaseController));

Routine PeriodLimitedLoginBonusHorizontalViewController::LerpScroll(int32_t index) {
    constexpr float Left = 0.8f, FrameRate = 60, Enough = 0.001f; // what a sixtieth of a second leaves of the way
    const float goal = PositionAt(index);
    for (float way = 1; std::abs(way) > Enough;) {
        const float place = ScrollPosition();
        way = (goal - place) * (1 - std::pow(Left, FrameRate * Time::Delta()));
        ResetScrollPosition(place + way);
        co_await Frame();
    }
}
