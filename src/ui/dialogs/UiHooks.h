#pragma once

#include "core/hooks/Hook.h"
#include "engine/async/Callback.h"

namespace engine {
class SceneObject;
}
class TavroButton;
namespace Define::Ad {
enum class UseType : int32_t;
}

// Functions of other features that dialogs and buttons need. Each feature connects its own.
namespace UiHooks {

// Returns true if the home screen is open and idle, so that unused dialogs can be freed.
inline Hook<bool()> IsHomeIdle;
// Hides the markers on the island that lead to the next step, to make room for a dialog.
inline Hook<void()> CloseNextProgressUI3D;
// Registers a button of a feature that the player may not have yet. Its SetActivation is called now, if the state is
// known, and whenever it changes.
inline Hook<void(int32_t function, const Ref<TavroButton>& button)> SetObjectToDictionary;
// Returns true if the player has this feature.
inline Hook<bool(int32_t function)> IsReleased;

// Returns true while a tutorial is running.
inline Hook<bool()> IsTutorialProcessing;
// Lets the player leave the tutorial about clothes again.
inline Hook<void()> AllowCancelDressupTutorial;
// Returns true if the tutorial has given the player a booster before the stage.
inline Hook<bool()> IsTutorialUseBeforeBooster;

// Previews clothes and companions. Calls "closed" when the preview has closed or can't be shown.
inline Hook<void(const List<int32_t>& itemIds, const Callback<>& closed)> PreviewDress{
    [](const List<int32_t>&, const Callback<>& closed) { closed(); }};
// Show a companion or creature on this object, and play an animation.
inline Hook<void(const Ref<SceneObject>&view, int32_t id, const Text&animation)> ShowMewkin, ShowEnvironmentBiology;
// Shows the player's own cat on this object, and plays an animation. Returns false if there is none.
inline Hook<bool(const Ref<SceneObject>& view, const Text& animation)> ShowMyMewkin;

// Asks for the player's consent to adverts, and calls "shown" with whether the question appeared. Not connected while
// the game has no adverts.
inline Hook<void(const Callback<bool>& shown)> ShowAdConsent;
// Called after the player's consent to adverts has changed.
inline Hook<void()> UpdateAds;
// Asks for the player's consent if necessary, and then loads the first adverts.
inline Hook<void()> StartAdverts;
// The first returns true if an advert for this use is ready. The second plays it, and always calls back: with true if
// the player has watched it to its end.
inline Hook<bool(Define::Ad::UseType use)> CanPlayAdvert;
inline Hook<void(Define::Ad::UseType use, const Callback<bool>& watched)> PlayAdvert{
    [](Define::Ad::UseType, const Callback<bool>& watched) { watched(false); }};
// Asks the player first whether they want to watch an advert, and tells the analytics if they decline.
inline Hook<void(Define::Ad::UseType use, const Callback<bool>& watched)> OfferAdvert{
    [](Define::Ad::UseType, const Callback<bool>& watched) { watched(false); }};
inline Hook<int32_t()> AdvertMedia; // id of the ad provider, for the analytics

// The first returns true if the shop is selling this special offer. The second returns the player's groups by total and
// by average spending.
inline Hook<bool(int32_t shopId)> IsOfferOnSale;
inline Hook<std::pair<int32_t, int32_t>()> SpendingSegments;
inline Hook<bool()> IsJapaneseYenPayment; // returns true if the player pays in yen

} // namespace UiHooks
