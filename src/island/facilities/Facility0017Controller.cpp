/*
 * Lets a master swap places with other cats in a puff of smoke, while a helper follows a list of
 * actions and visitors throw at targets. StartHostAction runs the master's cycle and has
 * MakeDisguises create the other cats in the background; Change then hides one cat and shows the
 * other. m_Shown remembers which of them is on view, so that OnUpdate can pause the cycle and
 * later bring back the right one. BeginWork must store the master's routine, as OnUpdate does
 * nothing without it.
 */
#include "island/facilities/Facility0017Controller.h"

#include "core/hooks/IslandHooks.h"
#include "engine/values/Random.h"
#include "island/IslandEffects.h"
#include "island/IslandManager.h"
#include "island/companions/IslandCompanions.h"
#include "island/companions/MewkinTouristController.h"
#include "island/facilities/FacilityMoves.h"
#include "island/residents/MewkinResidentController.h"

COMPONENT(Facility0017Controller, BASE(HostedFacilityController), FIELD(HelpBlueActionList), FIELD(SyurikenTargetList),
          FIELD(Syurikenbox), FIELD(Syuriken), FIELD(RootMewkinChange));

using namespace FacilityMoves;

static constexpr const char* NinjaPose = "syurikendojo_NinjaPose";
static constexpr float Moment = 0.2f;
static constexpr const char* Smoke = "EfcNinjaSmoke";
static constexpr Vector3 Middle(0, 0.45f, 0); // the middle of a cat

// Another cat whose looks the master takes, and what it does meanwhile: one animation to its end, and one for some
// time.
struct Facility0017Controller::Disguise {
    int32_t Id;
    const char *Act, *Pastime;
    float Seconds;
};
// The position in this array is also the position in m_Disguises, so the two must stay in the same
// order. An empty animation name leaves out that step, as with the second entry, which has no
// pastime and just waits 5 seconds.
const Facility0017Controller::Disguise Facility0017Controller::Disguises[] = {
    {HOST_MEWKIN_CHANGE1_ID, "island_normal_buy_color", "fan_clap", 6},
    {HOST_MEWKIN_CHANGE2_ID, "island_expeditionparty_captain_wait", "", 5},
    {HOST_MEWKIN_CHANGE3_ID, "", "idle_innocence", 5},
};

// On another island, the dojo may still be closed.
void Facility0017Controller::Init() {
    HideDisguises();
    HostedFacilityController::Init();
}

void Facility0017Controller::HideDisguises() const {
    for (const Host& disguise : m_Disguises)
        if (disguise) Show(disguise->GetSceneObject(), false);
}

void Facility0017Controller::BeginWork(bool isOpening) {
    isStopHostAction = false;
    HostActionRoutine = {}; // releases the master before the next routine takes him
    Employ(HELP_MEWKIN_BLUE_ID, isOpening,
           [this](const Host& helper) { return HelpAction::PlayInTurns(helper, HelpBlueActionList); });
    HostActionRoutine = Employ(HOST_MEWKIN_ID, isOpening, [this](const Host& host) { return StartHostAction(host); });
}

bool Facility0017Controller::IsDispHostMewkin() {
    if (!IslandManager::IsExist()) return false;
    const Ref<IslandManager> island = IslandManager::Instance();
    // Progress that doesn't take the focus doesn't hide the master.
    const bool isMakingProgress = island->mIsMakeProgress && !island->mIsMakeProgressNoFocus;
    return !isMakingProgress && !island->IsCapturePuzzleBg && !island->IsEditMode && !IslandHooks::IsStoryPlaying();
}

// Pauses the master while he mustn't be seen. He goes on where he was interrupted, in the same disguise.
void Facility0017Controller::OnUpdate() {
    // The two flags mean opposite things, so it is their being equal that calls for a change. Not
    // stopped and not to be seen leads to a pause, stopped and to be seen leads to going on, and
    // the other two cases are already right.
    if (!IsOpenFacility || !HostActionRoutine || isStopHostAction != IsDispHostMewkin()) return;
    isStopHostAction = !isStopHostAction;
    if (isStopHostAction) {
        HostActionRoutine.Stop();
        HideDisguises();
    } else {
        // HideDisguises has hidden all the disguises, so the one that was on view must be shown
        // again before the routine goes on.
        if (m_Shown) Show(m_Shown->GetSceneObject(), true);
        StartRoutine(HostActionRoutine);
    }
}

