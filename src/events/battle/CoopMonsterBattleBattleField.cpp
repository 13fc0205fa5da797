/*
 * Stages the cats, the monster and the camera, and plays the acts of a fight as tasks that the
 * caller can await. Cats are kept per place in m_Guests, and the monster's model is looked up from
 * m_Kind by Present, so ShowMonster decides which body the later acts move. Throw and the worn
 * effect put their objects below Flying, where EndActs can remove them early. OnUpdate moves the
 * camera each frame and brings the monster back to rest after it was hit.
 */
#include "events/battle/CoopMonsterBattleBattleField.h"

#include "assets/ResManager.h"
#include "assets/SoundManager.h"
#include "characters/AvatarController.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/sound/SoundClip.h"
#include "engine/tween/TransformTweens.h"
#include "engine/values/Random.h"
#include "events/battle/CakeStorm.h"
#include "save/UserData.h"
#include "save/companions/DressUp.h"

DESCRIBE(CoopMonsterBattleBattleField::Stand, FIELD(Cat), FIELD(Cakes), FIELD(Tall));
DESCRIBE(CoopMonsterBattleBattleField::Monster, FIELD(Kind), FIELD(Body), FIELD(Height), FIELD(Strikes));
COMPONENT(CoopMonsterBattleBattleField, FIELD(Stands), FIELD(Monsters), FIELD(Cakes), FIELD(LayerCake), FIELD(Storm),
          FIELD(MonsterPosition), FIELD(MonsterPlaces), FIELD(Flying), FIELD(Eye), FIELD(avatarTemplate),
          FIELD(Daylight));

namespace {

// The animation to which a cat returns after each act.
const char* const Rest = "RandomRoot";
// Degrees in one radian, because the view's angles are in degrees and the trigonometric functions
// need radians.
constexpr float Degrees = 57.29578f;

} // namespace

// --- The cats

void CoopMonsterBattleBattleField::ChangeMewkinDressUp(int32_t place, const Member& member) {
    while (m_Guests.Count() < Stands.Count()) m_Guests.Add({});
    // The list has grown to one guest for each stand by now, so any place with a stand is a valid
    // index, even on the first call.
    Guest& guest = m_Guests[place];
    const Shared<VisitMyMewkinData>& looks = member.UserMewkinData;
    // A member without looks, or with a negative helm, counts as absent just like an empty place.
    // The other methods rely on this flag before they touch the cat.
    guest.IsThere =
        member.UserType != Data::User::EventCoopMonsterBattleESSave::EmptySlot && looks && looks->HelmItemId >= 0;
    // The cat is made when its place is first filled and then kept. A later member only changes
    // its clothes, and an empty place hides it.
    if (!guest.Cat && guest.IsThere && avatarTemplate)
        guest.Cat =
            Instantiate(avatarTemplate->Root(), Stands[place].Cat)->GetComponent<AvatarController>(Search::Below);
    if (!guest.Cat) return;
    if (!guest.IsThere) return guest.Cat->HideMewkin();
    guest.Cat->IsPlayersOwn = member.UserType == 0;
    guest.Cat->Setup(*looks->GetDressUpSaveData());
    guest.Cat->ShowMewkin();
    guest.Cat->PlayAnimation(Rest);
}

Task<> CoopMonsterBattleBattleField::ChangeMewkin(int32_t place, Shared<Member> member) {
    constexpr float Warp = 0.6f, Loading = 3;
    // The list is still empty before the first cat was dressed, so the index has to be checked
    // first.
    const bool wasThere = place < m_Guests.Count() && m_Guests[place].IsThere;
    if (wasThere) {
        m_Guests[place].Cat->PlayAnimation("island_normal_warp_in");
        co_await Seconds(Warp);
    }
    // Changes the clothes, or hides the cat, while the old one has warped away.
    ChangeMewkinDressUp(place, *member);
    if (!m_Guests[place].IsThere) co_return;
    // The new cat stays away until its clothes have loaded, but for 3 seconds at most, so that
    // slow loading can't hold up the caller.
    const double end = Time::Seconds() + Loading;
    co_await Until([=, this] { return !m_Guests[place].Cat->IsBusy() || Time::Seconds() > end; });
    m_Guests[place].Cat->PlayEventAnimation("island_normal_warp_out", Rest);
}

