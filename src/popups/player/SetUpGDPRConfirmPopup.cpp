/*
 * Shows a box for each category of personal data in the list, worded by the player's choice, with
 * a warning if they refused.
 */
#include "popups/player/SetUpGDPRConfirmPopup.h"

#include "assets/LocalizeManager.h"
#include "core/define/Common.h"
#include "design/player/GDPRSetting.h"
#include "engine/ui/Label.h"

DESCRIBE(SetUpGDPRConfirmPopup::Summary, FIELD(Box), FIELD(Warning), FIELD(AgreeText));
COMPONENT(SetUpGDPRConfirmPopup, BASE(PopupBase), FIELD(Ad), FIELD(Save), FIELD(AgreeWording), FIELD(DisagreeWording));

void SetUpGDPRConfirmPopup::InitPopup(const List<bool>& checks, const List<Shared<GDPRInfo>>& infos) {
    // A category that isn't in the list stays hidden.
    Ad.Box->SetActive(false);
    Save.Box->SetActive(false);
    for (int i = 0; i < std::min(checks.Count(), infos.Count()); ++i) {
        // Any category other than ads goes to the Save box.
        const Summary& summary = infos[i]->mCategory == Define::Common::GDPR_CATEGORY_AD ? Ad : Save;
        summary.Box->SetActive(true);
        summary.Warning->SetActive(!checks[i]);
        summary.AgreeText->SetText(LocalizeManager::GetWording(checks[i] ? AgreeWording : DisagreeWording));
    }
}
