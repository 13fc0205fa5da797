/*
 * Runs a dialog of tabbed pages around one loading function. Open switches the visible blocks,
 * then Fill requests the rows for CurrentTab and passes them to ShowRows. Button clicks and most
 * taps on rows become jobs: Do starts them one at a time under m_IsBusy and drops what arrives
 * meanwhile. friendListData keeps the friends' rows between tab changes, and a job that may have
 * changed the friendships sets it to nullptr so that the next Fill asks the server again. The
 * result of the dialog is m_Host, which stays empty unless a visit has been arranged.
 */
#include "popups/player/OptionFriendPopup.h"

#include "assets/AddressableKeyEnum.h"
#include "assets/LocalizeManager.h"
#include "assets/SoundManager.h"
#include "core/DateTimeUtil.h"
#include "core/RaisedFlag.h"
#include "engine/text/Format.h"
#include "engine/ui/Label.h"
#include "popups/player/FriendInvitePage.h"
#include "popups/player/FriendListUnitController.h"
#include "popups/player/FriendPanel.h"
#include "popups/player/FriendSearchPage.h"
#include "popups/player/FriendsThanks.h"
#include "session/ServiceState.h"
#include "social/FriendManager.h"
#include "social/FriendPresents.h"
#include "social/TableFriendListViewData.h"
#include "ui/buttons/TavroButton.h"
#include "ui/dialogs/PopupManager.h"

COMPONENT(OptionFriendPopup, BASE(PopupBase), FIELD(Selected), FIELD(TextTitle), FIELD(TextFriendNum),
          FIELD(TextEmptyList), FIELD(TextBottomMessage), FIELD(BlockFriendList), FIELD(TabInvite),
          FIELD(ReceptionNotice), FIELD(InviteTabNotice), FIELD(BlockSearch), FIELD(BlockInviteFriends), FIELD(Panel),
          FIELD(Players), FIELD(BatchSendPresentBtn), FIELD(Thanks), OPERATION(OnClickedTab),
          OPERATION(OnClick_SearchExecute), OPERATION(OnClick_BatchSendPresent), OPERATION(OnClick_VisitConfirm),
          OPERATION(OnClick_CancelConfirm));

using Tab = OptionFriendPopup::TAB_TYPE;
using Type = TableFriendListViewData::TYPE;

// Open indexes this by the TAB_TYPE value, so the order must follow the enum: Reception is 2 and
// gets "COMMON_FRIEND_TAB_RECEPTION". A new tab needs its title at the same position, or Open
// reads past the end.
static constexpr const char* Titles[] = {"COMMON_FRIEND_TITLE_FRIEND_LIST", "OPTIONFRIEND_RECOMMEND_TITLE",
                                         "COMMON_FRIEND_TAB_RECEPTION",     "COMMON_FRIEND_TAB_SEARCH",
                                         "OPTIONFRIEND_APPLICATIONLIST",    "OPTIONFRIEND_INVITE_TITLE"};

Task<Text> OptionFriendPopup::Show(Tab firstTab, Source suggestedBy) {
    const auto fill = [=](const Ref<OptionFriendPopup>& popup) {
        popup->m_SuggestedBy = suggestedBy;
        popup->InitPopup(firstTab);
    };
    const Ref<OptionFriendPopup> closed =
        co_await PopupManager::Instance()->ShowAndWait<OptionFriendPopup>(PopupManager::CloseType::Back, fill);
    co_return closed ? closed->m_Host : Text("");
}

// Clears what an earlier showing may have left. m_IsBusy must be false before the call of Do,
// which would otherwise drop the job that opens the first page.
void OptionFriendPopup::InitPopup(Tab firstTab) {
    m_IsBusy = false;
    m_Host = "";
    friendListData = nullptr;
    Players->OnTapped = {this, &OptionFriendPopup::OnTapped};
    TabInvite->SetActive(FriendInvitePage::IsOffered());
    Do([this, firstTab] { return Open(firstTab); });
}

// Visit has to go round this check: it runs as a job itself, so it calls PopupBase::Close
// directly.
void OptionFriendPopup::Close() {
    if (!m_IsBusy) PopupBase::Close();
}

