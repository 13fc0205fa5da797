#include "popups/player/FriendCodePopup.h"

#include "../ui/PopupTest.h"
#include "engine/platform/Device.h"
#include "engine/ui/Selectable.h"
#include "engine/ui/TextField.h"
#include "save/UserData.h"
#include "save/player/Player.h"
#include "server/records/FriendRecords.h"
#include "social/FriendManager.h"

namespace {

struct FriendCodePopupTest : PopupTest {
    Nullable<bool> Result;

    FriendCodePopupTest() {
        Device::Get().FixedReachability = Network::Local;
        const auto invitation = New<tavro_App_API::GetFriendInvitationResponse>();
        invitation->CodeInputReceptionSec = 7199;
        invitation->InviteSelfReward = {{2, 20}};
        invitation->InvitedVisitorReward = {{2, 20}, {5, 100}};
        FriendManager::Instance()->mGetFriendInvitationResponse = invitation;
    }
    void Tap(const char* button) {
        Press(button);
        Frames(30); // waits for the response
    }
    void Open(FriendCodePopup::Mode mode, const Text& code = "") {
        FriendCodePopup::Show(mode, {Process, [this](bool result) { Result = result; }}, code);
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    }
};

TEST_F(FriendCodePopupTest, TakesAWholeCode) {
    Open(FriendCodePopup::Mode::INPUT, "ABCDE2345");
    const auto canSend = [] { return FindObject<Selectable>("Buttons/InputCode")->Interactable(); };
    EXPECT_FALSE(canSend());
    Type("Code", Text(std::string(100'000, 'x')));
    Type("Code", " abcde<b> 23456X");
    EXPECT_EQ(FindObject<TextField>("Code")->GetText(), "ABCDE23456");
    EXPECT_TRUE(canSend());

    Web.On("/friend-invitation/accept", {.Status = 400, .Body = R"({"Code":39})"});
    Tap("Buttons/InputCode");
    RunUntil([&] { return Manager->GetActivePopupCount() == 2 && Manager->CurrentPopup()->IsPlayable(); });
    Tap("CommonPopupMini/Panel/Buttons/OK");
    RunUntil([&] { return Manager->GetActivePopupCount() == 1 && Manager->CurrentPopup()->IsPlayable(); });

    Web.On("/friend-invitation/accept", {.Status = 500});
    Tap("Buttons/InputCode");
    EXPECT_FALSE(Result.HasValue());

    Web.On("/friend-invitation/accept", {.Body = R"({"InvitationFriendID":"ann"})"});
    Tap("Buttons/InputCode");
    RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    EXPECT_EQ(Result, true);
    EXPECT_EQ(Data::UserData::Instance()->mPlayer->InviteFriendCode, "ann");
}

TEST_F(FriendCodePopupTest, LeadsToInvitations) {
    for (const auto& [button, result] : {std::pair("Buttons/Invite", true), {"Panel/Close", false}}) {
        Open(FriendCodePopup::Mode::LEAD);
        Press(button);
        EXPECT_EQ(Result, result);
        RunUntil([&] { return Manager->GetActivePopupCount() == 0; });
    }
}

TEST_F(FriendCodePopupTest, AnswersWhenAnotherDialogTakesItsPlace) {
    Open(FriendCodePopup::Mode::LEAD);
    Manager->Show("CommonPopupMini", PopupManager::CloseType::Close);
    RunUntil([&] { return Result.HasValue(); });
    EXPECT_EQ(Result, false);
}

} // namespace
