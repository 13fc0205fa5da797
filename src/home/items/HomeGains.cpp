/*
 * Lets newly gained jewels and hearts fly to their icons in the header, then clears the amounts.
 * The three counters in UserDataManager drive it: IsDue tests them, and OnGiveJewelHeart_Enter
 * starts a flight for those above zero. They are cleared last, because they are read again between
 * the flights.
 */
#include "home/items/HomeGains.h"

#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "engine/async/Reply.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "home/HomeHud.h"
#include "social/UserDataManager.h"
#include "ui/header/CockpitHeader.h"

namespace {

UserDataManager& Gains() { return *UserDataManager::Instance(); }

// Returns a flight from the middle of the screen, or beside it, to the icon in the header.
UserDataManager::GainFlight FlightTo(const Ref<Transform>& icon, float side, const Callback<>& finished) {
    const Ref<Canvas>& canvas = GameStateManager::Instance()->mUIRoot->NormalCanvas;
    const Ref<Transform> layer = canvas->GetTransform();
    const Ref<Canvas> header = icon->GetSceneObject()->GetComponent<Canvas>(Search::Above);
    // The icon's position belongs to the header's canvas, but the flight is laid out in
    // NormalCanvas, so screen coordinates link the two.
    const Vector2 place = canvas->FromScreen(header->ToScreen(icon->Position()));
    return {.From = layer->ToWorld({side, 0, 0}),
            .To = layer->ToWorld({place.x, place.y, 0}),
            .Icon = icon,
            .WaitsForOther = side != 0,
            .Finished = finished};
}

} // namespace

bool HomeGains::IsDue() {
    return Gains().mGainJewelRemain > 0 || Gains().mGainHeartRemain > 0 || Gains().mGainInfiniteHeartRemain > 0;
}

Task<> HomeGains::OnGiveJewelHeart_Enter(HomeGame& home) {
    constexpr float Beside = 100;
    const Reply<bool> isShown, jewels, hearts, endless;
    home.Hud->ShowHeaderFooter(isShown.Tells<>(true));
    // The header must be in place before FlightTo reads the positions of its icons.
    co_await isShown.Get();
    const Ref<CockpitHeader> header = home.mHomeHeader;
    // With both kinds, jewels start at 100 and hearts at -100, and WaitsForOther is set. One kind
    // alone starts at 0, in the middle.
    const float side = Gains().mGainJewelRemain > 0 && Gains().mGainHeartRemain > 0 ? Beside : 0;
    if (header && Gains().mGainJewelRemain > 0)
        Gains().PlayJewel3DEffect(FlightTo(header->GetTransformJewel(), side, jewels.Tells<>(true)));
    if (header && Gains().mGainHeartRemain > 0)
        Gains().PlayHeartEffect(FlightTo(header->GetTransformHeart(), -side, hearts.Tells<>(true)));
    co_await jewels.Get();
    co_await hearts.Get();
    // Flies after the plain hearts have landed, as both have the same icon as their goal.
    if (header && Gains().mGainInfiniteHeartRemain > 0) {
        Gains().PlayInfiniteHeartEffect(FlightTo(header->GetTransformHeart(), -side, endless.Tells<>(true)));
        co_await endless.Get();
    }
    // From here on IsDue returns false, so the same gains don't fly again.
    Gains().mGainJewelRemain = Gains().mGainHeartRemain = Gains().mGainInfiniteHeartRemain =
        0; // reset even if an animation has failed
}
