/*
 * Sends friend requests to a list of players once the player agrees, and tells the caller whether
 * that happened. While Ask runs, m_IsBusy blocks both a second press and Close. Show reads
 * m_HasAsked from the closed popup.
 */
#include "popups/player/FriendAddMorePopup.h"

#include "core/RaisedFlag.h"
#include "social/FriendRequests.h"
#include "ui/dialogs/CommonPopup.h"

COMPONENT(FriendAddMorePopup, BASE(PopupBase), OPERATION(OnClick_Ok));

Task<bool> FriendAddMorePopup::Show(List<Text> friendIds) {
    const auto fill = [friendIds](const Ref<FriendAddMorePopup>& popup) {
        popup->m_FriendIds = friendIds;
        popup->m_IsBusy = popup->m_HasAsked = false;
    };
    const auto closed =
        co_await PopupManager::Instance()->ShowAndWait<FriendAddMorePopup>(PopupManager::CloseType::Close, fill);
    co_return closed && closed->m_HasAsked;
}

void FriendAddMorePopup::Close() {
    if (!m_IsBusy) PopupBase::Close();
}

void FriendAddMorePopup::OnClick_Ok() {
    if (!m_IsBusy) StartTask(this, Ask());
}

Task<> FriendAddMorePopup::Ask() {
    // Lowers the flag when Ask ends, even through an exception, so that the popup can be closed
    // again.
    const RaisedFlag busy(m_IsBusy);
    m_HasAsked = true;
    const FriendRequests::Answer answer = co_await FriendRequests::SendToAll(m_FriendIds);
    co_await CommonPopup::Ask("CommonPopupMini", CommonPopup::ButtonType::Ok, {}, answer.Message);
    // Calls the base class directly, because the flag is still raised and the override would do
    // nothing.
    PopupBase::Close();
}
