/*
 * Plays through the popup that asks for a player's name, with buttons, typed text or the keyboard
 * alone. Ask starts it as a task, the tests act on its field, and they then compare the finished
 * Choice with the name in the save. A refused name must leave the task running and the save
 * unchanged.
 */
#include "popups/player/NickNamePopup.h"

#include "../ui/PopupTest.h"
#include "engine/input/Input.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/TextField.h"
#include "save/player/Player.h"

struct NickNamePopupTest : PopupTest {
    Task<NickNamePopup::Choice> Choice;
    // A reference into the save itself, so tests that need the earlier name copy it first.
    static Text& Name() { return Data::UserData::Instance()->mPlayer->UserName; }

    void Ask(bool canCancel) {
        Choice = StartProcessTask(NickNamePopup::Show(canCancel));
        RunUntil([&] { return Manager->CurrentPopup() && Manager->CurrentPopup()->IsPlayable(); });
    }
    void Tap(const char* button) {
        Press(button);
        Frames(30);
    }
};

TEST_F(NickNamePopupTest, ANewPlayerCantLeaveWithoutAName) {
    Ask(false);
    Manager->Back();
    Tap("Panel/Buttons/OK");
    // Plain and full-width spaces together still count as no name.
    Type("mInputField", "  　");
    const Ref<Transform> field = FindObject("mInputField")->GetTransform();
    const Vector3 place = field->LocalPosition();
    Press("Panel/Buttons/OK");
    Frames(5);
    EXPECT_NE(field->LocalPosition(), place) << "it shakes";
    EXPECT_TRUE(FindObject<TextField>("mInputField")->Placeholder()->IsEnabled()) << "and asks for a name";
    // Pressed again during the shaking: the field must still return to its first place and not to
    // a shifted one.
    Press("Panel/Buttons/OK");
    Frames(60);
    EXPECT_EQ(field->LocalPosition(), place);
    ASSERT_TRUE(Choice.IsRunning());
    Tap("Panel/Buttons/mBtnRandom");
    const Text suggested = FindObject<TextField>("mInputField")->GetText();
    EXPECT_FALSE(suggested.IsEmpty());
    Tap("Panel/Buttons/OK");
    ASSERT_FALSE(Choice.IsRunning());
    EXPECT_TRUE(Choice.Result()->IsRandom && Choice.Result()->IsChanged);
    EXPECT_EQ(Name(), suggested);
}

TEST_F(NickNamePopupTest, TakesWhatANameMayHold) {
    Ask(true);
    const auto typed = [&](const char* text) {
        Type("mInputField", text);
        return FindObject<TextField>("mInputField")->GetText();
    };
    // 24 of 26 letters remain, but 12 of 15 kana, so a kana takes the room of two letters.
    EXPECT_EQ(typed("abcdefghijklmnopqrstuvwxyz"), "abcdefghijklmnopqrstuvwx");
    EXPECT_EQ(typed("あいうえおかきくけこさしすせそ"), "あいうえおかきくけこさし");
    // Tags and emoji are dropped, and the text between the tags stays.
    EXPECT_EQ(typed("<b>Momo</b>😀"), "Momo");
    EXPECT_EQ(typed(("Momo" + std::string(5000, '<')).c_str()), "Momo") << "pasted";
    const Text before = Name();
    Manager->Back();
    Frames(30);
    ASSERT_FALSE(Choice.IsRunning());
    EXPECT_FALSE(Choice.Result()->IsChanged);
    EXPECT_EQ(Name(), before);
}

TEST_F(NickNamePopupTest, NeedsNothingButTheKeyboard) {
    Ask(false);
    // Typed without pressing the field, so it must have the focus from the start.
    Input::Type("Momo");
    Frames();
    Input::PressKey(Key::Enter);
    Frames(30);
    ASSERT_FALSE(Choice.IsRunning());
    EXPECT_EQ(Name(), "Momo");
}

TEST_F(NickNamePopupTest, RefusesForbiddenWords) {
    Ask(true);
    const Text before = Name();
    Type("mInputField", "fuck");
    Tap("Panel/Buttons/OK");
    EXPECT_EQ(Manager->CurrentPopup()->Id(), "CommonPopupMini");
    Tap("CommonPopupMini/Panel/Buttons/OK");
    // The refused word is replaced by the name from before, and the popup waits for another try.
    EXPECT_EQ(FindObject<TextField>("mInputField")->GetText(), before);
    EXPECT_EQ(Name(), before);
    EXPECT_TRUE(Choice.IsRunning());
}
