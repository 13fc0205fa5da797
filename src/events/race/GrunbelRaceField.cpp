/*
 * Stages the race by moving the fair past the riders, who stay near the middle of the view. m_Way
 * is the distance run; the pieces of the fair and the goal are placed relative to it. Stand, Run,
 * Overtake, Finish and GiveUp mostly set targets: the pace, each racer's Place and the camera's
 * aim. OnUpdate then brings the real values closer in each frame, while Settle jumps to them at
 * once. m_IsHurried ends the waits early, after which Overtake and Finish settle their last
 * picture.
 */
#include "events/race/GrunbelRaceField.h"

#include "characters/AvatarController.h"
#include "design/companions/VisitMyMewkinData.h"
#include "engine/anim/Animator.h"
#include "engine/draw/Camera.h"
#include "engine/draw/ParticleSystem.h"
#include "engine/frame/Time.h"
#include "engine/objects/Instantiate.h"
#include "engine/objects/Template.h"
#include "engine/objects/Transform.h"
#include "events/race/RaceDuel.h"

#include <cmath>

DESCRIBE(GrunbelRaceField::Racer, FIELD(Root), FIELD(Hop), FIELD(Seat), FIELD(Bait), FIELD(Rod), FIELD(Acorn),
         FIELD(Pig), FIELD(Dust));
COMPONENT(GrunbelRaceField, FIELD(Racers), FIELD(Pieces), FIELD(Goal), FIELD(Wheel), FIELD(Confetti), FIELD(Eye),
          FIELD(avatarTemplate), FIELD(PieceLength));

namespace {

constexpr float Gallop = 7.5f; // units per second
constexpr float Turn = 6.2831853f;

// The names of the cats' and pigs' animations for each mood, by side.
constexpr struct {
    const char *Cat[2], *Pig[2];
} Moods[] = {
    {{"GrunbelRace_idle_Avatar", "GrunbelRace_idle_Avatar"}, {"GrunbelRace_idle_gb000", "GrunbelRace_idle_gb000"}},
    {{"GrunbelRace_run_AvatarA", "GrunbelRace_run_AvatarB"}, {"GrunbelRace_run_gb000A", "GrunbelRace_run_gb000B"}},
    {{"GrunbelRace_win_Avatar", "GrunbelRace_win_Avatar"}, {"GrunbelRace_win_gb000", "GrunbelRace_win_gb000"}},
    {{"GrunbelRace_lose_Avatar", "GrunbelRace_lose_Avatar"}, {"GrunbelRace_lose_gb000", "GrunbelRace_lose_gb000"}},
};

// Moves a value smoothly towards its end, independently of the frame rate.
float Near(float now, float end, float rate) { return end + (now - end) * std::exp(-rate * Time::Delta()); }

} // namespace

// --- The riders

void GrunbelRaceField::Dress(const RaceDuel& duel) {
    const auto outfitOf = [](const VisitMyMewkinData& looks) {
        constexpr int32_t None = -1;
        const Shared<Data::User::DressUpItems> outfit = looks.GetDressUpSaveData();
        outfit->RightHandItemId = outfit->LeftHandItemId = outfit->EffectItemId = None;
        return outfit;
    };
    Dress(Mine, outfitOf(VisitMyMewkinData::OfPlayer()));
    Dress(Other, duel.Rival() ? outfitOf(*duel.Rival()->UserMewkinData) : nullptr);
}

// Without an outfit the whole racer is hidden, as happens when there is no rival. The cat is
// created on first use and only dressed anew later.
void GrunbelRaceField::Dress(Side side, const Shared<Data::User::DressUpItems>& outfit) {
    Racer& racer = Racers[side];
    racer.Root->GetSceneObject()->SetActive(outfit != nullptr);
    if (!outfit) return;
    if (!racer.Cat && avatarTemplate)
        racer.Cat = Instantiate(avatarTemplate->Root(), racer.Seat)->GetComponent<AvatarController>(Search::Below);
    if (!racer.Cat) return;
    for (const Ref<Transform>& part : racer.Cat->GetSceneObject()->GetComponents<Transform>(Search::Below, true))
        if (part->Name() == "Shadow") part->GetSceneObject()->SetActive(false); // it would be drawn on the saddle
    racer.Cat->Setup(*outfit);
}

