/*
 * Runs the island with its cats and watches how tourists, residents and friends' cats move, feel,
 * speak and answer taps. Many tests get their cats from Live or reduce them to a single one with
 * Pose, then advance time with Frames and read the cats' state. Others change the saved progress
 * first, since it decides which residents, bridges and mist there are. Most checks come after a
 * fixed time or a wait, because loading, walking and animations take several frames.
 */
#include "../IslandSceneTest.h"
#include "assets/LocalizeManager.h"
#include "core/hooks/IslandHooks.h"
#include "core/hooks/TextHooks.h"
#include "design/DesignTables.h"
#include "design/companions/VisitMyMewkinData.h"
#include "design/island/IslandData.h"
#include "design/island/VisitorInfo.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/input/Input.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "island/IslandObjectController.h"
#include "island/IslandSectionManager.h"
#include "island/celebrations/IslandMist.h"
#include "island/companions/AvatarFriendIslandController.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/IslandVisitors.h"
#include "island/companions/MewkinTouristController.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "save/UserData.h"
#include "save/companions/Mewkin.h"
#include "save/island/Island.h"
#include "save/player/Player.h"

namespace {

using S = MewkinTouristController::TouristStates;
using Emotion = Define::Mewkin::EnumEmotion;

struct CompanionsTest : IslandSceneTest {
    using Cat = Ref<MewkinTouristController>;

