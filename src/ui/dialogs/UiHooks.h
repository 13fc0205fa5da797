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

// What dialogs and buttons ask of the features around them.
namespace UiHooks {

// The home screen is there and rests, so that what old dialogs hold may be freed.
inline Hook<bool()> IsHomeIdle;
// The marks on the island that lead to what comes next make room for a dialog.
inline Hook<void()> CloseNextProgressUI3D;
// The button belongs to a feature that the player may not have yet; its SetActivation is called now, if that is known,
// and with every change.
inline Hook<void(int32_t function, const Ref<TavroButton>& button)> SetObjectToDictionary;
// The player has the feature of this number.
inline Hook<bool(int32_t function)> IsReleased;

// The tutorial is showing the player something.
inline Hook<bool()> IsTutorialProcessing;
// From now on the player may leave the one about clothes again.
inline Hook<void()> AllowCancelDressupTutorial;
// It has given the player a booster before the stage.
inline Hook<bool()> IsTutorialUseBeforeBooster;

// Shows how clothes and companions look on the player. Calls back when that is over, also when it can't be shown.
inline Hook<void(const List<int32_t>& itemIds, const Callback<>& closed)> PreviewDress{
    [](const List<int32_t>&, const Callback<>& closed) { closed(); }};
// Show a companion or a creature on this object, playing an animation.
inline Hook<void(const Ref<SceneObject>&view, int32_t id, const Text&animation)> ShowMewkin, ShowEnvironmentBiology;
// The same for the cat that is the player. False while there is none.
inline Hook<bool(const Ref<SceneObject>& view, const Text& animation)> ShowMyMewkin;

// Lets the player choose what adverts may know, and tells whether it was shown. Not connected while the game has none.
inline Hook<void(const Callback<bool>& shown)> ShowAdConsent;
// What adverts may know has changed.
inline Hook<void()> UpdateAds;
// Asks for the player's consent where that is needed, and then fetches the first adverts.
inline Hook<void()> StartAdverts;
// Whether an advert for this use is there, and shows it. The answer always comes, and tells whether the player has
// watched it to its end.
inline Hook<bool(Define::Ad::UseType use)> CanPlayAdvert;
inline Hook<void(Define::Ad::UseType use, const Callback<bool>& watched)> PlayAdvert{
    [](Define::Ad::UseType, const Callback<bool>& watched) { watched(false); }};
// Asks the player first, and tells the analytics of a refusal.
inline Hook<void(Define::Ad::UseType use, const Callback<bool>& watched)> OfferAdvert{
    [](Define::Ad::UseType, const Callback<bool>& watched) { watched(false); }};
inline Hook<int32_t()> AdvertMedia; // for the analytics: the provider

// The shop has this special offer on sale, and the groups of players by what they spend in all and on average.
inline Hook<bool(int32_t shopId)> IsOfferOnSale;
inline Hook<std::pair<int32_t, int32_t>()> SpendingSegments;
inline Hook<bool()> IsJapaneseYenPayment; // the shop takes yen from this player

} // namespace UiHooks
