#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"

namespace engine {
class SceneObject;
}
class TavroButton;
namespace Define::Ad {
enum class UseType : int32_t;
}

// What dialogs and buttons ask of the features around them. The main object sets these; the answers until then do no
// harm.
struct UiHooks {
    // The home screen is there and rests, so that what old dialogs hold may be freed.
    std::function<bool()> IsHomeIdle;
    // The marks on the island that lead to what comes next make room for a dialog.
    std::function<void()> CloseNextProgressUI3D;
    // The button belongs to a feature that the player may not have yet; its SetActivation is called now, if that is
    // known, and with every change.
    std::function<void(int32_t function, const Ref<TavroButton>& button)> SetObjectToDictionary;
    // The tutorial is showing the player something.
    std::function<bool()> IsTutorialProcessing;
    // From now on the player may leave the one about clothes again.
    std::function<void()> AllowCancelDressupTutorial;
    // It has given the player a booster before the stage.
    std::function<bool()> IsTutorialUseBeforeBooster;
    // Shows how clothes and companions look on the player. Calls back when that is over, also when it can't be shown.
    std::function<void(const List<int32_t>& itemIds, const Callback<>& closed)> PreviewDress;
    // The player has the feature of this number.
    std::function<bool(int32_t function)> IsReleased;

    // Lets the player choose what adverts may know, and tells whether it was shown. Empty while the game has none.
    std::function<void(const Callback<bool>& shown)> ShowAdConsent;

    // Asks for the player's consent where that is needed, and then fetches the first adverts.
    std::function<void()> StartAdverts;
    // Whether an advert for this use is there, and shows it. The answer always comes, and tells whether the player has
    // watched it to its end.
    std::function<bool(Define::Ad::UseType use)> CanPlayAdvert;
    std::function<void(Define::Ad::UseType use, const Callback<bool>& watched)> PlayAdvert;
    std::function<int32_t()> AdvertMedia; // for the analytics: the provider
    // The shop has this special offer on sale, and the groups of players by what they spend in all and on average.
    std::function<bool(int32_t shopId)> IsOfferOnSale;
    std::function<std::pair<int32_t, int32_t>()> SpendingSegments;
    std::function<bool()> IsJapaneseYenPayment; // the shop takes yen from this player
    // Show a companion or a creature on this object, playing an animation.
    std::function<void(const Ref<SceneObject>&view, int32_t id, const Text&animation)> ShowMewkin,
        ShowEnvironmentBiology;
    // The same for the cat that is the player. False while there is none.
    std::function<bool(const Ref<SceneObject>& view, const Text& animation)> ShowMyMewkin;
    // What adverts may know has changed.
    std::function<void()> UpdateAds;

    UiHooks();
};

UiHooks& GetUiHooks();