// Loads new suggestions every two hours, even while the player is looking at the page. Without any suggestions, no time
// is shown.
void OptionFriendPopup::OnUpdate() {
    const bool isSuggesting = CurrentTab == Tab::RecommendationList && !GetService().OfflineMode;
    const int64_t left = isSuggesting ? FriendLists::SecondsUntilSuggestions() : 0;
    const bool isPromised = left > 0 && !Players->GetItemListData().IsEmpty();
    TextBottomMessage->SetText(
        isPromised ? Format(LocalizeManager::GetWording("OPTIONFRIEND_NEXT"), DateTimeUtil::RemainTimeMsg(left).Message)
                   : Text(""));
    // Acts only when the countdown starts or ends. When "left" goes from 1 to 0, the stored true
    // meets a new false and Fill runs; from 0 to 7200 the values differ too, but "left > 0"
    // returns. Leaving the page also makes "left" 0, which isSuggesting sorts out. m_IsBusy is
    // tested first so that the exchange is skipped during a job, and the change is still noticed
    // afterwards.
    if (m_IsBusy || std::exchange(m_AwaitsSuggestions, left > 0) == (left > 0) || !isSuggesting || left > 0) return;
    Do([this] { return Fill(); });
}

// The inner coroutine gets the dialog and the job as parameters, not as captures: parameters live
// in the coroutine's frame, while captures would vanish with the lambda when this function
// returns. The frame also keeps the job's own captures alive until it has ended.
void OptionFriendPopup::Do(std::function<Task<>()> job) {
    const auto run = [](OptionFriendPopup& popup, std::function<Task<>()> todo) -> Task<> {
        const RaisedFlag busy(popup.m_IsBusy);
        co_await todo();
    };
    if (!m_IsBusy) StartTask(this, run(*this, std::move(job)));
}

// A null row is ignored, which covers the confirm buttons when the panel shows nobody. The job
// holds its own copy of the row, because Fill may replace the list while the action is still
// running.
void OptionFriendPopup::Do(Action action, const Row& row) {
    if (row) Do([this, action, row] { return (this->*action)(row); });
}

void OptionFriendPopup::OnClickedTab(int32_t tab) {
    // Do would drop the job anyway, but the test is needed here as well, or a tap without effect
    // would still play the sound.
    if (m_IsBusy || Tab(tab) == CurrentTab) return;
    SoundManager::Instance()->Play(AddressableKeyEnum::RC_SE_192);
    Do([this, tab] { return Open(Tab(tab)); });
}

// --- The pages

Task<> OptionFriendPopup::Open(Tab tab) {
    CurrentTab = tab;
    for (int32_t i = 0; i < Selected.Count(); ++i) Selected[i]->SetActive(Tab(i) == tab);
    TextTitle->SetText(LocalizeManager::GetWording(Titles[static_cast<int32_t>(tab)]));
    const bool isSearch = tab == Tab::Search, isInvitation = tab == Tab::InviteFriends;
    BlockFriendList->SetActive(!isSearch && !isInvitation);
    BlockSearch->GetSceneObject()->SetActive(isSearch);
    BlockInviteFriends->GetSceneObject()->SetActive(isInvitation);
    // Clears the friend chosen on the previous page, because the visit and removal buttons act on
    // whomever the panel shows.
    Panel->Show(nullptr);
    if (isSearch) BlockSearch->Open();
    if (isInvitation) BlockInviteFriends->Open();
    UpdateNotices();
    co_await Fill();
}