Task<> GrunbelRaceField::WaitForCats() const {
    constexpr float Most = 4;
    // Measured in real time, so that a cat which takes too long to load delays the race by about 4
    // s at most.
    const double end = Time::RealSeconds() + Most;
    co_await Until([=, this] {
        const auto isComing = [](const Racer& racer) { return racer.Cat && racer.Cat->IsBusy(); };
        return m_IsHurried || !Racers.Find(isComing) || Time::RealSeconds() > end;
    });
}

void GrunbelRaceField::Act(Side side, Mood mood) {
    Racer& racer = Racers[side];
    // The table is indexed by the number of the mood, so its rows must keep the order of the Mood
    // enum.
    const auto& names = Moods[static_cast<int32_t>(mood)];
    if (racer.Cat) racer.Cat->PlayEventAnimation(names.Cat[side], names.Cat[side], 0.15f);
    if (racer.Pig) racer.Pig->CrossFade(names.Pig[side], 0.15f);
    // The winner's pig gets the acorn that it has chased.
    racer.Acorn->SetActive(mood == Mood::Win);
    racer.Rod->SetActive(mood != Mood::Win);
    racer.Bait->GetSceneObject()->SetActive(racer.Rod->IsActive());
}
void GrunbelRaceField::ActBoth(Mood mood) {
    Act(Mine, mood);
    Act(Other, mood);
}

// --- The course of the race

void GrunbelRaceField::Spread(float lead) {
    // A positive lead means that the player is in front. The first step that fits is taken, so
    // they must rise. A lead of 0.15 gives 3.3 units: the player at 1.65 and the rival at -1.65,
    // or about 1.02 and -1.02 in a tall window.
    constexpr struct { float Lead, Distance; } Steps[] = {{0.1f, 2.4f}, {0.2f, 3.3f}, {FarOff, 4.2f}};
    constexpr float Away = 11, Tall = 0.62f;
    const float share = std::abs(lead);
    float distance = Away;
    for (const auto& step : Steps)
        if (share <= step.Lead) {
            distance = step.Distance;
            break;
        }
    if (Eye->Aspect() < 1) distance *= Tall;
    const float side = lead < 0 ? -1 : 1; // in a tie, the player leads
    // Beyond the last step the player rides alone in the middle, with the rival a full 11 units
    // away (6.82 in a tall window).
    const bool isAlone = distance >= Away * Tall;
    Racers[Mine].Place = isAlone ? 0 : side * distance / 2;
    Racers[Other].Place = isAlone ? -side * distance : -side * distance / 2;
}

void GrunbelRaceField::Settle() {
    // Speed and camera take their targets first, so that the two calls at the end already draw the
    // final state instead of gliding towards it.
    m_Speed = m_Pace;
    m_Look = m_LookAt;
    for (Racer& racer : Racers) {
        const Vector3 at = racer.Root->LocalPosition();
        racer.Root->SetLocalPosition({racer.Place, at.y, at.z});
    }
    Look();
    MoveFair();
}

Task<> GrunbelRaceField::Pass(float seconds) const {
    const double end = Time::Seconds() + seconds;
    co_await Until([=, this] { return m_IsHurried || Time::Seconds() >= end; });
}

void GrunbelRaceField::Stand() {
    constexpr float Ahead = 3.2f;
    m_Pace = m_Closer = m_LookAt = 0;
    m_GoalAt = m_Way + Ahead;
    Goal->GetSceneObject()->SetActive(true);
    Spread(0);
    ActBoth(Mood::Idle);
    Settle();
}

void GrunbelRaceField::Run(float lead) {
    // Must be read before the pace changes. A start from the goal line speeds up gradually, but a
    // race shown from the middle is at full gallop at once.
    const bool isOnWay = m_Pace > 0;
    m_Pace = Gallop;
    m_Closer = m_LookAt = 0;
    Spread(lead);
    ActBoth(Mood::Run);
    if (!isOnWay && !Goal->GetSceneObject()->IsActive()) Settle();
}

