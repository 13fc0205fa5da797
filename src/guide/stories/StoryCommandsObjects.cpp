/*
 * Loads objects by their address, shows them on the screen or on the island, and keeps them in
 * story.Objects under a name from the script. Later lines find, animate and remove them by that
 * name. Loading has a time limit, after which the story continues without the object. The player's
 * cat beside the scene isn't loaded here but belongs to the UI root; story.ShowsCat notes that the
 * story has brought it in.
 */
#include "app/UIRoot.h"
#include "app/states/GameStateManager.h"
#include "assets/ResManager.h"
#include "characters/Character3DSystemController.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/frame/Time.h"
#include "engine/objects/RectTransform.h"
#include "engine/objects/Template.h"
#include "engine/text/Format.h"
#include "engine/tween/GraphicTweens.h"
#include "engine/tween/TransformTweens.h"
#include "guide/stories/StoryCommands.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/stories/TalkArea.h"
#include "island/IslandManager.h"

// The commands for objects on the screen and on the island.

namespace {

// Scripts give these values as numbers, from 0 for NONE to 5 for SLIDE_CENTER_TO_RIGHT, so their
// order must not change.
enum class TEMPLATE_TWEEN {
    NONE,
    ALPHA,
    SLIDE_LEFT_TO_CENTER,
    SLIDE_CENTER_TO_LEFT,
    SLIDE_RIGHT_TO_CENTER,
    SLIDE_CENTER_TO_RIGHT
};

constexpr float Aside = 1920; // beyond the edge of the screen

// Both ends of the slide have y and z at 0, so it replaces the position the object had before.
void Slide(const Ref<SceneObject>& object, float from, float to, float seconds) {
    object->GetTransform()->SetLocalPosition({from, 0, 0});
    TweenLocalPosition(object->GetTransform(), {to, 0, 0}, seconds).CompleteOnDisable(object);
}

// The value isComing matters only for ALPHA, since each slide already names its direction. With 0
// seconds or less, nothing is changed.
void Move(const Ref<SceneObject>& object, int32_t tween, float seconds, bool isComing) {
    if (seconds <= 0) return;
    switch (static_cast<TEMPLATE_TWEEN>(tween)) {
        case TEMPLATE_TWEEN::ALPHA: {
            Ref<CanvasGroup> group = object->GetComponent<CanvasGroup>();
            // The group fades the object together with its children, and is added if the object
            // has none.
            if (!group) group = object->AddComponent<CanvasGroup>();
            group->SetAlpha(isComing ? 0.0f : 1.0f);
            TweenAlpha(group, isComing ? 1.0f : 0.0f, seconds).CompleteOnDisable(object);
            break;
        }
        case TEMPLATE_TWEEN::SLIDE_LEFT_TO_CENTER: return Slide(object, -Aside, 0, seconds);
        case TEMPLATE_TWEEN::SLIDE_CENTER_TO_LEFT: return Slide(object, 0, -Aside, seconds);
        case TEMPLATE_TWEEN::SLIDE_RIGHT_TO_CENTER: return Slide(object, Aside, 0, seconds);
        case TEMPLATE_TWEEN::SLIDE_CENTER_TO_RIGHT: return Slide(object, 0, Aside, seconds);
        // NONE and unknown numbers leave the object where it is, fully visible.
        default: break;
    }
}

// Loads and creates an object. Returns null if that takes longer than this, because the story continues without it.
Task<Ref<SceneObject>> Place(Text address, Ref<Transform> parent, float seconds) {
    if (!parent) co_return nullptr;
    const Task<Shared<Template>> load = StartProcessTask(StoryObjects::Load(address));
    const double end = Time::Seconds() + seconds;
    // With a limit of 3 seconds, a load of 1 second ends the wait after 1, and a load of 4 seconds
    // ends it after 3 without a result.
    co_await Until([&] { return !load.IsRunning() || Time::Seconds() >= end; });
    const Shared<Template>* const loaded = load.Result();
    // The result can be missing, or be there with an empty pointer, so both are tested.
    co_return loaded&&* loaded ? ResManager::InstantiateSceneObject(*loaded, parent) : Ref<SceneObject>();
}

} // namespace

Routine StoryCommands::CmdTemplateIn(StoryDemoManager& story, StoryLine line) {
    const TalkArea& area = story.Area();
    const Ref<SceneObject> parent = line.Int(5) == 1 ? area.mTalkImageParentNotSafeArea : area.mTalkImageParent;
    // Serves twice, as the limit for loading and as the length of the movement. With 2, the object
    // may take up to 2 seconds to appear and then moves for 2 more.
    const float seconds = line.Float(3);
    const Ref<SceneObject> object = co_await Place(line.At(1), parent->GetTransform(), seconds);
    if (!object) co_return;
    object->GetTransform()->SetLocalPosition(line.Vector(2));
    // Comes after the position is set, and isn't awaited: the script goes on while the object
    // moves.
    Move(object, line.Int(4), seconds, true);
    story.Objects.Put(line.At(0), object);
}