void CoopMonsterBattleBattleField::ShowCakes(int32_t place, int32_t tokens) {
    const Ref<Transform>& heap = Stands[place].Cakes;
    const int32_t steps[] = {1, 6, 16, 31}; // the numbers of tokens from which on one more cake is shown
    // With 5 tokens one cake is visible, with 16 three, and with 0 none. The test of i comes first
    // because a heap may have more children than there are steps; the surplus stays hidden.
    for (int i = 0; i < heap->ChildCount(); ++i)
        heap->Child(i)->GetSceneObject()->SetActive(i < 4 && tokens >= steps[i]);
}

void CoopMonsterBattleBattleField::Act(int32_t place, const char* motion) const {
    for (int32_t i = 0; i < m_Guests.Count(); ++i)
        if ((place < 0 || i == place) && m_Guests[i].IsThere) m_Guests[i].Cat->PlayEventAnimation(motion, Rest);
}

Ref<SceneObject> CoopMonsterBattleBattleField::PlaceOf(int32_t place) const {
    return Stands[place].Cat->GetSceneObject();
}

// --- The monster

const CoopMonsterBattleBattleField::Monster* CoopMonsterBattleBattleField::Present() const {
    const Monster* found = Monsters.Find([this](const Monster& monster) { return monster.Kind == m_Kind; });
    return found || Monsters.IsEmpty() ? found : &Monsters.First(); // an unknown monster uses the first model
}

void CoopMonsterBattleBattleField::ShowMonster(const MonsterRow& monster) {
    constexpr float Usual = 100; // percent
    m_Kind = monster.MonsterId;
    // Sizes count from 1. A size of 0 uses the first place, and one that is too large uses the
    // last.
    if (!MonsterPlaces.IsEmpty())
        MonsterPosition->SetLocalPosition(MonsterPlaces[std::clamp(monster.MonsterSize, 1, MonsterPlaces.Count()) - 1]);
    // A scale of 150 becomes 1.5. Zero or less means the normal size.
    const float scale = monster.MonsterScale > 0 ? static_cast<float>(monster.MonsterScale) / Usual : 1;
    MonsterPosition->SetLocalScale(Vector3(1, 1, 1) * scale);
    const Monster* present = Present();
    // Compares addresses and not kinds, so one body at most is visible even if two entries have
    // the same kind or the first one stands in for an unknown monster.
    for (const Monster& each : Monsters) each.Body->GetSceneObject()->SetActive(&each == present);
    if (present) present->Body->Play("Idle", 0, 0);
}

Vector3 CoopMonsterBattleBattleField::GetMonsterHeadPosition() const {
    const Monster* present = Present();
    // The height belongs to the unscaled model: 2 at a scale of 1.5 puts the head 3 above the
    // ground.
    return MonsterPosition->Position() + Vector3(0, present ? present->Height * MonsterPosition->LocalScale().y : 0, 0);
}

Task<> CoopMonsterBattleBattleField::Play(const char* state) const {
    constexpr float Most = 4; // limits the wait for the animation
    const Monster* present = Present();
    if (!present) co_return;
    const Ref<Animator> body = present->Body;
    body->Play(state, 0, 0);
    const double end = Time::Seconds() + Most;
    // Also ends if the body is destroyed meanwhile, or after 4 seconds if the state never reports
    // its end.
    co_await Until([=] { return !body || body->HasEnded() || Time::Seconds() > end; });
}

