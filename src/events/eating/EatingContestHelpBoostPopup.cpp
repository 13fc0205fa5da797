/*
 * Starts the automatic boost and then announces it, so the boost is already running while the
 * dialog is open. EatingBoost decides whether it may start, and if it refuses, no dialog appears.
 */
#include "events/eating/EatingContestHelpBoostPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "engine/text/Format.h"
#include "engine/tween/Sequence.h"
#include "engine/ui/Label.h"
#include "events/eating/EatingBoost.h"
#include "save/events/EventEatingContestSave.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EatingContestHelpBoostPopup, BASE(PopupBase), FIELD(multiplText), FIELD(descriptionText));

Task<> EatingContestHelpBoostPopup::Offer(Shared<Data::User::EventEatingContestSave> save) {
    if (!EatingBoost(save).SetAutoBoost()) co_return;
    // The rate is read only now, because SetAutoBoost has just written it; before, it would be the
    // factor of an earlier boost. The save isn't null here, since SetAutoBoost fails without one.
    const auto fill = [rate = save->boostRate](const Ref<EatingContestHelpBoostPopup>& popup) {
        constexpr float Burns = 0.6f;
        popup->multiplText->SetText(Format(LocalizeManager::GetWording("EATINGCONTEST_DOUBLE_POINTS"), rate));
        popup->descriptionText->SetText(Format(LocalizeManager::GetWording("EATINGCONTEST_BOOSTRULE"), rate));
        CallAfter(popup, Burns,
                  [] { SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_050, {.Priority = 127}); });
    };
    co_await PopupManager::Instance()->ShowAndWait<EatingContestHelpBoostPopup>(PopupManager::CloseType::Back, fill);
}
