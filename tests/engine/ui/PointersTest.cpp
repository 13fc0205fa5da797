/*
 * Checks which object hears of a touch, and in what order. Recorders append their name and the
 * event to one shared story, and TakeStory returns and empties it so that the next step starts
 * afresh. The tests cover clicks, drags, selection, event triggers, objects in the scene below the
 * UI, and the errors by which Press refuses what a player couldn't do. An event goes to the
 * nearest object upwards that handles its kind, so parent and child can share one touch.
 */
#include "engine/ui/Pointers.h"

#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/EventTrigger.h"
#include "engine/ui/UiTest.h"

namespace engine {
namespace {

// It outlives a single test, so the fixture's constructor clears it.
std::string s_Story;

struct Recorder : Component, PressHandler, ClickHandler, DragHandler, HoverHandler {
    void Note(const char* what) { s_Story += Name().Str() + what; }
    void OnPointerDown(PointerEvent&) override { Note("Down "); }
    void OnPointerUp(PointerEvent&) override { Note("Up "); }
    void OnPointerClick(PointerEvent&) override { Note("Click "); }
    void OnPotentialDrag(PointerEvent&) override { Note("Maybe "); }
    void OnBeginDrag(PointerEvent& event) override {
        Note("Begin ");
        // Taking away the drag's target in the middle of the event ends the drag: neither OnDrag
        // nor OnEndDrag follows.
        if (Refuses) event.DragTarget = nullptr;
    }
    void OnDrag(PointerEvent&) override { Note("Drag "); }
    void OnEndDrag(PointerEvent&) override { Note("End "); }
    void OnPointerEnter(PointerEvent&) override { Note("Enter "); }
    void OnPointerExit(PointerEvent&) override { Note("Exit "); }
    bool Refuses = false;
};

struct PointersTest : UiTest {
    PointersTest() { s_Story.clear(); }
    static std::string TakeStory() { return std::exchange(s_Story, ""); }
};

TEST_F(PointersTest, AClickIsAPressAndAReleaseOnTheSameObject) {
    Box("a", Screen)->AddComponent<Recorder>();
    Box("b", Screen, {200, 0})->AddComponent<Recorder>();
    Press("a");
    EXPECT_EQ(TakeStory(), "aEnter aDown aMaybe aUp aClick aExit ");
    TouchDown("a");
    TouchMove({5, 0});
    TouchUp();
    // The finger moved 5, which is too little to start a drag, so the release still counts as a
    // click.
    EXPECT_EQ(TakeStory(), "aEnter aDown aMaybe aUp aClick aExit ") << "a small movement is no drag";
    TouchDown("a");
    TouchMove({200, 0});
    TouchUp();
    // The hover changes to b before the drag begins, and a still gets the drag, the release and
    // the end. There is no click, since the touch turned into a drag.
    EXPECT_EQ(TakeStory(), "aEnter aDown aMaybe aExit bEnter aBegin aDrag aUp aEnd bExit ")
        << "the pressed object hears of the drag and the release wherever the finger goes";
    TouchDown("a");
    // A cancelled touch still sends Up, so a pressed object can let go, but no Click.
    Input::Cancel(0);
    Frames();
    EXPECT_EQ(TakeStory(), "aEnter aDown aMaybe aUp aExit ");
}

TEST_F(PointersTest, WhoDragsAListByAButtonDoesNotClickIt) {
    const Ref<SceneObject> list = Box("list", Screen);
    const Ref<Recorder> recorder = list->AddComponent<Recorder>();
    const Ref<Button> button = Box("button", list)->AddComponent<Button>();
    button->OnClick.Append(button, [] { s_Story += "clicked "; });
    Press("button");
    // The button handles the press and the click itself, so the list hears no Down, Up or Click.
    // The drag and hover events find no handler on the button and go up to the list.
    EXPECT_EQ(TakeStory(), "listEnter listMaybe clicked listExit ");
    Drag("button", {0, 20});
    // The drag takes the touch over from the button, so "clicked" is missing.
    EXPECT_EQ(TakeStory(), "listEnter listMaybe listBegin listDrag listDrag listDrag listEnd listExit ");
    recorder->Refuses = true;
    Drag("button", {0, 40});
    // The click doesn't come back when the list refuses the drag.
    EXPECT_EQ(TakeStory(), "listEnter listMaybe listBegin listExit ") << "a handler may end the drag";
}

TEST_F(PointersTest, ThePressedButtonIsSelected) {
    const Ref<SceneObject> button = Box("button", Screen);
    Box("ground", Screen, {200, 0});
    const Ref<Button> widget = button->AddComponent<Button>();
    Press("button");
    EXPECT_EQ(Pointers::Selected(), button);
    // The ground has no button, and pressing it clears the selection.
    Press("ground");
    EXPECT_FALSE(Pointers::Selected());
    widget->SetInteractable(false);
    TouchDown("button");
    TouchUp();
    EXPECT_FALSE(Pointers::Selected());
}

TEST_F(PointersTest, TriggersHearOnlyWhatSomebodyListensTo) {
    const Ref<SceneObject> list = Box("list", Screen), marker = Box("marker", list);
    list->AddComponent<Recorder>();
    const Ref<EventTrigger> trigger = marker->AddComponent<EventTrigger>();
    // This is the one callback with a listener, so the marker takes the click while Down, Up and
    // the drag go on to the list.
    trigger->OnClick.Append(trigger, [](PointerEvent& event) {
        s_Story += "tapped ";
        EXPECT_GE(event.ClickTime, 5);
    });
    Frames(1, 5);
    Press("marker");
    EXPECT_EQ(TakeStory(), "listEnter listDown listMaybe listUp tapped listExit ");
}

TEST_F(PointersTest, KnowsWhetherATouchBeganOverTheUi) {
    Box("button", Screen);
    // The corner is far from the button in the middle, so this touch begins over nothing.
    Input::Press(0, {1, 1});
    Frames();
    EXPECT_FALSE(Pointers::IsOverUi());
    TouchUp();
    TouchDown("button");
    // The finger has left the button by now: what counts is where the touch began.
    TouchMove({900, 0});
    EXPECT_TRUE(Pointers::IsOverUi());
}

TEST_F(PointersTest, WhatStandsInTheSceneIsTouchedBelowTheUi) {
    Box("lid", Screen);
    const Ref<SceneObject> piece = SceneObject::Create("piece");
    piece->AddComponent<Recorder>();
    const auto before =
        std::exchange(Pointers::s_FindInScene, [](Vector2, Ref<Camera>&) { return Scenes::Find("piece"); });
    TouchDown("lid");
    TouchUp();
    // The lid covers the piece, so the scene hears nothing.
    EXPECT_EQ(TakeStory(), "");
    Input::Press(0, {1, 1});
    Frames();
    EXPECT_FALSE(Pointers::IsOverUi());
    // From (1, 1) this leads to (960, 540), onto the lid. The piece is left by the hover but keeps
    // the drag that began on it.
    TouchMove({959, 539});
    TouchUp();
    EXPECT_EQ(TakeStory(), "pieceEnter pieceDown pieceMaybe pieceExit pieceBegin pieceDrag pieceUp pieceEnd ");
    Pointers::s_FindInScene = before;
}

// If Press can't press a button as a player could, it throws an error that tells the author of the test why.
TEST_F(PointersTest, TheDriverPressesOnlyWhatAPlayerCould) {
    const Ref<SceneObject> panel = Box("panel", Screen, {}, {500, 500}), button = Box("button", panel);
    const Ref<Button> widget = button->AddComponent<Button>();
    // Fails if Press succeeds, and otherwise looks for the reason within the message, which may
    // say more around it.
    const auto expect = [&](const char* reason) {
        try {
            Press("button");
            ADD_FAILURE() << "pressed, though: " << reason;
        } catch (const Error& error) {
            EXPECT_NE(std::string(error.what()).find(reason), std::string::npos) << error.what();
        }
    };
    // The press works before anything is changed, so a refusal further down is due to the change
    // just made. For the same reason each obstacle is removed before the next one is set up.
    Press("button");

    panel->SetActive(false);
    expect("screen/panel is not active");
    panel->SetActive(true);
    panel->AddComponent<CanvasGroup>()->SetAlpha(0);
    expect("screen/panel is transparent");
    panel->GetComponent<CanvasGroup>()->SetAlpha(1);
    button->GetRect()->SetAnchoredPosition({2000, 0});
    expect("outside the screen");
    button->GetRect()->SetAnchoredPosition({});
    // Without taps the button lets the touch through to the panel behind it, which then counts as
    // covering it.
    button->GetComponent<Image>()->SetTakesTaps(false);
    expect("covered by screen/panel");
    button->GetComponent<Image>()->SetTakesTaps(true);
    widget->SetInteractable(false);
    expect("not interactable");
    widget->SetInteractable(true);

    const Ref<SceneObject> filter = Box("filter", Screen, {}, {900, 900});
    expect("covered by screen/filter");
    // The filter now reaches from 470 - 450 = 20 to 920 and covers the right part of the button,
    // but not its middle at 0.
    filter->GetRect()->SetAnchoredPosition({470, 0});
    Press("button");
    // A second object with the same name must not make the press fail.
    Box("button", filter);
    Press("button");
}

} // namespace
} // namespace engine
