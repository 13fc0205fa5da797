/*
 * Runs the board camera for simulated seconds on a small drawn board and checks where things end
 * up. The fixture gives the game a camera on a bare object of its own and parents the pieces to
 * another, so camera movements are read from Eye and shakes from Board. Each test starts a
 * movement, lets whole frames pass and then compares positions or counts callbacks.
 */
#include "BoardTest.h"
#include "engine/draw/Camera.h"
#include "engine/objects/Transform.h"
#include "puzzle/effects/BoardCamera.h"
#include "puzzle/pieces/PieceViews.h"

struct BoardCameraTest : BoardTest {
    BoardCameraTest() {
        Draw(
            "wgb\n"
            "gbo\n"
            "bow");
        Eye->SetLocalPosition(Base);
        Game->Views->mCamera = Eye->AddComponent<Camera>();
        Game->Views->mPuzzleObjectParent = SceneObject::Create("Pieces", Board);
    }
    // Rounding matters because the quotient may come out just below a whole number, and a plain
    // cast would then drop a frame.
    void Pass(float seconds) { Frames(static_cast<int>(std::round(seconds / FrameTime))); }
    void ExpectAt(Vector3 place) const { EXPECT_LT(Distance(Eye->LocalPosition(), place), 0.01f); }

    static constexpr Vector3 Base{0, 1, -15};
    Ref<Transform> Eye = SceneObject::Create("Eye")->GetTransform();
    Ref<Transform> Board = SceneObject::Create("Board")->GetTransform();
};

TEST_F(BoardCameraTest, ComesBackToWhereItBelongs) {
    BoardCamera& camera = *Game->Camera;
    for (int i = 0; i < 2; ++i) { // the second zoom must not start where the first one ended
        camera.StartCamera_ZoomTarget({2, 3, 0}, 5, 0.5f, Ease::Linear);
        Pass(0.6f);
        // The expected z is Base.z plus the zoom, -15 + 5 = -10, in both rounds. A zoom measured
        // from the current place would give -5 in the second.
        ExpectAt({2, 3, -10});
    }
    camera.EndCamera(0.2f, Ease::OutSine);
    Pass(0.3f);
    ExpectAt(Base);
    camera.StartCamera_Down(1, Ease::Linear);
    Pass(0.5f);
    camera.EndCamera_Immediate();
    // The movement down was to take 1 second and was cut off halfway. Waiting longer than the rest
    // of it shows that it doesn't carry on.
    Pass(0.7f);
    ExpectAt(Base);
}

// A monster's attack may wait for the callback.
TEST_F(BoardCameraTest, LooksAfterSomethingUntilTheTimeIsOverOrItIsGone) {
    BoardCamera& camera = *Game->Camera;
    int32_t ended = 0;
    const Callback<> end(Process, [&] { ++ended; });
    const Ref<SceneObject> bird = SceneObject::Create("Bird");
    bird->GetTransform()->SetPosition({15, 1, 0});
    camera.StartCamera_LookAtWait(bird, 1, end);
    // 0.9 and then 0.2 seconds enclose the duration of 1, so the callback must come neither early
    // nor late.
    Pass(0.9f);
    EXPECT_EQ(ended, 0);
    EXPECT_GT(Eye->Forward().x, 0.5f);
    Pass(0.2f);
    EXPECT_EQ(ended, 1);

    camera.StartCamera_LookAtWait_SameXPos(bird, -1, end);
    Pass(3);
    EXPECT_EQ(ended, 1) << "without a duration it goes on";
    EXPECT_NEAR(Eye->Position().x, 15, 0.1f);
    camera.StopCamera_LookAtWait();
    Pass(0.1f);
    EXPECT_EQ(ended, 1) << "whoever stops it knows";

    camera.StartCamera_LookAtWait(bird, 100, end);
    // The wait of 100 seconds is far from over, so only the loss of its target can raise the count
    // from 1 to 2.
    Destroy(bird);
    Pass(0.1f);
    EXPECT_EQ(ended, 2);
}

TEST_F(BoardCameraTest, AShakeStaysSmallAndEnds) {
    Game->Camera->BoardShake(1, 5, 0.1f);
    float far = 0;
    for (int i = 0; i < 60; ++i) {
        Frames();
        const Vector3 at = Board->LocalPosition();
        EXPECT_LE(std::max(std::abs(at.x), std::abs(at.y)), 5 / 60.0f + 0.001f);
        far = std::max(far, at.Length());
        // far is the running maximum, so zero here means that no frame up to this one has moved
        // the board.
        if (i < 4) EXPECT_EQ(far, 0);
    }
    EXPECT_GT(far, 0.02f);
    // The comparison is exact: a small offset left over by the shake would fail.
    EXPECT_EQ(Board->LocalPosition(), Vector3());
}
