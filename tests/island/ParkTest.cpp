/*
 * Runs the park of section 9, and the slide of section 21, with live pigs and cats, and judges
 * them by positions, animator states and door angles. Each test first calls Reach to bring the
 * park to a step, then waits for a state or samples every frame through Pass. Section and Park
 * look their objects up on each call, so the tests keep no reference to them across a rebuild.
 */
#include "IslandSceneTest.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/anim/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Transform.h"
#include "island/IslandSectionManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/Facility0009Controller.h"
#include "island/residents/SnoutleBaseController.h"
#include "island/sections/IslandSection0009Controller.h"
#include "island/sections/IslandSection0021Controller.h"
#include "save/UserData.h"
#include "save/island/Island.h"

namespace {

struct ParkTest : IslandSceneTest {
    using Cat = Ref<MewkinTouristController>;
    using Part = IslandSection0009Controller::UniqueObjectType;

    Ref<IslandSection0009Controller> Section() const {
        return Island->Sections->GetSectionDataFromSectionId(9).As<IslandSection0009Controller>();
    }
    Ref<Facility0009Controller> Park() const { return Section()->FacilityController.As<Facility0009Controller>(); }
    int32_t Pigs() const {
        return Section()->GetSceneObject()->GetComponents<SnoutleBaseController>(Search::Below).Count();
    }
    // Steps the game at 30 frames per second and calls look after each frame, so that a state
    // lasting a few frames is still seen. Eight seconds make 240 calls.
    void Pass(int32_t seconds, const std::function<void()>& look) {
        for (int32_t i = 0; i < seconds * 30; ++i) {
            Frames(1, 1 / 30.0f);
            look();
        }
    }
    // True if the cat is on the slide.
    bool IsAbove(const Cat& cat) const {
        const Ref<Transform> point = Section()->getSlidePlayerPos();
        // A cat that has been destroyed counts as not on the slide, so callers may keep asking
        // about it.
        return cat && point && Distance(cat->GetTransform()->Position(), point->Position()) < 0.2f;
    }
};

TEST_F(ParkTest, PigsComeWithItsStepsAndStay) {
    // The steps must stay in the order of progress, because Reach only adds steps to the save. The
    // three rows with 2 pigs also show that a rebuild neither doubles nor drops the pigs that are
    // there.
    const struct {
        const char* Step;
        int32_t Pigs;
    } times[] = {{"NS_0009", 0}, {"S0009_01", 1}, {"S0009_04", 2}, {"S0009_05", 2}, {"S0009_07", 2}, {"S0009_08", 6}};
    for (const auto& time : times) {
        SCOPED_TRACE(time.Step);
        Reach(time.Step);
        Frames(30);
        EXPECT_EQ(Pigs(), time.Pigs);
    }
}

// The island is rebuilt after a visit to a friend, even while someone is on the slide.
TEST_F(ParkTest, PigsSlideAgainAfterTheIslandWasBuiltAgain) {
    Reach("S0009_08");
    const auto isSliding = [&] {
        const Ref<Transform> track = Section()->PartOf(Part::Slide, "Slide_Sn"),
                             point = Section()->PartOf(Part::Slide, "Slide_Sn/PositionAdjust/PlayerPoint");
        // The running track alone does not prove that a pig is on it, so a pig must also be within
        // 0.05 of the moving point.
        if (!track || !point || !track->GetComponent<Animator>()->CurrentState().Is("play")) return false;
        for (const auto& pig : Section()->GetSceneObject()->GetComponents<SnoutleBaseController>(Search::Below))
            if (Distance(pig->GetTransform()->Position(), point->Position()) < 0.05f) return true;
        return false;
    };
    RunUntil(isSliding, 3000);
    // This step is already passed, so the call changes no progress and only rebuilds the island in
    // the middle of a slide.
    Reach("S0009_08");
    // The slide has to be seen idle first. Otherwise the last wait could be met by a slide that
    // was still going on.
    RunUntil([&] { return !isSliding(); }, 3000);
    RunUntil(isSliding, 3000);
}

// A visit to a friend rebuilds the same island, where the pigs may be gone.
TEST_F(ParkTest, AnEmptySwingHangsStill) {
    Reach("S0009_08");
    const auto isSwinging = [&] {
        const Ref<Transform> seat =
            Section()->PartOf(Part::Swing, "Snoutle_Park_Buranko1/Snoutle_Park_Buranko_01_buranko2");
        return seat && seat->GetComponent<Animator>()->CurrentState().Is("play_02");
    };
    RunUntil(isSwinging);
    Data::User::Island& save = *Data::UserData::Instance()->mIsland;
    // Reach cannot take steps back, so going from S0009_08 to S0009_07 needs a new record for the
    // selected island.
    save.InfoPerIslandDic.Put(save.SelectId, New<Data::User::Island::InfoPerIsland>());
    Reach("S0009_07");
    Frames(30);
    ASSERT_EQ(Pigs(), 2) << "they don't swing yet";
    EXPECT_FALSE(isSwinging());
}

// Cats use the slide one at a time. If one of them is destroyed on the way, the next ones must not wait for it.
TEST_F(ParkTest, OneAfterTheOtherIsOnTheSlide) {
    Reach("S0009_08");
    RunUntil([&] { return Section()->getSlideAnimator() && Island->Companions->MewkinTouristList.Count() > 8; });
    // A list of its own keeps the indexes fixed, since seen stores cats by index while the
    // island's list may change.
    List<Cat> cats = List<Cat>::Empty();
    for (const Cat& cat : Island->Companions->MewkinTouristList)
        if (cats.Count() < 4) cats.Add(cat);
    Pass(1, [] {});
    // All four are sent in the same frame, so they have to compete for the slide.
    for (const Cat& cat : cats) Park()->EventChangeTarget(cat);
    Set<int32_t> seen = Set<int32_t>::Empty();
    const auto look = [&] {
        int32_t above = 0;
        for (int32_t i = 0; i < cats.Count(); ++i)
            if (IsAbove(cats[i])) {
                ++above;
                seen.Add(i);
            }
        EXPECT_LE(above, 1);
        // The second cat goes as soon as the first has been seen on the slide. The check of
        // cats[1] keeps later frames from destroying it again.
        if (seen.Contains(0) && cats[1]) Destroy(cats[1]->GetSceneObject());
    };
    Pass(60, look);
    EXPECT_TRUE(seen.Contains(0));
    // The third cat must get its turn although the one before it is gone.
    EXPECT_TRUE(seen.Contains(2));
}

TEST_F(ParkTest, TheTowerOfTheThirdLandHasASlideToo) {
    Reach("S0021_08");
    const auto section = Island->Sections->GetSectionDataFromSectionId(21).As<IslandSection0021Controller>();
    RunUntil([&] { return section->SlideAnimator() && !Island->Companions->MewkinTouristList.IsEmpty(); });
    const Cat cat = Island->Companions->MewkinTouristList.First();
    cat->Agent->Warp(section->FacilityController->TargetWayPoint->Position());
    // Both the agent and the transform are moved, so that ground below is the height at the way
    // point and not where the cat stood before.
    cat->GetTransform()->SetPosition(section->FacilityController->TargetWayPoint->Position());
    section->FacilityController->ChangeTarget(cat);
    const float ground = cat->GetTransform()->Position().y;
    float highest = 0;
    // The greatest height is kept over the whole performance, because the cat is down again when
    // the wait ends.
    RunUntil(
        [&] {
            highest = std::max(highest, cat->GetTransform()->Position().y - ground);
            return !cat->IsPerforming();
        },
        9000);
    EXPECT_GT(highest, 2);
}

TEST_F(ParkTest, ItsGateStaysShutForAStory) {
    Reach("S0009_08");
    RunUntil([&] { return Section()->getGateRObject() && !Island->Companions->MewkinTouristList.IsEmpty(); });
    Park()->LockGate();
    float widest = 0;
    const auto look = [&] {
        // Angles may be given as 0 to 360, so remainder brings them to -180 to 180. A door at 359
        // degrees then counts as open by 1, not by 359.
        for (const auto& door : {Section()->getGateLObject(), Section()->getGateRObject()})
            widest = std::max(widest, std::abs(std::remainder(door->LocalEulerAngles().y, 360.0f)));
    };
    // Samples the doors for eight seconds from the cat's arrival, then waits until it has
    // finished, so that the second visit does not begin during the first.
    const auto visit = [&] {
        const Cat cat = Island->Companions->MewkinTouristList.First();
        cat->Agent->Warp(Park()->TargetWayPoint->Position());
        Park()->ChangeTarget(cat);
        Pass(8, look);
        RunUntil([&] { return !cat->IsPerforming(); }, 9000);
    };
    visit();
    // The value is not reset between the visits. As it is below 1 here, more than 45 at the end
    // can only come from the visit after unlocking.
    EXPECT_LT(widest, 1);
    Park()->UnLockGate();
    visit();
    EXPECT_GT(widest, 45);
}

} // namespace