Routine StoryCommands::CmdTemplateOut(StoryDemoManager& story, StoryLine line) {
    const float seconds = line.Float(1);
    if (const Ref<SceneObject> object = story.Objects.Find(line.At(0))) {
        Move(object, line.Int(2), seconds, false);
        // Lasts as long as the movement; without it the object would be removed before anyone saw
        // it leave.
        if (seconds > 0) co_await Seconds(seconds);
    }
    story.Objects.Remove(line.At(0));
}
void StoryCommands::SkipTemplateOut(StoryDemoManager& story, const StoryLine& line) {
    story.Objects.Remove(line.At(0));
}

Routine StoryCommands::CmdTemplate3DIn(StoryDemoManager& story, StoryLine line) {
    if (!IslandManager::IsExist()) co_return;
    const Ref<SceneObject> parent = IslandManager::Instance()->PerformanceRoot;
    // Objects on the island have no movement, so word 3 is only the limit for loading here.
    const Ref<SceneObject> object = co_await Place(line.At(1), parent->GetTransform(), line.Float(3));
    if (!object) co_return;
    object->GetTransform()->SetLocalPosition(line.Vector(2));
    story.Objects.Put(line.At(0), object);
}
Routine StoryCommands::CmdTemplate3DOut(StoryDemoManager& story, StoryLine line) {
    // Delays the removal, but only if there is an object to remove.
    if (const float seconds = line.Float(1); seconds > 0 && story.Objects.Find(line.At(0))) co_await Seconds(seconds);
    story.Objects.Remove(line.At(0));
}

Routine StoryCommands::CmdTemplatePlayAnimation(StoryDemoManager& story, StoryLine line) {
    const Ref<Animator> animator = story.Objects.FindAnimator(line.At(0));
    if (!animator) co_return;
    animator->Play(line.At(1), 0, 0);
    // Ends after one pass of the animation, or earlier if the object is removed.
    co_await UntilLater([&] { return !animator || animator->CurrentState().NormalizedTime >= 1; });
}
void StoryCommands::SkipAnimation(StoryDemoManager& story, const StoryLine& line) {
    // Starts at the end of the animation, so a skipped story leaves the object in the same pose as
    // a played one.
    if (const Ref<Animator> animator = story.Objects.FindAnimator(line.At(0))) animator->Play(line.At(1), 0, 1);
}

// --- Emotion symbols

static Text SignOf(const StoryLine& line) { return "Emotion/" + line.At(0); }

// Pads the number to three digits: 7 gives Emotion007.
Text StoryCommands::EmotionOf(const StoryLine& line) { return Format("Emotion{0:D3}", line.Int(1)); }

Routine StoryCommands::CmdEmotionIn(StoryDemoManager& story, StoryLine line) {
    // Limits the loading only. The symbol itself stays until CmdEmotionOut or another removal.
    constexpr float Longest = 5;
    const Ref<SceneObject> sign = co_await Place(EmotionOf(line), story.Area().GetTransform(), Longest);
    if (!sign) co_return;
    sign->GetTransform()->SetLocalPosition(line.Vector(2));
    sign->GetTransform()->SetLocalScale(line.Vector(3));
    sign->GetTransform()->SetLocalEulerAngles({0, 0, line.Float(4)});
    // The prefix keeps a symbol apart from a template with the same name: the word "a" is stored
    // as "Emotion/a".
    story.Objects.Put(SignOf(line), sign);
}
void StoryCommands::CmdEmotionOut(StoryDemoManager& story, const StoryLine& line) {
    story.Objects.Remove(SignOf(line));
}

// --- The player's cat beside the scene

static Ref<Character3DSystemController> CatBeside() {
    return GameStateManager::Instance()->mUIRoot->mCharacter3DSystem;
}

void StoryCommands::CmdAvatar2dPopIn(StoryDemoManager& story, const StoryLine&) {
    GameStateManager::Instance()->mUIRoot->DisplayCharacter3D_LF(true);
    // CmdAvatar2dPopOut relies on this and does nothing unless it is set.
    story.ShowsCat = true;
    if (CatBeside()) CatBeside()->PlayInStory();
}

Routine StoryCommands::CmdAvatar2dPopOut(StoryDemoManager& story, StoryLine) {
    using State = Character3DSystemController::POPUP_STATE;
    const Ref<Character3DSystemController> cat = CatBeside();
    if (!cat || !story.ShowsCat) co_return;
    cat->PlayReactionStory();
    // The cat first reacts and then leaves, in two states. A test for just one of them could end
    // the wait too early.
    co_await Until([=] {
        return !cat ||
               !(cat->CheckPopupState(State::POPUP_REACTION_STORY) || cat->CheckPopupState(State::POPUP_OUT_STORY));
    });
}
