/*
 * Keeps the pigs of the park in step with the island's progress. Each update starts Settle for
 * every entry; it sets up the entry's object and hands pigs of the open park to Live, which picks
 * an action by State and keeps a swing or slide routine in the entry's Life. Those routines find
 * their moving parts through Ride, PartOf and AnimatorOf, and wait while a ride is absent or still
 * growing. Sliding pigs share m_Slider, which admits one at a time. Steps of the island come in
 * through UniquePerform, and commands of stories through UniquePerformForStory.
 */
#include "island/sections/IslandSection0009Controller.h"

#include "engine/anim/Animator.h"
#include "engine/objects/Transform.h"
#include "guide/stories/StoryLine.h"
#include "island/IslandManager.h"
#include "island/IslandObjectController.h"
#include "island/facilities/Facility0009Controller.h"
#include "island/residents/SnoutleBaseController.h"
#include "save/UserData.h"
#include "save/island/Island.h"

#include <cmath>

DESCRIBE(IslandSection0009Controller::UniqueObjectInfo0009, BASE(UniqueSectionObjectInfo), FIELD(ObjectType));
DESCRIBE(IslandSection0009Controller::UniqueProgressInfo0009, BASE(UniqueProgressObjectInfo), FIELD(ObjectType),
         FIELD(State), FIELD(AfterFreedPos), FIELD(WaitSeconds));
COMPONENT(IslandSection0009Controller, BASE(IslandSectionBaseController), FIELD(UniqueObjectList),
          FIELD(UniqueProgressList), FIELD(mSnoutleFreeProgress), FIELD(mSnoutleSlideWayPointList),
          FIELD(mSnoutleSlideSetPos), FIELD(mSnoutleSlideEntrance), FIELD(RunSnoutle1Transform),
          FIELD(RunSnoutle2Transform));

using Kind = IslandSection0009Controller::UniqueProgressType;

// Looks the pig up anew at each call, so callers that wait in between must ask again or check
// their Ref.
Ref<SnoutleBaseController> IslandSection0009Controller::UniqueProgressInfo0009::Pig() {
    const Ref<SceneObject> object = UniqueObject();
    return object ? object->GetComponent<SnoutleBaseController>() : nullptr;
}

// Returns the slide, a swing or the gate. The slide is a building, so the player may have chosen another one.
Ref<SceneObject> IslandSection0009Controller::Ride(UniqueObjectType type) const {
    if (type == UniqueObjectType::Slide) {
        const Shared<BuildingInfo> info = GetBuildingInfo(0);
        return info ? info->CompletionObject : Ref<SceneObject>();
    }
    // Find gives a pointer to the list's element, or null if no entry has this type, hence the
    // double dereference below.
    const auto* const info = UniqueObjectList.Find([=](const auto& one) { return one->ObjectType == type; });
    return info ? (*info)->UniqueObject() : Ref<SceneObject>();
}

Ref<Transform> IslandSection0009Controller::PartOf(UniqueObjectType type, std::string_view path) const {
    const Ref<SceneObject> object = Ride(type);
    if (!object || !object->IsActiveInHierarchy()) return nullptr;
    const auto body = object->GetComponent<IslandObjectController>();
    // A building that is still growing counts as absent. With a base scale of 1, a scale of 0.5
    // differs by 0.5, far above 0.001, so the caller gets null until the full size is reached.
    const bool isGrowing = body && std::abs(object->GetTransform()->LocalScale().x - body->ScaleBase.x) > 1e-3f;
    return isGrowing ? nullptr : object->GetTransform()->Find(path);
}

Ref<Animator> IslandSection0009Controller::AnimatorOf(UniqueObjectType type, std::string_view path) const {
    const Ref<Transform> part = PartOf(type, path);
    return part ? part->GetComponent<Animator>() : nullptr;
}

// The pigs go on with what they did before the section was disabled.
void IslandSection0009Controller::OnEnable() {
    IslandSectionBaseController::OnEnable();
    // Live stops a routine that is still held in Life before it starts another, so no pig gets
    // two.
    for (const Entry& entry : UniqueProgressList)
        if (entry->Pig()) Live(entry);
}

