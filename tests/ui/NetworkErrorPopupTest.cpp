#include "ui/dialogs/NetworkErrorPopup.h"

#include "ui/PopupTest.h"
#include "ui/dialogs/CommonPopup.h"

struct NetworkErrorPopupTest : PopupTest {};

// Whoever sent the request waits for the answer.
TEST_F(NetworkErrorPopupTest, IsAnsweredOnceWhateverHappens) {
    const struct {
        const char *Address, *Pressed, *Answer;
    } cases[] = {{"NetworkErrorPopup", "Retry", "retry "},
                 {"NetworkErrorPopup", nullptr, "retry "}, // another dialog takes its place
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
        StartProcessTask([](int before, int& after) -> Task<> {
            after = co_await PopupManager::ShowRemoteABDLError(before);
        }(before, tries));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
        Frames(20);
        Press("NetworkErrorPopup/Panel/Buttons/Retry");
        RunUntil([&] { return tries == before + 1; });
        Frames(20);
    }
    StartProcessTask(PopupManager::ShowRemoteABDLError(5));
    RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_TRUE(Scenes::Find("Reboot")) << "the game can only start over";
    EXPECT_FALSE(Scenes::Find("Retry"));
}
