/*
 * Places, turns, moves and animates characters on the island, with parameters taken from the words
 * of a script line. Characters of the story are entered in the stage and looked up there again for
 * each line, while the player's cat comes from StoryStage::Avatar. A command does nothing if the
 * character or place it needs is missing. Many commands start a tween or an animation and wait for
 * its end only if a certain word of the line is not 0; otherwise the script goes on while the
 * movement still runs.
 */
#include "characters/AvatarController.h"
#include "characters/AvatarLife.h"
#include "design/companions/MyMewkinClothesData.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/tween/TransformTweens.h"
#include "guide/stories/Story3DCharacterMewkin.h"
#include "guide/stories/StoryCommands.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/stories/StoryObjects.h"
#include "guide/stories/StoryStage.h"

#include <cmath>

// The commands for characters on the island, and for the player's cat there.

namespace {

using Hand = MyMewkinClothesData::EnumClothesType;

// Gives null without a stage too, so callers need one test for both a missing stage and a missing
// character.
Ref<Story3DCharacterBase> WhoIn(const StoryLine& line) {
    const Ref<StoryStage> stage = StoryStage::Find();
    return stage ? stage->Get3DCharacter(line) : nullptr;
}
// The index of the word with the place differs between commands: it is 1 for CmdAvatarSet, but 2
// for the moves.
Ref<Transform> PlaceIn(const StoryLine& line, int word) {
    const Ref<StoryStage> stage = StoryStage::Find();
    return stage ? stage->Place(line, word) : nullptr;
}

// Takes x and z from the place but the height from the body, so that turning towards a higher or
// lower place doesn't tilt the body.
Vector3 AtHeightOf(const Ref<Transform>& body, Vector3 place) { return {place.x, body->Position().y, place.z}; }

// Returns how long a turn towards this place takes at the usual speed.
float SecondsToFace(const Ref<Transform>& body, Vector3 place) {
    constexpr float DegreesPerSecond = 100;
    const Vector3 way = AtHeightOf(body, place) - body->Position();
    // The limit is squared, so it stands for a distance of 0.001. A body that is already at the
    // place has no direction to turn to.
    if (way.LengthSquared() < 1e-6f) return 0;
    // A quarter turn of 90 degrees takes 0.9 seconds, and a half turn 1.8.
    return Angle(body->Rotation(), Quaternion::LookRotation(way)) / DegreesPerSecond;
}

// Takes its parameters by value, because the routine may still run after the caller's own
// variables are gone. The body must not be null.
Routine Face(Ref<Transform> body, Vector3 place, float seconds) {
    const Vector3 point = AtHeightOf(body, place);
    if ((point - body->Position()).LengthSquared() < 1e-6f) co_return;
    co_await TweenLookAt(body, point, std::max(seconds, 0.0f)).SetEase(Ease::Linear);
}

// The angle is the final local angle around y, not a difference: a body at 30 degrees with an
// angle of 90 ends at 90, not at 120. The x and z angles stay as they are.
Tween Rotate(const Ref<Transform>& body, float angle, float seconds) {
    const Vector3 now = body->LocalEulerAngles();
    return TweenLocalRotation(body, {now.x, angle, now.z}, std::max(seconds, 0.0f)).SetEase(Ease::Linear);
}

// Uses the height of the place as well, unlike Face, so the body can walk up or down to it.
Tween Walk(const Ref<Transform>& body, Vector3 place, float seconds) {
    return TweenPosition(body, place, std::max(seconds, 0.0f)).SetEase(Ease::Linear);
}

} // namespace

// --- The characters of the story

Routine StoryCommands::Cmd3DCharacterSet(StoryDemoManager&, StoryLine line) {
    const Ref<StoryStage> stage = StoryStage::Find();
    const Ref<Transform> place = stage ? stage->Place(line, 4) : nullptr;
    if (!place) co_return;
    const Task<Shared<Template>> load = StartProcessTask(StoryObjects::Load(line.At(3)));
    // This wait has no time limit; the script stands still until the load has succeeded or failed.
    co_await Until([&] { return !load.IsRunning(); });
    const Shared<Template>* const body = load.Result();
    // The stage and the place are tested again, since either may have vanished during the load. A
    // failed load shows as a missing result or as an empty pointer in it.
    if (!body || !*body || !stage || !place) co_return;
    const Ref<SceneObject> made = Instantiate((*body)->Root(), stage->Section(line));
    const auto who = made->GetComponent<Story3DCharacterBase>();
    // Without this component the object can't be controlled as a character, so it is removed again
    // and never entered in the stage.
    if (!who) co_return Destroy(made);
    stage->Enter(line, who);
    who->Init(line.At(2), line.At(3), place->LocalPosition(), line.Int(5), line.At(6), 0);
    // The test for null comes first, so that the wait also ends if the character is removed during
    // its animation.
    if (line.Int(7) != 0) co_await Until([&] { return !who || who->IsFinishAnimation(); });
}

