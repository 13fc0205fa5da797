/*
 * Moves the island's camera as a player would, with fingers, mouse wheel and keys, and as the game
 * does when it shows a place. Most checks don't look at the camera itself but at the spot of
 * ground seen at a point of the screen, which Seen works out. The camera glides on after an input,
 * so the tests call Rest before they measure where it ended up. Others cover the view from above,
 * the pictures taken behind stages, and shows during which the player can't move the view.
 */
#include "IslandSceneTest.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/draw/Camera.h"
#include "engine/draw/GlGpu.h"
#include "engine/draw/HiddenScreen.h"
#include "engine/draw/RenderTexture.h"
#include "engine/input/Input.h"
#include "engine/objects/Transform.h"
#include "engine/platform/Screen.h"
#include "island/IslandCameraController.h"
#include "island/IslandFocus.h"
#include "island/NextProgressMarkers.h"
#include "island/NextProgressUI3DController.h"
#include "island/quests/IslandQuests.h"
#include "save/items/Item.h"

#include <cmath>

namespace {

struct IslandCameraTest : IslandSceneTest {
    Ref<IslandCameraController> Rig;

    IslandCameraTest() {
        Island->Markers->DestroyNextProgressUIAll(); // a touch on a marker wouldn't move the view
        Rig = Island->CameraController;
        // All tests begin at this place and at rest, so distances can be measured from x 0 and z
        // 3.
        Island->Focus->LookAt({0, 0, 3}); // far from the borders
        Rest();
    }
    static Vector2 Middle() { return Vector2(Screen::Get().Width, Screen::Get().Height) / 2; }
    // Follows the ray through this point of the screen down to the height of the ground. From a
    // height of 20 with a direction of -0.5 in y, for example, it takes (0 - 20) / -0.5 = 40
    // lengths to reach ground at 0. The ray must not be level, as it would never get there.
    Vector3 Seen(Vector2 at) const {
        const Ray ray = Island->Camera->ScreenRay(at);
        return ray.origin + ray.direction * ((Rig->GroundHeight() - ray.origin.y) / ray.direction.y);
    }
    // Waits until the camera is at the same position twice in a row. The first value is far from
    // any real position, so it can't end at the first look.
    void Rest() {
        Vector3 before(1e9f, 0, 0);
        RunUntil([&] { return std::exchange(before, Island->Camera->GetTransform()->Position()) == before; });
    }
};

TEST_F(IslandCameraTest, KeepsTheGroundUnderTheFingerAndComesToRest) {
    const Vector2 from = Middle();
    const Vector3 held = Seen(from);
    Input::Press(0, from);
    Frames();
    for (int i = 1; i <= 20; ++i) {
        // Twenty steps of (-4, 2) end at (-80, 40), which is where the held ground must be seen
        // below.
        Input::Move(0, from + Vector2(-4, 2) * i);
        Frames();
    }
    // Without this pause, the release would keep the speed of the last move, and the view would
    // rightly glide on.
    Frames(20); // the finger doesn't move
    EXPECT_LT(Distance(Seen(from + Vector2(-80, 40)), held), 0.1f);
    Input::Release(0);
    Rest();
    EXPECT_LT(Distance(Seen(from + Vector2(-80, 40)), held), 0.1f) << "it glides on though the finger had stopped";
}

// With few frames, a swipe moves and ends in the same one.
TEST_F(IslandCameraTest, FollowsAQuickSwipe) {
    const auto place = [this] { return Island->Camera->GetTransform()->Position(); };
    const Vector3 before = place();
    Input::Press(0, Middle());
    Frames();
    Input::Move(0, Middle() + Vector2(-200, 0));
    Input::Release(0);
    Frames(2);
    EXPECT_GT(Distance(place(), before), 1);
    // The next touch follows at once, and holds the ground where it is.
    const Vector3 swiped = place();
    Input::Press(0, Middle());
    Frames(2);
    EXPECT_LT(Distance(place(), swiped), 0.1f);
}

// Swipes six times each way, up to 280 pixels at a time, which is more than enough to get to the
// border. The middle of the screen must still show a spot near the island, at most 9 from the
// start sideways and 6 in depth.
TEST_F(IslandCameraTest, NeverLosesTheIsland) {
    for (const Vector2 way : {Vector2(1, 0), Vector2(-1, 0), Vector2(0, 1), Vector2(0, -1)}) {
        for (int swipe = 0; swipe < 6; ++swipe) {
            Input::Press(0, Middle());
            for (int i = 0; i < 8; ++i) {
                Frames();
                Input::Move(0, Middle() + way * (i * 40.0f));
            }
            Input::Release(0);
            Frames(10);
        }
        Rest();
        const Vector3 seen = Seen(Middle());
        EXPECT_LT(std::abs(seen.x), 9) << way.x << " " << way.y;
        EXPECT_LT(std::abs(seen.z - 3), 6) << way.x << " " << way.y;
    }
}

TEST_F(IslandCameraTest, ShowsLandAndNotHalfTheSeaInATallWindow) {
    constexpr float Beach = -5;
    Screen::Get().Width = 720;
    Screen::Get().Height = 1280;
    for (const float place : {-1.0f, 3.0f}) {
        Island->Focus->LeavePlayerAt({0, 0, place});
        Rest();
        // This point is in the middle of the width and a quarter of the height from the bottom,
        // since y goes upwards. The ground seen there must lie behind the beach, or the lower part
        // of the screen would be sea.
        EXPECT_GT(Seen({360, 320}).z, Beach) << place; // visible above the buttons
    }
}

TEST_F(IslandCameraTest, ShowsTheNextTaskBelowTheHeaderOfATallWindow) {
    Screen::Get().Width = 720;
    Screen::Get().Height = 1280;
    Island->Markers->UpdateProgressUI();
    Frames(5);
    Island->Markers->FocusNextProgressUI();
    Rest();
    const Ref<Transform> task = Island->Markers->NextProgressUI3DList[0]->Target;
    // The middle of this window is at 640, so the task has to be somewhat below it to leave room
    // for its mark.
    EXPECT_LT(Island->Camera->WorldToScreen(task->Position()).y, 560) << "the open mark stands above it";
}

TEST_F(IslandCameraTest, KeepsThePlayersZoomAtTheNextTask) {
    Island->Markers->UpdateProgressUI();
    Frames(5);
    // So near that there is no room for the mark, the view goes back.
    for (const auto [before, after] : {std::pair(0.0f, 0.0f), std::pair(0.6f, 0.6f), std::pair(0.9f, 0.5f)}) {
        Rig->SetTargetZoom(before);
        Rest();
        Island->Markers->FocusNextProgressUI();
        Rest();
        EXPECT_FLOAT_EQ(Rig->mTargetZoom, after) << before;
    }
}

TEST_F(IslandCameraTest, ComesNearerWithTwoFingersAndTheWheel) {
    const auto height = [&] { return Island->Camera->GetTransform()->Position().y; };
    const float far = height();
    Input::Press(0, Middle() - Vector2(50, 0));
    Input::Press(1, Middle() + Vector2(50, 0));
    Frames();
    for (int i = 0; i < 20; ++i) {
        // Only one finger moves. The distance between them grows from 100 to 252 pixels, which
        // brings the camera nearer.
        Input::Move(1, Middle() + Vector2(50.0f + i * 8, 0));
        Frames();
    }
    Input::Release(0);
    Input::Release(1);
    Rest();
    const float near = height();
    EXPECT_LT(near, far - 2);
    // Far more than needed to get back, yet it must end at the usual height and not go on to the
    // view from above. That takes another turn of the wheel, as below.
    Input::TurnWheel(-30, Middle());
    Frames(2);
    Rest();
    EXPECT_NEAR(height(), far, 0.1f);
    EXPECT_TRUE(Rig->CheckCameraState(IslandCameraController::CameraState::NORMAL)) << "it rises only when asked again";
    Input::TurnWheel(-5, Middle());
    Frames(2);
    EXPECT_TRUE(Rig->CheckCameraState(IslandCameraController::CameraState::TO_BIRDVIEW));
}

TEST_F(IslandCameraTest, KeepsThePlaceUnderTheMouseWhileTheWheelTurns) {
    // Away from the middle on purpose: a zoom towards the middle of the screen would let this
    // place drift off.
    const Vector2 mouse = Middle() + Vector2(220, -90);
    const Vector3 pointedAt = Seen(mouse);
    for (int i = 0; i < 6; ++i) {
        Input::TurnWheel(1, mouse);
        // Checks in the middle of the movement too, as the place must not slip even while the
        // camera is still gliding.
        Frames(3);
        EXPECT_LT(Distance(Seen(mouse), pointedAt), 0.05f) << i;
    }
    Rest();
    EXPECT_LT(Distance(Seen(mouse), pointedAt), 0.05f);
}

TEST_F(IslandCameraTest, GoesOnWhileAKeyIsHeldAndStopsSoftlyAtTheEdge) {
    const float begin = Seen(Middle()).x;
    Input::PressKey(Key::Right);
    Frames(30);
    const float held = Seen(Middle()).x;
    EXPECT_GT(held, begin + 2);
    Input::ReleaseKey(Key::Right);
    Rest();
    // It may glide a little after the key is released, but not run on to the edge.
    EXPECT_LT(Seen(Middle()).x, held + 5);

    Input::PressKey(Key::Right);
    float before = Seen(Middle()).x, speed = 0, hardest = 0;
    for (int i = 0; i < 240; ++i) {
        Frames();
        const float now = Seen(Middle()).x, step = now - std::exchange(before, now);
        // Keeps the largest loss of speed from one frame to the next. Steps of 0.20 and then 0.12
        // would give 0.08, too hard a stop for the limit below. Gaining speed gives a negative
        // number and doesn't count.
        hardest = std::max(hardest, std::exchange(speed, step) - step);
    }
    EXPECT_LT(hardest, 0.05f) << "it stops within a frame";
    Input::ReleaseKey(Key::Right);
}

TEST_F(IslandCameraTest, StaysWithAShow) {
    // While this is set, the island shows something by itself, and neither finger, wheel nor key
    // may move the view.
    Island->mIsMakeProgress = true;
    const Vector3 before = Island->Camera->GetTransform()->Position();
    Input::Press(0, Middle());
    Frames();
    Input::Move(0, Middle() + Vector2(200, 0));
    Input::TurnWheel(4, Middle());
    Input::PressKey(Key::Left);
    Frames(20);
    EXPECT_EQ(Island->Camera->GetTransform()->Position(), before);
    Island->mIsMakeProgress = false;
}

TEST_F(IslandCameraTest, SaysWhenItHasArrived) {
    int calls = 0;
    Island->Focus->LookAt({4, 0, 3}, 0.5f, {Island, [&] { ++calls; }});
    // The callback comes on arrival, not from within the call.
    EXPECT_EQ(calls, 0);
    RunUntil([&] { return calls == 1; });
    Rest();
    EXPECT_LT(std::abs(Seen(Middle()).x - 4), 0.2f);
    // A new movement replaces the last one, whose callback must still be called.
    Island->Focus->LookAt({0, 0, 3}, 0, {Island, [&] { ++calls; }});
    // The first callback is called as its movement gets replaced, which makes 2. The new one isn't
    // called yet, even with a duration of 0, and makes 3 later.
    Island->Focus->LookAt({-4, 0, 3}, 0, {Island, [&] { ++calls; }});
    EXPECT_EQ(calls, 2);
    RunUntil([&] { return calls == 3; });
    EXPECT_FALSE(Rig->IsUpdateCameraGround);
}

TEST_F(IslandCameraTest, ShowsTheWholeIslandFromAboveAndComesBack) {
    using State = IslandCameraController::CameraState;
    const Vector3 before = Island->Camera->GetTransform()->Position();
    Rig->SwitchToBirdview();
    RunUntil([&] { return Rig->CheckCameraState(State::BIRDVIEW); });
    EXPECT_GT(Island->Camera->GetTransform()->Position().y, before.y + 10);
    constexpr float Shore = -16;
    // Looks at the left edge of the screen at half its height. The shore has to be near it, so
    // that the island fills the view.
    EXPECT_NEAR(Seen({0, Middle().y}).x, Shore, 6) << "there is more to see than sea";
    Rig->SwitchFromBirdView();
    RunUntil([&] { return Rig->CheckCameraState(State::NORMAL); });
    Rest();
    EXPECT_LT(Distance(Island->Camera->GetTransform()->Position(), before), 0.1f);

    // Works while the camera is moving, too, and if the ground is higher than at the start.
    Island->Focus->LookAt({8, 0, 20});
    Rest();
    Island->Focus->LookAt({0, 0, 3});
    // There is no Rest before this, so the camera is still on its way to x 0. Coming back must
    // lead to where it was going, not to where it happened to be.
    Rig->SwitchToBirdview();
    RunUntil([&] { return Rig->CheckCameraState(State::BIRDVIEW); });
    Rig->SwitchFromBirdView();
    Rest();
    EXPECT_LT(std::abs(Seen(Middle()).x), 0.2f);
}

TEST_F(IslandCameraTest, TakesThePictureBehindAStageWithoutMovingTheView) {
    // The pictures are compared by their pixels, so something has to draw them really. The hidden
    // screen lets it do so without a window.
    Gpu::Use<GlGpu>(std::make_unique<HiddenScreen>(320, 180));
    Rest();
    const Vector3 before = Island->Camera->GetTransform()->Position();
    std::vector<List<Color32>> pictures;
    const auto take = [&](const Ref<VirtualCamera>& view) {
        pictures.push_back(Island->Focus->CapturePuzzleBg(view)->ReadPixels());
    };
    // Null stands for no special camera. The others are the views for two puzzle backgrounds and
    // for the battles with two monsters, five pictures in all.
    take(nullptr);
    for (const int32_t camera : {1, 2}) take(Island->Focus->GetPuzzleBgCamera(camera));
    for (const int32_t monster : {1, 2}) take(Island->Quests->GetBattleCamera(monster));
    Frames();
    EXPECT_EQ(Island->Camera->GetTransform()->Position(), before);
    // The camera drew into a texture for the pictures. With a target left over, it would no longer
    // draw to the screen.
    EXPECT_FALSE(Island->Camera->Target());
    // Compares each pair once. Two equal pictures would mean that a camera was ignored.
    for (size_t i = 0; i < pictures.size(); ++i)
        for (size_t j = 0; j < i; ++j) EXPECT_FALSE(pictures[i] == pictures[j]) << i << " " << j;
}

// The lanterns arrive during a story. If the player has skipped it, they may be looking at another place by then.
TEST_F(IslandCameraTest, StaysWithThePlayerWhenTheLanternsHaveCome) {
    Reach("S0014_03");
    Data::UserData::Instance()->mItem->SetAcorn(500);
    Island->Markers->UpdateProgressUI();
    Island->Markers->Make(GetTables().IslandMasterData->GetProgressIdFromObjectName("S0014_05"));
    RunUntil([&] { return Island->mIsMakeProgress; });
    // Closes each popup as soon as it allows it, like a player who skips the whole story. It's
    // over when neither a show nor a popup is left.
    RunUntil(
        [&] {
            const Ref<PopupBase> dialog = Manager->CurrentPopup();
            if (dialog && dialog->IsPlayable()) dialog->Close();
            return !Island->mIsMakeProgress && !dialog;
        },
        4000);
    Island->Focus->LookAt({0, 0, 3});
    Frames(60);
    const Vector3 view = Rig->GetPosition();
    // Long enough for the lanterns to come late. The view must stay where the player has put it
    // since.
    Frames(400);
    EXPECT_LT(Distance(Rig->GetPosition(), view), 0.1f);
}

} // namespace