// Creates the disguises. They answer a tap as the master does.
Task<> Facility0017Controller::MakeDisguises(Host master) {
    // Marks this call as the latest. Creating a cat takes time, and if another call begins
    // meanwhile, the older one finds a different number afterwards, destroys what it has just made
    // and ends without touching the new list.
    const int32_t round = ++m_Round;
    // The list is emptied before the old cats are destroyed, so it doesn't hold any that are about
    // to go.
    for (const Host& before : std::exchange(m_Disguises, List<Host>::Empty()))
        if (before) Destroy(before->GetSceneObject());
    for (const Disguise& disguise : Disguises) {
        const Shared<MewkinData::MewkinInfo> info = MewkinData::Find(disguise.Id);
        const Text body = info ? IslandCompanions::GetMewkinAssetDataKeyName(info->templateid) : Text();
        const Ref<SceneObject> made = co_await TemplatePlacer().Make(body, RootMewkinChange);
        if (round != m_Round) {
            if (made) Destroy(made);
            co_return;
        }
        const Host cat = made ? MewkinBaseController::As<MewkinResidentController>(made) : nullptr;
        // Added even when it is null, so that later cats keep the position that matches their
        // entry in Disguises.
        m_Disguises.Add(cat);
        if (!cat) continue;
        if (master) cat->MewkinInfo = master->MewkinInfo;
        // Follows the present state of the companions, in case they were hidden before this cat
        // was made.
        if (IslandManager::Instance()->Companions->IsHidden()) IslandCompanions::SetSeen(*cat, false);
        Show(made, false);
    }
}

Routine Facility0017Controller::Change(Host from, Host to) {
    constexpr float SecondsInSmoke = 0.3f;
    if (!from || !to) co_return;
    const Ref<Transform> place = from->GetTransform();
    IslandEffects::CreateEffectTemporary(Smoke, place->Position() + Middle);
    co_await Seconds(SecondsInSmoke);
    // Either cat may have vanished during the smoke, so both are tested again.
    if (!from || !to) co_return;
    to->GetTransform()->SetPosition(place->Position());
    to->GetTransform()->SetRotation(place->Rotation());
    Show(from->GetSceneObject(), false);
    Show(to->GetSceneObject(), true);
    // Recorded together with the swap, so that a pause from here on brings back the new cat.
    m_Shown = to;
    // Taken up without a transition: the cat that has just gone ended in this pose, so the swap
    // looks like one continuous figure.
    Fade(to, NinjaPose, 0);
}

Routine Facility0017Controller::StartHostAction(Host host) {
    m_Shown = host;
    Show(host->GetSceneObject(), true);
    // Not awaited, so the master begins at once while the disguises are still being made.
    StartTask(this, MakeDisguises(host));
    co_await PlaySoftly(host, NinjaPose, Moment);
    co_await Seconds(3);
    while (host) {
        const int32_t drawn = Random::Range(0, static_cast<int32_t>(std::size(Disguises)));
        Fade(host, "island_tourist_lookat", Moment);
        co_await Seconds(8);
        co_await PlaySoftly(host, NinjaPose, Moment);
        co_await Seconds(3);
        // The drawn cat may not be ready yet, or may have failed to load. The master then skips
        // the change and begins the cycle again, with a new draw.
        const Host other = drawn < m_Disguises.Count() ? m_Disguises[drawn] : nullptr;
        if (!other) continue;
        co_await Change(host, other);
        co_await Seconds(2);
        const Disguise& as = Disguises[drawn];
        // Tests the first character, which is the closing zero in an empty name.
        if (*as.Act) co_await PlaySoftly(other, as.Act, Moment);
        if (*as.Pastime) Fade(other, as.Pastime, Moment);
        co_await Seconds(as.Seconds);
        co_await PlaySoftly(other, NinjaPose, Moment);
        co_await Seconds(3);
        co_await Change(other, host);
        co_await Seconds(5);
    }
}

Routine Facility0017Controller::UniqueActionRoutine(Tourist tourist, int32_t index, float /*actionTime*/) {
    constexpr int32_t HitRate = 81; // of 100
    // Draws from 0 to 99, so 81 values count as a hit. It is decided in advance because both the
    // throwing animation and the visitor's mood at the end depend on it.
    const bool isHit = Random::Range(0, 100) < HitRate;
    {
        // The block ends the borrowed motions and both props right after the throw, before the
        // last pause.
        const Borrowed motions(tourist, ExecutePosList[index]->DummyAgent);
        const Prop box(tourist, Syurikenbox), star(tourist, Syuriken);
        // There may be fewer targets than places; a visitor without one throws in the direction
        // already faced.
        if (index < SyurikenTargetList.Count() && SyurikenTargetList[index])
            co_await LookAtMewkin(tourist, SyurikenTargetList[index]->GetTransform()->Position(), 0.4f);
        co_await Seconds(1);
        co_await Play(tourist, isHit ? "syurikendojo_0060SyurikenTarget" : "syurikendojo_0060SyurikenTargetMiss");
    }
    co_await Seconds(1);
    if (isHit) tourist->ChangeEmotion(Define::Mewkin::EnumEmotion::Shine, false);
}
