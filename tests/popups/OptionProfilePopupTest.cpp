#include "popups/player/OptionProfilePopup.h"

#include "../ui/PopupTest.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "save/player/Player.h"

struct OptionProfilePopupTest : PopupTest {};

TEST_F(OptionProfilePopupTest, ShowsTheNewNameAndGivesTheIdAway) {
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    player.FriendCode = "KOKO1234";
    Open<OptionProfilePopup>("OptionProfilePopup");
    Press("CopyFriendId");
    EXPECT_EQ(Desktop::Get().Clipboard(), "KOKO1234");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "CommonPopupMini" && Manager->CurrentPopup()->IsPlayable(); });
    Press("CommonPopupMini/Panel/Buttons/OK");
    RunUntil([&] { return Manager->GetActivePopupCount() == 1 && Manager->CurrentPopup()->IsPlayable(); });

    Frames(30);
    Press("ChangeName");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "OptionNamePopup" && Manager->CurrentPopup()->IsPlayable(); });
    Type("mInputField", "Momo");
    Press("OptionNamePopup/Panel/Buttons/OK");
    RunUntil([&] { return Manager->GetActivePopupCount() == 1 && Manager->CurrentPopup()->IsPlayable(); });
    EXPECT_EQ(FindObject<Label>("mName")->GetText(), "Momo");
}
