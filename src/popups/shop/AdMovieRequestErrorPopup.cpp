/*
 * Asks the player what to do after a failed advert request and returns the choice, which Show
 * reads from the popup once it has closed.
 */
#include "popups/shop/AdMovieRequestErrorPopup.h"

#include "assets/LocalizeManager.h"
#include "engine/platform/Consent.h"
#include "engine/ui/Label.h"
#include "save/UserData.h"
#include "save/shop/Ad.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(AdMovieRequestErrorPopup, BASE(PopupBase), FIELD(Message), FIELD(ShowAgreement), OPERATION(OnClick_Retry),
          OPERATION(OnClick_ShowAgreement));

Task<AdMovieRequestErrorPopup::SelectItem> AdMovieRequestErrorPopup::Show() {
    const auto fill = [](const Ref<AdMovieRequestErrorPopup>& popup) {
        // The consent button appears only if agreement is needed and there is a form to show.
        const bool hasForm = Data::UserData::Instance()->mAd->IsNeedAgreementGDPR() && Consent::Get().HasForm;
        // Remains if the popup is closed without a choice, which makes AdMovieChancePopup give up.
        popup->m_Choice = SelectItem::None;
        popup->ShowAgreement->SetActive(hasForm);
        popup->Message->SetText(
            LocalizeManager::GetWording(hasForm ? "AD_REQUEST_ERROR_BODY" : "AD_REQUEST_ERROR_BODY2"));
    };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<AdMovieRequestErrorPopup>(PopupManager::CloseType::Back, fill);
    co_return closed ? closed->m_Choice : SelectItem::None;
}

void AdMovieRequestErrorPopup::Choose(SelectItem choice) {
    // Must be set before closing, because Show reads it afterwards.
    m_Choice = choice;
    Close();
}
