/*
 * Checks the partner viewer's animations and the placeholder movie that stops the game. Make loads
 * an object and puts it under the canvas, then the tests drive it by calls and by presses on named
 * objects. Progress is seen through callbacks that count or set flags, with frames run until the
 * expected value is there.
 */
#include "assets/ResManager.h"
#include "characters/DummyMovie.h"
#include "characters/Partner.h"
#include "characters/PartnerViewer.h"
#include "core/define/Anime.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/ui/Label.h"
#include "ui/PopupTest.h"

namespace {

using Anime = Define::Anime::PATNER_ANIMIDX;

struct PartnerTest : PopupTest {
    Ref<SceneObject> Make(const char* address) {
        // The callback fills this local by reference, which holds because the function returns
        // only after the object has arrived.
        Ref<SceneObject> made;
        const auto make = [&](const Shared<Template>& original) {
            made = Instantiate(original->Root(), FindObject("Canvas")->GetTransform(), false);
        };
        ResManager::Instance()->AddressableLoadAsset<Template>(address, {Process, make},
                                                               ResManager::CachePriority::Scene);
        RunUntil([&] { return static_cast<bool>(made); });
        return made;
    }
};

TEST_F(PartnerTest, RunsForAWhileWhenItIsTapped) {
    const auto viewer = Make("PartnerScreen")->GetComponent<PartnerViewer>(Search::Below);
    viewer->Init(100, 100);
    int32_t loaded = 0, passes = 0;
    viewer->SetPartner(20099, static_cast<int32_t>(Anime::C_WALK), {Process, [&] { ++loaded; }},
                       {Process, [&](const Text& name) {
                            EXPECT_EQ(name, "C_WALK");
                            ++passes;
                        }});
    RunUntil([&] { return loaded == 1; });
    // Asks the viewer for its partner at each call, so it sees the animation of the moment.
    const auto plays = [&](Anime anime) { return viewer->GetPartner()->GetNowAnime() == static_cast<int32_t>(anime); };
    Frames(5);
    EXPECT_TRUE(plays(Anime::C_WALK));
    // The animation loops, and the callback is called each time.
    RunUntil([&] { return passes == 2; });
    // No callback is passed here, yet the third pass must be counted: the one given to SetPartner
    // stays in use.
    viewer->ChangePartnerAnim(static_cast<int32_t>(Anime::C_WALK)); // the same animation simply continues
    RunUntil([&] { return passes == 3; });
    Press("PartnerScreen");
    Frames(5);
    EXPECT_TRUE(plays(Anime::C_RUN));
    Press("PartnerScreen");
    // The second press comes during the run; the walk must return, but it may take some frames.
    RunUntil([&] { return plays(Anime::C_WALK); });
    EXPECT_EQ(passes, 3) << "whoever lets it run hears no more of its walk";

    viewer->ChangePartnerAnim(static_cast<int32_t>(Anime::WIN));
    RunUntil([&] { return plays(Anime::WIN); });
    // A tap changes only the walk and the run seen above. During WIN it must leave the animation
    // as it is.
    Press("PartnerScreen");
    Frames(5);
    EXPECT_TRUE(plays(Anime::WIN));
    EXPECT_FALSE(viewer->GetPartner()->IsWaitAnime());
}

TEST_F(PartnerTest, KnowsAllThatItIsAskedFor) {
    const auto viewer = Make("PartnerViewer")->GetComponent<PartnerViewer>();
    bool isLoaded = false;
    viewer->SetPartner(20001, 0, {Process, [&] { isLoaded = true; }});
    RunUntil([&] { return isLoaded; });
    for (const Anime anime :
         {Anime::IDLE1,    Anime::IDLE2,    Anime::HIT1,     Anime::HIT2,    Anime::HIT3,    Anime::HIT4,
          Anime::PINCH,    Anime::ITEM,     Anime::WIN,      Anime::LOSE,    Anime::C_STAY1, Anime::C_WALK,
          Anime::C_STOP,   Anime::C_RUN,    Anime::C_STAY2,  Anime::C_STOPW, Anime::C_STOPR, Anime::S_PAUSE1,
          Anime::S_PAUSE2, Anime::S_PAUSE3, Anime::S_PAUSE4, Anime::S_PAUSE5}) {
        bool hasEnded = false;
        viewer->ChangePartnerAnim(static_cast<int32_t>(anime), {Process, [&](const Text&) { hasEnded = true; }});
        // An animation that never reports its end would keep this wait from being met.
        RunUntil([&] { return hasEnded; });
        // Checked after the end, so an animation that was swapped for another one would be
        // noticed.
        EXPECT_EQ(viewer->GetPartner()->GetNowAnime(), static_cast<int32_t>(anime));
    }
}

// The game is paused until the movie is closed or destroyed.
TEST_F(PartnerTest, AMovieHoldsTheGame) {
    // Not 1, so that a movie which restored a fixed normal speed, rather than the one it found,
    // would fail.
    Time::SetScale(1.4f);
    const Ref<SceneObject> made = Make("DummyMovie");
    int32_t closed = 0;
    for (const bool isPressed : {true, false}) {
        // The same object plays twice. The second round therefore also checks that Play starts the
        // countdown at 29 again and hides the close button that the first round left visible.
        made->GetComponent<DummyMovie>()->Play({Process, [&] { ++closed; }});
        EXPECT_EQ(Time::Scale(), 0);
        EXPECT_EQ(FindObject<Label>("RemainTime")->GetText(), "29");
        EXPECT_FALSE(FindObject("DummyMovie/Close")->IsActive());
        // The countdown has to reach 0 while the time scale is 0, so it can't depend on scaled
        // time.
        RunUntil([&] { return FindObject("DummyMovie/Close")->IsActive(); }, 3000);
        EXPECT_EQ(FindObject<Label>("RemainTime")->GetText(), "0");
        EXPECT_EQ(Time::Scale(), 0);
        if (isPressed) Press("DummyMovie/Close");
        else made->SetActive(false);
        EXPECT_EQ(Time::Scale(), 1.4f);
    }
    // One call came from the button and one from the deactivation; both ways of ending must tell
    // the caller.
    EXPECT_EQ(closed, 2);
}

} // namespace
