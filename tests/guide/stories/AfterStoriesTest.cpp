/*
 * Plays the island stories one after the other and compares the scene before and after each of
 * them. Look writes the island, the user interface and some camera and character values into a
 * sorted collection of lines, which Add fills by walking down the object tree. Watch plays one
 * story to its end, with or without a skip, and Differences turns two such pictures into a
 * readable list. An empty list means that the story has cleaned up after itself.
 */
#include "StoryOnIslandTest.h"
#include "characters/AvatarController.h"
#include "characters/AvatarLife.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/draw/Renderer.h"
#include "engine/files/Files.h"
#include "engine/text/Format.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/values/Random.h"
#include "guide/stories/StoryStage.h"
#include "island/IslandCameraController.h"
#include "island/companions/MewkinTouristController.h"
#include "save/island/Island.h"

#include <algorithm>
#include <set>

namespace {

// Checks that a story leaves the island and the screen as they were.
struct AfterStoriesTest : StoryOnIslandTest {
    using Picture = std::multiset<std::string>;
    // While this filter is visible, Watch doesn't press the skip button.
    static constexpr const char* Cover = "UIRoot/TalkCanvas/Talk/TalkFadeFilter";

    // Completes the earlier steps, since some stories change places that exist by then.
    AfterStoriesTest() {
        // Stops before NS_0017, so that step and those after it remain open.
        for (const auto& step : GetTables().IslandMasterData->progressList) {
            if (step->objectname == "NS_0017") break;
            Data::UserData::Instance()->mIsland->GetInfoPerIslandSelected()->AddProgress(step->id, step->objectname);
        }
        // Must be reset before Begin, or the wait below would see the value of the first start and
        // return at once.
        Island->IsEndInit = false;
        Island->Build->Begin();
        RunUntil([&] { return Island->IsEndInit; });
    }

    // Returns the visible objects of the island and the screen, without the characters that walk around.
    Picture Look() const {
        // Siblings can have the same name and so the same line. A multiset keeps one line for
        // each, so a lost twin is still noticed.
        Picture all;
        Add(Island->GetTransform()->Parent(), "", all);
        Add(GameStateManager::Instance()->mUIRoot->GetTransform(), "", all);
        const Ref<CameraBrain> brain = Island->CameraController->Brain();
        all.insert("view " + (brain->Active() ? brain->Active()->Name().Str() : ""));
        // These values can't be read from the object tree, so a story that leaves the picture
        // blurred or the avatar hidden would go unnoticed without them.
        all.insert(Format("blend {0}, depth {1}, hidden {2}, {3}", brain->BlendSeconds,
                          StoryStage::Find()->FocalLength(), StoryStage::Avatar()->Body()->IsHide(),
                          Island->Companions->MewkinTouristList[0]->IsCheckInCamera)
                       .Str());
        return all;
    }
    void Add(const Ref<Transform>& at, const std::string& above, Picture& all) const {
        const Ref<SceneObject> object = at->GetSceneObject();
        const Text& name = object->Name();
        // These change by themselves while time passes. They are left out together with everything
        // below them.
        const bool isAlive = object == Island->mAgentParent || object == Island->mEffectTemporaryRoot ||
                             name == "IslandCreatures" || name.StartsWith("Bot") || name == "Scenery" ||
                             name == "PopupManager";
        if (isAlive) return;
        const std::string path = above + "/" + object->Name().Str();
        const auto renderer = object->GetComponent<Renderer>();
        const auto group = object->GetComponent<CanvasGroup>();
        // An inactive panel becomes "/Frame/Panel off", one with a half transparent group
        // "/Frame/Panel 0.5". Alpha is rounded to one decimal, so smaller differences don't count.
        all.insert(path + (object->IsActive() ? "" : " off") + (renderer && !renderer->IsEnabled() ? " unseen" : "") +
                   (group ? Format(" {0:F1}", group->Alpha()).Str() : ""));
        if (!object->IsActive()) return;
        for (const Ref<Transform>& child : at->Children()) Add(child, path, all);
    }
    static std::string Differences(const Picture& a, const Picture& b) {
        std::vector<std::string> out;
        std::ranges::set_symmetric_difference(a, b, std::back_inserter(out));
        std::string text;
        // An object that was switched off yields two lines: the old one with " -" and the one with
        // " off" with " +".
        for (const std::string& one : out) text += "\n" + one + (a.contains(one) ? " -" : " +");
        return text;
    }
    // Plays a story, and skips it after this many frames.
    static constexpr int32_t Never = 9999;
    void Watch(const Text& address, int32_t framesUntilSkip) {
        WasSkipped.Reset();
        Stories()->Play(address, Telling());
        // At most 5000 frames are played, so a skip after Never (9999) frames doesn't happen.
        for (int i = 0; i < 5000 && !HasEnded(); ++i) {
            Frames(1, 0.1f);
            // From the chosen frame on, tries again in each frame, because the button may be
            // hidden or covered just then, and because a skip may stop before the end.
            if (i >= framesUntilSkip && IsSeen(Skip) && !IsSeen(Cover) && !IsSeenInArea("SkipFadeFilter")) Press(Skip);
            else GoOn();
        }
        EXPECT_TRUE(HasEnded()) << address.View();
        Frames(20, 0.1f);
    }
};

// Skips each story at different times.
TEST_F(AfterStoriesTest, TheIslandIsThePlayersAgain) {
    Picture before = Look();
    for (const Text& file : Files::FindFiles(Folders::Package() + "/../baked/tables", "*IslandStoryData0*.bytes")) {
        const Text address = Files::NameOf(file).Replace(".bytes", "");
        const bool changesPlace = address.EndsWith("117"); // this story lets a table rotate permanently
        for (const int32_t frames : {1, Random::Range(2, 150), Never}) {
            // One of the frame counts is random, so the trace must name it for a failure to be
            // repeated.
            SCOPED_TRACE(Format("{0}, skipped after {1} frames", address, frames).Str());
            Watch(address, frames);
            const Picture now = Look();
            if (!changesPlace) EXPECT_EQ(Differences(before, now), "");
            // Each story is compared with the state that the previous one left. So the permanent
            // change of story 117 doesn't count against those that follow.
            before = now;
        }
    }
}

} // namespace
