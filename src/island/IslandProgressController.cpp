/*
 * Switches a place of the island between its state before and after a step, either at once through
 * Init or as a timed performance through PerformObjectControl. The performance settles who leads
 * the camera, then ObjectControl either plays one animator state or walks the children of OnToOff
 * and OffToOn and hands their things to Exchange. Children that only lead the camera go to
 * FollowCamera, which collects the virtual cameras it turns on in mProgressVCs until ReturnCamera
 * turns them off. At the end PutAwayOld hides the old group and informs the loader. All this runs
 * in coroutines over many frames, so objects are looked at again after a wait.
 */
#include "island/IslandProgressController.h"

#include "assets/AddressableKeyEnum.h"
#include "engine/anim/Animator.h"
#include "engine/cameras/CameraBrain.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "engine/text/Format.h"
#include "island/IslandCameraController.h"
#include "island/IslandEffects.h"
#include "island/IslandFocus.h"
#include "island/IslandObjectController.h"
#include "island/IslandSectionManager.h"
#include "island/field/IslandDynamicLoader.h"
#include "island/field/IslandObjectCameraMoveController.h"
#include "island/field/IslandObjectLayoutIdentifier.h"
#include "island/field/IslandObjectVirtualCameraController.h"
#include "island/sections/ObjectPerformance.h"
#include "island/sections/SoundLoop.h"

#include <optional>

COMPONENT(IslandProgressController, FIELD(IconOrigin), FIELD(ProgressOrigin), FIELD(OffsetYForcusIcon),
          FIELD(IsFixedFocus), FIELD(mDefaultCameraMove), FIELD(mCameraDistanceType), FIELD(mPerformCameraZoom),
          FIELD(PerformPositionOffset), FIELD(WaitTimePerObject), FIELD(WaitTimeEndObjectControll),
          FIELD(IsNoWaitOnToOff), FIELD(IsNoAnimNoEffect), FIELD(mCreateSoundKind), FIELD(mCleanSoundKind),
          FIELD(IsUseAccelCurve), FIELD(AccelCurve), FIELD(IsUserPerformCamera), FIELD(PerformanceVirtualCamera),
          FIELD(IsUseMewkinGun), FIELD_AS(m_Troop, "MewkinGun"), FIELD(IsUseAnimator), FIELD_AS(mAnimator, "Animator"),
          FIELD(CantPlaySeINCameraMove), FIELD(IsSkipCameraReturn));

namespace {

using namespace AddressableKeyEnum;
using Define::Common::Port;

// The camera's offset from what it looks at, by CameraDistanceType.
constexpr Vector3 PerformanceOffsets[] = {{0, 23.5f, -34.545f}, {0, 20, -29.4f}, {0, 30, -44.1f}};
// Indexed by the value of CreateSoundKind, so the order must follow the enum. NONE has the value
// 12, one past the last entry, and must never be looked up here.
constexpr int32_t CreateSoundTable[] = {RC_SE_069, RC_SE_069, RC_SE_070, RC_SE_071, RC_SE_073, RC_SE_077,
                                        RC_SE_072, RC_SE_079, RC_SE_078, RC_SE_067, RC_SE_092, RC_SE_093};
// Indexed by CleanSoundKind, whose NONE stands in the middle with the value 5. The entry at that
// index only keeps the place, so that CLEAN_PUT_GENERAL, with the value 6, finds RC_SE_078.
constexpr int32_t CleanSoundTable[] = {RC_SE_072, RC_SE_072, RC_SE_074, RC_SE_075, RC_SE_076, RC_SE_072, RC_SE_078};
constexpr float LargeSeconds = 3; // additional time for a large house
// Seconds after which PlayProgress stops waiting, so that a state that never ends can't hold up
// the step.
constexpr double LongestAnimation = 20;

// Shows the first landmark of this base. Returns the place on which it stands, since both change together, or an empty
// list without one.
List<Ref<Transform>> LandMarkOn(const Ref<Transform>& base) {
    const Ref<Transform> place = base->Find("LandMarkPos");
    if (!place) return List<Ref<Transform>>::Empty();
    for (const Ref<Transform>& mark : place->Children()) {
        // Only the first child with this prefix is turned on; those after it are left as they are.
        if (!mark->GetSceneObject()->Name().StartsWith("LandMark_")) continue;
        mark->GetSceneObject()->SetActive(true);
        break;
    }
    return {place};
}

// Returns the things that change together: a single one, or all of a group.
List<Ref<Transform>> ThingsOf(const Ref<Transform>& child, int32_t& groups) {
    if (child->GetSceneObject()->Name().StartsWith("LandMarkBase_")) return LandMarkOn(child);
    // The caller's count starts at 0 and a group must bear exactly the next number. After Group00
    // the name Group01 is expected, so a Group02 in its place would be treated as a single thing.
    if (child->GetSceneObject()->Name() != Format("Group{0:D2}", groups)) return {child};
    ++groups;
    return child->Children();
}

} // namespace