Task<> CoopMonsterBattleBattleField::Strike(bool isDodged) {
    constexpr float Hits = 0.95f, Aside = 0.5f, High = 0.9f;
    // The attack runs beside this task, so that the sound and the cats' reaction can come at the
    // moment of the blow, 0.95 seconds in. It is awaited further down.
    const Task<> attack = StartTask(this, Play("Attack"));
    co_await Seconds(Hits);
    SoundManager& sound = *SoundManager::Instance();
    if (const Monster* present = Present(); present && !present->Strikes.IsEmpty()) sound.Play(present->Strikes);
    if (!isDodged) sound.PlayRandomTabbixVoice();
    for (int32_t place = 0; place < m_Guests.Count(); ++place) {
        if (!m_Guests[place].IsThere) continue;
        const Ref<Transform> cat = Stands[place].Cat;
        // The jump ends at the cat's local origin. It moves the cat itself, while Look sets the
        // position of its parent every frame, so the two don't disturb each other.
        if (isDodged) TweenLocalJump(cat, {}, High, 1, Aside);
    }
    Act(-1, isDodged ? "jump" : "miss");
    co_await attack;
    if (const Monster* present = Present()) present->Body->CrossFade("Idle", 0.2f);
}

Task<> CoopMonsterBattleBattleField::Throw(int32_t place, bool isMuch) {
    constexpr float Crouch = 0.2f, Leap = 0.5f, Flight = 0.45f, High = 0.8f, Arc = 1.4f, Above = 1.3f;
    const Ref<Transform> cat = Stands[place].Cat;
    Act(place, "jump");
    co_await Seconds(Crouch);
    TweenLocalJump(cat, {}, High, 1, Leap);
    co_await Seconds(Leap / 2);
    // Small cakes take turns: with three originals the order is 0, 1, 2, 0. A layer cake doesn't
    // advance the counter.
    const Ref<SceneObject>& original = isMuch || Cakes.IsEmpty() ? LayerCake : Cakes[m_Thrown++ % Cakes.Count()];
    const Ref<SceneObject> cake = Instantiate(original, Flying);
    cake->SetActive(true);
    const Ref<Transform> flying = cake->GetTransform();
    flying->SetPosition(cat->Position() + Vector3(0, Above, 0));
    TweenLocalRotation(flying, {0, 0, 360}, Flight, Turn::Full);
    // The target is read once, when the cake takes off at the top of the leap.
    co_await TweenJump(flying, GetMonsterHeadPosition(), Arc, 1, Flight);
    // EndActs may have destroyed the cake during its flight.
    if (cake) Destroy(cake);
    // Not awaited, so the next cake can follow at once. OnUpdate leads the monster back to its
    // idle state.
    if (const Monster* present = Present()) present->Body->Play("Damage", 0, 0);
}

Task<> CoopMonsterBattleBattleField::Fall() {
    constexpr float Silence = 0.5f;
    co_await Seconds(Silence);
    Storm->Break();
    Act(-1, "dance");
    ShowWornEffect();
    co_await Play("Down");
}

// Some of the player's clothes have an effect of their own for this.
void CoopMonsterBattleBattleField::ShowWornEffect() {
    const Text worn = Data::UserData::Instance()->mDressUp->GetEffectTemplateName(
        Data::User::DressUp::ExtentionProcType::ChangeEffectTemplate);
    // An empty name means that nothing worn has such an effect.
    if (worn.IsEmpty()) return;
    const auto show = [this](const Shared<Template>& effect) {
        constexpr float Longest = 4;
        const Ref<SceneObject> made = Instantiate(effect->Root(), Flying);
        made->GetTransform()->SetPosition(GetMonsterHeadPosition());
        Destroy(made, Longest);
    };
    ResManager::Instance()->AddressableLoadAsset<Template>(worn, {this, show}, ResManager::CachePriority::Scene);
}

Task<> CoopMonsterBattleBattleField::Leave() {
    Storm->Gather();
    co_await Play("Flee");
}

Task<> CoopMonsterBattleBattleField::Part() {
    // Unlike Leave, this clears the sky, and it hides the bodies once the monster has fled.
    Storm->Break();
    Act(-1, "dance");
    co_await Play("Flee");
    for (const Monster& monster : Monsters) monster.Body->GetSceneObject()->SetActive(false);
}

void CoopMonsterBattleBattleField::EndActs() {
    Storm->Gather();
    // Goes backwards, so that the indices still to come stay valid if a child is removed.
    for (int32_t i = Flying->ChildCount(); i-- > 0;) Destroy(Flying->Child(i)->GetSceneObject());
}

