/*
 * Runs the combo gauge through simulated frames and checks when hiding it calls back. A test shows
 * the gauge, sets a combo number and hides it with a shared callback that counts its calls, then
 * lets time pass or disturbs the gauge. The last test checks that a move effect set up with empty
 * input lets the next performance begin at once.
 */
#include "engine/testing/GameTest.h"
#include "puzzle/hud/EfcAddMoveItemController.h"
#include "puzzle/hud/NNRComboGauge.h"

struct ComboGaugeTest : GameTest {
    // Rounded, because a quotient just below a whole number would otherwise lose a frame.
    void Pass(float seconds) { Frames(static_cast<int>(std::round(seconds / FrameTime))); }

    Ref<NNRComboGauge> Gauge = SceneObject::Create("Gauge")->AddComponent<NNRComboGauge>();
    int32_t Hits = 0;
    const Callback<> Hit{Process, [this] { ++Hits; }};
};

// The rush begins with this callback, so a missing animation of the gauge must not prevent it.
TEST_F(ComboGaugeTest, GoesWhenItHasCountedToTheEnd) {
    Gauge->ShowNNRComboGauge(false);
    Gauge->SetComboNum(8);
    Pass(0.1f);
    Gauge->HideNNRComboGauge(false, Hit);
    Gauge->HideNNRComboGauge(false, Hit); // a second call must not call back twice
    EXPECT_FALSE(Gauge->IsShowing());
    Pass(0.4f);
    EXPECT_EQ(Hits, 0) << "from 5 to 8 it takes three steps";
    Pass(1);
    EXPECT_EQ(Hits, 1);
    EXPECT_TRUE(Gauge->IsHide());
    EXPECT_FALSE(Gauge->GetSceneObject()->IsActive());
}

TEST_F(ComboGaugeTest, AMissIsSeenForAWhileAndTellsNobody) {
    Gauge->ShowNNRComboGauge(false);
    Gauge->SetComboNum(7);
    Pass(0.5f);
    Gauge->HideNNRComboGauge(true, Hit);
    Pass(0.6f);
    // A miss is still visible after 0.6 seconds and gone after 0.8.
    EXPECT_FALSE(Gauge->IsHide());
    Pass(0.2f);
    EXPECT_TRUE(Gauge->IsHide());
    EXPECT_EQ(Hits, 0);
}

TEST_F(ComboGaugeTest, HiddenWithAllDisplaysItStillTells) {
    Gauge->ShowNNRComboGauge(false);
    Gauge->SetComboNum(20);
    Pass(0.1f);
    Gauge->HideNNRComboGauge(false, Hit);
    // No frame runs before the check, so switching the object off must itself deliver the waiting
    // callback.
    Gauge->GetSceneObject()->SetActive(false);
    EXPECT_EQ(Hits, 1);
}

TEST_F(ComboGaugeTest, ShownAnewWhileItGoesItStillTells) {
    Gauge->ShowNNRComboGauge(false);
    Gauge->SetComboNum(10);
    Gauge->HideNNRComboGauge(false, Hit);
    Gauge->ShowNNRComboGauge(false);
    // Showing it again delivers the waiting callback at once, and the old hiding must not close
    // the gauge later.
    EXPECT_EQ(Hits, 1);
    Pass(3);
    EXPECT_TRUE(Gauge->IsShowing());
}

TEST_F(ComboGaugeTest, MovesOfAnItemGoOnWithoutAnAnimation) {
    const Ref<EfcAddMoveItemController> effect = SceneObject::Create("Moves")->AddComponent<EfcAddMoveItemController>();
    effect->Init({});
    EXPECT_TRUE(effect->IsNextPerformance);
}