// Gives null if either level is missing, which the callers take to mean that there is nothing to
// change.
Ref<Transform> IslandProgressController::Group(std::string_view name) const {
    const Ref<Transform> root = GetTransform()->Find("ObjectControl");
    return root ? root->Find(name) : nullptr;
}

Vector3 IslandProgressController::GetProgressIconPosition() const {
    // Falls back in two steps: without IconOrigin to ProgressOrigin, and without that to the place
    // itself.
    return IconOrigin ? IconOrigin->Position() : GetProgressPerformPosition();
}

Vector3 IslandProgressController::GetProgressPerformPosition() const {
    return (ProgressOrigin ? ProgressOrigin : GetTransform())->Position();
}

Vector3 IslandProgressController::GetProgressPerformPositionOffset(bool isNormal) const {
    // With isNormal the distance type is ignored, but PerformPositionOffset still counts. For FAR
    // and no extra offset the result is (0, 30, -44.1), or (0, 23.5, -34.545) if isNormal is set.
    return PerformanceOffsets[isNormal ? 0 : static_cast<int32_t>(mCameraDistanceType)] + PerformPositionOffset;
}

void IslandProgressController::Init(bool isPassed) {
    for (const bool isOld : {true, false}) {
        const Ref<Transform> group = Group(isOld ? "OnToOff" : "OffToOn");
        if (!group) continue;
        // The old things show before the step and the new ones after it. With isPassed true this
        // gives false for OnToOff and true for OffToOn.
        const bool isOn = isOld != isPassed;
        group->GetSceneObject()->SetActive(isOn);
        // The numbering of groups starts afresh in OnToOff and in OffToOn.
        int32_t groups = 0;
        for (const Ref<Transform>& child : group->Children())
            for (const Ref<Transform>& thing : ThingsOf(child, groups)) {
                // Showing the group isn't enough, since a played change leaves the single things
                // in it inactive.
                thing->GetSceneObject()->SetActive(isOn);
                if (const auto body = thing->GetComponent<IslandObjectController>())
                    isOn ? body->InitOn() : body->InitOff();
            }
    }
}

int32_t IslandProgressController::SoundOf(CreateSoundKind kind) {
    return kind == CreateSoundKind::NONE ? -1 : CreateSoundTable[static_cast<int32_t>(kind)];
}

int32_t IslandProgressController::SoundOf(CleanSoundKind kind) {
    return kind == CleanSoundKind::NONE ? -1 : CleanSoundTable[static_cast<int32_t>(kind)];
}

bool IslandProgressController::IsEmpty() const {
    const auto isEmpty = [](const Ref<Transform>& group) { return !group || group->ChildCount() == 0; };
    // A place with an animator counts as changing even if both groups are missing, because its
    // change lies in the animation.
    return !IsUseAnimator && isEmpty(Group("OnToOff")) && isEmpty(Group("OffToOn"));
}

