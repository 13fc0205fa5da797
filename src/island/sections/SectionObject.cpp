/*
 * Creates, shows and removes the objects that a section has for only part of the island's
 * progress. Init compares the periods with the save and sets up the scene at once, while the event
 * methods wrap the same kind of change in an ObjectPerformance that Show fills from the fields.
 * Make loads through the placer and stores the new object, and later steps get it back from
 * UniqueObject. The changes hold a pointer to their info, so the info must outlive its running
 * shows.
 */
#include "island/sections/SectionObject.h"

#include "assets/AddressableKeyEnum.h"
#include "design/DesignTables.h"
#include "design/island/IslandData.h"
#include "engine/anim/Animator.h"
#include "engine/cameras/VirtualCamera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Transform.h"
#include "island/IslandEffects.h"
#include "save/UserData.h"
#include "save/island/Island.h"

#include <limits>

DESCRIBE(UniqueSectionObjectInfo, FIELD(ParentObject), FIELD(UniqueObjectName));
DESCRIBE(UniqueProgressObjectInfo::ExistPeriod, FIELD(StartProgress), FIELD(EndProgress));
DESCRIBE(UniqueProgressObjectInfo, BASE(UniqueSectionObjectInfo), FIELD(UniqueObjectTransform), FIELD(IsNoAnimNoEffect),
         FIELD(DelayTimeOut), FIELD(DelayTimeIn), FIELD_AS(HowItComes, "CreateAnimKind"),
         FIELD_AS(HowItGoes, "CleanAnimKind"), FIELD_AS(SoundOfComing, "CreateSoundKind"),
         FIELD_AS(SoundOfGoing, "CleanSoundKind"), FIELD(PerformanceVirtualCamera), FIELD(IsUseCameraInCreate),
         FIELD(IsUseCameraInDelete), FIELD(ExistProgressList));
DESCRIBE(SpecificObjectInfo, BASE(UniqueProgressObjectInfo), FIELD(idx), FIELD(DeleteObjectRoot), FIELD(CleanType),
         FIELD(CleanWait));

namespace {

// Stands for a period without an end. It is the largest int32_t, so it has to be ruled out before
// 1 is added to an end step.
constexpr int32_t Never = std::numeric_limits<int32_t>::max();
// In seconds. It keeps a state that loops or never ends from blocking the show for good.
constexpr double LongestAnimation = 10;

// Returns the step with the name of this object: none without an object, and -1 if the island's table lacks it.
int32_t StepOf(const Ref<SceneObject>& place, int32_t none) {
    const Shared<IslandData> table = GetTables().IslandMasterData;
    if (!place) return none;
    return table ? table->GetProgressIdFromObjectName(place->Name()) : -1;
}

bool IsPassed(int32_t step) { return Data::UserData::Instance()->mIsland->IsPassedProgressId(step); }

Task<> Play(Ref<Animator> animator, AnimationId state) {
    if (!animator) co_return;
    animator->Play(state);
    const double end = Time::Seconds() + LongestAnimation;
    // Asks about the end only from the next frame on, so that the animator has had time to enter
    // the new state.
    co_await Frame();
    co_await Until([=] { return !animator || animator->HasEnded() || Time::Seconds() > end; });
}

} // namespace

// Searches only while no object is stored, so an object set by Make takes precedence over one with
// the same name below the parent.
Ref<SceneObject> UniqueSectionObjectInfo::UniqueObject() {
    if (!_UniqueObject && ParentObject && !UniqueObjectName.IsEmpty())
        if (const Ref<Transform> found = ParentObject->Find(UniqueObjectName)) _UniqueObject = found->GetSceneObject();
    return _UniqueObject;
}

// One matching period is enough. A period with a step that the table lacks is skipped and noted in
// mIsOutVersion, which is not reset here; periods after the first match are not looked at.
bool UniqueProgressObjectInfo::IsExistProgress() {
    for (const ExistPeriod& period : ExistProgressList) {
        const int32_t start = StepOf(period.StartProgress, 0), end = StepOf(period.EndProgress, Never);
        mIsOutVersion |= start < 0 || end < 0;
        if (start < 0 || end < 0) continue;
        // The end step still belongs to the period. With start 5 and end 8, the object is there
        // once step 5 is passed and stays until step 9 is passed.
        if ((start == 0 || IsPassed(start)) && (end == Never || !IsPassed(end + 1))) return true;
    }
    return false;
}

// Turns true one step before the object goes: with end 8 it holds as soon as step 8 is passed,
// while IsExistProgress waits for step 9. A period without an end never reaches it.
bool UniqueProgressObjectInfo::HasReachedEnd() const {
    const Ref<SceneObject> end = ExistProgressList.IsEmpty() ? nullptr : ExistProgressList[0].EndProgress;
    return end && IsPassed(StepOf(end, Never));
}

Task<> UniqueProgressObjectInfo::Make() {
    const Ref<SceneObject> made = co_await m_Placer.Make(UniqueObjectName, ParentObject);
    // A request that failed or was overtaken leaves the stored object as it was.
    if (!made) co_return;
    if (UniqueObjectTransform) {
        made->GetTransform()->SetPosition(UniqueObjectTransform->Position());
        made->GetTransform()->SetEulerAngles(UniqueObjectTransform->EulerAngles());
    }
    SetUniqueObject(made);
}