Task<> GrunbelRaceField::Overtake() {
    constexpr float Before = 0.6f, After = 1.2f, Lead = 0.15f;
    Run(-Lead);
    // Run may leave the riders gliding from older places; the leap needs the player to be behind
    // from the first frame.
    Settle();
    co_await Pass(Before);
    Spread(Lead);
    // Starts the leap, which MoveRacer carries on. The new Place moves the pig forward at the same
    // time, so it flies past the rival.
    Racers[Mine].Leap = 0;
    co_await Pass(After);
    if (m_IsHurried) Settle();
}

Task<> GrunbelRaceField::Finish(bool wins) {
    constexpr float Sprint = 1.5f, Beyond = 0.45f, Brake = 1, Nearer = 1, Lead = 0.15f;
    Run(wins ? Lead : -Lead);
    const Side winner = wins ? Mine : Other;
    // At full gallop the winner covers 7.5 * 1.5 = 11.25 units during the sprint and is level with
    // the goal when the wait ends.
    m_GoalAt = m_Way + Racers[winner].Place + Gallop * Sprint;
    Goal->GetSceneObject()->SetActive(true);
    co_await Pass(Sprint);
    if (Confetti && wins) Confetti->Play();
    Cheer("dance");
    co_await Pass(Beyond);
    m_Pace = 0;
    co_await Pass(Brake);
    m_Closer = Nearer;
    m_LookAt = Racers[winner].Place / 2;
    Act(winner, Mood::Win);
    Act(wins ? Other : Mine, Mood::Lose);
    // A hurried finish has skipped some of the way. The winner is put 7.5 * (0.45 + 1/3) = 5.875
    // units past the goal: the run beyond it plus the braking distance at MoveFair's rate of 3.
    // The maximum keeps the fair from moving backwards.
    if (!m_IsHurried) co_return;
    // Moves the goal just behind them, as if they had run there.
    m_Way = std::max(m_Way, m_GoalAt - Racers[winner].Place + Gallop * (Beyond + Brake / 3));
    Settle();
}

void GrunbelRaceField::GiveUp(float lead) {
    constexpr float Near = 0.1f; // keeps both visible
    // Any lead is cut to the first step of Spread, so the riders stand 2.4 units apart, or less in
    // a tall window. The constant hides the function Near in this method.
    Spread(std::clamp(lead, -Near, Near));
    m_Pace = 0;
    ActBoth(Mood::Lose);
    Settle();
}

// --- Updates in each frame

void GrunbelRaceField::OnStart() {
    Eye->SetDaylight({1.06f, 0.97f, 0.90f, 1});
    Cheer("idle01");
}

// Some spectators always cheer.
void GrunbelRaceField::Cheer(const char* motion) const {
    // Counts on across the pieces, so guests 3, 6, 9 and so on dance whatever the motion is.
    int32_t number = 0;
    for (const Ref<Transform>& piece : Pieces)
        for (const Ref<Animator>& guest : piece->GetSceneObject()->GetComponents<Animator>(Search::Below, true))
            guest->CrossFade(++number % 3 == 0 ? "dance" : motion, 0.3f);
}

void GrunbelRaceField::Look() {
    constexpr float Wide = 16.0f / 9, Degrees = 57.29578f, HalfWidth = 22.5f, HalfHeight = 13.1f, Narrower = 0.82f;
    const float aspect = std::max(Eye->Aspect(), 0.1f);
    const Ref<Transform> eye = Eye->GetTransform();
    m_Look = Near(m_Look, m_LookAt, 2.5f);
    const float target = m_Closer > 0 ? Narrower : 1, zoom = Eye->FieldOfView();
    float view = 2 * HalfHeight;
    if (aspect < 1) {
        eye->SetLocalPosition({m_Look, 4.9f, -13.2f});
        eye->SetLocalEulerAngles({14.2f, 0, 0});
        view = 40;
    } else {
        eye->SetLocalPosition({m_Look, 3.5f, -11.8f});
        eye->SetLocalEulerAngles({9.6f, 0, 0});
        // Keeps 22.5 degrees visible to each side. At 4:3 the vertical view grows to about 34.5
        // degrees; at 16:9 it meets the fixed 26.2, so there is no jump between the two cases.
        if (aspect < Wide) view = 2 * std::atan(std::tan(HalfWidth / Degrees) / aspect) * Degrees;
    }
    view *= target;
    // Moving closer at the finish changes the view by about 5 to 7 degrees and glides. A turn of
    // the window, from 26.2 to 40, is more than 12 and is applied at once.
    Eye->SetFieldOfView(std::abs(zoom - view) > 12 ? view : Near(zoom, view, 2.5f));
}

