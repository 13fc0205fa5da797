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

// The friends' dialog. It has a page each for friends, suggested players, received requests, the search by ID, sent
// requests and invitations.
class OptionFriendPopup : public PopupBase {
public:
    ENUM(TAB_TYPE, int32_t, FrienList, RecommendationList, Reception, Search, Requesting, InviteFriends);

    using Source = FriendRequests::Source;

    // Returns the id of the friend whose island the player wants to visit, or an empty text. "suggestedBy" tells the
    // analytics what has led to the suggestions.
    static Task<Text> Show(TAB_TYPE firstTab = TAB_TYPE::FrienList, Source suggestedBy = Source::Suggestion);

    using PopupBase::Close;
    void Close() override;      // does nothing while a job is running
    void ScaleFit() override {} // its StageFrame scales it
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

    // Runs a job. The buttons are disabled until it has ended.
    void Do(std::function<Task<>()> job);
    void Do(Action action, const Row& row);
    Task<> Open(TAB_TYPE tab);
    Task<> Fill(); // loads the current page's list
    void ShowRows(const FriendLists::Rows& rows);
    void ShowMessage(const Text& message); // in place of the list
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

    List<Ref<SceneObject>> Selected; // the marks of the selected page, by TAB_TYPE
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
    FriendLists::Rows friendListData; // from the last response of the server; absent before it
    bool m_IsBusy = false, m_AwaitsSuggestions = false;
    Text m_Host;
    DESCRIBED(OptionFriendPopup);
};
