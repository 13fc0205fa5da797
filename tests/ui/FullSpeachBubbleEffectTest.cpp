/*
 * Leads a speech bubble through its states by name. Show is called while the box is inactive, so
 * the request has to last until the box is switched on. Even then the bubble stays off until the
 * shared flag ShowAnimationWaitFlg is cleared, and a second Show takes it on to the idle state.
 */
#include "ui/effects/FullSpeachBubbleEffect.h"

#include "engine/anim/Animator.h"
#include "engine/anim/AnimatorController.h"
#include "engine/assets/AssetReader.h"
#include "engine/testing/GameTest.h"

struct FullSpeachBubbleEffectTest : GameTest {};

TEST_F(FullSpeachBubbleEffectTest, CallsThePlayerOnceTheScreenHasSettled) {
    const Ref<SceneObject> box = SceneObject::Create("Box");
    const Ref<Animator> motion = box->AddComponent<Animator>();
    const auto reader = AssetType::ForFile("Bubble.AnimatorController.json")->MakeReader();
    // Hidden comes first, so reaching the off state proves that the effect has acted.
    const std::string states = R"({"Layers": [{"States": [{"Name": "Hidden"}, {"Name": "Ef_SpeechBubble_off"},
                                   {"Name": "Ef_SpeechBubble_in"}, {"Name": "Ef_SpeechBubble_idle"}]}]})";
    reader->Decode(ByteView(states).Copy());
    motion->SetController(reader->Finish(AssetLinks({})).As<AnimatorController>());
    const Ref<FullSpeachBubbleEffect> bubble = box->AddComponent<FullSpeachBubbleEffect>();
    box->SetActive(false);
    bubble->Show(FullSpeachBubbleEffect::Type::FullAppeal, 0.1f);
    Frames(3);
    box->SetActive(true);
    Frames(3);
    EXPECT_TRUE(motion->CurrentState().Is("Ef_SpeechBubble_off"));
    // The flag is static, so its value outlives this test.
    FullSpeachBubbleEffect::ShowAnimationWaitFlg = false;
    RunUntil([&] { return motion->CurrentState().Is("Ef_SpeechBubble_in"); });
    bubble->Show(FullSpeachBubbleEffect::Type::FullIdle, 0);
    RunUntil([&] { return motion->CurrentState().Is("Ef_SpeechBubble_idle"); });
}
