/*
 * Compares each tap with a single remembered one, which all buttons share.
 */
#include "ui/buttons/DoubleTap.h"

#include "engine/frame/Time.h"
#include "engine/platform/Screen.h"

namespace {

struct Tap {
    // Even at time 0, the difference is then 0.5, which isn't below Longest, so the first tap of
    // all is no second half.
    double Seconds = -DoubleTap::Longest;
    Vector2 Place;
    const void* Taker = nullptr;
};
Static<Tap> s_First;

// Returns the distance in pixels by which the second tap may miss the first.
float Reach() {
    constexpr float ShareOfScreen = 0.06f;
    // On a screen of 1920 by 1080 pixels, this is 64.8.
    return ShareOfScreen * static_cast<float>(std::min(Screen::Get().Width, Screen::Get().Height));
}

} // namespace

void DoubleTap::Begin(Vector2 place, const void* taker) { s_First = Tap{Time::UnscaledSeconds(), place, taker}; }

bool DoubleTap::IsSecondHalf(Vector2 place, const void* taker) {
    // A tap by the same taker isn't a second half, so one button can be tapped quickly in a row.
    // Without a taker, time and distance decide.
    return Time::UnscaledSeconds() - s_First.Seconds < Longest && (!taker || taker != s_First.Taker) &&
           Distance(place, s_First.Place) < Reach();
}

void DoubleTap::HasNewMeaning() {
    s_First.Seconds = Time::UnscaledSeconds();
    // Without a taker on record, the next tap on the same button counts as a second half too.
    s_First.Taker = nullptr;
}
