/*
 * Drives the account deletion dialog through its confirmations, then checks what remains in the
 * folders of a test device and on the server. Confirm brings the dialog to the point where Delete
 * can be pressed, and the tests differ in what happens next: success, a process cut off halfway,
 * or a refusal. Taking up the same phone again acts as the next start of the game, so values read
 * before it are compared with those read after it. One test deletes from the home scene instead,
 * and another checks that a subscriber gets no further than the last box.
 */
#include "popups/player/AccountDeletion.h"

#include "../app/HomeTest.h"
#include "DevicesTest.h"
#include "core/DateTimeUtil.h"
#include "engine/files/Preferences.h"
#include "engine/frame/FrameLoop.h"
#include "engine/input/Input.h"
#include "engine/platform/Device.h"
#include "engine/ui/Toggle.h"
#include "popups/player/OptionSettingsDeleteIDPopup.h"
#include "save/shop/ShopVip.h"

namespace {

struct AccountDeletionTest : DevicesTest {
    static constexpr const char *Popup = "OptionSettingsDeleteIDPopup", *Farewell = "OptionSettingsDeleteIDFinishPopup";

    // Ticks the boxes in order and expects Delete to be hidden before each of them, so two ticks
    // are not enough. Delete itself is left to the caller, which may first change how the server
    // answers.
    void Confirm() {
        StartProcessTask(OptionSettingsDeleteIDPopup::Show());
        Await([] { return IsFront(Popup); });
        for (const char* box : {"AgreeDeleteID", "KnowNotRecover", "IsNotVip"}) {
            EXPECT_FALSE(FindObject("OptionSettingsDeleteIDPopup/Panel/Buttons/Delete")->IsActiveInHierarchy());
            Answer(Popup, box);
        }
    }
    // A missing or empty folder counts as clean. A subfolder counts as content even if it is empty
    // itself.
    bool HasFiles(const char* device) const {
        for (const char* folder : {"data", "temporary", "device"}) {
            const Text path = Homes + "/" + device + "/" + folder;
            if (Files::FolderExists(path) && !(Files::FindFiles(path).IsEmpty() && Files::FindFolders(path).IsEmpty()))
                return true;
        }
        return false;
    }
};

TEST_F(AccountDeletionTest, LeavesNothingAndNothingComesBack) {
    TakeUpAndWait("phone");
    MarkSave(33);
    BackUp();
    // Both ids must be read now, because the save they come from is gone after the deletion.
    const Text supportId = SupportId(), friendId = Save().mPlayer->FriendCode;
    Confirm();
    Answer(Popup, "Delete");
    Await([] { return IsFront(Farewell); });
    // The farewell has to withstand the back key, since Quit is still pressed on it below.
    Input::PressKey(Key::Back);
    // The game is still running, but must not write any files.
    Save().mItem->SetAcorn(34);
    UserDataManager::Instance()->Save(true);
    Save().SavePlayerData(true);
    Preferences::SetInt("Anything", 1);
    Preferences::Flush();
    Device::Get().InstallationId();
    // Delayed and background writes get time to happen here. Without this wait, a late file would
    // appear after the check and go unnoticed.
    Frames(600);
    FinishWorkers();
    EXPECT_FALSE(HasFiles("phone"));
    Answer(Farewell, "Quit");
    LocalServerTest::Await([] { return FrameLoop::HasQuit(); });

    TakeUpAndWait("phone");
    EXPECT_NE(SupportId(), supportId);
    EXPECT_NE(Save().mItem->Acorn(), 33);
    EXPECT_FALSE(Preferences::Contains("Anything"));
    EXPECT_FALSE(IsKnownOnServer(friendId));
}

TEST_F(AccountDeletionTest, EndsAtTheNextStartWhatTheEndOfTheProcessHasCutOff) {
    TakeUpAndWait("phone");
    MarkSave(33);
    const Text friendId = Save().mPlayer->FriendCode;
    Confirm();
    Frames(15);
    Press("OptionSettingsDeleteIDPopup/Panel/Buttons/Delete");
    // The process is cut off once the request has been made, before the dialog can report any
    // result.
    AwaitCall("MeAllDelete");

    // This start leads to the farewell instead of the game, so it doesn't use TakeUpAndWait. The
    // start after it is a normal one with a new save.
    TakeUp("phone");
    Await([] { return IsFront(Farewell); });
    EXPECT_FALSE(HasFiles("phone"));

    TakeUpAndWait("phone");
    EXPECT_NE(Save().mItem->Acorn(), 33);
    EXPECT_FALSE(IsKnownOnServer(friendId));
}

TEST_F(AccountDeletionTest, ChangesNothingWhileTheServerRefuses) {
    TakeUpAndWait("phone");
    MarkSave(33);
    const Text supportId = SupportId();
    Confirm();
    // The refusal is set up before Delete is pressed, so that the deletion request is what meets
    // it.
    Server.Add({.Path = "/me/delete/all", .Status = 400, .Body = "{}"});
    Answer(Popup, "Delete");
    Answer("CommonPopupMini", "OK");
    Await([] { return IsFront(Popup); });

    TakeUpAndWait("phone");
    EXPECT_EQ(SupportId(), supportId);
    EXPECT_EQ(Save().mItem->Acorn(), 33);
    // A refusal is an answer too. Nothing may be left over for a later start to resume.
    EXPECT_FALSE(AccountDeletion::IsUnanswered());
}

// The island is still active behind the last dialog, although its downloads have been deleted.
struct DeletionAtHomeTest : HomeTest {};

TEST_F(DeletionAtHomeTest, EndsInPeace) {
    ComeHome();
    StartProcessTask(OptionSettingsDeleteIDPopup::Show());
    for (const char* button : {"AgreeDeleteID", "KnowNotRecover", "IsNotVip", "Delete"})
        Answer("OptionSettingsDeleteIDPopup", button);
    constexpr const char* Farewell = "OptionSettingsDeleteIDFinishPopup";
    Await([] { return IsFront(Farewell); });
    // Gives the island plenty of frames in which to stumble over its missing files.
    Frames(1200);
    EXPECT_TRUE(IsFront(Farewell));
    Answer(Farewell, "Quit");
    LocalServerTest::Await([] { return FrameLoop::HasQuit(); });
}

TEST_F(AccountDeletionTest, IsNotForSubscribers) {
    TakeUpAndWait("phone");
    const int64_t now = DateTimeUtil::NowSeconds();
    // The subscription runs from now for 86400 seconds, which is one day, so it is valid during
    // the test.
    Save().mShop->VIP()->Buy("vip", "1", "1", now, now + 86400, 1, false);
    ASSERT_TRUE(Save().mShop->IsVipValid());
    StartProcessTask(OptionSettingsDeleteIDPopup::Show());
    Answer(Popup, "AgreeDeleteID");
    Answer(Popup, "KnowNotRecover");
    EXPECT_TRUE(FindObject("OptionSettingsDeleteIDPopup/Panel/InVipCaution")->IsActiveInHierarchy());
    // Delete appears only after the third box, so a box that can't be ticked blocks the whole
    // deletion.
    EXPECT_FALSE(FindObject("OptionSettingsDeleteIDPopup/Panel/IsNotVip")->GetComponent<Toggle>()->Interactable());
}

} // namespace
