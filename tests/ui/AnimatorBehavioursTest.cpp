/*
 * Runs state behaviours in small controllers written as JSON, and checks which state or parameter
 * values they leave behind. Play decodes such a controller, puts it on a new object and returns
 * its animator, which the tests then drive frame by frame. The last test loads a real label
 * instead and follows it until it closes itself.
 */
#include "ui/effects/AnimatorBehaviours.h"

#include "assets/ResManager.h"
#include "core/define/Anime.h"
#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/assets/AssetReader.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "ui/PopupTest.h"
#include "ui/companions/RirePowerSkillLabel.h"

using namespace Define::Anime;

namespace {

struct AnimatorBehavioursTest : PopupTest {
    // Plays a controller with these states, which take half a second each.
    static Ref<Animator> Play(const std::string& states) {
        // Both integer parameters are declared for every controller, so the tests pass only the
        // JSON of a layer.
        const std::string content =
            R"({"Parameters": [{"Name": "AnimIdx"}, {"Name": "AnimRequest"}], "Layers": [)" + states + "]}";
        const auto reader = AssetType::ForFile("Test.AnimatorController.json")->MakeReader();
        reader->Decode(ByteView(content).Copy());
        const Ref<Animator> animator = SceneObject::Create("animated")->AddComponent<Animator>();
        animator->SetController(reader->Finish(AssetLinks({})).As<AnimatorController>());
        return animator;
    }
};

TEST_F(AnimatorBehavioursTest, TakesOverWhatIsRequested) {
    const Ref<Animator> animator =
        Play(R"({"States": [{"Name": "Rest"}, {"Name": "Seven", "Behaviours": [{"Class": "CommonAnimeSMB"}]}],
                 "FromAny": [{"To": "Seven", "Conditions": [{"Parameter": "AnimRequest", "Value": 7}]}]})");
    Frames(2);
    // The transition from any state leads to Seven, whose behaviour moves the 7 from the request
    // to AnimIdx. Left in place, the request would go on meeting the condition of that transition.
    animator->SetInteger(VARNAME_ANIMREQUEST, 7);
    Frames(3);
    EXPECT_EQ(animator->GetInteger(VARNAME_ANIMIDX), 7);
    EXPECT_EQ(animator->GetInteger(VARNAME_ANIMREQUEST), 0);
}

TEST_F(AnimatorBehavioursTest, GoesOnByTheClock) {
    // With a time of 0 the state lasts about as long as its clip of 0.5 seconds. The checks come
    // after frames - 3 and frames + 5 frames: 9 and 17 for 0.2 seconds, 22 and 30 for the clip.
    for (const auto& [time, frames] : {std::pair{0.2f, 12}, std::pair{0.0f, 25}}) {
        const Ref<Animator> animator = Play(R"({"States": [{"Name": "Wait", "OwnClip": {"Length": 0.5}, "Behaviours": [
                {"Class": "TimerNextSMB", "nextState": "Yawn", "time": )" +
                                            std::to_string(time) + R"(}]}, {"Name": "Yawn"}]})");
        Frames(frames - 3);
        EXPECT_TRUE(animator->CurrentState().Is("Wait")) << time;
        Frames(8);
        EXPECT_TRUE(animator->CurrentState().Is("Yawn")) << time;
    }
}

TEST_F(AnimatorBehavioursTest, DrawsWhatFollows) {
    // Both the plain transition and the entry with rate -1 lead to Rare. Ending in Always shows
    // that the draw goes before the transition and that a negative rate is not drawn.
    const Ref<Animator> animator = Play(R"({"States": [
        {"Name": "Idle", "OwnClip": {"Length": 0.05}, "Transitions": [{"To": "Rare", "After": 1}],
         "Behaviours": [{"Class": "RandomAnimeSMB", "RandomTransitionList": [{"NextState": "Rare", "Rate": -1},
                                                                             {"NextState": "Always", "Rate": 99}]}]},
        {"Name": "Rare"}, {"Name": "Always"}]})");
    Frames(10);
    EXPECT_TRUE(animator->CurrentState().Is("Always"));
}

TEST_F(AnimatorBehavioursTest, NamesASkillAndGoes) {
    Ref<RirePowerSkillLabel> label;
    const auto make = [&](const Shared<Template>& look) {
        label = Instantiate(look->Get<RirePowerSkillLabel>(), Scenes::Find("Canvas")->GetTransform());
    };
    ResManager::Instance()->AddressableLoadAsset<Template>("RirePowerSkillLabel", {Process, make},
                                                           ResManager::CachePriority::Scene);
    // The label arrives through the callback, so nothing may use it before this wait is over.
    RunUntil([&] { return static_cast<bool>(label); });
    std::string heard;
    // Nobody closes the label here. It has to call the first callback, then the second, and both
    // by the time it reports itself closed.
    label->RequestOpen("Nine lives", {Process, [&] { heard += "motion "; }}, {Process, [&] { heard += "waited "; }});
    EXPECT_TRUE(label->IsOpen());
    RunUntil([&] { return !label->IsOpen(); });
    EXPECT_EQ(heard, "motion waited ");
}

} // namespace