// --- The view

void CoopMonsterBattleBattleField::TurnView() {
    constexpr float Shortest = 6, Longest = 12, Turns = 1.6f;
    m_UntilTurn -= Time::Delta();
    // Any action turns the view back to the monster. The wait is renewed in each such frame, so
    // the cats come into view 6 to 12 seconds after the action ends at the earliest.
    if (!IsResting) m_SeesCats = false;
    if (!IsResting || m_UntilTurn <= 0) {
        if (IsResting) m_SeesCats = !m_SeesCats;
        m_UntilTurn = Random::Range(Shortest, Longest);
    }
    const float step = Time::Delta() / Turns;
    m_Near = std::clamp(m_Near + (m_SeesCats ? step : -step), 0.0f, 1.0f);
}

void CoopMonsterBattleBattleField::Look() {
    constexpr float Wide = 16.0f / 9, HalfHeight = 14.7f, HalfWidth = 25, Board = 1.25f;
    const bool isTall = Eye->Aspect() < 1;
    const Ref<Transform> eye = Eye->GetTransform();
    Storm->Fit(isTall);
    // Eases the turn at both ends: 0.25 becomes about 0.16, while 0, 0.5 and 1 stay as they are.
    const float near = m_Near * m_Near * (3 - 2 * m_Near);
    const float aside = isTall || !HasBoard ? 0 : Board;
    // A negative value marks the first frame, which takes its place without gliding. Later frames
    // cover a part of the remaining way, and the limit of 1 prevents overshooting after a long
    // frame.
    m_Aside = m_Aside < 0 ? aside : m_Aside + (aside - m_Aside) * std::min(1.0f, 5 * Time::Delta());
    if (isTall) {
        eye->SetLocalPosition(Lerp(Vector3(-0.15f, 4.2f, -19), Vector3(-0.15f, 4.1f, -18), near));
        eye->SetLocalEulerAngles({10.2f, 0, 0});
        Eye->SetFieldOfView(35);
    } else {
        // Nearer, but with all four cats between the buttons and the board.
        eye->SetLocalPosition(Lerp(Vector3(m_Aside, 3.1f, -13), Vector3(m_Aside - 0.37f, 2.9f, -12.2f), near));
        eye->SetLocalEulerAngles({4.7f, 0, 0});
        // Keeps 25 degrees visible to each side in windows narrower than 16:9. At 4:3 this gives a
        // half height of about 19.3 degrees; at 16:9 it gives about 14.7, so there is no jump
        // between the two cases.
        const float narrow = std::atan(std::tan(HalfWidth / Degrees) / Eye->Aspect()) * Degrees;
        Eye->SetFieldOfView(2 * (Eye->Aspect() < Wide ? narrow : HalfHeight));
    }
    while (m_Wide.Count() < Stands.Count()) m_Wide.Add(Stands[m_Wide.Count()].Cat->Parent()->LocalPosition());
    // The wide positions were noted before this loop first ran, so they can be restored when a
    // tall window becomes wide again.
    for (int32_t i = 0; i < Stands.Count(); ++i)
        Stands[i].Cat->Parent()->SetLocalPosition(isTall ? Stands[i].Tall : m_Wide[i]);
}

void CoopMonsterBattleBattleField::OnStart() {
    Eye->SetDaylight(Daylight);
    // A sound that must be loaded first leaves its port to the cat's shout in the same frame.
    for (const Monster& each : Monsters)
        ResManager::Instance()->AddressableLoadAsset<SoundClip>(each.Strikes, {}, ResManager::CachePriority::Se);
}

void CoopMonsterBattleBattleField::OnUpdate() {
    TurnView();
    Look();
    const Monster* present = Present();
    // Throw starts this state without waiting for its end. The states of the other acts are left
    // alone here, because their own tasks deal with them.
    if (present && present->Body->CurrentState().Is("Damage") && present->Body->HasEnded())
        present->Body->CrossFade("Idle", 0.2f);
}
