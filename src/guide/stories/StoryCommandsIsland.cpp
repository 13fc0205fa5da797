/*
 * Controls the island's camera for the story, and changes residents, hand items, buildings and
 * special objects around it. Some camera commands switch virtual cameras of the stage and let the
 * camera brain blend between them; others send the island's own focus to a place. The focal length
 * belongs to the stage and is changed by one tween at a time. A view that a start command switches
 * on stays until the matching end command, so scripts need both.
 */
#include "characters/AvatarController.h"
#include "characters/AvatarLife.h"
#include "engine/async/Reply.h"
#include "engine/async/Wait.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/draw/Renderer.h"
#include "engine/tween/TransformTweens.h"
#include "engine/tween/Tweens.h"
#include "engine/tween/ValueMotion.h"
#include "guide/stories/Story3DCharacterBase.h"
#include "guide/stories/StoryCommands.h"
#include "guide/stories/StoryDemoManager.h"
#include "guide/stories/StoryStage.h"
#include "island/IslandCameraWeatherStormController.h"
#include "island/IslandFocus.h"
#include "island/IslandProgressController.h"
#include "island/IslandProgressManager.h"
#include "island/IslandSectionManager.h"
#include "island/companions/IslandAreaManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/companions/MirelAreaController.h"
#include "island/quests/IslandProgressQuest.h"
#include "island/quests/IslandQuests.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "island/sections/SectionObject.h"
#include "island/tapevents/IslandTapEventManager.h"

// The commands for the island's camera, its residents and their houses.

namespace {

constexpr float Usual = 0.5f; // seconds, if the script gives none

// Asks for the instance anew at each call instead of keeping it, because the island can disappear
// while a command waits.
Ref<IslandManager> Island() { return IslandManager::HasInstance() ? IslandManager::Instance() : nullptr; }
Ref<CameraBrain> Brain() {
    return Island() && Island()->CameraController ? Island()->CameraController->Brain() : nullptr;
}

// Waits until the camera has blended to its new view. The brain notices the change in the next frame.
Routine Blend() {
    // Without these two frames, IsBlending could still be false from before the switch, and the
    // wait would end before the blend begins.
    co_await Frame();
    co_await Frame();
    // A brain that has disappeared counts as finished, so the script can't hang here.
    co_await Until([] { return !Brain() || !Brain()->IsBlending(); });
}

// Kills a running tween first, which might otherwise overwrite the new value.
Tween TweenFocalLength(const Ref<StoryStage>& stage, float length, float seconds) {
    KillTweens(stage);
    return TweenProperty<&StoryStage::FocalLength, &StoryStage::SetFocalLength>(stage, length, seconds);
}

// Turns the callback of Focus into something a routine can await. The island must exist.
Routine LookAt(Vector3 place, float zoom) {
    const Reply<bool> arrived;
    Island()->Focus->LookAt(place, zoom, arrived.Tells<>(true));
    co_await arrived.Get();
}

} // namespace

// --- The camera

Routine StoryCommands::CmdCameraFocusStart(StoryDemoManager&, StoryLine line) {
    const Ref<StoryStage> stage = StoryStage::Find();
    const Ref<VirtualCamera> view = stage ? stage->View(line) : nullptr;
    if (!view) co_return;
    // Word 2 sets the seconds of both the blend and the change of focal length, so they run side
    // by side. With no word 2 both take 0.5 seconds.
    stage->Focus(view, true, line.Float(2, Usual));
    // An empty word 3 leaves the focal length as it is.
    if (!line.At(3).IsEmpty()) TweenFocalLength(stage, line.Float(3), line.Float(2, Usual));
    co_await Blend();
}

void StoryCommands::SkipCameraFocusEnd(StoryDemoManager&, const StoryLine& line) {
    const Ref<StoryStage> stage = StoryStage::Find();
    if (!stage) return;
    // The focal length below goes back to 0 even if the line names no view.
    if (const Ref<VirtualCamera> view = stage->View(line)) stage->Focus(view, false, line.Float(2, Usual));
    TweenFocalLength(stage, 0, line.Float(2, Usual));
}
Routine StoryCommands::CmdCameraFocusEnd(StoryDemoManager& story, StoryLine line) {
    // The skip variant does the actual work; this command only adds the waiting and the look at
    // the resident.
    SkipCameraFocusEnd(story, line);
    co_await Blend();
    // A word 3 above 0 asks for a final look at the host of the section in word 0. The host is
    // looked up after the blend, so the camera goes to where the cat is by then.
    const auto cat = line.Int(3) > 0 && Island() ? Island()->Residents->HostOf(line.Int(0)) : nullptr;
    if (cat) co_await LookAt(cat->GetTransform()->Position(), 0.25f);
}

