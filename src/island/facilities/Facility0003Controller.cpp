/*
 * Keeps the dancers of each pair in step through a shared synchronizer, and lets visitors step
 * into the parts of figures. Init drops the old synchronizers, places the figures and gathers each
 * pair anew. A visit is a Dance object: its constructor takes over the figure's part and raises
 * the pair's count, and its destructor undoes both. Since Init may run during a visit, a Dance
 * remembers which synchronizer it joined.
 */
#include "island/facilities/Facility0003Controller.h"

#include "core/Attempt.h"
#include "engine/anim/Animator.h"
#include "engine/frame/Time.h"
#include "engine/tween/Tweens.h"
#include "engine/values/Random.h"
#include "island/companions/MewkinTouristController.h"
#include "island/sections/IslandSection0003Controller.h"
#include "island/synchro/AnimatorSynchroGroupSetter.h"
#include "island/synchro/AnimatorSynchronizeManager.h"
#include "island/synchro/SynchronizeTriggers.h"

DESCRIBE(Facility0003Controller::Pair, FIELD(elementNums));
COMPONENT(Facility0003Controller, BASE(FacilityBaseController), FIELD(PairList));

static constexpr int32_t HeldPlaces[] = {0, 3}; // held by figures while the facility is open

void Facility0003Controller::Init() {
    FacilityBaseController::Init();
    // Comes before the check below, so that a closed floor holds no synchronizers and an open one
    // doesn't leave its old ones with the manager.
    Release();
    if (!IsOpenFacility) return;
    for (int32_t i = 0; i < ExecutePosList.Count(); ++i) {
        ExecutePosData& place = *ExecutePosList[i];
        // A place is held only if it has a figure and its index is listed. Gather counts
        // IsUsedDummy, so this has to be settled before the pairs are gathered.
        place.IsUsed = place.IsUsedDummy = place.DummyAgent && std::ranges::count(HeldPlaces, i) > 0;
        place.TargetSize = 0.3f;
    }
    ShowDummies();
    for (const Shared<Pair>& pair : PairList) Gather(pair);
    StartRoutine(setDancerAndEnsemblesRoutine());
}

void Facility0003Controller::SetOpen() {
    FacilityBaseController::SetOpen();
    // Init returns early while the floor is closed, so it has to run again to place the figures
    // and gather the pairs.
    Init();
}

void Facility0003Controller::Release() {
    // The pointer is cleared as it is taken out, so a second call finds null and releases nothing
    // twice.
    for (const Shared<Pair>& pair : PairList)
        if (const auto before = std::exchange(pair->Synchronizer, nullptr)) AnimatorSynchronizeManager::Release(before);
}

Ref<Animator> Facility0003Controller::FigureOf(int32_t index) const {
    const Ref<SceneObject> figure = ExecutePosList[index]->DummyAgent;
    return figure ? figure->GetComponent<Animator>(Search::Below, true) : Ref<Animator>();
}

// Synchronises a pair. Whenever the number of its dancers changes, all restart together.
void Facility0003Controller::Gather(const Shared<Pair>& pair) {
    pair->num = 0;
    pair->Synchronizer = AnimatorSynchronizeManager::CreateSynchronizer();
    for (int32_t i = pair->elementNums.Count() - 1; i >= 0; --i) {
        const int32_t index = pair->elementNums[i];
        // Adds 0 or 1. A pair of places 0 and 1 with figures starts at 1, because only place 0 is
        // held.
        pair->num += ExecutePosList[index]->IsUsedDummy;
        const auto dancer = pair->Synchronizer->SetSyncReceiver(FigureOf(index), true);
        // Runs at each restart and reads the count of that moment. The pair is captured as a plain
        // pointer, so that the synchronizer, which the pair owns, doesn't keep the pair alive in
        // turn.
        const auto begin = [i, all = pair.Get()](AnimatorSyncReceiver* one) {
            if (!one->animator) return;
            // i is the position within the pair, not the index of the place. With two dancers, 0
            // gets the R motion and 1 the L motion; a single one gets the normal dance.
            one->triggerStateName = all->num != 2 ? "island_normal_dance"
                                    : i           ? "island_drunker_dance_L"
                                                  : "island_drunker_dance_R";
            one->animator->SetInteger("num", all->num);
            one->animator->SetSpeed(1);
        };
        dancer->OnTriggerReceive.Set(this, begin);
    }
    pair->Synchronizer->SetTrigger(New<SynchronizeNumTrigger>([all = pair.Get()] { return all->num; }));
    pair->Synchronizer->CheckTrigger(true);
}

