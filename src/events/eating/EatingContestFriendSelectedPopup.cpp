/*
 * Introduces the partner in a dialog, with their cat waving in its own outfit. The wording depends
 * on whether the partner is another player or not, as Rivals judges by the FriendID. Show ends
 * when the dialog has closed.
 */
#include "events/eating/EatingContestFriendSelectedPopup.h"

#include "assets/LocalizeManager.h"
#include "characters/AvatarPicture.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "events/frame/Rivals.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(EatingContestFriendSelectedPopup, BASE(PopupBase), FIELD(Cat), FIELD(description));

Task<> EatingContestFriendSelectedPopup::Show(Partner partner) {
    // Holds the partner by shared pointer, so the record stays alive until the dialog is filled.
    const auto fill = [partner](const Ref<EatingContestFriendSelectedPopup>& popup) {
        const bool isFriend = Rivals::KindOf(partner->FriendID) == Rivals::Player;
        const char* key = isFriend ? "EATINGCONTEST_PARTNERASSIGNMENT2" : "EATINGCONTEST_PARTNERASSIGNMENT";
        popup->description->SetText(Format(LocalizeManager::GetWording(key), partner->Name));
        // A copy, so that leaving out the effect doesn't change the partner's record.
        Data::User::DressUpItems outfit = *partner->UserMewkinData->GetDressUpSaveData();
        outfit.EffectItemId = -1;
        AvatarPicture::ShowOutfit(popup->Cat, outfit, "island_normal_wavehand");
    };
    co_await PopupManager::Instance()->ShowAndWait<EatingContestFriendSelectedPopup>(PopupManager::CloseType::Close,
                                                                                     fill);
}
