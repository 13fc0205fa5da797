/*
 * Runs short scripts on the island and checks what their commands do to characters, cameras,
 * shadows and the save. A test usually hands its script to Tell, runs frames until a certain state
 * is reached, and then skips or waits for the end. Who finds a character of the running story,
 * while View and AreOthersSeen show what the story has changed on the island itself. Many scripts
 * end in a long WAIT, which keeps the story running until the test presses Skip.
 */
#include "../../analytics/WaitingLogs.h"
#include "StoryOnIslandTest.h"
#include "characters/AvatarLife.h"
#include "characters/GroundShadow.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/anim/Animator.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/draw/Camera.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/platform/Screen.h"
#include "engine/text/Format.h"
#include "engine/ui/Canvas.h"
#include "guide/stories/Story3DCharacterBase.h"
#include "guide/stories/StoryStage.h"
#include "guide/stories/StoryWords.h"
#include "island/IslandCameraController.h"
#include "island/IslandProgressManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "save/island/Island.h"
#include "save/items/Item.h"

namespace {

// Tests the commands of stories on the island.
struct IslandStoryTest : StoryOnIslandTest {
    // Asks the stage the same way a script line does, with the section and the name as parameters.
    // The result is empty as long as the character doesn't exist, so tests wait for it before they
    // use it.
    static Ref<Story3DCharacterBase> Who(const char* name, const char* section = "0") {
        const auto line = New<TalkDatas::TalkData>();
        line->parameters = {section, name};
        return StoryStage::Find()->Get3DCharacter({line, -1});
    }
    // The first tourist stands for all of them.
    bool AreOthersSeen() const { return Island->Companions->MewkinTouristList[0]->IsCheckInCamera; }
    Ref<VirtualCamera> View() const { return Island->CameraController->Brain()->Active(); }
};

// Nothing in this script shows the others or the sea shine again, or moves the camera back.
// Whatever is restored after the skip is therefore restored by the end of the story.
constexpr const char* Scene =
    "DISABLE_MEWKIN_RENDER 0\n"
    "HIDE_SEASHINE\n"
    "3D_CHARACTER_SET 0 basil cat IslandBasil Left 180 idle01\n"
    "AVATAR_SET 0 Way idle01 0 90\n"
    "CAMERA_FOCUS_START 0 House 0.5\n"
    "3D_CHARACTER_MOVE 0 basil Right 1 walk 1\n"
    "WAIT 99\n";

TEST_F(IslandStoryTest, ACatWalksAndTheIslandIsGivenBack) {
    const Ref<Transform> avatar = StoryStage::Avatar()->GetTransform();
    const Vector3 before = avatar->Position();
    const Ref<VirtualCamera> usual = View();
    Tell(Scene);
    // Waits for the walk to begin. Without this, the next wait would be over before the cat has
    // taken a step.
    RunUntil([&] { return Who("basil") && Who("basil")->Body()->CurrentState().Is("walk"); });
    const Ref<SceneObject> basil = Who("basil")->GetSceneObject();
    // Must walk to the place, not on the spot.
    RunUntil([&] { return !Who("basil")->Body()->CurrentState().Is("walk"); });
    // The place "Right" of section 0 is an object in the scene, so the script's words can be
    // checked against its position.
    const Vector3 there = Scenes::Find("HomeRoot(Clone)/Stories/0/Right")->GetTransform()->Position();
    EXPECT_LT(Distance(basil->GetTransform()->Position(), there), 0.01f);
    EXPECT_EQ(View()->GetSceneObject()->Name(), "House");
    EXPECT_FALSE(AreOthersSeen());
    EXPECT_FALSE(Island->SeaShine->IsActive());
    EXPECT_GT(Distance(avatar->Position(), before), 1);

    Press(Skip); // the rest of the story would have undone the changes
    RunUntil([&] { return HasEnded(); });
    Frames(2);
    // The reference was taken while the cat existed, and is false now because his object has been
    // destroyed.
    EXPECT_FALSE(basil);
    EXPECT_TRUE(AreOthersSeen());
    EXPECT_TRUE(Island->SeaShine->IsActive());
    EXPECT_LT(Distance(avatar->Position(), before), 0.5f);
    EXPECT_EQ(View(), usual);
}

TEST_F(IslandStoryTest, TheBalloonPointsAtWhoeverSpeaks) {
    constexpr const char* Tail = "WindowParent/WindowNormal/mArrowL";
    // Tests a wide and a narrow screen, since the canvas and the island's camera each turn
    // positions into pixels in their own way.
    for (const int32_t width : {1920, 608}) {
        SCOPED_TRACE(width);
        Screen::Get().Width = width;
        WasSkipped.Reset();
        Tell(
            "3D_CHARACTER_SET 0 basil cat IslandBasil Left 180 idle01\n"
            "CAMERA_FOCUS_START 0 House 0\n"
            "3D_CHARACTER_TEXT 0 basil TIPS_ISLAND 1 L1\n");
        RunUntil([&] { return IsSeenInArea(Tail); });
        Frames(90); // waits until the balloon is open and the camera rests
        const Ref<Transform> tail = FindObject(Text(Area) + "/" + Tail)->GetTransform();
        // The arrow belongs to a canvas and the cat to the island. Only as screen positions can
        // they be compared, and only x matters, because the balloon is above or below whoever
        // speaks.
        const float points = tail->GetSceneObject()->GetComponent<Canvas>(Search::Above)->ToScreen(tail->Position()).x,
                    stands = Island->Camera->WorldToScreen(Who("basil")->GetTransform()->Position()).x;
        EXPECT_NEAR(points, stands, 4);
        Press(Skip);
        RunUntil([&] { return HasEnded(); });
        Frames(5);
    }
}

TEST_F(IslandStoryTest, NoShadowIsHiddenByTheSlopeOfTheBeach) {
    Tell(
        "3D_CHARACTER_SET 0 basil cat IslandBasil BeachFar 205 idle01\nAVATAR_SET 0 BeachRight idle01 0 215\n"
        "3D_CHARACTER_SET 0 scorvane monster IslandScorvane BeachLeft 145 idle01\nWAIT 5");
    RunUntil([] { return Who("basil") && Who("scorvane"); });
    Frames(3);
    // Three characters with four edge points each make 12 checks. The shadow lies in its own x-y
    // plane, so the edges are 0.4 to each side in x and y.
    for (const Ref<SceneObject>& one :
         {Who("basil")->GetSceneObject(), StoryStage::Avatar()->GetSceneObject(), Who("scorvane")->GetSceneObject()})
        for (const Vector3 edge :
             {Vector3(-0.4f, 0, 0), Vector3(0.4f, 0, 0), Vector3(0, -0.4f, 0), Vector3(0, 0.4f, 0)}) {
            const Vector3 point = one->GetComponent<GroundShadow>(Search::Below)->GetTransform()->ToWorld(edge);
            // The edge must be above the ground at its own x and z, not at the middle of the
            // shadow, as the beach is sloped. At a height of 1, it must be between 1 and 1.15.
            const float ground = NavigationGround::Current()->HeightAt(point.x, point.z, -9);
            EXPECT_GT(point.y, ground);
            EXPECT_LT(point.y, ground + 0.15f);
        }
}

TEST_F(IslandStoryTest, AfterASkippedFocusAllIsSharpAgain) {
    // The skip leaves the first WAIT and goes on to SKIPPOINT, past CAMERA_FOCUS_END. The second
    // WAIT keeps the story running, so the sharpness can't come from the cleanup at its end.
    Tell(
        "CAMERA_FOCUS_START 0 House 0.2 40\n"
        "WAIT 99\n"
        "CAMERA_FOCUS_END 0 House 0.2\n"
        "SKIPPOINT\n"
        "WAIT 99\n");
    RunUntil([] { return StoryStage::Find()->FocalLength() == 40; });
    Press(Skip);
    RunUntil([] { return StoryStage::Find()->FocalLength() == 0; });
    EXPECT_FALSE(HasEnded());
}

// The fishing rod must also disappear if the player skips the command that puts it away.
TEST_F(IslandStoryTest, CatsFishWhereASectionLetsThem) {
    for (const char* section : {"8", "15"}) {
        SCOPED_TRACE(section);
        WasSkipped.Reset();
        Tell(Format("3D_CHARACTER_SET {0} basil cat IslandBasil Left 180 idle01\n"
                    "SECTION_UNIQUE {0} 0 basil\n"
                    "WAIT 2\n"
                    "SECTION_UNIQUE {0} 1 basil\n"
                    "SECTION_UNIQUE {0} 2 basil 0\n"
                    "WAIT 99\n",
                    section)
                 .Str()
                 .c_str());
        // Looks the cat up at each call, so no reference outlives him.
        const auto cat = [&] { return Who("basil", section)->GetComponent<MewkinBaseController>(); };
        const auto hasCaught = [&] {
            // Only direct children of the cat are searched, and a fish that is there but inactive
            // doesn't count as caught.
            const List<Ref<Transform>> held = cat()->GetTransform()->Children();
            return held.Find([](const auto& one) {
                return one->Name().StartsWith("Fish") && one->GetSceneObject()->IsActive();
            }) != nullptr;
        };
        // The right hand is filled first and the fish appears later, so these are two separate
        // waits.
        RunUntil([&] { return Who("basil", section) && cat()->RightHand.BaseObject; });
        RunUntil([&] { return hasCaught(); });
        Press(Skip);
        RunUntil([&] { return HasEnded(); });
        Frames(300); // animations that are still running must not fail without the cat
    }
}

TEST_F(IslandStoryTest, WhoIsMissingHoldsNobodyUp) {
    // Each line refers to something that doesn't exist: a place, a section, a template, a motion
    // or a character. As no cat can be created, the later lines about basil find nobody either.
    Tell(
        "3D_CHARACTER_SET 0 basil cat IslandBasil Nowhere 180 idle01 1\n"
        "3D_CHARACTER_SET 99 basil cat IslandBasil Left 180 idle01 1\n"
        "3D_CHARACTER_SET 0 basil cat NoSuchTemplate Left 180 idle01 1\n"
        "3D_CHARACTER_MOVE 0 basil Right 9 walk 1\n"
        "3D_CHARACTER_LOOKAT 0 basil Right 9 1\n"
        "3D_CHARACTER_MOTION 0 basil dance 1\n"
        "3D_CHARACTER_SET_EMOTION 0 basil Heart\n"
        "3D_CHARACTER_SET_HAND_ITEM 0 basil 4 140029\n"
        "SECTION_UNIQUE 8 0 basil\n"
        "SECTION_UNIQUE 15 2 basil 1\n"
        "SECTION_UNIQUE 99 0 basil\n"
        "AVATAR_SET 0 Nowhere idle01 1\n"
        "AVATAR_MOVE 0 - Nowhere 9 walk 1\n"
        "CAMERA_FOCUS_START x Nowhere 9\n"
        "CAMERA_SHAKE 0 Nowhere 9 1 0 1\n"
        "CAMERA_FOCUS_END 0 Nowhere 9 1\n"
        "STORY_MEWKIN_FOCUS_CAMERA_START 0 nobody\n"
        "STORY_MEWKIN_FOCUS_CAMERA_END\n"
        "EMOTION_IN sign 999");
    // Gives the story up to 600 frames. If a line held it up, WasSkipped would still be empty,
    // which isn't equal to false, so the test would fail.
    for (int i = 0; i < 60 && !HasEnded(); ++i) Frames(10);
    EXPECT_EQ(WasSkipped, false);
}

// If the player quits before choosing a design, the house must still have one.
TEST_F(IslandStoryTest, TheFirstDesignStandsUntilThePlayerHasChosen) {
    constexpr int32_t RedRoof = 70001;
    const Data::UserData& save = *Data::UserData::Instance();
    const auto step = GetTables().IslandMasterData->GetEventProgressDataList(IslandData::eProgressType::IslandStory)[0];
    const int32_t story = step->FindEvent(IslandData::eProgressType::IslandStory)->param;
    // Replaces the script under both addresses, so it doesn't matter which of them the game loads
    // from.
    for (const std::string_view address :
         {Define::Story::ISLAND_STORY_ADDRESS_FORMAT, Define::Story::BLTIN_ISLAND_STORY_ADDRESS_FORMAT})
        ResManager::Instance()->Replace(Format(address, story), New<TextAsset>(PackStory("SELECT_IMAGE 0 0 2")));
    // Throws away the logs of the start, so that only the choice made below can be found.
    TakeLogs();
    Island->Progress->UpdateProgressData(step->id);
    // The test presses nothing here. The selection of section 0, part 0 must become 0, the first
    // design, just because the story has reached SELECT_IMAGE.
    RunUntil([&] { return save.mIsland->GetSelectionPerSectionDic(0, 0) == 0; });
    EXPECT_TRUE(save.mItem->HasIslandSelectBuilding(RedRoof));
    EXPECT_EQ(TakeLogs("build_choice"),
              Format("\nbuild_choice {{\"task_id\":{0},\"task_name\":\"{1}\",\"build_id\":{2},"
                     "\"build_id_before\":0,\"build_seg\":0,\"section_id\":0,"
                     "\"section_sub_id\":0}}",
                     step->id, GetTables().IslandMasterData->GetProgressObjectNameFromId(step->id), RedRoof)
                  .Str());
}

// Calls every command with all kinds of parameters. The player must reach the end of the story, by reading or by
// skipping.
TEST_F(IslandStoryTest, EveryWordEnds) {
    // Goes from no parameters at all, over nonsense, to values that suit one group of commands or
    // another. Each command gets each of them, including those meant for others.
    constexpr const char* Given[] = {
        "", "x x x x x x x", "0 basil Right 0.3 walk 1 1", "0 basil dance 1", "0 Way dance 1 90", "0 House 0.3 1 1 1"};
    constexpr int Longest = 300; // seconds
    for (const StoryWords::Row& row : StoryWords::All())
        for (const char* given : Given)
            for (const bool isSkipped : {false, true}) {
                const std::string line = std::string(row.Word) + " " + given;
                SCOPED_TRACE((isSkipped ? "skipped: " : "") + line);
                WasSkipped.Reset();
                // The cat is set up first, so that lines naming basil find someone to act on.
                Tell(("3D_CHARACTER_SET 0 basil cat IslandBasil Left 180 idle01\n" + line + "\nCLEAN").c_str());
                // A frame lasts 0.2 seconds, so 300 seconds are 300 * 5 = 1500 frames.
                for (int i = 0; i < Longest * 5 && !HasEnded(); ++i) {
                    Frames(1, 0.2f);
                    // Calls the handler directly in each frame in which the button is visible.
                    // While it is hidden, the story is read on instead, so a command that allows
                    // no skip can't block the test.
                    if (isSkipped && IsSeen(Skip)) Stories()->OnSkipPushed();
                    else GoOn();
                }
                // Either way of ending is fine here, so only the presence of a result is checked.
                EXPECT_TRUE(WasSkipped.HasValue());
            }
}

} // namespace
