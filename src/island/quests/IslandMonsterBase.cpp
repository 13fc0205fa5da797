/*
 * Runs the eyelids, animator and sounds of a monster model that stands in a scene. BlinkInit goes
 * once through the skinned meshes: it collects the lids, switches off what IsHidden names, and
 * starts the blinking. From then on StartBlink, StopBlink and the component's enabling and
 * disabling decide whether the one blink routine runs. Play remembers the requested state, which
 * IsPlayFinish later compares with the state a caller waits for. The numbered classes at the end
 * differ from the base only in IsHidden.
 */
#include "island/quests/IslandMonsterBase.h"

#include "assets/SoundManager.h"
#include "engine/anim/Animator.h"
#include "engine/async/Wait.h"
#include "engine/describe/Operation.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/draw/SkinnedMeshRenderer.h"
#include "engine/objects/Transform.h"
#include "engine/sound/SoundClip.h"
#include "engine/values/Random.h"

COMPONENT(IslandMonsterBase, FIELD(Animator), FIELD(headTransform), FIELD(AttackEffectList), FIELD(SE),
          OPERATION(PlaySE2));

namespace {

bool Has(const Text& text, std::string_view part) { return text.View().find(part) != std::string_view::npos; }

} // namespace

// Plain models mark their meshes by letters: D for the common form, B and E for the other one.
bool IslandMonsterBase::IsHidden(const Text& mesh) const {
    // A name with a D is judged by this line alone, whatever other letters it has: "D_body" stays,
    // "D_virus" goes. Without a D, one B or E is enough to hide the mesh. The search is
    // case-sensitive.
    if (Has(mesh, "D")) return Has(mesh, "virus") || Has(mesh, "veye");
    return Has(mesh, "B") || Has(mesh, "E");
}

void IslandMonsterBase::OnStart() { BlinkInit(); }
void IslandMonsterBase::OnEnable() { StartBlink(); }
void IslandMonsterBase::OnDisable() { StopRoutines(); }

void IslandMonsterBase::BlinkInit() {
    // Cleared first, so that a second call doesn't collect the same lids twice.
    m_Lids.Clear();
    for (const auto& part : GetSceneObject()->GetComponents<SkinnedMeshRenderer>(Search::Below)) {
        const Ref<SceneObject> mesh = part->GetSceneObject();
        // Lids are tested before IsHidden, so a mesh with "lid" in its name is kept for blinking
        // even if its letters would hide it.
        if (Has(mesh->Name(), "lid")) m_Lids.Add(mesh);
        else if (IsHidden(mesh->Name())) mesh->SetActive(false);
    }
    StartBlink();
}

void IslandMonsterBase::StartBlink() {
    // An inactive monster starts nothing here. OnEnable calls this again, and m_KeepsBlinking
    // still holds what was asked for.
    if (!GetSceneObject()->IsActive()) return;
    // Ends the previous loop; otherwise two of them would switch the same lids at different times.
    StopRoutines();
    if (m_KeepsBlinking) StartRoutine(Blink());
    else ShowLids(false);
}

// The short wait stands at the top of the loop, so lids shown at the end of one pass stay closed
// for 0.15 s in the next. Then the eyes are open for 4 to 5 s; the random part keeps several
// monsters from blinking in step. Without lids the routine ends at once, as it does if OnEnable
// comes before BlinkInit.
Routine IslandMonsterBase::Blink() {
    constexpr float Closed = 0.15f, Open = 4;
    while (m_KeepsBlinking && !m_Lids.IsEmpty()) {
        co_await Seconds(Closed);
        ShowLids(false);
        co_await Seconds(Open + Random::Range(0.0f, 1.0f));
        ShowLids(true);
    }
}

void IslandMonsterBase::ShowLids(bool isShown) {
    for (const Ref<SceneObject>& lid : m_Lids)
        if (lid) lid->SetActive(isShown);
}

void IslandMonsterBase::SetKeepBlink(bool isKeepBlink) {
    m_KeepsBlinking = isKeepBlink;
    StartBlink();
}

