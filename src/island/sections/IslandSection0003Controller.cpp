/*
 * Keeps a dancer, a band and an audience in step. Init gives the audience's receivers their
 * motions, SetDancerAndEnsembles joins the players to the groups and starts danceRoutine, and that
 * routine plays one state after another as Next chooses them. The field state is the link between
 * them: the triggers of the band's groups compare it with their own states. Init has to be
 * followed by SetDancerAndEnsembles for the dance to run, since it stops the routine.
 */
#include "island/sections/IslandSection0003Controller.h"

#include "engine/anim/Animator.h"
#include "engine/sound/SoundSource.h"
#include "engine/text/Format.h"
#include "engine/values/Random.h"
#include "island/IslandManager.h"
#include "island/facilities/Facility0003Controller.h"
#include "island/residents/IslandResidents.h"
#include "island/residents/MewkinResidentController.h"
#include "island/synchro/AnimatorSynchroGroupSetter.h"
#include "island/synchro/SynchronizeTriggers.h"

COMPONENT(IslandSection0003Controller, BASE(IslandSectionBaseController), FIELD(Music));

using Group = AnimatorSynchroGroupSetter;
using State = IslandSection0003Controller::dancerState;

namespace {

constexpr int32_t Dancer = 11;
// The position in this table is the slot that Join turns into receiver numbers, so a change of
// order also changes who nods in which half.
constexpr struct {
    int32_t Mewkin;
    const char* Instrument;
} Ensemble[] = {{12, "horn"}, {13, "jembe"}, {14, "ukulele"}, {15, "maracas"}, {16, "doublebass"}};

// Groups of animators that restart together: all play, all wait, and one half of the band nods after the other.
constexpr int32_t Playing = 3001, Waiting = 3002, Nodding[] = {3201, 3202};
// The player in slot 2 is receiver 102 in both the Playing and the Waiting group.
constexpr int32_t FirstPlayer = 100;

// What the audience does with each group, and which pairs go on dancing meanwhile, for how many frames.
constexpr struct {
    // A pair of -1 fills an unused place and is skipped.
    int32_t Id;
    const char* Motion;
    int32_t Pairs[2], Frames;
} Audience[] = {{Playing, "dance", {0, 1}, 152}, {3101, "wavehand", {1, -1}, 137}, {3102, "wavehand", {0, -1}, 137}};
constexpr int32_t FirstJump = 3011, LastJump = 3016;

// With five players the division gives 2: slots 0 and 1 belong to 3201, and slots 2 to 4 to 3202,
// as does the additional drummer in slot 5.
int32_t HalfOf(int32_t slot) { return Nodding[slot < std::ssize(Ensemble) / 2 ? 0 : 1]; }

Ref<Animator> AnimatorOf(int32_t mewkin) {
    const auto cat = IslandManager::Instance()->Residents->GetMewkinResidentFromMewkinId(mewkin);
    return cat ? cat->mAnimator : nullptr;
}

} // namespace

void IslandSection0003Controller::OnDisable() {
    IslandSectionBaseController::OnDisable();
    FallSilent();
}

// Ends the music, and with it the dance of the visitors.
void IslandSection0003Controller::FallSilent() {
    NowPlaying = false;
    if (Music) Music->Stop();
}

void IslandSection0003Controller::Init() {
    // The routine goes first, or it could start the music again after FallSilent.
    routine.Stop();
    FallSilent();
    const Ref<Facility0003Controller> floor =
        FacilityController ? FacilityController->GetComponent<Facility0003Controller>() : Ref<Facility0003Controller>();
    if (floor) {
        floor->SetSectionController(this);
        const auto setters = floor->GetSceneObject()->GetComponents<Group>(Search::Below, true);
        for (int32_t i = setters.Count() - 1; i >= 0; --i) setters[i]->Init();
    }
    for (const auto& group : Audience) {
        for (const auto& one : Group::GetAllReceiver(group.Id)) one->triggerStateName = group.Motion;
        // May refer to group after Init has returned, because Audience has static storage. The
        // floor is captured as a copy of its reference.
        const auto hold = [floor, &group](AnimatorSynchronizer*) {
            for (const int32_t pair : group.Pairs)
                if (pair >= 0) floor->IgnorePairSyncFrame(pair, group.Frames);
        };
        if (const auto all = floor ? Group::GetGroup(group.Id) : nullptr) all->OnCallTriggerAction.Set(floor, hold);
    }
    for (int32_t id = FirstJump; id <= LastJump; ++id)
        for (const auto& one : Group::GetAllReceiver(id)) one->triggerStateName = "jump";
    // Chosen anew whenever the group triggers: a value of "random" other than 0 makes the visitor
    // wait, while 0 or a missing animator makes it clap.
    const auto listen = [](AnimatorSyncReceiver* one) {
        const bool isStill = one->animator && one->animator->GetInteger("random") != 0;
        one->triggerStateName = isStill ? "island_donguri_wait" : "island_tourist_clap_loop";
    };
    for (const auto& one : Group::GetAllReceiver(Waiting)) one->OnTriggerReceive.Set(this, listen);
    IslandSectionBaseController::Init();
}