    const List<Cat>& Cats() const { return Island->Companions->MewkinTouristList; }
    // Loading goes on over several frames, so this waits until at least that many cats are in the
    // list.
    void Live(int32_t count) {
        Island->Companions->LoadMewkinTourist(count, false);
        RunUntil([&] { return Cats().Count() >= count; });
    }
    // Allows a gap of 0.3 between the cat and the nearest point of the walkable ground.
    static bool IsOnGround(const Cat& cat) {
        return NavigationGround::Current()->FindNearest(cat->GetTransform()->Position(), 0.3f).HasValue();
    }
    // Puts a cat in the middle of the screen and removes all others, so that a tap hits it.
    Cat Pose() {
        Live(1);
        const Cat cat = Cats()[0];
        for (const Cat& other : Cats())
            if (other != cat) Destroy(other->GetSceneObject());
        cat->Agent->Warp({2, 0, -0.6f});
        // Resting keeps the cat from walking out of the spot before the test begins.
        cat->ChangeTouristState(S::REST);
        Frames(2);
        return cat;
    }
    void Tap(const Cat& cat, int finger = 0) {
        // Aims half a unit above the cat's position, at its body instead of the ground at its
        // feet.
        const Vector3 at = Island->Camera->WorldToScreen(cat->GetTransform()->Position() + Vector3(0, 0.5f, 0));
        Input::Press(finger, Vector2(at));
        // Press and release lie two frames apart, so that the press is seen before it ends.
        Frames(2);
        Input::Release(finger);
        Frames(2);
    }
};

TEST_F(CompanionsTest, WalkAndRestWithoutLeavingTheGround) {
    Live(30);
    Set<S> seen = Set<S>::Empty();
    float farthest = 0;
    const Vector3 start = Cats()[0]->GetTransform()->Position();
    // Each round is 30 frames of 1/30, so the cats are watched for 60 seconds and checked once a
    // second.
    for (int i = 0; i < 60; ++i) {
        Frames(30, 1 / 30.0f);
        for (const Cat& cat : Cats()) {
            seen.Add(cat->TouristState);
            EXPECT_TRUE(IsOnGround(cat)) << cat->GetTransform()->Position().x << " "
                                         << cat->GetTransform()->Position().z;
        }
        // Keeps the greatest distance from the start, since the cat may have come back by the end.
        farthest = std::max(farthest, Distance(start, Cats()[0]->GetTransform()->Position()));
    }
    EXPECT_TRUE(seen.Contains(S::REST));
    EXPECT_TRUE(seen.Contains(S::TARGET_MOVE));
    EXPECT_GT(farthest, 1);
}

TEST_F(CompanionsTest, FollowWhatIsRebuilt) {
    Island->PerformanceRoot->GetTransform()->Find("IslandMist")->GetSceneObject()->SetActive(false);
    Frames(2);
    // A new fence must block the path.
    const Ref<Transform> fence =
        Island->IslandRoot->GetTransform()->Find("Places/S0004_05/ObjectControl/OffToOn/Fence");
    const Vector3 middle = fence->Position();
    Island->PerformanceRoot->GetTransform()->Find("IslandMist")->GetSceneObject()->SetActive(false);
    // Fetches the current ground at each call, because it may be rebuilt when things change.
    const auto isFree = [&] { return NavigationGround::Current()->FindNearest(middle, 0.1f).HasValue(); };
    const Ref<IslandObjectController> thing = fence->GetComponent<IslandObjectController>();
    // An object below an inactive parent stays inactive, so the parent has to be switched on
    // first.
    fence->Parent()->GetSceneObject()->SetActive(true);
    // The place must be free beforehand, otherwise the later check would not show that the fence
    // blocks it.
    EXPECT_TRUE(isFree());
    fence->GetSceneObject()->SetActive(true);
    thing->PlayScaleAnimationCreate();
    // Leaves time for the animation to finish and for the ground to follow.
    Frames(120);
    EXPECT_FALSE(isFree());
    thing->PlayScaleAnimationDelete();
    Frames(120);
    EXPECT_TRUE(isFree());
}

TEST_F(CompanionsTest, MakeRoomForHouses) {
    const Cat cat = Pose();
    const Ref<SceneObject> house = SceneObject::Create("House");
    house->GetTransform()->SetPosition(cat->GetTransform()->Position());
    // The obstacle is centred on the cat and reaches 1 to each side. The cat has to be more than 1
    // away from its middle at the end.
    house->AddComponent<NavigationObstacle>()->SetSize({2, 2, 2});
    Frames(60);
    EXPECT_GT(Distance(cat->GetTransform()->Position(), house->GetTransform()->Position()), 1);
}

TEST_F(CompanionsTest, AnswerTaps) {
    const Cat cat = Pose();
    // In the second round finger 0 still rests on the screen from the first, so the tap of finger
    // 1 must work beside it.
    for (const int finger : {0, 1}) {
        Tap(cat, finger);
        EXPECT_EQ(cat->TouristState, S::TAP_REACTION) << finger;
        EXPECT_EQ(cat->CurrentEmotion.Emotion, Emotion::Exclamation_NoChangeEye);
        // The reaction ends by itself, and the emotion it brought has to end with it.
        RunUntil([&] { return cat->TouristState == S::REST; });
        EXPECT_EQ(cat->CurrentEmotion.Emotion, Emotion::None);
        Input::Press(0, {20, 20}); // a resting thumb must not count as a tap
        Frames(60);
    }
}

TEST_F(CompanionsTest, FeelForAWhile) {
    const Cat cat = Pose();
    cat->ChangeEmotion("Heart", false);
    Frames(3);
    EXPECT_EQ(cat->CurrentEmotion.Emotion, Emotion::Heart);
    // An unknown name must leave the current emotion alone.
    cat->ChangeEmotion("Nonsense", false);
    EXPECT_EQ(cat->CurrentEmotion.Emotion, Emotion::Heart);
    // Each frame lasts a whole second here, so 31 seconds pass, enough for an ordinary emotion to
    // run out.
    Frames(31, 1);
    EXPECT_EQ(cat->CurrentEmotion.Emotion, Emotion::None);
    cat->ChangeEmotionForStoryCommand(Emotion::Sleep, false);
    // Twice the time that ended the heart must not end an emotion set by a story.
    Frames(60, 1);
    EXPECT_EQ(cat->CurrentEmotion.Emotion, Emotion::Sleep) << "stories say when it ends";
    // Setting None does not end it either. Only ResetEmotion does.
    cat->ChangeEmotionForStoryCommand(Emotion::None, false);
    EXPECT_EQ(cat->CurrentEmotion.Emotion, Emotion::Sleep);
    cat->ResetEmotion();
    EXPECT_EQ(cat->CurrentEmotion.Emotion, Emotion::None);
}

// A cat that has given away what it carried walks normally again.
TEST_F(CompanionsTest, WalkAsTheyFeel) {
    const Cat cat = Pose();
    cat->ChangeEmotion(Emotion::WithFlower, true);
    cat->ChangeTouristState(S::TARGET_MOVE);
    // The reset must come while the cat is already walking with the flower, since the change of
    // animation in mid-walk is what counts.
    RunUntil([&] { return cat->CheckAnimationName("flower_walk"); });
    cat->ResetEmotion();
    Frames(30);
    // The state has to stay the same, so the new animation can't come from simply starting another
    // walk.
    EXPECT_EQ(cat->TouristState, S::TARGET_MOVE);
    EXPECT_TRUE(cat->CheckAnimationName("walk"));
}

TEST_F(CompanionsTest, WaitForHelpOneAfterTheOther) {
    // Lists the residents by number and marks those in trouble with an exclamation mark. For
    // example, "1 4! " means that 1 is fine and 4 is waiting for help. Update comes first, so that
    // the residents follow the latest progress.
    const auto whoWaits = [&] {
        Island->Companions->Update();
        Frames(5);
        Text all = "";
        for (const Ref<MewkinResidentController>& cat : Island->Residents->All())
            if (cat->MewkinInfo->mewkinid < 100) // the others never needed help
                all = all + Format("{0}", cat->MewkinInfo->mewkinid) +
                      (cat->OverrideWaitAnimName.Contains("trouble") ? "! " : " ");
        return all;
    };
    // Adds the steps of one group, which the second argument can narrow down by name. The mist is
    // set up afterwards because it depends on this progress.
    const auto pass = [](const char* keyword, const char* name = "") {
        for (const auto& step : GetTables().IslandMasterData->ProgressGroupDic[keyword])
            if (step->objectname.Contains(name))
                Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->AddProgress(step->id,
                                                                                             step->objectname);
        IslandMist::Init();
    };
    // A reference, so the checks before and after the progress read the same live data.
    const Data::User::Mewkin& own = *Data::UserData::Instance()->mMewkin;
    EXPECT_EQ(whoWaits(), "2! ");
    EXPECT_FALSE(own.IsPossesionMewkin(1));
    pass("S0000");
    EXPECT_EQ(whoWaits(), "1 ") << "the next one is still in the mist";
    EXPECT_TRUE(own.IsPossesionMewkin(1));
    pass("NextSection", "NS_0002");
    // Lifting the mist is enough to bring the next resident in trouble, while the one already
    // helped stays.
    EXPECT_EQ(whoWaits(), "1 4! ");
}

TEST_F(CompanionsTest, StayOutOfTheMist) {
    const Ref<Transform> mist = Island->PerformanceRoot->GetTransform()->Find("IslandMist/S0002");
    // Without active mist here, the test would pass without showing anything.
    ASSERT_TRUE(mist->GetSceneObject()->IsActive());
    Live(30);
    for (int i = 0; i < 40; ++i) {
        Frames(30, 1 / 30.0f);
        for (const Cat& cat : Cats()) {
            const Vector3 way = cat->GetTransform()->Position() - mist->Position();
            // A cat is inside only if both distances are too small. One at x 3 and z 0 from the
            // middle is outside, since 3 exceeds 2.8.
            EXPECT_FALSE(std::abs(way.x) < 2.8f && std::abs(way.z) < 2.2f) << way.x << " " << way.z;
        }
    }
}

TEST_F(CompanionsTest, ThankForEachStep) {
    TextHooks::GetWording = [](const Text& key) { return LocalizeManager::GetWording(key); };
    List<Text> said = List<Text>::Empty();
    // Collects each spoken line, so the test can count them and read their text.
    IslandHooks::SpeechMewkin = [&](Ref<SceneObject>, const Text& line, const Text&, bool, float) { said.Add(line); };
    Island->Companions->Update();
    // Returns the number of lines said so far, not just those of this call. An unchanged 2
    // therefore means that nothing was said.
    const auto greet = [&](bool isVisit) {
        Island->Companions->Greet(GetTables().IslandMasterData->GetProgressIdFromObjectName("S0000_02"), isVisit);
        Frames(600); // waits for the end of the previous greeting
        return said.Count();
    };
    ASSERT_EQ(greet(false), 1);
    EXPECT_TRUE(said[0].Contains("Thank you")) << said[0].Str();

    EXPECT_EQ(greet(true), 2);
    EXPECT_EQ(greet(true), 2) << "once is enough";
    // The start time tells players apart here, so a new value makes the greeting unheard again.
    ++Data::UserData::Instance()->mPlayer->StartTime;
    EXPECT_EQ(greet(true), 3) << "another player has not heard it";

    const auto cook = Island->Residents->GetMewkinResidentFromMewkinId(2);
    const AnimatorState usual = cook->mAnimator->CurrentState();
    // Calls Greet directly, because the helper above waits 600 frames and would miss the wave.
    Island->Companions->Greet(GetTables().IslandMasterData->GetProgressIdFromObjectName("S0000_02"), false);
    Frames(20);
    EXPECT_FALSE(cook->mAnimator->CurrentState().FullId == usual.FullId);
    Frames(150);
    EXPECT_EQ(cook->mAnimator->CurrentState().FullId, usual.FullId) << "it has waved, but still speaks";
}

TEST_F(CompanionsTest, LeaveABlockedBridge) {
    // Area groups from this number on are bridges, lower ones are land.
    constexpr int32_t FirstBridge = 100;
    // With the steps of the whole list done, the bridges are there to be walked on.
    for (const auto& step : GetTables().IslandMasterData->progressList)
        Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->AddProgress(step->id, step->objectname);
    Island->Build->Begin();
    RunUntil([&] { return Island->IsEndInit; });
    for (const auto& section : Island->Sections->SectionDataList) section->FacilityController = nullptr;
    const auto isOnBridge = [](const Cat& cat) { return cat->AreaGroup >= FirstBridge; };
    // Gives the cats up to 2000 frames of 0.05, or 100 seconds, to step onto a bridge.
    for (int i = 0; i < 2000 && !Cats().Find(isOnBridge); ++i) Frames(1, 0.05f);
    // Has to stop the test on failure, since the next line dereferences what Find returns.
    ASSERT_TRUE(Cats().Find(isOnBridge));
    const Cat held = *Cats().Find(isOnBridge);
    for (int i = 0; i < 200 && isOnBridge(held); ++i) {
        // Set again in each frame, since the cat may choose its own speed in between. Held like
        // this, it can't walk off and has to be taken from the bridge in another way within 10
        // seconds.
        held->Agent->SetSpeed(0);
        Frames(1, 0.05f);
    }
    EXPECT_FALSE(isOnBridge(held));
}

// The cats of friends can cross bridges, too.
TEST_F(CompanionsTest, GuestsGetToTheOtherSideOfBridges) {
    Data::User::Island& save = *Data::UserData::Instance()->mIsland;
    for (const auto& step : GetTables().IslandMasterData->progressList)
        save.GetInfoPerIslandSelected()->AddProgress(step->id, step->objectname);
    // The friends have to be in the saved data before BuildAgain, which brings them onto the
    // island.
    for (const char* id : {"a", "b", "c", "d"})
        save.FriendVisitorInfoDic.Put(
            id, New<VisitorInfo>(VisitorInfo{.FriendID = id, .MewkinData = New<VisitMyMewkinData>()}));
    Data::UserData::Instance()->SaveIslandData();
    BuildAgain();
    const auto& guests = Island->Visitors->AvatarFriendIslandList;
    RunUntil([&] { return guests.Count() == 4; });
    List<int32_t> from = List<int32_t>::Empty();
    // Remembers each guest's first area by its index, so the list must keep its order during the
    // test.
    for (const auto& cat : guests) from.Add(cat->Area());
    bool hasCrossed = false;
    // Up to 300 seconds in steps of 0.05, but the first guest in another area ends the wait.
    for (int i = 0; i < 6000 && !hasCrossed; ++i) {
        Frames(1, 0.05f);
        for (int k = 0; k < guests.Count(); ++k) hasCrossed |= guests[k]->Area() != from[k];
    }
    EXPECT_TRUE(hasCrossed);
}

TEST_F(CompanionsTest, ComeOnceWhenTheIslandIsClearedMeanwhile) {
    // No frame passes between the two requests, so the second arrives while the first is still
    // pending. Together they must bring 5 cats, not 10.
    Island->Companions->LoadMewkinTourist(5, true);
    Island->Companions->LoadMewkinTourist(5, true);
    Frames(20);
    EXPECT_EQ(Cats().Count(), 5);
    Island->Companions->RemoveMewkinTouristAll();
    Frames(20);
    // Searches the objects themselves instead of the list, so that a cat missing from the list but
    // still on the island is found.
    EXPECT_TRUE(Island->mAgentParent->GetComponents<MewkinTouristController>(Search::Below).IsEmpty());
}

} // namespace