void StoryCommands::Cmd3DCharacterOut(StoryDemoManager&, const StoryLine& line) {
    if (const Ref<StoryStage> stage = StoryStage::Find()) stage->Leave(line);
}

// Turns first and always waits for that, then walks. Word 6 can set the seconds of the turn, which
// otherwise follow from its angle; word 5 decides whether the script also waits for the walk.
Routine StoryCommands::Cmd3DCharacterMove(StoryDemoManager&, StoryLine line) {
    const Ref<Story3DCharacterBase> who = WhoIn(line);
    const Ref<Transform> place = PlaceIn(line, 2);
    if (!who || !place) co_return;
    const Ref<Transform> body = who->GetTransform();
    co_await Face(body, place->Position(), line.Float(6, SecondsToFace(body, place->Position())));
    // The character may have been removed while it turned.
    if (!who) co_return;
    const Text gait = line.At(4);
    if (!gait.IsEmpty()) who->ChangeAnimation(gait, 0.1f);
    Tween walk = Walk(body, place->Position(), line.Float(3));
    // Runs at the end of the walk even if the script didn't wait for it, so the character comes to
    // rest in both cases.
    walk.OnComplete(who, [who, gait] { who->Rest(gait); });
    if (line.Int(5) != 0) co_await walk;
}

Routine StoryCommands::Cmd3DCharacterLookAt(StoryDemoManager&, StoryLine line) {
    const Ref<Story3DCharacterBase> who = WhoIn(line);
    const Ref<Transform> place = PlaceIn(line, 2);
    if (!who || !place) co_return;
    // The turn runs as a routine of the character itself, so it continues when this command
    // returns without waiting.
    const Routine turn = who->StartRoutine(Face(who->GetTransform(), place->Position(), line.Float(3)));
    if (line.Int(4) != 0) co_await Until([&] { return !turn.IsRunning(); });
}

Routine StoryCommands::Cmd3DCharacterRotate(StoryDemoManager&, StoryLine line) {
    const Ref<Story3DCharacterBase> who = WhoIn(line);
    if (!who) co_return;
    const Tween turn = Rotate(who->GetTransform(), line.Float(2), line.Float(3));
    if (line.Int(4) != 0) co_await turn;
}

Routine StoryCommands::Cmd3DCharacterMotion(StoryDemoManager&, StoryLine line) {
    const Ref<Story3DCharacterBase> who = WhoIn(line);
    if (!who) co_return;
    who->ChangeAnimation(line.At(2), line.Float(4, 0.1f));
    if (line.Int(3) != 0) co_await UntilLater([&] { return !who || who->IsFinishAnimation(); });
}

Routine StoryCommands::Cmd3DCharacterMotionFixedTime(StoryDemoManager&, StoryLine line) {
    const Ref<Story3DCharacterBase> who = WhoIn(line);
    if (!who) co_return;
    who->ChangeAnimationFixedTime(line.At(2), line.Float(4, 0.25f));
    // Gives the animator a frame to take up the new state. A test in the same frame could still
    // see the previous animation as finished.
    co_await Frame();
    if (line.Int(3) != 0) co_await Until([&] { return !who || who->IsFinishAnimation(); });
}

// --- Emotions, and items in their hands. Only cats have them.

static Ref<Story3DCharacterMewkin> CatIn(const StoryLine& line) {
    const Ref<Story3DCharacterBase> who = WhoIn(line);
    // Null for a character without this component, which makes the commands below skip it.
    return who ? who->GetComponent<Story3DCharacterMewkin>() : nullptr;
}

void StoryCommands::Cmd3DCharacterSetEmotion(StoryDemoManager&, const StoryLine& line) {
    const auto emotion = ParseEnum<Define::Mewkin::EnumEmotion>(line.At(2));
    const Ref<Story3DCharacterMewkin> cat = CatIn(line);
    if (cat && emotion.HasValue()) cat->ChangeEmotionForStory(emotion.Value());
}
void StoryCommands::Cmd3DCharacterResetEmotion(StoryDemoManager&, const StoryLine& line) {
    if (const Ref<Story3DCharacterMewkin> cat = CatIn(line)) cat->ResetEmotionForStory();
}

