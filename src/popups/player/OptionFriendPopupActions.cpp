// The player's actions in the friends' dialog.
#include "assets/LocalizeManager.h"
#include "core/StringUtils.h"
#include "popups/player/FriendPanel.h"
#include "popups/player/FriendSearchPage.h"
#include "popups/player/FriendsThanks.h"
#include "popups/player/OptionFriendPopup.h"
#include "popups/player/PlayerInfoPopup.h"
#include "social/FriendManager.h"
#include "social/FriendPresents.h"
#include "social/FriendRequests.h"
#include "social/PlayerProfiles.h"
#include "social/TableFriendListViewData.h"
#include "ui/dialogs/CommonPopup.h"

using Type = TableFriendListViewData::TYPE;
using Buttons = CommonPopup::ButtonType;

namespace {

Task<> Tell(Text message) { co_await CommonPopup::Ask("CommonPopupMini", Buttons::Ok, {}, message); }

// Not a coroutine: it builds the question at once and hands on the task of CommonPopup::Ask, so
// the pointer isn't needed after the return.
Task<bool> IsSure(const char* question, Text name, Buttons buttons = Buttons::OkAndCancel) {
    return CommonPopup::Ask("CommonPopupMini", buttons, {},
                            StringUtils::SafeFormat(LocalizeManager::GetWording(question), name));
}

} // namespace

Task<> OptionFriendPopup::Search() {
    const Text id = BlockSearch->Wanted();
    if (id.IsEmpty()) co_return;
    const Row found = co_await FriendLists::Search(id);
    BlockSearch->ShowResult(found, {this, &OptionFriendPopup::OnTapped});
    // A null result is passed on as well, and then empties the panel as in Open.
    Panel->Show(found);
}

Task<> OptionFriendPopup::SendPresents() {
    // Counted before sending, since those who get a present should no longer be waiting
    // afterwards.
    const int32_t friends = FriendPresents::WhoWaits().Count();
    const FriendPresents::Sent sent = co_await FriendPresents::SendToAll();
    // Comes before the test of IsSent, so that the button is right after a failure too.
    UpdateSendAll();
    if (!sent.IsSent) co_return;
    List<Ref<Transform>> faces;
    // The faces come from the list's cells, but the number from the count above, so the two
    // needn't match.
    for (const Ref<SceneObject>& cell : Players->Cells())
        faces.Add(cell->GetComponent<FriendListUnitController>()->Portrait());
    co_await Thanks->Play(friends, sent.Reward ? sent.Reward->num : 0, faces);
}

Task<> OptionFriendPopup::Accept(Row row) {
    const FriendRequests::Answer answer = co_await FriendRequests::Accept(row->FriendId);
    co_await Tell(answer.Message);
    if (!answer.IsDone) co_return co_await Fill(); // the other player may have withdrawn the request
    // Must precede Open, whose Fill would otherwise show the kept rows without the new friend.
    friendListData = nullptr;
    co_await Open(TAB_TYPE::FrienList); // shows the new friend
}

Task<> OptionFriendPopup::Refuse(Row row) {
    if (!co_await IsSure("OPTIONFRIEND_REQUEST_DENY", row->Name)) co_return;
    const FriendRequests::Answer answer = co_await FriendRequests::Refuse(row->FriendId);
    if (!answer.IsDone) co_return; // the player has been told
    // Reloads before the message, so that the refused request has already gone from the list
    // behind it.
    co_await Fill();
    co_await Tell(answer.Message);
}

Task<> OptionFriendPopup::Withdraw(Row row) {
    if (!co_await IsSure("OPTIONFRIEND_APPLICATIONCANCEL_BODY", row->Name, Buttons::YesAndNo)) co_return;
    const FriendRequests::Answer answer = co_await FriendRequests::Withdraw(row->FriendId);
    if (!answer.IsDone) co_return;
    friendListData = nullptr; // the other player may have accepted just before
    co_await Fill();
    co_await Tell(answer.Message);
}

Task<> OptionFriendPopup::EndFriendship(Row row) {
    if (!co_await IsSure("OPTIONFRIEND_REMOVE", row->Name)) co_return;
    const FriendRequests::Answer answer = co_await FriendRequests::EndFriendship(row->FriendId);
    if (!answer.IsDone) co_return;
    friendListData = nullptr;
    // The panel still shows the former friend, and its buttons would act on that row.
    Panel->Show(nullptr);
    co_await Fill();
    co_await Tell(answer.Message);
}

// Has three outcomes. A request that was sent marks the row; a suggestion then ends silently,
// while a search result is drawn again and followed by the message. A pointless one drops the
// player from the suggestions, reloads them if the row came from there, and tells why. After
// another failure only the message appears.
Task<> OptionFriendPopup::Ask(Row row) {
    const bool isSuggested = row->Type == Type::Request;
    const FriendRequests::Answer answer =
        co_await FriendRequests::Send(row->FriendId, isSuggested ? m_SuggestedBy : Source::Search);
    if (answer.IsDone) {
        row->ApplyStatus = 1;
        FriendLists::NoteRequest(row->FriendId);
    } else if (answer.IsPointless) {
        FriendLists::Drop(row->FriendId);
        friendListData = nullptr; // the two may be friends already
    }
    if (isSuggested && answer.IsPointless) co_await Fill();
    row->IsUpdate = true;
    if (answer.IsDone && isSuggested) co_return; // the button shows it already
    if (answer.IsDone) BlockSearch->ShowResult(row, {this, &OptionFriendPopup::OnTapped});
    co_await Tell(answer.Message);
}

Task<> OptionFriendPopup::ShowProfile(Row row) {
    const bool goes = co_await PlayerInfoPopup::ShowFriend(row->FriendId);
    // The friendship may have changed while the profile was open. The row still has its old type,
    // so the known profile is compared with it: a row of type Request whose profile now says
    // Friend makes the kept friends outdated.
    const Shared<PlayerInfoData> known = PlayerProfiles::FindKnown(row->FriendId);
    const bool areNewFriends =
        row->Type != Type::FrienList && known && known->m_PlayerState == PlayerInfoData::PlayerState::Friend;
    if (areNewFriends) friendListData = nullptr;
    row->IsUpdate = true;
    UpdateSendAll();
    if (goes) co_await Visit(row);
    // A filled m_Host means that Visit is closing the dialog, so reloading would be useless. If
    // the visit failed, m_Host is still empty and the list is loaded.
    if (areNewFriends && m_Host.IsEmpty()) co_await Fill();
}

Task<> OptionFriendPopup::AskToVisit(Row row) {
    if (co_await PlayerInfoPopup::AskToVisit(row->AppVersion, row->Name)) co_await Visit(row);
}

// Closes the dialog to visit the player's island. If the island can't be loaded, the dialog stays open.
Task<> OptionFriendPopup::Visit(Row row) {
    const Ref<FriendManager> friends = FriendManager::Instance();
    co_await friends->SendGetUserIsland(row->FriendId);
    // The request returns no result here; missing island data is the sign of failure. m_Host is
    // set before closing because Show reads it once the dialog has closed.
    if (!friends->GetFriendVisitIslandData(row->FriendId)) co_return;
    m_Host = row->FriendId;
    PopupBase::Close();
}