// Leaves m_KeepsBlinking as it is, so the next StartBlink, for example from OnEnable, makes the
// monster blink again.
void IslandMonsterBase::StopBlink(bool isClose) {
    StopRoutines();
    ShowLids(isClose);
}

void IslandMonsterBase::PuaseBlink() { StopRoutines(); }

void IslandMonsterBase::Play(const Text& stateName, bool force) {
    constexpr float Fade = 0.1f;
    // Stored even without an animator. IsPlayFinish relies on this name and not on what the
    // animator reports.
    m_State = stateName;
    if (!Animator) return;
    force ? Animator->Play(stateName, 0, 0) : Animator->CrossFade(stateName, Fade, 0);
}

// Without an animator this is true, so that nobody waits forever. A running transition always
// counts as unfinished, since the state's time isn't yet that of the new clip. Otherwise, with a
// limit of 1, a time of 0.6 gives false and 1.0 gives true. An empty name skips the comparison and
// asks only for the time.
bool IslandMonsterBase::IsPlayFinish(const Text& stateName, float finishNormalTime) const {
    if (!Animator) return true;
    if (Animator->IsInTransition()) return false;
    return (!stateName.IsEmpty() && stateName != m_State) ||
           Animator->CurrentState().NormalizedTime >= finishNormalTime;
}

void IslandMonsterBase::SetAnimatorSpeed(float val) {
    if (Animator) Animator->SetSpeed(val);
}
float IslandMonsterBase::GetAnimatorSpeed() const { return Animator ? Animator->Speed() : 0; }
Vector3 IslandMonsterBase::GetCenterPosition() const { return GetTransform()->Position(); }
Vector3 IslandMonsterBase::GetHeadPosition() const { return headTransform ? headTransform->Position() : Vector3(); }

void IslandMonsterBase::PlaySE2(const OperationValue& sound) const {
    // With three sounds the index may be 0 to 2. Other indexes and empty slots stay silent.
    if (sound.Integer < 0 || sound.Integer >= SE.Count() || !SE[sound.Integer]) return;
    SoundManager::Instance()->Play(SE[sound.Integer], SoundManager::EffectPort(sound.String),
                                   static_cast<int32_t>(sound.Float));
}

// The models by their numbers, with the names of their hidden meshes.
#define ISLAND_MONSTER(Number, ...)                                                                  \
    class IslandMonster##Number : public IslandMonsterBase {                                         \
        bool IsHidden(const Text& mesh) const override {                                             \
            for (const std::string_view part : std::initializer_list<std::string_view>{__VA_ARGS__}) \
                if (Has(mesh, part)) return true;                                                    \
            return false;                                                                            \
        }                                                                                            \
        DESCRIBED(IslandMonster##Number);                                                            \
    };                                                                                               \
    COMPONENT(IslandMonster##Number, BASE(IslandMonsterBase))

// An empty list hides nothing: the letter rule of the base class doesn't apply to these models.
ISLAND_MONSTER(0003);
ISLAND_MONSTER(0004);
ISLAND_MONSTER(0006);
ISLAND_MONSTER(0009);
ISLAND_MONSTER(0011);
ISLAND_MONSTER(0014);
ISLAND_MONSTER(0031);
ISLAND_MONSTER(0034);
ISLAND_MONSTER(0042);
ISLAND_MONSTER(0047);
ISLAND_MONSTER(0049);
ISLAND_MONSTER(0056);
ISLAND_MONSTER(0060);
ISLAND_MONSTER(0080);
ISLAND_MONSTER(0088);
ISLAND_MONSTER(0316);
ISLAND_MONSTER(0318);
ISLAND_MONSTER(0325);
ISLAND_MONSTER(0501);
ISLAND_MONSTER(0502, "angry");
ISLAND_MONSTER(0503);
ISLAND_MONSTER(0504);
ISLAND_MONSTER(0508);
ISLAND_MONSTER(0509);
ISLAND_MONSTER(0511);
ISLAND_MONSTER(0513);
ISLAND_MONSTER(0514);
// One matching part is enough to hide a mesh.
ISLAND_MONSTER(0515, "angry", "blade");