bool IslandProgressController::HasChanged() const {
    const Ref<Transform> after = Group("OffToOn");
    // This turns true as soon as the new things start to appear, not when the change is over, and
    // stays false for a place without new things.
    return after && after->ChildCount() > 0 && after->GetSceneObject()->IsActive();
}

Task<> IslandProgressController::PerformObjectControl() {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    const auto section = island ? island->Sections->GetSectionData(ProgressId) : nullptr;
    // Comes before the check for emptiness, so that the section does its part also for a step that
    // has no things here.
    if (section) co_await section->CleanSpecificObjects(ProgressId);
    if (IsEmpty()) co_return;
    if (IsUserPerformCamera && PerformanceVirtualCamera) {
        const ObjectPerformance show{.View = PerformanceVirtualCamera, .DelayTimeIn = 0, .DelayTimeOut = 1};
        // The place's own camera replaces the trip of the island's camera, so neither GoToProgress
        // nor ReturnCamera is used on this path.
        co_return co_await show.Play([this] { return ObjectControl(); });
    }
    // The camera is sent only if there is something to watch, and only a camera that was sent has
    // to be brought back below.
    const bool isWatched = island && IsFixedFocus && !IsNoAnimNoEffect;
    if (isWatched) co_await island->Focus->GoToProgress(*this, island->Focus->ZoomForMarks());
    co_await ObjectControl();
    if (!isWatched || IsSkipCameraReturn) co_return;
    co_await Seconds(1);
    ReturnCamera();
}

bool IslandProgressController::LeadsCamera(const Ref<Transform>& thing) {
    return thing->GetComponent<IslandObjectCameraMoveController>() ||
           thing->GetComponent<IslandObjectVirtualCameraController>();
}

Task<> IslandProgressController::FollowCamera(Ref<Transform> thing) {
    const Ref<IslandManager> island = IslandManager::HasInstance() ? IslandManager::Instance() : nullptr;
    const Ref<CameraBrain> brain = island && island->CameraController ? island->CameraController->Brain() : nullptr;
    if (!brain || !IsFixedFocus) co_return; // the player moves the view
    if (const auto way = thing->GetComponent<IslandObjectCameraMoveController>()) {
        // Focus isn't awaited, so the time of the move is part of the wait after it. With a start
        // delay of 0.5, a move of 1 and an end delay of 0.5, the next thing follows after 2
        // seconds. The sum is taken now because the component may be gone by then.
        const float rest = way->mMoveTime + way->mEndDelayTime;
        co_await Seconds(way->mStartDelayTime);
        if (!way) co_return;
        const Vector3 offset = PerformanceOffsets[static_cast<int32_t>(way->mCameraDistanceType)];
        island->Focus->Focus(thing->Position() + island->Focus->TurnedByCamera(offset + way->mPerformPositionOffset),
                             way->mMoveTime);
        co_await Seconds(rest);
    } else if (const auto view = thing->GetComponent<IslandObjectVirtualCameraController>()) {
        const float rest = view->mMoveTime + view->mEndDelayTime;
        co_await Seconds(view->mStartDelayTime);
        const Ref<VirtualCamera> camera = thing ? thing->GetComponent<VirtualCamera>() : nullptr;
        if (!camera) co_return;
        mProgressVCs.Add(camera);
        // Blend time and style belong to the brain, not to the camera, so they are set before the
        // camera is enabled and stay until ReturnCamera resets them.
        brain->BlendSeconds = view->mMoveTime;
        brain->BlendStyle = view->mEase;
        // The count already includes this camera: the first gets 101, the next 102. Each one thus
        // outranks those before it, which stay enabled until the return.
        camera->Priority = 100 + mProgressVCs.Count();
        camera->SetEnabled(true);
        co_await Seconds(rest);
    }
}