Routine StoryCommands::CmdCameraEffectDof(StoryDemoManager&, StoryLine line) {
    const Ref<StoryStage> stage = StoryStage::Find();
    // The view itself isn't changed; a line that names none just has no effect.
    if (stage && stage->View(line)) co_await TweenFocalLength(stage, line.Float(3, 0.5f), line.Float(2, Usual));
}

void StoryCommands::CmdChangeStateCameraStorm(StoryDemoManager&, const StoryLine& line) {
    const auto storm =
        IslandManager::IsExist() ? IslandCameraWeatherStormController::Of(*IslandManager::Instance()) : nullptr;
    if (storm) storm->ChangeStateCameraStormForStory(line.At(0));
}

Routine StoryCommands::CmdCameraShake(StoryDemoManager&, StoryLine line) {
    const Ref<StoryStage> stage = StoryStage::Find();
    const Ref<Transform> shaken = stage ? stage->Place(line, 1) : nullptr;
    if (!shaken) co_return;
    // The strength is the same on all three axes: a word 3 of 2 gives (2, 2, 2).
    Tween shake = TweenShake(shaken, line.Float(2, Usual), Vector3::One * line.Float(3, 1), 10, 90, line.Int(4) != 0);
    // If the object is switched off during the shake, the tween is completed, so the object
    // doesn't keep a shaken position.
    shake.CompleteOnDisable(shaken->GetSceneObject());
    if (line.Int(5) == 1) co_await shake;
}

Routine StoryCommands::CmdIslandCameraSet(StoryDemoManager&, StoryLine line) {
    const Ref<StoryStage> stage = StoryStage::Find();
    // The offset in word 2 counts from the named place, after the camera's turn has been applied
    // to it.
    if (const Ref<Transform> place = stage ? stage->Place(line, 1) : nullptr)
        co_await LookAt(place->Position() + Island()->Focus->TurnedByCamera(line.Vector(2)), 0.5f);
}

// Shows a close-up of a character, from the direction in the script.
Routine StoryCommands::CmdStoryMewkinFocusCameraStart(StoryDemoManager&, StoryLine line) {
    const Ref<StoryStage> stage = StoryStage::Find();
    const Ref<VirtualCamera> view = stage ? stage->StoryMewkinFocusCamera : nullptr;
    if (!view) co_return;
    const Ref<Transform> eye = view->GetTransform();
    // Without a character, the offset below counts from where this camera already stands.
    if (const Ref<Story3DCharacterBase> who = stage->Get3DCharacter(line))
        eye->SetPosition(who->GetTransform()->Position());
    eye->SetPosition(eye->Position() + line.Vector(2));
    eye->SetLocalEulerAngles(line.Vector(3));
    // With a blend of 0 seconds the picture cuts to the close-up instead of gliding there.
    if (Brain()) Brain()->BlendSeconds = 0;
    view->SetEnabled(true);
    // The brain takes up the switch in this frame. With the default restored any earlier, it would
    // blend after all.
    co_await Frame();
    if (Brain()) Brain()->BlendSeconds = IslandCameraController::DefaultBlendSeconds;
}
Routine StoryCommands::CmdStoryMewkinFocusCameraEnd(StoryDemoManager&, StoryLine) {
    const Ref<StoryStage> stage = StoryStage::Find();
    if (!stage || !stage->StoryMewkinFocusCamera) co_return;
    // Leaves the close-up with a cut as well; the default returns only when the switch is
    // complete.
    if (Brain()) Brain()->BlendSeconds = 0;
    stage->StoryMewkinFocusCamera->SetEnabled(false);
    co_await Blend();
    if (Brain()) Brain()->BlendSeconds = IslandCameraController::DefaultBlendSeconds;
}

// --- Residents

static void HideOthers(bool areHidden) {
    if (const Ref<StoryStage> stage = StoryStage::Find()) stage->HideOthers(areHidden);
}
void StoryCommands::CmdDisableMewkinRender(StoryDemoManager&, const StoryLine&) { HideOthers(true); }
void StoryCommands::CmdEnableMewkinRender(StoryDemoManager&, const StoryLine&) { HideOthers(false); }

void StoryCommands::CmdUpdateSectionMewkin(StoryDemoManager&, const StoryLine&) {
    if (Island()) Island()->Companions->Update();
}

