#pragma once

#include "engine/async/Task.h"
#include "popups/player/FriendListUnitController.h"
#include "social/FriendLists.h"
#include "social/FriendRequests.h"
#include "ui/dialogs/PopupBase.h"

namespace engine {
class Label;
}
class FriendInvitePage;
class FriendPanel;
class FriendSearchPage;
class FriendsThanks;
class TavroButton;

// The player's friends, and everything that makes new ones: a page each for the friends, for those whom the server
// suggests, for requests of others and own ones, for the search by ID, and for invitations.
class OptionFriendPopup : public PopupBase {
public:
    ENUM(TAB_TYPE, int32_t, FrienList, RecommendationList, Reception, Search, Requesting, InviteFriends);

    using Source = FriendRequests::Source;

    // Gives the player whose island is to be visited, or an empty text. The analytics hear who has led to the
    // suggestions.
    static Task<Text> Show(TAB_TYPE firstTab = TAB_TYPE::FrienList, Source suggestedBy = Source::Suggestion);

    using PopupBase::Close;
    void Close() override;      // not while it is busy
    void ScaleFit() override {} // its frame does
    void OnUpdate() override;
    bool IsBusy() const { return m_IsBusy; }

private:
    using Row = FriendLists::Row;
    using Action = Task<> (OptionFriendPopup::*)(Row);

    void InitPopup(TAB_TYPE firstTab);
    void OnClickedTab(int32_t tab);
    void OnClick_SearchExecute();
    void OnClick_BatchSendPresent();
    void OnClick_VisitConfirm();
    void OnClick_CancelConfirm();

    // The buttons rest until it is done.
    void Do(std::function<Task<>()> job);
    void Do(Action action, const Row& row);
    Task<> Open(TAB_TYPE tab);
    Task<> Fill(); // the list of the page
    void ShowRows(const FriendLists::Rows& rows);
    void ShowMessage(const Text& message); // in place of them
    void OnTapped(const Row& row, FriendListUnitController::Tap tap);
    void Select(const Row& row);
    void UpdateNotices();
    void UpdateSendAll();

    Task<> Search();
    Task<> SendPresents();
    Task<> Accept(Row row);
    Task<> Refuse(Row row);
    Task<> Ask(Row row);
    Task<> Withdraw(Row row);
    Task<> EndFriendship(Row row);
    Task<> ShowProfile(Row row);
    Task<> AskToVisit(Row row);
    Task<> Visit(Row row);

    List<Ref<SceneObject>> Selected; // the marks of the pages, in their order
    Ref<Label> TextTitle, TextFriendNum, TextEmptyList, TextBottomMessage;
    Ref<SceneObject> BlockFriendList, TabInvite, ReceptionNotice, InviteTabNotice;
    Ref<FriendSearchPage> BlockSearch;
    Ref<FriendInvitePage> BlockInviteFriends;
    Ref<FriendPanel> Panel;
    Ref<FriendListVerticalViewController> Players;
    Ref<TavroButton> BatchSendPresentBtn;
    Ref<FriendsThanks> Thanks;

    TAB_TYPE CurrentTab{};
    Source m_SuggestedBy{};
    FriendLists::Rows friendListData; // of the server's last answer, or absent
    bool m_IsBusy = false, m_AwaitsSuggestions = false;
    Text m_Host;
    DESCRIBED(OptionFriendPopup);
};