// Needs an IslandManager, which the caller has checked. Without virtual cameras the focus takes
// the view back; otherwise turning them off does.
void IslandProgressController::ReturnCamera() {
    const Ref<IslandManager> island = IslandManager::Instance();
    if (mProgressVCs.IsEmpty()) return island->Focus->AfterFocusProgressPerform(*this);
    if (const Ref<CameraBrain> brain = island->CameraController->Brain()) {
        // Set before the cameras are turned off, so that the way back doesn't use the timing of
        // the last one.
        brain->BlendSeconds = IslandCameraController::DefaultBlendSeconds;
        brain->BlendStyle = CameraBlendStyle::EaseInOut;
    }
    for (const Ref<VirtualCamera>& camera : mProgressVCs)
        if (camera) camera->SetEnabled(false);
    // An emptied list lets the next change start again at priority 101 and take the right way
    // back.
    mProgressVCs.Clear();
}

// Tells the loader which things exist now, so that it doesn't load those that are gone for good.
void IslandProgressController::TellLoader() const {
    const Ref<IslandDynamicLoader> loader =
        IslandManager::HasInstance() ? IslandDynamicLoader::Of(*IslandManager::Instance()) : nullptr;
    if (!loader) return;
    for (const bool isOld : {true, false}) {
        const Ref<Transform> group = Group(isOld ? "OnToOff" : "OffToOn");
        if (!group) continue;
        for (const auto& thing :
             group->GetSceneObject()->GetComponents<IslandObjectLayoutIdentifier>(Search::Below, true)) {
            if (!thing->LayoutData) continue;
            isOld ? loader->UnregisterWithLoadInfoList(thing->LayoutData->LayoutId)
                  : loader->RegisterWithLoadInfoList(thing->LayoutData->LayoutId);
        }
    }
}

// Hides the old things once the last one has disappeared.
void IslandProgressController::PutAwayOld() const {
    if (const Ref<Transform> group = Group("OnToOff")) group->GetSceneObject()->SetActive(false);
    TellLoader();
}

Task<> IslandProgressController::PlayProgress() const {
    if (const Ref<Transform> group = Group("OffToOn")) group->GetSceneObject()->SetActive(true);
    // Without an animator the change is immediate: the new group shows and ObjectControl hides the
    // old one right after.
    if (!mAnimator) co_return;
    mAnimator->SetEnabled(true);
    mAnimator->Play("Progress", 0, 0);
    const double end = Time::Seconds() + LongestAnimation;
    // One frame passes first, so that HasEnded is asked about the state just started.
    co_await Frame();
    co_await Until([=, this] { return !mAnimator || mAnimator->HasEnded() || Time::Seconds() > end; });
    if (mAnimator) mAnimator->SetEnabled(false);
    const Ref<Transform> root = GetTransform()->Find("ObjectControl");
    if (root && !IsNoAnimNoEffect) IslandEffects::CreateEffectTemporary(ParticleProgressCreate, root->Position());
}

Task<> IslandProgressController::ObjectControl() {
    if (IsUseAnimator) {
        co_await PlayProgress();
        co_return PutAwayOld();
    }
    // The troop works alongside the things; its task is kept so that the end can wait for it.
    const auto troop = StartTask(this, LendHand());
    // Old and new things now change side by side, and the end of the change depends on the new
    // things and the troop.
    if (IsNoWaitOnToOff) StartTask(this, ObjectControlAllChildren("OnToOff", true));
    else co_await ObjectControlAllChildren("OnToOff", true);
    co_await ObjectControlAllChildren("OffToOn", false);
    co_await Until([&] { return !troop.IsRunning(); });
    co_await Seconds(WaitTimeEndObjectControll);
    PutAwayOld();
}

Task<> IslandProgressController::LendHand() const {
    // Without a troop this ends at once, and the wait in ObjectControl passes without delay.
    if (IsUseMewkinGun && !IsNoAnimNoEffect)
        co_await MewkinGun::Work(m_Troop, ProgressOrigin ? ProgressOrigin : GetTransform());
}

