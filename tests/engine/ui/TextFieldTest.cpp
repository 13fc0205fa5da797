/*
 * Drives a text field with simulated keys, typing, touches and input method text, and checks its
 * text, its label and its events. Input calls take effect when frames run, so whatever is sent
 * before one call of Frames arrives together; several tests depend on this. The fixture puts a
 * field of 300 by 50 units in the middle of the screen, at (960, 540), from which the raw touch
 * positions are derived.
 */
#include "engine/ui/TextField.h"

#include "engine/input/Input.h"
#include "engine/platform/Desktop.h"
#include "engine/ui/Label.h"
#include "engine/ui/UiTest.h"

namespace engine {
namespace {

struct TextFieldTest : UiTest {
    TextFieldTest() {
        const Ref<SceneObject> line = SceneObject::CreateRect("line", Frame->GetTransform());
        line->GetRect()->SetSizeDelta({300, 50});
        Field->SetTextLabel(line->AddComponent<Label>());
        Field->SetPlaceholder(Box("hint", Frame)->GetComponent<Image>());
    }
    void Keys(std::initializer_list<Key> keys, bool withShift = false) {
        for (const Key key : keys) Input::PressKey(key, withShift);
        Frames();
    }

    Ref<SceneObject> Frame = Box("field", Screen, {}, {300, 50});
    Ref<TextField> Field = Frame->AddComponent<TextField>();
};

TEST_F(TextFieldTest, TakesWhatThePlayerWrites) {
    List<Text> changes, finished;
    Field->OnChanged.Append(Field, [&](const Text& text) { changes.Add(text); });
    Field->OnFinished.Append(Field, [&](const Text& text) { finished.Add(text); });
    Input::Type("lost");
    Frames();
    Type("field", "Mirel");
    // The line break is dropped. Backspace then removes the cat as one character, although it
    // takes four bytes.
    Type("field", "Lumi\n🐱");
    Keys({Key::Backspace});
    Keys({Key::Enter});
    EXPECT_EQ(changes, List<Text>({"Mirel", "Lumi🐱", "Lumi"}));
    EXPECT_EQ(finished, List<Text>({"Lumi"}));
    EXPECT_EQ(Field->TextLabel()->GetText(), "Lumi");
    EXPECT_FALSE(Field->Placeholder()->IsEnabled());
    Input::Type("more");
    Frames();
    EXPECT_EQ(Field->GetText(), "Lumi") << "it is closed";
}

TEST_F(TextFieldTest, TheTabKeyLeadsToTheNextOne) {
    const Ref<TextField> second = Box("second", Screen, {0, 100}, {300, 50})->AddComponent<TextField>();
    Box("covered", Screen, {0, 200}, {300, 50})->AddComponent<TextField>();
    // Made later at the same place, this box hides the field under it. Tab has to skip that field,
    // or the second Tab would land there and "c" would not reach the first one.
    Box("cover", Screen, {0, 200}, {300, 50});
    Type("field", "a");
    Keys({Key::Tab});
    Input::Type("b");
    Frames();
    EXPECT_EQ(second->GetText(), "b");
    Keys({Key::Tab});
    Input::Type("c");
    Frames();
    EXPECT_EQ(Field->GetText(), "ac");
    Keys({Key::Tab}, true);
    EXPECT_TRUE(second->IsOpen());
}

// Text that was typed before the tap belongs to the first field, even if a slow frame delivers all input at once.
TEST_F(TextFieldTest, WhatWasTypedBeforeATapBelongsToTheFieldBefore) {
    const Ref<TextField> second = Box("second", Screen, {0, 100}, {300, 50})->AddComponent<TextField>();
    Type("field", "be");
    Input::Type("ll");
    Input::Type("a");
    // This is the centre of the second field: 540 + 100 = 640.
    Input::Press(0, {960, 640});
    Input::Type("secret");
    Frames(3);
    EXPECT_EQ(Field->GetText(), "bella");
    EXPECT_EQ(second->GetText(), "secret");
}

TEST_F(TextFieldTest, TheCaretMovesAndSelects) {
    Type("field", "a🐱bc");
    // The caret passes the whole cat in one step: from the end it goes before c, before b and
    // before the cat, so x lands behind a.
    Keys({Key::Left, Key::Left, Key::Left});
    Input::Type("x");
    Frames();
    EXPECT_EQ(Field->GetText(), "ax🐱bc");
    Keys({Key::End});
    // Shift selects "bc". After the paste at the start the caret stands behind "bc", so the three
    // Deletes below remove a, x and the cat.
    Keys({Key::Left, Key::Left}, true);
    Keys({Key::Cut, Key::Home, Key::Paste});
    EXPECT_EQ(Field->GetText(), "bcax🐱");
    EXPECT_EQ(Desktop::Get().Clipboard(), "bc");
    Keys({Key::Delete, Key::Delete, Key::Delete});
    EXPECT_EQ(Field->GetText(), "bc");
}

TEST_F(TextFieldTest, AFingerSelects) {
    Type("field", "one two");
    const float width = Field->TextLabel()->PreferredWidth();
    // The field begins at 960 - 150 = 810, so this touch is one unit inside its left edge. The
    // move then ends past the last letter.
    Input::Press(0, {960 - 149, 540});
    Frames();
    TouchMove({width + 20, 0});
    TouchUp();
    Input::Type("all");
    Frames();
    EXPECT_EQ(Field->GetText(), "all");
}

TEST_F(TextFieldTest, ANameCanBeReplacedAtOnce) {
    Field->SetMarksAll(true);
    Field->SetText("Mikan");
    // The press selects the whole name, so typing replaces it. Further down, Home drops that
    // selection and the S is inserted instead.
    Press("field");
    Input::Type("Yuki");
    Frames();
    EXPECT_EQ(Field->GetText(), "Yuki");
    Press("field"); // selects the field again to edit the text
    Keys({Key::Home});
    Input::Type("S");
    Frames();
    EXPECT_EQ(Field->GetText(), "SYuki");
}

TEST_F(TextFieldTest, KeepsToItsLimitAndToFilters) {
    Field->SetCharacterLimit(4);
    Type("field", "ねこねこねこ");
    EXPECT_EQ(Field->GetText(), "ねこねこ");
    // The handler sets the text while the field is still reporting a change. Both the text and the
    // label must end up filtered.
    Field->OnChanged.Append(Field, [this](const Text& text) { Field->SetText(text.Replace("-", "")); });
    Type("field", "1-2");
    EXPECT_EQ(Field->GetText(), "12");
    EXPECT_EQ(Field->TextLabel()->GetText(), "12");
}

TEST_F(TextFieldTest, TheCaretStaysInSight) {
    const auto caretPlace = [&] {
        const Ref<RectTransform> line = Field->TextLabel()->GetSceneObject()->GetRect();
        // Gives the distance of a caret behind the last letter from the field's centre; the
        // label's left edge is 150 left of its own centre. A text 500 wide needs the label at
        // -200, as -200 + 500 - 150 = 150.
        return line->AnchoredPosition().x + Field->TextLabel()->PreferredWidth() - 150;
    };
    Type("field", "A name that is much longer than its field");
    EXPECT_NEAR(caretPlace(), 150, 1) << "the right edge";
    Keys({Key::Home});
    EXPECT_EQ(Field->TextLabel()->GetTransform()->LocalPosition().x, 0);
    Type("field", "ab");
    EXPECT_EQ(Field->TextLabel()->GetTransform()->LocalPosition().x, 0);
}

TEST_F(TextFieldTest, ShowsWhatIsBeingComposed) {
    Type("field", "ab");
    Keys({Key::Left});
    Input::Compose("ねk");
    Frames();
    EXPECT_EQ(Field->TextLabel()->GetText(), "aねkb");
    EXPECT_EQ(Field->GetText(), "ab");
    bool isEntered = false;
    Field->OnEntered.Append(Field, [&](const Text&) { isEntered = true; });
    Input::Compose("");
    // Arrives in the same frame as the end of the composition, so it must not count as entering.
    // The Enter in a later frame does.
    Input::PressKey(Key::Enter); // some input methods also send this key to the program
    Input::Type("猫");
    Frames();
    EXPECT_EQ(Field->TextLabel()->GetText(), "a猫b");
    EXPECT_FALSE(isEntered);
    Keys({Key::Enter});
    EXPECT_TRUE(isEntered);
}

TEST_F(TextFieldTest, TheBackKeyClosesItAlone) {
    Type("field", "name");
    // The open field uses up this key, so BackPressed stays false. Once the field is closed, the
    // next press gets through.
    Input::PressKey(Key::Back);
    Frames();
    EXPECT_FALSE(Input::BackPressed());
    EXPECT_FALSE(Field->IsOpen());
    PressBack();
    EXPECT_TRUE(Input::BackPressed());
}

} // namespace
} // namespace engine