void GrunbelRaceField::MoveFair() {
    // The duration of the wheel's turn, and the distance at which the goal is no longer visible.
    constexpr float Round = 40, Behind = 30;
    // Braking is a little quicker than speeding up. Finish relies on the 3.0 when it works out the
    // braking distance.
    m_Speed = Near(m_Speed, m_Pace, m_Pace > m_Speed ? 2.2f : 3.0f);
    m_Way += m_Speed * Time::Delta();
    const float whole = PieceLength * static_cast<float>(Pieces.Count());
    for (int32_t i = 0; i < Pieces.Count(); ++i) {
        // The pieces form a ring: one that leaves on the left comes back on the right. With 4
        // pieces of length 10 and 25 units run, piece 0 goes from -25 to 15 and is drawn at -5.
        // The correction is needed because fmod keeps the minus sign.
        float x = std::fmod(PieceLength * static_cast<float>(i) - m_Way, whole);
        if (x < 0) x += whole;
        Pieces[i]->SetLocalPosition({x - whole / 2, 0, 0});
    }
    Goal->SetLocalPosition({m_GoalAt - m_Way, 0, 0});
    // Run also looks at whether the goal is active, to tell a start from a race already under way.
    if (m_GoalAt - m_Way < -Behind) Goal->GetSceneObject()->SetActive(false);
    if (!Wheel) return;
    const float angle = 360 * static_cast<float>(std::fmod(Time::Seconds(), Round)) / Round;
    Wheel->SetLocalEulerAngles({0, 0, angle});
    // The wheel's other children turn back by the same angle and so stay upright.
    for (int32_t i = 0; i < Wheel->ChildCount(); ++i)
        if (Wheel->Child(i)->Name() != "Rim") Wheel->Child(i)->SetLocalEulerAngles({0, 0, -angle});
}

void GrunbelRaceField::MoveRacer(Racer& racer, float phase) {
    constexpr float High = 0.13f, Steps = 0.40f, Swing = 14, LeapHigh = 1.5f, LeapSeconds = 0.75f;
    const float share = std::clamp(m_Speed / Gallop, 0.0f, 1.0f);
    // The remainder is taken in double, which keeps the float small and the movement smooth after
    // a long session.
    const auto time = static_cast<float>(std::fmod(Time::Seconds() + phase, 1000.0));
    const Vector3 at = racer.Root->LocalPosition();
    racer.Root->SetLocalPosition({Near(at.x, racer.Place, 2.8f), at.y, at.z});
    float high = High * share * std::abs(std::sin(Turn * time / Steps / 2));
    // Leap is negative at rest and runs from 0 to 1 in 0.75 s. Halfway, the half sine adds the
    // full 1.5 units to the hop.
    if (racer.Leap >= 0) {
        racer.Leap += Time::Delta() / LeapSeconds;
        high += LeapHigh * std::sin(Turn / 2 * std::min(racer.Leap, 1.0f));
        if (racer.Leap >= 1) racer.Leap = -1;
    }
    racer.Hop->SetLocalPosition({0, high, 0});
    // The bait swings by up to 4.9 degrees at rest and 18.9 at full gallop.
    const float swing = Swing * (0.35f + share) * std::sin(Turn * time / 1.1f);
    racer.Bait->SetLocalEulerAngles({swing + 12 * share, 0, swing / 2});
    if (!racer.Dust) return;
    if (share > 0.5f) racer.Dust->Play();
    else racer.Dust->Stop();
}

void GrunbelRaceField::OnUpdate() {
    // MoveFair comes before the racers because it updates the speed from which their hops, bait
    // and dust follow.
    Look();
    MoveFair();
    // The shift of 0.17 s keeps the two pigs from hopping in step.
    for (int32_t i = 0; i < Racers.Count(); ++i) MoveRacer(Racers[i], 0.17f * static_cast<float>(i));
}