void UniqueProgressObjectInfo::Reveal() {
    const Ref<SceneObject> object = UniqueObject();
    // An object that is already active is left alone, so a show in which it is just growing is not
    // cut short.
    if (!object || object->IsActive()) return;
    object->SetActive(true);
    if (const auto body = object->GetComponent<IslandObjectController>()) body->InitOn();
}

Task<> UniqueProgressObjectInfo::Init() {
    const bool isThere = IsExistProgress();
    // Drops a template that an earlier call is still loading; otherwise its copy could turn up
    // after the decision made here.
    m_Placer.Cancel();
    if (const Ref<SceneObject> object = UniqueObject()) {
        if (isThere) Reveal();
        else Destroy(object);
    } else if (isThere) {
        co_await Make();
    }
}

ObjectPerformance UniqueProgressObjectInfo::Show(bool usesCamera, int32_t sound) const {
    return {.View = usesCamera ? PerformanceVirtualCamera : nullptr,
            .DelayTimeIn = DelayTimeIn,
            .DelayTimeOut = DelayTimeOut,
            .Sound = sound};
}

Task<> UniqueProgressObjectInfo::CreateCommonEvent(bool isCreate) {
    const auto change = [=, this]() -> Task<> {
        // Loads within the change, so the camera is already there and the sound lasts through the
        // loading as well. If nothing could be made and no object is stored, Appear ends at once.
        if (isCreate) co_await Make();
        co_await ObjectPerformance::Appear(UniqueObject(), IsNoAnimNoEffect ? CreateAnimKind::NONE : HowItComes);
    };
    co_await Show(IsUseCameraInCreate, IslandProgressController::SoundOf(SoundOfComing)).Play(change);
}

Task<> UniqueProgressObjectInfo::CleanCommonEvent(bool isDestroy) {
    const auto change = [this] {
        return ObjectPerformance::Vanish(UniqueObject(), IsNoAnimNoEffect ? CreateAnimKind::NONE : HowItGoes);
    };
    co_await Show(IsUseCameraInDelete, IslandProgressController::SoundOf(SoundOfGoing)).Play(change);
    // Looks the object up again, since it may have gone during the show. Vanish has only made it
    // inactive, so without isDestroy it can be revealed later.
    if (const Ref<SceneObject> object = UniqueObject(); object && isDestroy) Destroy(object);
}

// Waits for "execute" to end, or for LongestAnimation at most, before it switches to "on". An
// object without an animator skips both states and gets only the sparks.
Task<> UniqueProgressObjectInfo::AnimationOnEvent() {
    const auto change = [this]() -> Task<> {
        const Ref<SceneObject> object = UniqueObject();
        if (!object) co_return;
        const Ref<Animator> animator = object->GetComponent<Animator>(Search::Below);
        co_await Play(animator, "execute");
        if (animator) animator->Play("on");
        if (object && !IsNoAnimNoEffect)
            IslandEffects::CreateEffectTemporary(AddressableKeyEnum::ParticleProgressCreate,
                                                 object->GetTransform()->Position());
    };
    co_await Show(IsUseCameraInCreate, -1).Play(change);
}

// Without an object name this only clears what lies below DeleteObjectRoot, in silence but still
// with the camera and the delays.
Task<> SpecificObjectInfo::Perform() {
    ObjectPerformance show =
        Show(true, UniqueObjectName.IsEmpty() ? -1 : IslandProgressController::SoundOf(SoundOfComing));
    // Runs once the camera has arrived and before DelayTimeIn, so the old things are gone for a
    // moment before the new object comes. The root is captured by value and may have vanished by
    // then.
    show.Begin = [root = DeleteObjectRoot] {
        if (!root) return;
        for (const Ref<Transform>& child : root->GetTransform()->Children()) Destroy(child->GetSceneObject());
    };
    co_await show.Play([this]() -> Task<> {
        if (UniqueObjectName.IsEmpty()) co_return;
        if (ParentObject) ParentObject->GetSceneObject()->SetActive(true);
        co_await Make();
        const Ref<SceneObject> made = UniqueObject();
        // The way of appearing comes from the template's own controller and not from HowItComes.
        // An object without that controller stands there at once.
        const auto body = made ? made->GetComponent<IslandObjectController>() : nullptr;
        if (body)
            co_await ObjectPerformance::Appear(made, IsNoAnimNoEffect ? CreateAnimKind::NONE : body->mCreateAnimKind);
    });
}

// Looks only at the first period. With end 8, the answer is true for step 9 alone.
bool SpecificObjectInfo::EndsBefore(int32_t progressId) const {
    return !ExistProgressList.IsEmpty() && ExistProgressList[0].EndProgress &&
           StepOf(ExistProgressList[0].EndProgress, -1) + 1 == progressId;
}

// Each kind ends with the wait and the destruction; CleanType only decides what is seen before.
// Anime plays "off", SandDust shrinks the object in dust, and None goes straight to the wait.
Task<> SpecificObjectInfo::Clean() {
    const Ref<SceneObject> object = UniqueObject();
    if (!object) co_return;
    if (CleanType == SpecificObjectCleanType::Anime)
        co_await Play(object->GetComponent<Animator>(Search::Below), "off");
    if (CleanType == SpecificObjectCleanType::SandDust)
        co_await ObjectPerformance::Vanish(object, CreateAnimKind::NORMAL);
    co_await Seconds(CleanWait);
    if (object) Destroy(object);
}