// The reset command passes -1 as the item, which the set command refuses. A word 2 that names
// neither hand changes nothing.
static void Hold(const StoryLine& line, int32_t item) {
    const Ref<Story3DCharacterMewkin> cat = CatIn(line);
    const auto hand = static_cast<Hand>(line.Int(2));
    if (cat && hand == Hand::RIGHTHAND) cat->SetRightHand(item);
    if (cat && hand == Hand::LEFTHAND) cat->SetLeftHand(item);
}
void StoryCommands::Cmd3DCharacterSetHandItem(StoryDemoManager&, const StoryLine& line) {
    if (const int32_t item = line.Int(3, -1); item >= 0) Hold(line, item);
}
void StoryCommands::Cmd3DCharacterResetHandItem(StoryDemoManager&, const StoryLine& line) { Hold(line, -1); }

// --- The player's own cat

static Ref<Animator> MovesOf(const Ref<AvatarLife>& avatar) {
    return avatar && avatar->Body() ? avatar->Body()->mAnimator : nullptr;
}

// Resets the speed too, in case the animator was slowed or stopped before. The animator must not
// be null.
static void Fade(const Ref<Animator>& moves, const Text& state, float seconds) {
    moves->SetSpeed(1);
    moves->CrossFade(state, seconds, 0);
}

Routine StoryCommands::CmdAvatarSet(StoryDemoManager&, StoryLine line) {
    const Ref<Transform> place = PlaceIn(line, 1);
    const Ref<AvatarLife> avatar = StoryStage::Avatar();
    const Ref<Animator> moves = MovesOf(avatar);
    if (!place || !moves) co_return;
    const Vector3 now = avatar->GetTransform()->LocalEulerAngles();
    // Tests for an empty word rather than for 0, since 0 is a valid angle. Without an angle the
    // cat takes the rotation of the place; with one, only its y angle changes.
    avatar->ChangeStoryState(place->Position(),
                             line.At(4).IsEmpty() ? place->EulerAngles() : Vector3(now.x, line.Float(4), now.z));
    Fade(moves, line.At(2), 0);
    co_await Frame();
    // A normalized time of 1 means one full pass, so with a looping state the wait ends after the
    // first pass.
    if (line.Int(3) != 0) co_await Until([&] { return !moves || moves->CurrentState().NormalizedTime >= 1; });
}

void StoryCommands::CmdAvatarOut(StoryDemoManager&, const StoryLine&) {
    if (const Ref<AvatarLife> avatar = StoryStage::Avatar()) avatar->ChangeIslandState();
}

Routine StoryCommands::CmdAvatarRotation(StoryDemoManager&, StoryLine line) {
    const Ref<AvatarLife> avatar = StoryStage::Avatar();
    if (!avatar) co_return;
    const Tween turn = Rotate(avatar->GetTransform(), line.Float(2), line.Float(3));
    if (line.Int(4) != 0) co_await turn;
}

Routine StoryCommands::CmdAvatarMotion(StoryDemoManager&, StoryLine line) {
    const Ref<Animator> moves = MovesOf(StoryStage::Avatar());
    if (!moves) co_return;
    Fade(moves, line.At(2), line.Float(4, 0.1f));
    co_await Frame();
    if (line.Int(3) != 0) co_await Until([&] { return !moves || moves->HasEnded(); });
}

Routine StoryCommands::CmdAvatarMove(StoryDemoManager&, StoryLine line) {
    const Ref<AvatarLife> avatar = StoryStage::Avatar();
    const Ref<Transform> place = PlaceIn(line, 2);
    const Ref<Animator> moves = MovesOf(avatar);
    if (!place || !moves) co_return;
    const Ref<Transform> body = avatar->GetTransform();
    // Unlike Cmd3DCharacterMove, the script can't set the seconds of this turn.
    co_await Face(body, place->Position(), SecondsToFace(body, place->Position()));
    const Text gait = line.At(4);
    if (moves && !gait.IsEmpty()) Fade(moves, gait, 0.1f);
    Tween walk = Walk(body, place->Position(), line.Float(3));
    walk.OnComplete(moves, [moves, gait] {
        // Returns to idle only if the gait is still playing. If a later line has started another
        // motion during the walk, that motion is kept.
        if (!gait.IsEmpty() && moves->CurrentState().Is(gait)) Fade(moves, "idle01", 0.2f);
    });
    if (line.Int(5) != 0) co_await walk;
}

static void HideAvatar(bool isHidden) {
    if (const Ref<AvatarLife> avatar = StoryStage::Avatar()) avatar->IsHiddenByStory = isHidden;
}
void StoryCommands::CmdDisableAvatarRender(StoryDemoManager&, const StoryLine&) { HideAvatar(true); }
void StoryCommands::CmdEnableAvatarRender(StoryDemoManager&, const StoryLine&) { HideAvatar(false); }
