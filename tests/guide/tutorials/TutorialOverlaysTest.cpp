/*
 * Checks that box and window overlays replace each other properly and that their callbacks come
 * even when the overlay is gone. Overlays load over several frames, so a test either waits through
 * Await or deliberately makes the next call while the last one is still under way. The tests then
 * look at the children of a bare canvas to see what is left.
 */
#include "engine/objects/RectTransform.h"
#include "engine/testing/GameTest.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Label.h"
#include "guide/tutorials/TutorialUIManager.h"
#include "guide/tutorials/TutorialWindow.h"
#include "puzzle/BoardTest.h"

struct TutorialOverlaysTest : BoardTest { // uses the game's content
    TutorialOverlaysTest() {
        Canvas = SceneObject::CreateRect("Canvas");
        // The member has the same name as the component type, so the type needs its namespace
        // here.
        Canvas->AddComponent<engine::Canvas>();
        Frames();
    }
    template <class Call>
    void Await(Call show) {
        int32_t answers = 0;
        show(Callback<>(Canvas, [&] { ++answers; }));
        RunUntil([&] { return answers > 0; });
        Frames(5);
        EXPECT_EQ(answers, 1);
    }
    Ref<SceneObject> Canvas;
    const Ref<TutorialUIManager> Tutorials = TutorialUIManager::Instance();
};

TEST_F(TutorialOverlaysTest, TheNextOneTakesThePlace) {
    Tutorials->DisplayTutorialBox({.Parent = Canvas}); // may still be loading when the next one is requested
    Await([&](const Callback<>& shown) { Tutorials->DisplayTutorialBox({.Parent = Canvas, .Scale = {2, 3}}, shown); });
    EXPECT_EQ(Canvas->GetTransform()->ChildCount(), 1);
    // The box measures 100 by 100 unscaled, so the scale {2, 3} of the second request gives 200 by
    // 300. This shows which of the two requests won.
    EXPECT_EQ(Canvas->GetTransform()->Child(0)->Find("Box")->AsRect()->Size(), Vector2(200, 300));
    Tutorials->DisplayTutorialBox({.Parent = Canvas});
    // Destroying right after the request must also cancel a box that is still loading, or it would
    // appear on the canvas some frames later.
    Tutorials->DestroyTutorialBox();
    Frames(5);
    EXPECT_EQ(Canvas->GetTransform()->ChildCount(), 0);
}

TEST_F(TutorialOverlaysTest, AnOldWindowShrinksWhileTheNextOneIsThere) {
    Await([&](const Callback<>& shown) { Tutorials->SetTutorialWindow({.Parent = Canvas}, "one", {}, shown); });
    const Ref<SceneObject> first = Tutorials->mTutorialWindow;
    Tutorials->DestroyTutorialWindow(TutorialPanel::CloseType::Scale);
    // The manager lets go of the window at once, though its object lives on until it has shrunk.
    // That frees the place for the next window.
    EXPECT_FALSE(Tutorials->mTutorialWindow);
    Await([&](const Callback<>& shown) { Tutorials->SetTutorialWindow({.Parent = Canvas}, "two", {}, shown); });
    EXPECT_TRUE(first);
    // The reference turns empty when the object is destroyed. Only then is the text set, which
    // shows that the end of the old window doesn't take the new one with it.
    RunUntil([&] { return !first; });
    Tutorials->SetTutorialWindowText("three");
    EXPECT_EQ(Ref<SceneObject>(Tutorials->mTutorialWindow)->GetComponent<Label>(Search::Below)->GetText(), "three");
}

TEST_F(TutorialOverlaysTest, AMotionEndsThoughWhatMovesIsTakenAway) {
    Await([&](const Callback<>& shown) { Tutorials->DisplayTutorialBox({.Parent = Canvas}, shown); });
    const auto move = [&](const Callback<>& moved) {
        Tutorials->MoveAnimationTutorialBox({.To = Vector3(30, 0, 0), .Scale = {3, 1}}, moved);
    };
    Await(move);
    EXPECT_EQ(Canvas->GetTransform()->Child(0)->LocalPosition(), Vector3(30, 0, 0));
    EXPECT_EQ(Canvas->GetTransform()->Child(0)->Find("Box")->AsRect()->Size(), Vector2(300, 100));
    // The box is destroyed in the same frame in which its motion begins. The callback must still
    // come exactly once, or whoever waits for the motion would hang.
    Await([&](const Callback<>& moved) {
        move(moved);
        Tutorials->DestroyTutorialBox();
    });
    Await(move); // no overlay is left to move
}