void StoryCommands::CmdUpdateSectionQuests(StoryDemoManager&, const StoryLine&) {
    if (Island()) Island()->Quests->UpdateSections();
}
void StoryCommands::CmdChangeAnimeRepelQuestMewkin(StoryDemoManager&, const StoryLine& line) {
    const auto place = Island() ? Island()->Progress->GetProgressController(line.ProgressId) : nullptr;
    // The quest's component may lie on a child of the place, so the search goes below it. A place
    // without such a quest is skipped.
    const auto quest = place ? place->GetSceneObject()->GetComponent<IslandProgressRepelQuest>(Search::Below) : nullptr;
    if (quest) quest->ChangeAnime(line.At(0));
}

// Returns null if the script doesn't name a hand.
static const ClothesKind* HandOf(const StoryLine& line) {
    const auto hand = static_cast<ClothesKind::Types>(line.Int(0));
    // Word 0 can be any number, so only the two hands get as far as the lookup.
    const bool isHand = hand == ClothesKind::Types::RIGHTHAND || hand == ClothesKind::Types::LEFTHAND;
    return isHand ? ClothesKind::Find(hand) : nullptr;
}
void StoryCommands::CmdSetMewkinHandItem(StoryDemoManager&, const StoryLine& line) {
    const Ref<AvatarLife> avatar = StoryStage::Avatar();
    const ClothesKind* hand = HandOf(line);
    // A missing item becomes -1, and the line then changes nothing.
    const int32_t item = line.Int(1, -1);
    if (avatar && avatar->Body() && hand && item >= 0) avatar->Body()->Dress.Set(hand->Type, item);
}
void StoryCommands::CmdResetMewkinHandItem(StoryDemoManager&, const StoryLine& line) {
    const Ref<AvatarLife> avatar = StoryStage::Avatar();
    const ClothesKind* hand = HandOf(line);
    // Worn points to the member of SetData that belongs to this hand. The cat thus gets back the
    // item recorded there, rather than an empty hand.
    if (avatar && avatar->Body() && hand) avatar->Body()->Dress.Set(hand->Type, avatar->Body()->SetData.*hand->Worn);
}

// --- The heroine's buildings, and special objects of the sections

static Ref<MirelAreaController> HerArea() {
    // The area is tested as well as the island, so both commands below do nothing until each of
    // them exists.
    return Island() && Island()->IslandAreaManager ? Island()->IslandAreaManager->MirelAreaController : nullptr;
}
void StoryCommands::CmdHideMyHomeObject(StoryDemoManager&, const StoryLine& line) {
    if (HerArea()) HerArea()->HideMyHomeObject(line.Int(0));
}
void StoryCommands::CmdShowMyHomeObject(StoryDemoManager&, const StoryLine& line) {
    if (HerArea()) HerArea()->ShowMyHomeObject(line.Int(0));
}

static void ShowSeaShine(bool isShown) {
    if (const Ref<SceneObject> shine = Island() ? Island()->SeaShine : nullptr) shine->SetActive(isShown);
}
void StoryCommands::CmdHideSeaShine(StoryDemoManager&, const StoryLine&) { ShowSeaShine(false); }
void StoryCommands::CmdShowSeaShine(StoryDemoManager&, const StoryLine&) { ShowSeaShine(true); }

static Ref<IslandSectionBaseController> SectionOf(const StoryLine& line) {
    return Island() ? Island()->Sections->GetSectionDataFromSectionId(line.Int(0)) : nullptr;
}

static void ShowUnique(const StoryLine& line, bool isShown) {
    const auto section = SectionOf(line);
    if (!section) return;
    for (const auto& object : section->SpecificSectionObjectInfoList) {
        if (object->idx != line.Int(1)) continue;
        // Only the renderers are switched. The object stays active, so its other components go on
        // working while it can't be seen.
        if (const Ref<SceneObject> thing = object->UniqueObject())
            for (const auto& renderer : thing->GetComponents<Renderer>(Search::Below, true))
                renderer->SetEnabled(isShown);
        // Only the first entry with this index counts, even if it has no object.
        return;
    }
}
void StoryCommands::CmdHideUniqueObject(StoryDemoManager&, const StoryLine& line) { ShowUnique(line, false); }
void StoryCommands::CmdTapEventEnd(StoryDemoManager&, const StoryLine&) {
    const Ref<IslandTapEventManager> events = IslandTapEventManager::Instance();
    // Ends the event noted in RequestTapEventId; the words of the line play no part.
    events->RemoveTapEvent(events->RequestTapEventId);
}

void StoryCommands::CmdShowUniqueObject(StoryDemoManager&, const StoryLine& line) { ShowUnique(line, true); }
Routine StoryCommands::CmdSectionUnique(StoryDemoManager&, StoryLine line) {
    // The section gets the whole line, and the script waits until its performance is over.
    if (const auto section = SectionOf(line)) co_await section->UniquePerformForStory(line);
}
