/*
 * Shows the player's own profile and lets them change the parts of it. The click handlers for
 * name, icon and country start a coroutine unless m_IsBusy is set; it opens another dialog, waits
 * for it and calls Refresh, which reads the labels and the picture anew from the save data. Show
 * returns IsEnterMaterialTour, which ChangeIcon sets when the wardrobe was left to play.
 */
#include "popups/player/OptionProfilePopup.h"

#include "assets/LocalizeManager.h"
#include "characters/AvatarIcon.h"
#include "characters/AvatarPicture.h"
#include "core/RaisedFlag.h"
#include "core/StringUtils.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "popups/companions/DressUpPopupController.h"
#include "popups/player/NickNamePopup.h"
#include "popups/player/PlayerCountryPopup.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"
#include "save/player/Player.h"
#include "server/ApiRequest.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(OptionProfilePopup, BASE(PopupBase), FIELD(mName), FIELD(mFriendId), FIELD(AvatarIconController),
          FIELD(Country), FIELD(CopyFriendId), FIELD(MastersRanks), OPERATION(OnClick_ChangeName),
          OPERATION(OnClick_ChangeIcon), OPERATION(OnClick_ChangeCountry), OPERATION(OnClick_CopyFriendId));

Task<bool> OptionProfilePopup::Show() {
    const Ref<OptionProfilePopup> closed = co_await PopupManager::Instance()->ShowAndWait<OptionProfilePopup>(
        PopupManager::CloseType::Back, [](const Ref<OptionProfilePopup>&) {});
    co_return closed && closed->IsEnterMaterialTour;
}

void OptionProfilePopup::OnEnable() {
    PopupBase::OnEnable();
    // Both flags are reset at each enabling, or an old true in IsEnterMaterialTour would be
    // returned by Show after an ordinary closing.
    m_IsBusy = IsEnterMaterialTour = false;
    Refresh();
}

void OptionProfilePopup::Refresh() {
    const Data::UserData& save = *Data::UserData::Instance();
    const Text id = StringUtils::NullTest(save.mPlayer->FriendCode);
    mName->SetText(save.mPlayer->UserName);
    mFriendId->SetText(id.IsEmpty() ? Text("–") : id); // the server assigns it at the first login
    Country->SetText(PlayerCountryPopup::Present());
    // Without an ID the label holds only a dash, and OnClick_CopyFriendId copies the label's text,
    // so the button must be disabled then.
    CopyFriendId->SetInteractable(!id.IsEmpty());
    AvatarIconController->Show(*save.mDressUp);
    AvatarIcon::ShowRibbon(MastersRanks, AvatarIcon::OwnRibbon());
}

void OptionProfilePopup::OnClick_ChangeName() {
    if (!m_IsBusy) StartTask(this, ChangeName());
}
Task<> OptionProfilePopup::ChangeName() {
    const RaisedFlag busy(m_IsBusy);
    co_await NickNamePopup::Show(true);
    // Runs whatever the name dialog returns; after a cancelled change it just shows the same name
    // again.
    Refresh();
}

void OptionProfilePopup::OnClick_ChangeIcon() {
    if (!m_IsBusy) StartTask(this, ChangeIcon());
}
Task<> OptionProfilePopup::ChangeIcon() {
    const RaisedFlag busy(m_IsBusy);
    const bool wantsToPlay = co_await DressUpPopupController::Show(PopupManager::CloseType::Hide);
    Refresh();
    // Stored before closing, because Show reads it afterwards. Close works here although m_IsBusy
    // is still set, since this class doesn't override it.
    IsEnterMaterialTour = wantsToPlay;
    if (IsEnterMaterialTour) Close();
}

void OptionProfilePopup::OnClick_ChangeCountry() {
    if (!m_IsBusy) StartTask(this, ChangeCountry());
}
Task<> OptionProfilePopup::ChangeCountry() {
    const RaisedFlag busy(m_IsBusy);
    const auto chosen = co_await PlayerCountryPopup::Show();
    Data::UserData& save = *Data::UserData::Instance();
    // Without a choice, or with the present country, nothing is saved or sent.
    if (!chosen || chosen->id == save.mPlayer->Country) co_return;
    // The request is given no country, so the new one is stored and saved first.
    save.mPlayer->Country = chosen->id;
    save.SavePlayerData();
    tavro_App_API::ApiRequest::PutMeCountry(); // if this request fails, the next login sends the country
    Refresh();
}

void OptionProfilePopup::OnClick_CopyFriendId() {
    Desktop::Get().SetClipboard(mFriendId->GetText().View());
    StartTask(this, CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {},
                                     LocalizeManager::GetWording("COMMON_ID_COPIED2"), PopupManager::CloseType::Hide));
}
