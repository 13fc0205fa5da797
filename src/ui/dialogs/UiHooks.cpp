/*
 * Gives hooks an answer for the time before a feature connects its own. Questions are answered
 * with no or zero, and requests do nothing.
 */
#include "ui/dialogs/UiHooks.h"

#include "engine/values/Static.h"
#include "ui/buttons/TavroButton.h"

// Defaults that receive a callback must still call it, or the caller would wait forever:
// PreviewDress reports at once that it has closed, and PlayAdvert that the advert was not watched.
UiHooks::UiHooks()
    : IsHomeIdle([] { return false; }),
      CloseNextProgressUI3D([] {}),
      SetObjectToDictionary([](int32_t, const Ref<TavroButton>&) {}),
      IsTutorialProcessing([] { return false; }),
      AllowCancelDressupTutorial([] {}),
      IsTutorialUseBeforeBooster([] { return false; }),
      PreviewDress([](const List<int32_t>&, const Callback<>& closed) { closed(); }),
      IsReleased([](int32_t) { return false; }),
      StartAdverts([] {}),
      CanPlayAdvert([](Define::Ad::UseType) { return false; }),
      PlayAdvert([](Define::Ad::UseType, const Callback<bool>& watched) { watched(false); }),
      AdvertMedia([] { return 0; }),
      IsOfferOnSale([](int32_t) { return false; }),
      SpendingSegments([] { return std::pair(0, 0); }),
      IsJapaneseYenPayment([] { return false; }),
      ShowMewkin([](const Ref<SceneObject>&, int32_t, const Text&) {}),
      ShowEnvironmentBiology([](const Ref<SceneObject>&, int32_t, const Text&) {}),
      ShowMyMewkin([](const Ref<SceneObject>&, const Text&) { return false; }),
      UpdateAds([] {}) {}

// The hooks are created on the first call, and each caller gets the same object.
UiHooks& GetUiHooks() {
    static Static<UiHooks> s_Hooks;
    return s_Hooks;
}