Task<> OptionFriendPopup::Fill() {
    // Removes the old rows before the request, so that nobody can tap a row of the previous page
    // while the answer is awaited.
    ShowRows(FriendLists::Rows::Empty());
    if (GetService().OfflineMode) co_return;
    FriendLists::Rows rows;
    switch (CurrentTab) {
        // Kept rows are used again as long as there is at least one. With 3 friends, returning to
        // this tab loads nothing until a job resets friendListData; with none, it asks each time.
        case Tab::FrienList:
            // Somebody may have accepted a request.
            if (friendListData.IsEmpty()) friendListData = co_await FriendLists::Friends();
            rows = friendListData;
            break;
        case Tab::RecommendationList:
            ShowMessage(LocalizeManager::GetWording("OPTIONFRIEND_LOOKING")); // this request shows no loading icon
            rows = co_await FriendLists::Suggested();
            break;
        case Tab::Reception: rows = co_await FriendLists::Received(); break;
        case Tab::Requesting: rows = co_await FriendLists::Sent(); break;
        // The search and the invitations have no list here, so they leave before a message about
        // missing rows can appear.
        default: co_return;
    }
    // Absent rows mean that the request failed; empty rows are a valid answer with nobody in it,
    // and get a message below.
    if (rows.IsAbsent()) co_return; // the player has been told
    ShowRows(rows);
    if (!rows.IsEmpty()) co_return;
    ShowMessage(CurrentTab == Tab::FrienList ? Format(LocalizeManager::GetWording("OPTIONFRIEND_NO_FRIENDS"),
                                                      LocalizeManager::GetWording("OPTIONFRIEND_RECOMMEND_TITLE"))
                                             : LocalizeManager::GetWording("OPTIONFRIEND_NOBODY"));
}

void OptionFriendPopup::ShowMessage(const Text& message) {
    TextEmptyList->GetSceneObject()->SetActive(true);
    TextEmptyList->SetText(message);
}

// Hides the message, so ShowMessage must come after this, as it does in Fill. Since Fill calls
// this with empty rows first, the notices and the present button are refreshed even if the request
// then fails.
void OptionFriendPopup::ShowRows(const FriendLists::Rows& rows) {
    TextEmptyList->GetSceneObject()->SetActive(false);
    Players->ClearData();
    Players->AddDataList(rows);
    Players->SetSelect([](const TableFriendListViewData&) { return false; });
    Players->UpdateView();
    Players->ResetScrollPosition(1);
    UpdateNotices();
    UpdateSendAll();
}

// Also receives the taps on a search result. Green accepts a received request, but sends a new one
// for other rows. Selecting needs no server and bypasses Do, so it works during a job too.
void OptionFriendPopup::OnTapped(const Row& row, FriendListUnitController::Tap tap) {
    using enum FriendListUnitController::Tap;
    switch (tap) {
        case Green: return Do(row->Type == Type::Reception ? &OptionFriendPopup::Accept : &OptionFriendPopup::Ask, row);
        case Red: return Do(&OptionFriendPopup::Refuse, row);
        case Cancel: return Do(&OptionFriendPopup::Withdraw, row);
        case Portrait: return Do(&OptionFriendPopup::ShowProfile, row);
        case Select: return this->Select(row);
    }
}

void OptionFriendPopup::Select(const Row& row) {
    Panel->Show(row);
    // Compares addresses, not ids: only the very row object that was tapped is marked.
    Players->SetSelect([&](const TableFriendListViewData& each) { return &each == row.Get(); });
}

void OptionFriendPopup::UpdateNotices() {
    const Ref<FriendManager> friends = FriendManager::Instance();
    ReceptionNotice->SetActive(friends->IsNoticeFriendReception);
    InviteTabNotice->SetActive(FriendInvitePage::IsNew());
    const int32_t count = friends->GetFriendInfoDataDic_FriendCount();
    TextFriendNum->SetText(Format("{0}/{1}", count, FriendManager::FRIEND_MAX));
    Panel->WindWool(count);
}

void OptionFriendPopup::UpdateSendAll() {
    const bool isThere = CurrentTab == Tab::FrienList;
    BatchSendPresentBtn->GetSceneObject()->SetActive(isThere);
    if (isThere) BatchSendPresentBtn->SetInteractable(!FriendPresents::WhoWaits().IsEmpty(), true);
}

void OptionFriendPopup::OnClick_SearchExecute() {
    Do([this] { return Search(); });
}
void OptionFriendPopup::OnClick_BatchSendPresent() {
    Do([this] { return SendPresents(); });
}
void OptionFriendPopup::OnClick_VisitConfirm() { Do(&OptionFriendPopup::AskToVisit, Panel->Shown()); }
void OptionFriendPopup::OnClick_CancelConfirm() { Do(&OptionFriendPopup::EndFriendship, Panel->Shown()); }