void IslandSection0009Controller::UpdateSectionMewkin(bool isForce) {
    IslandSectionBaseController::UpdateSectionMewkin(isForce);
    // The tasks are started and not awaited, so the entries settle independently and this method
    // returns before they are done.
    for (const Entry& entry : UniqueProgressList) StartTask(this, Settle(entry));
}

Task<> IslandSection0009Controller::Settle(Entry entry) {
    // Without an object to name the step, the pigs count as free from the start.
    const bool isFree =
        !mSnoutleFreeProgress || Data::UserData::Instance()->mIsland->IsPassedProgressKey(mSnoutleFreeProgress->Name());
    const bool isYoung = entry->ObjectType == Kind::Snoutle_Omutsu || entry->ObjectType == Kind::Snoutle_Cloth;
    // This must be read before Init, because afterwards a pig that has just appeared can't be told
    // from one that was there already.
    const bool wasThere = static_cast<bool>(entry->UniqueObject());
    // The two young pigs don't appear before the others are freed, but one that is already there
    // is still brought up to date.
    if (isYoung && !isFree && !wasThere) co_return;
    co_await entry->Init();
    const Ref<SnoutleBaseController> pig = entry->Pig();
    if (!pig) entry->Life = {}; // after a visit to a friend, the swing would go on without the pig
    // A pig in the middle of its routine is left alone. Otherwise each update would send it back
    // to the start of its slide or swing.
    if (!pig || (wasThere && entry->Life.IsRunning())) co_return;
    if (!wasThere) {
        if (entry->ObjectType == Kind::Snoutle1 || entry->ObjectType == Kind::Snoutle2)
            pig->Do(SnoutleBaseController::IDLE01_LOOP_ANIMATION);
        else pig->RandomTimingWaitSnoutle();
    }
    Live(entry);
}

// What the pigs do in the open park

void IslandSection0009Controller::Live(const Entry& entry) {
    using S = SnoutleState0009;
    // Pigs of the earlier phases have no State to act on, so they leave here and keep the
    // animation that Settle or Create gave them.
    const Ref<SnoutleBaseController> pig = entry->Pig();
    if (entry->ObjectType != Kind::Snoutle_After_SectionOpen || !pig) return;
    entry->Life.Stop();
    switch (entry->State) {
        case S::SWING: entry->Life = StartRoutine(SetSnoutleInSwing(entry)); break;
        case S::EATING1:
        case S::EATING2: pig->Do(SnoutleBaseController::EAT_ANIMATION); break;
        case S::SLIDE1:
        case S::SLIDE2: entry->Life = StartRoutine(SnoutleSlider(entry)); break;
        case S::RUN1:
        case S::RUN2: {
            const Ref<Transform>& anchor = entry->State == S::RUN1 ? RunSnoutle2Transform : RunSnoutle1Transform;
            if (!anchor) break;
            // The pig becomes a child of the moving anchor, and its local position and angles are
            // set to zero. It then follows the anchor without a routine of its own.
            pig->GetTransform()->SetParent(anchor, false);
            pig->GetTransform()->SetLocalPosition({});
            pig->GetTransform()->SetLocalEulerAngles({});
            pig->Do(SnoutleBaseController::RUN_ANIMATION);
            break;
        }
        case S::SLEEP: pig->Do(SnoutleBaseController::SLEEP_ANIMATION); break;
        default: break;
    }
}

// Copies the point's place and rotation once, without making the pig its child. A caller must
// repeat this for as long as the point moves.
static void Hold(const Ref<SnoutleBaseController>& pig, const Ref<Transform>& point) {
    if (!pig || !point) return;
    pig->GetTransform()->SetPosition(point->Position());
    pig->GetTransform()->SetRotation(point->Rotation());
}

