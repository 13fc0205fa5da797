/*
 * Shows the rules in a dialog, with the given limit put into the localized text; the limit is
 * captured by value, so filling the dialog doesn't depend on the caller's variable.
 */
#include "events/eating/EatingContestHelpPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EatingContestHelpPopup, BASE(PopupBase), FIELD(description));

Task<> EatingContestHelpPopup::Show(int32_t mostInStage) {
    const auto fill = [mostInStage](const Ref<EatingContestHelpPopup>& popup) {
        popup->description->SetText(Format(LocalizeManager::GetWording("EATINGCONTEST_RULE"), mostInStage));
    };
    co_await PopupManager::Instance()->ShowAndWait<EatingContestHelpPopup>(PopupManager::CloseType::Back, fill);
}
