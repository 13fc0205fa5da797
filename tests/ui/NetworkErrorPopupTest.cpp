/*
 * Checks that the error dialogs give their caller an answer, whether the player presses a button,
 * uses the back key or sees another dialog take their place. Some tests fill the dialog with
 * callbacks that write down the answer. Others run the manager's task for failed assets, which
 * returns the number of tries so far and moves from a retry to a restart once there have been too
 * many.
 */
#include "ui/dialogs/NetworkErrorPopup.h"

#include "engine/input/Input.h"
#include "session/ServiceState.h"
#include "ui/PopupTest.h"
#include "ui/dialogs/CommonPopup.h"

struct NetworkErrorPopupTest : PopupTest {};

// The sender of the request waits for this callback.
TEST_F(NetworkErrorPopupTest, IsAnsweredOnceWhateverHappens) {
    // A dialog that is replaced answers with a retry, even the one whose own button restarts. Each
    // text holds one word, so a second answer would fail too.
    const struct {
        const char *Address, *Pressed, *Answer;
    } cases[] = {{"NetworkErrorPopup", "Retry", "retry "},
                 {"NetworkErrorPopup", nullptr, "retry "}, // another dialog replaces this one
                 {"NetworkErrorRebootPopup", "Reboot", "restart "},
                 {"NetworkErrorRebootPopup", nullptr, "retry "}};
    for (const auto& c : cases) {
        std::string heard;
        Open<NetworkErrorPopup>(c.Address, [&](const Ref<NetworkErrorPopup>& popup) {
            popup->InitPopup(
                1, "", [&] { heard += "retry "; }, [&] { heard += "restart "; });
        });
        Frames(20);
        if (c.Pressed) Press(std::string(c.Address) + "/Panel/Buttons/" + c.Pressed);
        else Open<CommonPopup>("CommonPopupMini");
        Frames(20);
        EXPECT_EQ(heard, c.Answer) << c.Address;
        Manager->CloseAll();
        Frames(20);
    }
}

TEST_F(NetworkErrorPopupTest, CountsTheTriesToLoadAssets) {
    for (const int before : {0, 4}) {
        int tries = -1;
        // The values are passed as parameters because the lambda is gone after this statement,
        // while its coroutine runs on and would lose any captures. The reference to tries stays
        // valid since the loop waits for the result.
        StartProcessTask([](int before, int& after) -> Task<> {
            after = co_await PopupManager::ShowRemoteABDLError(before);
        }(before, tries));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        Frames(20);
        Press("NetworkErrorPopup/Panel/Buttons/Retry");
        RunUntil([&] { return tries == before + 1; });
        Frames(20);
    }
    // Four earlier tries still offer a retry, as shown above, and five no longer do.
    StartProcessTask(PopupManager::ShowRemoteABDLError(5));
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_TRUE(Scenes::Find("Reboot")) << "the game can only start over";
    EXPECT_FALSE(Scenes::Find("Retry"));
}

// The dialog must always have a button.
TEST_F(NetworkErrorPopupTest, HasAWayOnForEverybody) {
    const auto told = Ask(NetworkErrorPopup::Tell());
    Input::PressKey(Key::Back);
    RunUntil([&] { return !told.IsRunning(); });
    Frames(20);
    Ask(NetworkErrorPopup::LeadToTitle());
    EXPECT_TRUE(Scenes::Find("Reboot"));
}

// The caller then tries to load the assets again.
TEST_F(NetworkErrorPopupTest, LetsNobodyWaitOfflineWhenAnotherDialogTakesItsPlace) {
    GetService().OfflineMode = true;
    // In offline mode, the same call opens the offline warning instead. Being replaced counts as a
    // try, so 0 becomes 1.
    const auto tries = Ask(PopupManager::ShowRemoteABDLError(0));
    EXPECT_EQ(Manager->CurrentPopup()->Id(), "OfflineWarningPopup");
    Open<CommonPopup>("CommonPopupMini");
    RunUntil([&] { return !tries.IsRunning(); });
    EXPECT_EQ(*tries.Result(), 1);
}