Routine IslandSection0009Controller::SetSnoutleInSwing(Entry entry) {
    static constexpr std::string_view seat = "Snoutle_Park_Buranko1/Snoutle_Park_Buranko_01_buranko2",
                                      place = "Snoutle_Park_Buranko1/Snoutle_Park_Buranko_01_buranko2/ChiarInPos";
    // The swing may be unbuilt or growing when the pig is set to it, so the parts are fetched only
    // after this wait.
    co_await Until([this] { return static_cast<bool>(AnimatorOf(UniqueObjectType::Swing, seat)); });
    const Ref<Animator> swing = AnimatorOf(UniqueObjectType::Swing, seat);
    const Ref<Transform> point = PartOf(UniqueObjectType::Swing, place);
    // The destructor does the cleaning up, so the swing is rebound whichever way the routine's
    // frame ends, not just when the loop below runs out.
    struct Swinging {
        ~Swinging() {
            if (Swing) Swing->Rebind();
        }
        Ref<Animator> Swing;
    };
    const Swinging untilThePigLeaves{swing};
    swing->SetKeepsState(true);
    if (const Ref<SnoutleBaseController> pig = entry->Pig()) pig->Do(SnoutleBaseController::IDLE03_ANIMATION);
    while (swing && point && entry->Pig()) {
        // Play is called only when another state is current. Calling it in each pass would start
        // the swing over and over.
        if (!swing->CurrentState().Is("play_02")) swing->Play("play_02");
        Hold(entry->Pig(), point);
        co_await Seconds(0);
    }
}

// Slides round and round. Only one pig at a time is on the slide.
Routine IslandSection0009Controller::SnoutleSlider(Entry entry) {
    static constexpr std::string_view track = "Slide_Sn", place = "Slide_Sn/PositionAdjust/PlayerPoint";
    // The slide is free when no pig has claimed it and both its animator and the point that
    // carries the pig can be found.
    const auto isFree = [this] {
        return !m_Slider && AnimatorOf(UniqueObjectType::Slide, track) && PartOf(UniqueObjectType::Slide, place);
    };
    const Ref<SnoutleBaseController> pig = entry->Pig();
    if (!pig || !mSnoutleSlideSetPos || !mSnoutleSlideEntrance) co_return;
    // A routine that was stopped on the slide never reached the line that clears m_Slider. Without
    // this, the pig would wait for itself forever, and the others with it.
    if (m_Slider == pig) m_Slider = nullptr; // the section was disabled while the pig slid
    while (pig) {
        co_await pig->RunSnoutle(mSnoutleSlideSetPos->Position());
        co_await pig->LookAtSnoutle(mSnoutleSlideEntrance->Position());
        if (!isFree()) pig->Do(SnoutleBaseController::WAIT1_ANIMATION);
        // The wait also ends when the pig is gone, and the next line then leaves without touching
        // the slide.
        co_await Until([=] { return !pig || isFree(); });
        if (!pig) co_return;
        // The player may have chosen another slide since the last time.
        const Ref<Animator> slide = AnimatorOf(UniqueObjectType::Slide, track);
        const Ref<Transform> point = PartOf(UniqueObjectType::Slide, place);
        slide->SetKeepsState(true);
        // No co_await lies between the wait and this claim. One there would give another pig the
        // chance to claim the slide as well.
        m_Slider = pig;
        slide->Play("enter", 0, 0);
        co_await pig->WalkSnoutle(mSnoutleSlideEntrance->Position());
        if (point) co_await pig->WalkSnoutle(point->Position());
        pig->Do(SnoutleBaseController::SLIDE_ANIMATION);
        if (slide) slide->Play("play", 0, 0);
        // Gives the new state a moment to begin before HasEnded is asked, as the answer might
        // otherwise still concern "enter".
        co_await Seconds(0);
        while (slide && point && !slide->HasEnded()) {
            Hold(pig, point);
            co_await Seconds(0);
        }
        // The claim is given up before the run back, so the next pig can climb while this one is
        // still on its way.
        m_Slider = nullptr;
        // The loop waits at each point, so it goes through a copy that changes to the member can't
        // disturb. Empty entries are skipped.
        for (const Ref<Transform>& next : List<Ref<Transform>>(mSnoutleSlideWayPointList))
            if (next) co_await pig->RunSnoutle(next->Position());
    }
}

// What steps of the island do with the pigs

Task<> IslandSection0009Controller::UniquePerform(int32_t param, Ref<IslandProgressController> /*place*/) {
    // This method is no coroutine itself but hands on the task of Create or Free. A number outside
    // the three gets a task that ends at once.
    switch (static_cast<UniquePerformType>(param)) {
        case UniquePerformType::Snoutle1Create: return Create(Kind::Snoutle1);
        case UniquePerformType::Snoutle2Create: return Create(Kind::Snoutle2);
        case UniquePerformType::SnoutleFreed: return Free();
    }
    return [](Ref<IslandSection0009Controller>) -> Task<> { co_return; }(this);
}

