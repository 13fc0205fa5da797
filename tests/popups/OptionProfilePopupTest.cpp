/*
 * Opens the player's profile and follows the smaller dialogs that it leads to, for the ID, the
 * name and the country. Each press waits until the expected dialog is in front and playable, since
 * an earlier one would hit the wrong popup. The results are read from the clipboard, the saved
 * player and the labels of the profile.
 */
#include "popups/player/OptionProfilePopup.h"

#include "../ui/PopupTest.h"
#include "design/DesignTables.h"
#include "design/player/PlayerCountryDatas.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/Label.h"
#include "save/player/Player.h"

struct OptionProfilePopupTest : PopupTest {};

TEST_F(OptionProfilePopupTest, ShowsTheNewNameAndGivesTheIdAway) {
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    player.FriendCode = "KOKO1234";
    Ask(OptionProfilePopup::Show());
    Press("CopyFriendId");
    EXPECT_EQ(Desktop::Get().Clipboard(), "KOKO1234");
    // Copying also brings up a message, which has to be closed before the profile takes the next
    // press.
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

// Countries are sorted by their English names, with "Other" at the end. Hidden countries aren't listed.
TEST_F(OptionProfilePopupTest, LetsThePlayerChooseACountry) {
    auto& countries = GetTables().mPlayerCountryDatas->datas;
    countries[4]->display = 0; // Germany
    Data::User::Player& player = *Data::UserData::Instance()->mPlayer;
    // The player comes from the very country that was just hidden, so the list can't preselect it
    // and falls back to its first entry.
    player.Country = 4;
    Ask(OptionProfilePopup::Show());
    Press("ChangeCountry");
    RunUntil(
        [&] { return Manager->CurrentPopup()->Id() == "PlayerCountryPopup" && Manager->CurrentPopup()->IsPlayable(); });
    const Ref<Dropdown> list = FindObject<Dropdown>("PlayerCountryPopup/Panel/Country");
    EXPECT_EQ(list->Options().First(), "Brazil");
    EXPECT_EQ(list->Options().Last(), "Other");
    EXPECT_FALSE(list->Options().Contains("Germany"));
    EXPECT_EQ(list->Value(), 0); // the player's country is no longer listed
    // The first press unfolds the list, and only then can an option be pressed.
    Press("PlayerCountryPopup/Panel/Country");
    Press("Italy");
    Press("PlayerCountryPopup/Panel/Buttons/OK");
    // The save keeps the country's number, which is 3 for Italy, and not its name.
    RunUntil([&] { return player.Country == 3; });
    EXPECT_EQ(FindObject<Label>("CountryField/Country")->GetText(), "Italy");
}