void Facility0003Controller::IgnorePairSyncFrame(int32_t id, int32_t frame) {
    // This is the synchronizer, not the Pair. The delayed call below holds on to it, so it still
    // reaches the same one if the floor is opened anew meanwhile. An id past the end does nothing.
    const auto pair = id < PairList.Count() ? PairList[id]->Synchronizer : nullptr;
    if (!pair) return;
    // 90 frames give 1.5 seconds, whatever the real frame rate is.
    const float seconds = static_cast<float>(frame) / 60;
    pair->SetCheckTriggerIgnoreTime(seconds);
    CallAfter(this, seconds, [pair] { pair->CallTriggerAction(); });
}

Routine Facility0003Controller::setDancerAndEnsemblesRoutine() const {
    while (true) {
        co_await Until([this] { return sectionController && sectionController->SetDancerAndEnsembles(); });
        co_await Until([this] { return !sectionController || !sectionController->IsDancing(); });
        // If the section accepts the dancers but isn't dancing, both waits can pass at once; this
        // one keeps the loop from spinning within a frame.
        co_await Seconds(0);
    }
}

// Lets a visitor dance in the place of a figure, as long as the object exists. If the floor was opened anew meanwhile,
// its groups are others.
struct Facility0003Controller::Dance {
    Dance(Ref<Facility0003Controller> floor, Tourist who, int32_t index)
        : Floor(std::move(floor)), Who(std::move(who)), Figure(Floor->FigureOf(index)) {
        if (Figure) Who->BorrowMotions(Figure->Controller());
        for (const auto& part : Parts()) part->ChangeAnimator(Who->mAnimator, true);
        // A place that is in no pair leaves Partners null, and the visitor dances without a group.
        for (const Shared<Pair>& pair : Floor->PairList)
            if (pair->elementNums.Contains(index)) Partners = pair;
        if (!Partners || !Partners->Synchronizer) return;
        Group = Partners->Synchronizer;
        if (const auto part = Group->GetSyncReceiver(Figure)) part->ChangeAnimator(Who->mAnimator, true);
        Change(1);
    }
    // Also runs when the routine is dropped halfway, since the object lives in its frame.
    ~Dance() {
        Attempt("The end of a dance", [this] { Leave(); });
    }
    Dance(const Dance&) = delete;

    void Leave() {
        if (Who) Who->ReturnMotions();
        for (const auto& part : Parts()) part->SetBackupAnimator();
        // After a new Init the count has started afresh without this visitor. Taking 1 off it
        // could turn 0 into -1.
        if (!Floor || !Group || Partners->Synchronizer != Group) return;
        // The part was handed to the visitor's animator, so it is looked up by that one, or by the
        // figure's if the visitor is gone.
        if (const auto part = Group->GetSyncReceiver(Who ? Who->mAnimator : Figure)) part->SetBackupAnimator();
        Change(-1);
    }

    // Returns the parts that the figure plays with the others around the stage.
    List<Shared<AnimatorSyncReceiver>> Parts() const {
        List<Shared<AnimatorSyncReceiver>> parts = List<Shared<AnimatorSyncReceiver>>::Empty();
        if (!Figure) return parts;
        for (const auto& setter :
             Figure->GetSceneObject()->GetComponents<AnimatorSynchroGroupSetter>(Search::Below, true))
            if (const auto part = setter->GetReceiver()) parts.Add(part);
        return parts;
    }
    void Change(int32_t count) const {
        Partners->num += count;
        Group->CheckTrigger(true);
    }

    // Has to stay before Figure: members are initialized in this order, and Figure is found
    // through Floor.
    Ref<Facility0003Controller> Floor;
    Tourist Who;
    Ref<Animator> Figure;
    Shared<Pair> Partners;
    Shared<AnimatorSynchronizer> Group;
};

// Visitors don't leave while the stage plays, and not all at the same moment.
Routine Facility0003Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float actionTime) {
    constexpr float MeanSeconds = 1.7f;
    const Dance dance(this, tourist, index);
    for (; actionTime > 0; actionTime -= Time::Delta()) co_await Seconds(0);
    // The chance to leave grows with the length of the frame, so the mean wait stays near 1.7
    // seconds at any frame rate: at 60 frames a second it is about 1% a frame. While the stage
    // plays, nothing is drawn.
    while ((sectionController && sectionController->NowPlaying) || Random::Value() > Time::Delta() / MeanSeconds)
        co_await Seconds(0);
}