Task<> IslandSection0009Controller::Create(UniqueProgressType type) {
    for (const Entry& entry : List<Entry>(UniqueProgressList)) {
        // An entry whose object exists is passed over, so repeating the step doesn't create a
        // second pig.
        if (entry->ObjectType != type || entry->UniqueObject()) continue;
        co_await entry->CreateCommonEvent(true);
        if (const auto pig = entry->Pig()) pig->Do(SnoutleBaseController::IDLE01_LOOP_ANIMATION);
    }
}

// Removes the cart, and lets the pigs jump out.
Task<> IslandSection0009Controller::Free() {
    // Removing the cart is awaited before any pig starts, as it stands in their way.
    for (const Entry& entry : List<Entry>(UniqueProgressList))
        if (entry->ObjectType == Kind::Car) co_await entry->CleanCommonEvent(false);
    List<Routine> ways = List<Routine>::Empty();
    for (const Entry& entry : UniqueProgressList)
        if ((entry->ObjectType == Kind::Snoutle1 || entry->ObjectType == Kind::Snoutle2) && entry->Pig())
            ways.Add(entry->Pig()->StartRoutine(GoFreeSnoutle(entry)));
    // All the routines are already running, so waiting for them in turn takes only as long as the
    // slowest. With 2 and 3 seconds, that is 3, not 5.
    for (const Routine& way : ways) co_await Until([way] { return !way.IsRunning(); });
}

Routine IslandSection0009Controller::GoFreeSnoutle(Entry entry) {
    constexpr float Far = 1.2f;
    const Ref<SnoutleBaseController> pig = entry->Pig();
    if (!pig || !entry->AfterFreedPos) co_return;
    const Vector3 at = pig->GetTransform()->Position(), goal = entry->AfterFreedPos->Position();
    // The height is left out, so the pig turns level even if the goal lies lower.
    const Vector3 way(goal.x - at.x, 0, goal.z - at.z);
    // A squared length of 1e-6 is a distance of 0.001. Below that there is no direction to
    // normalise, so the jump is left out.
    if (way.LengthSquared() > 1e-6f) {
        const Vector3 ahead = way.Normalized();
        const Quaternion turn = Quaternion::LookRotation(ahead);
        pig->GetTransform()->SetRotation(turn);
        // The jump lands 1.2 ahead at the goal's height. From (0, 0.5, 0) to a goal at (3, 0, 4),
        // ahead is (0.6, 0, 0.8) and the landing (0.72, 0, 0.96).
        co_await pig->JumpChairInOut(Vector3(at.x, goal.y, at.z) + ahead * Far, turn);
    }
    pig->Do(SnoutleBaseController::WAIT1_ANIMATION);
    co_await Seconds(entry->WaitSeconds);
    co_await pig->WalkSnoutle(goal);
    // Adding the forward vector gives a point in front of the goal, so the pig ends up facing as
    // AfterFreedPos does.
    if (entry->AfterFreedPos) co_await pig->LookAtSnoutle(goal + entry->AfterFreedPos->Forward());
    pig->Do(SnoutleBaseController::WAIT1_ANIMATION);
}

Task<> IslandSection0009Controller::UniquePerformForStory(StoryLine line) {
    using Command = UniquePerformTypeInStoryDemo;
    // A number that matches none of the four commands, such as -1, changes nothing. Those for the
    // gate also need the facility.
    const auto command = static_cast<Command>(line.Int(1, -1));
    const Ref<Facility0009Controller> park =
        FacilityController ? FacilityController.As<Facility0009Controller>() : Ref<Facility0009Controller>();
    if (command == Command::LockGate && park) park->LockGate();
    if (command == Command::UnLockGate && park) park->UnLockGate();
    if (command == Command::DisableSnoutleRender || command == Command::EnableSnoutleRender)
        for (const Entry& entry : UniqueProgressList)
            if (const auto pig = entry->Pig()) pig->SetRendererActive(command == Command::EnableSnoutleRender);
    co_return;
}
