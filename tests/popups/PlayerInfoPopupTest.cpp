/*
 * Shows another player's details and checks which buttons suit the relation between the two. The
 * fixture's shared record describes that player and goes into the dialog, which also writes to it
 * when a friend request succeeds. Web answers are scripted for each step, and a test closes the
 * dialog before it opens the next one.
 */
#include "engine/platform/Device.h"
#include "engine/ui/Label.h"
#include "popups/player/PlayerInfoPopup.h"
#include "popups/player/UnitMedalHorizontalViewController.h"
#include "save/player/Player.h"
#include "ui/PopupTest.h"

namespace {

using State = PlayerInfoData::PlayerState;

struct PlayerInfoPopupTest : PopupTest {
    const Shared<PlayerInfoData> Ann = New<PlayerInfoData>();

    PlayerInfoPopupTest() { Device::Get().FixedReachability = Network::Local; }
    void OpenAs(State state) {
        Ann->m_FriendId = "ann";
        Ann->m_Name = "Ann";
        Ann->m_PlayerState = state;
        StartProcessTask(PlayerInfoPopup::Show(Ann));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    }
    // Buttons that aren't offered still exist but are inactive, so this asks for their state and
    // not for their presence.
    bool Has(const char* button) {
        return Manager->CurrentPopup()
            ->GetTransform()
            ->Find(Text("Frame/Panel/Buttons/") + button)
            ->GetSceneObject()
            ->IsActive();
    }
    // Waits for the message on top of the details, then for the details to be alone and playable
    // again, so that the next press reaches them.
    void CloseMessage() {
        RunUntil([&] { return Manager->GetActivePopupCount() == 2 && Manager->CurrentPopup()->IsPlayable(); });
        Press("CommonPopupMini/Panel/Buttons/OK");
        RunUntil([&] { return Manager->GetActivePopupCount() == 1 && Manager->CurrentPopup()->IsPlayable(); });
    }
};

// If the server refuses the request, the player is told and can try again.
TEST_F(PlayerInfoPopupTest, AsksToBecomeFriends) {
    OpenAs(State::NotFriend);
    Web.On("from-me/ann/send", {.Status = 400, .Body = R"({"Code":35})"});
    Press("Frame/Panel/Buttons/FriendRequest");
    CloseMessage();
    EXPECT_TRUE(Has("FriendRequest"));
    // Replaces the refusal for the same address, so the second press differs from the first in the
    // server's answer alone.
    Web.On("from-me/ann/send", {.Status = 201, .Body = "{}"});
    Press("Frame/Panel/Buttons/FriendRequest");
    CloseMessage();
    EXPECT_FALSE(Has("FriendRequest"));
    // The caller's own record has changed, not just the button.
    EXPECT_EQ(Ann->m_PlayerState, State::FriendRequest);
}

TEST_F(PlayerInfoPopupTest, OffersWhatSuitsTheOther) {
    // A request that was received still shows the friend button, while one that was sent hides it.
    // Presents are for friends only, and players can't visit themselves.
    const struct {
        State Of;
        bool Visit, Friend, Present;
    } rows[] = {{State::Mine, false, false, false},
                {State::NotFriend, true, true, false},
                {State::FriendRequest, true, false, false},
                {State::FriendRequestReceive, true, true, false},
                {State::Friend, true, false, true}};
    for (const auto& row : rows) {
        SCOPED_TRACE(EnumName(row.Of).Str());
        OpenAs(row.Of);
        EXPECT_EQ(Has("VisitButton"), row.Visit);
        EXPECT_EQ(Has("FriendRequest"), row.Friend);
        EXPECT_EQ(Has("SendPresentButton"), row.Present);
        Press("Frame/Panel/Close");
        // OpenAs() is content with any playable popup, so the old dialog must be gone before the
        // next round, or its buttons would be checked again.
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
}

// Players can find themselves, for example when they search for their own ID.
TEST_F(PlayerInfoPopupTest, OffersThePlayerNoFriendshipWithHimself) {
    // The looked-up ID equals the player's own code, which is how the dialog knows whom it shows.
    Data::UserData::Instance()->mPlayer->FriendCode = "ann";
    StartProcessTask(PlayerInfoPopup::ShowFriend("ann"));
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_FALSE(Has("FriendRequest"));
    EXPECT_FALSE(Has("VisitButton"));
}

// Another player's game may send medals in any order, including unknown ones.
TEST_F(PlayerInfoPopupTest, ShowsMedalsInTheirOrder) {
    // Of the three, 10003 is unknown and dropped. The other two are sorted by their ID, so 200
    // with its amount of 4 comes before 208, although it was sent last.
    Ann->m_HonerRewardList = {
        {.Amount = 2, .HonorID = 208}, {.Amount = 9, .HonorID = 10003}, {.Amount = 4, .HonorID = 200}};
    OpenAs(State::NotFriend);
    const auto list = FindObject<UnitMedalHorizontalViewController>("MedalBlock/Medals");
    // The next line reads the first cell, so the test stops if the count is wrong.
    ASSERT_EQ(list->Cells().Count(), 2);
    EXPECT_EQ(list->Cells()[0]->GetComponent<Label>(Search::Below)->GetText(), "4");
    Press("Panel/Close");
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    // Without medals, the list must not be visible in the second dialog.
    Ann->m_HonerRewardList = {};
    OpenAs(State::NotFriend);
    EXPECT_FALSE(list && list->GetSceneObject()->IsActiveInHierarchy());
}

} // namespace
