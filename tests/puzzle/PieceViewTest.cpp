/*
 * Checks that a piece's view reports the end of an animation once, whatever interrupts it, and
 * that a pool hands views out again without their old callbacks. Play starts an animation whose
 * callback adds its name to Ended, and Frames then lets time pass before a test looks at that
 * list. The test framework builds a new fixture, and so a new view and list, for each test.
 */
#include "core/define/Anime.h"
#include "engine/testing/GameTest.h"
#include "puzzle/pieces/PuzzleObjectGO.h"
#include "puzzle/pieces/PuzzleObjectGOPool.h"

using Define::Anime::PO_ANIMIDX;

struct PieceViewTest : GameTest {
    static Ref<PuzzleObjectGO> Make() { return SceneObject::Create("Piece")->AddComponent<PuzzleObjectGO>(); }

    void Play(PO_ANIMIDX anime, bool force = true) {
        View->ChangeAnime(static_cast<int32_t>(anime), {Process, [this](const Text& name) { Ended.Add(name); }}, force);
    }

    Ref<PuzzleObjectGO> View = Make();
    List<Text> Ended = List<Text>::Empty();
};

// The board waits for some of these callbacks.
TEST_F(PieceViewTest, TellsOfTheEndOfAnAnimationWhateverBecomesOfIt) {
    const struct {
        const char* What;
        std::function<void()> Do;
    } cases[] = {
        {"it is played", [] {}},
        {"the view is hidden on the way", [this] { View->GetSceneObject()->SetActive(false); }},
        {"it is stopped", [this] { View->AnimatorEnable(false); }},
        {"it is stopped and hidden",
         [this] {
             View->AnimatorEnable(false);
             View->GetSceneObject()->SetActive(false);
         }},
    };
    // The cases share one view, so each round clears the list and shows the view again, which the
    // round before may have hidden.
    for (const auto& each : cases) {
        SCOPED_TRACE(each.What);
        Ended.Clear();
        View->GetSceneObject()->SetActive(true);
        Play(PO_ANIMIDX::LANDING);
        Frames(2);
        EXPECT_TRUE(Ended.IsEmpty());
        each.Do();
        Frames(60);
        EXPECT_EQ(Ended, List<Text>({"LANDING"}));
    }
    Ended.Clear();
    Play(PO_ANIMIDX::LANDING); // the view is hidden from the start
    Play(PO_ANIMIDX::NUM);     // no such animation
    // Both callbacks have come without a frame in between: an animation that can't run must report
    // its end at once.
    EXPECT_EQ(Ended.Count(), 2);
}

TEST_F(PieceViewTest, GoesOnWithAnAnimationThatIsAskedForAgain) {
    Play(PO_ANIMIDX::LANDING);
    Frames(5);
    View->ChangeAnime(static_cast<int32_t>(PO_ANIMIDX::LANDING), {}, false);
    Frames(60);
    EXPECT_EQ(Ended.Count(), 1);
    // The landing is over by now, and asking for it again without force brings no second report.
    Play(PO_ANIMIDX::LANDING, false);
    Frames(60);
    EXPECT_EQ(Ended.Count(), 1);
}

TEST_F(PieceViewTest, TheViewThatCameBackLastGoesFirstAndKnowsNothingOfItsPast) {
    using Kind = PuzzleObjectGOPool::Kind;
    const Ref<SceneObject> cemetery = SceneObject::Create("Cemetery");
    const Ref<PuzzleObjectGO> other = Make();
    PuzzleObjectGOPool pool;
    Play(PO_ANIMIDX::LANDING);
    pool.Set(Kind::NORMAL, View, cemetery);
    pool.Set(Kind::NORMAL, other, cemetery);
    // Kinds are kept apart, so this gets null although two normal views wait.
    EXPECT_FALSE(pool.Get(Kind::BOMB));
    EXPECT_EQ(pool.Get(Kind::NORMAL), other);
    EXPECT_EQ(pool.Get(Kind::NORMAL), View);
    // The landing was started before the view went into the pool, so its callback must be dropped
    // and not reach the next user.
    View->OnRecycled();
    Frames(60);
    EXPECT_TRUE(Ended.IsEmpty());
    EXPECT_FALSE(pool.Get(Kind::NORMAL));
}