// Enters a player in three groups. Slot 1 with the jembe becomes receiver 101 for
// "inst_jembe_play" and "inst_jembe_wait", and receiver 2 of group 3201 for "inst_jembe_nod".
void IslandSection0003Controller::Join(int32_t slot, const char* instrument, const Ref<Animator>& player) const {
    const struct {
        int32_t Group, Receiver;
        const char* Does;
    } parts[] = {
        {Playing, FirstPlayer + slot, "play"}, {Waiting, FirstPlayer + slot, "wait"}, {HalfOf(slot), slot + 1, "nod"}};
    for (const auto& part : parts) {
        // The dance can be set up more than once, and the old setter must not remain beside the
        // new one.
        Group::RemoveSetter(part.Group, part.Receiver);
        player->GetSceneObject()->AddComponent<Group>()->Init(part.Group, part.Receiver, player, false,
                                                              eSynchroType::None);
        if (const auto one = Group::GetReceiver(part.Group, part.Receiver))
            one->triggerStateName = Format("inst_{0}_{1}", instrument, part.Does);
    }
}

// Lets a companion that the player may win play along, as soon as it lives there.
void IslandSection0003Controller::SetBotMewkinAnimatorSynchroGroupSetter() const {
    constexpr int32_t SecondDrummer = 7004;
    const auto cat = IslandManager::Instance()->Residents->Find(SecondDrummer);
    // Join adds a Group to the cat, and this test then finds it. That is why danceRoutine can call
    // this before every state and still join the cat once.
    if (cat && cat->mAnimator && !cat->mAnimator->GetComponent<Group>())
        Join(static_cast<int32_t>(std::ssize(Ensemble)), "jembe", cat->mAnimator);
}

bool IslandSection0003Controller::SetDancerAndEnsembles() {
    const Ref<Animator> dancer = AnimatorOf(Dancer);
    if (!FacilityController || !FacilityController->IsOpenFacility || !dancer) return false;
    // Checks the whole band before the first Join, so that a return of false leaves the groups as
    // they were.
    for (const auto& player : Ensemble)
        if (!AnimatorOf(player.Mewkin)) return false;
    for (int32_t i = 0; i < std::ssize(Ensemble); ++i) Join(i, Ensemble[i].Instrument, AnimatorOf(Ensemble[i].Mewkin));

    // The groups follow the dancer.
    const auto when = [this](int32_t group, std::initializer_list<State> states) {
        const auto all = Group::GetGroup(group);
        if (!all) return;
        // Otherwise a second call would add its trigger to the one from the first.
        all->ClearTrigger();
        // The states are copied into a vector, because the array behind an initializer_list
        // doesn't outlive the call. The section is held as a reference that can be tested, since
        // the group may ask after it has gone.
        all->SetTrigger(New<SynchronizeParentTrigger>(
            [section = Ref<IslandSection0003Controller>(this), in = std::vector<State>(states)] {
                return section && std::ranges::count(in, section->state) > 0;
            }));
    };
    when(Playing, {State::island_dancer_action});
    // The band has no part of its own for the bow and waits through it.
    when(Waiting, {State::island_dancer_wait, State::island_dancer_bow});
    for (const int32_t half : Nodding) when(half, {State::island_dancer_meeting});
    routine.Stop();
    // Set before the routine starts, because danceRoutine plays the current state first and asks
    // Next afterwards.
    state = State::island_dancer_action;
    routine = StartRoutine(danceRoutine(dancer));
    return true;
}

// Returns the next state: the same one for some rounds, and then another one.
State IslandSection0003Controller::Next(int32_t& count, bool& hasMeeting) const {
    // A count of 3 gives three rounds: the calls after them leave 2, 1 and 0, and 0 ends the
    // state. The first action starts from 0 and therefore lasts a single round.
    const bool isLong = Random::Value() < 0.5f, isOver = --count <= 0;
    const auto go = [&](State next, int32_t least) {
        // isLong adds 0 or 1, so an action lasts 3 or 4 rounds and a wait 1 or 2.
        count = least + isLong;
        return next;
    };
    switch (state) {
        case State::island_dancer_wait:
            if (!isOver) return state;
            return hasMeeting ? State::island_dancer_meeting : go(State::island_dancer_action, 3);
        case State::island_dancer_bow:
            return hasMeeting ? go(State::island_dancer_wait, 1) : go(State::island_dancer_action, 3);
        case State::island_dancer_action:
            if (!isOver) return state;
            hasMeeting = true;
            return go(Random::Value() < 0.5f ? State::island_dancer_bow : State::island_dancer_wait, 1);
        default: hasMeeting = false; return State::island_dancer_bow;
    }
}

Routine IslandSection0003Controller::danceRoutine(Ref<Animator> dancer) {
    int32_t count = 0;
    bool hasMeeting = false;
    while (dancer) {
        co_await Until([] { return !IslandManager::Instance()->IsPlayTouristAddPerformanceTimeline; });
        // The dancer may have gone during the wait above.
        if (!dancer) break;
        // Asked again before each state, because the cat may come to live there while the dance is
        // running.
        SetBotMewkinAnimatorSynchroGroupSetter();
        // The enumerators double as the animator's state names, so renaming one breaks its
        // animation.
        dancer->Play(EnumName(state), 0, 0);
        NowPlaying = state != State::island_dancer_meeting;
        // The music runs on through repeated rounds of the action and stops for the other states.
        // NowPlaying is a separate matter: it stays true through waits and bows.
        if (Music && state != State::island_dancer_action) Music->Stop();
        else if (Music && !Music->IsPlaying()) Music->Play();
        // Without this frame, the finished time of the previous state could be read and the new
        // one skipped.
        co_await Seconds(0);
        co_await Until([=] { return !dancer || dancer->CurrentState().NormalizedTime >= 1; });
        state = Next(count, hasMeeting);
    }
    FallSilent();
}