Task<> IslandProgressController::ObjectControlAllChildren(Text name, bool isOnToOff) {
    const Ref<Transform> group = Group(name);
    if (!group || group->ChildCount() == 0) co_return;
    // The group must be active for its children to be seen. New things stay hidden even so,
    // because Init has turned them off one by one.
    group->GetSceneObject()->SetActive(true);
    std::optional<SoundLoop> sound;
    // Without a cleaning sound, things that disappear sound like those that appear.
    const bool isCleaning = isOnToOff && mCleanSoundKind != CleanSoundKind::NONE;
    // Cleaning and building have ports of their own, since both loops can run at the same time
    // with IsNoWaitOnToOff.
    const auto sing = [&] {
        sound.emplace(isCleaning ? SoundOf(mCleanSoundKind) : SoundOf(mCreateSoundKind),
                      isCleaning ? Port::SE3 : Port::SE4, isCleaning ? 100.0f : 70.0f);
    };
    sing();
    const List<Ref<Transform>> children = group->Children();
    int32_t groups = 0, done = 0;
    float rest = 0; // seconds to wait after the last thing
    for (const Ref<Transform>& child : children) {
        // Runs from 0 to just below 1: four children give 0, 0.25, 0.5 and 0.75. Children that
        // lead the camera are counted too.
        const float share = static_cast<float>(done++) / static_cast<float>(children.Count());
        if (LeadsCamera(child)) {
            if (CantPlaySeINCameraMove) sound.reset();
            co_await FollowCamera(child);
            // Starts the sound again only if it was silenced for the camera.
            if (!sound) sing();
            continue;
        }
        // There is one pause for each child, before it and also before the first, so the things of
        // a group change together.
        if (!IsNoAnimNoEffect) co_await Seconds(IsUseAccelCurve ? AccelCurve.Evaluate(share) : WaitTimePerObject);
        // Each call overwrites the wait, so only the last thing decides how long the loop lingers.
        for (const Ref<Transform>& thing : ThingsOf(child, groups)) rest = Exchange(thing, isOnToOff);
    }
    co_await Seconds(rest);
}

float IslandProgressController::Exchange(const Ref<Transform>& thing, bool isOnToOff) const {
    const auto body = thing->GetComponent<IslandObjectController>();
    const auto animator = thing->GetComponent<Animator>();
    // A thing's own animator is used only if it has no IslandObjectController, which takes
    // precedence where both exist.
    if (animator && !body && !IsNoAnimNoEffect) {
        thing->GetSceneObject()->SetActive(true);
        animator->SetEnabled(true);
        animator->Play(isOnToOff ? "Delete" : "Create");
        return animator->CurrentState().Length;
    }
    if (!body || IsNoAnimNoEffect) {
        thing->GetSceneObject()->SetActive(!isOnToOff);
        if (body) isOnToOff ? body->InitOff() : body->InitOn();
        return WaitTimePerObject;
    }
    if (isOnToOff) {
        // The effect marks the start of a disappearance, whereas for a new thing it comes when the
        // animation has ended, and only if NeedCreateEffect is set.
        IslandEffects::CreateEffectTemporary(ParticleProgressDelete, thing->Position());
        body->PlayScaleAnimationDelete({body, [body] { body->GetSceneObject()->SetActive(false); }});
    } else {
        // Puts the thing into its hidden state first, so that the animation starts from there
        // whatever was shown before.
        body->InitOff();
        body->PlayScaleAnimationCreate({body, [body] {
                                            if (body->NeedCreateEffect)
                                                IslandEffects::CreateEffectTemporary(ParticleProgressCreate,
                                                                                     body->GetTransform()->Position());
                                        }});
    }
    const bool isLarge = body->mCreateAnimKind == IslandObjectController::CreateAnimKind::BUILDING_LARGE;
    // With a WaitTimePerObject of 0.3 a large house gives 3.3 seconds. The caller uses this only
    // after the last thing, so a large house earlier in the row delays nothing.
    return WaitTimePerObject + (isLarge ? LargeSeconds : 0);
}
