#pragma once

#include "engine/async/Task.h"
#include "engine/objects/Component.h"
#include "save/companions/DressUp.h"

namespace engine {
class Animator;
class Camera;
class ParticleSystem;
class Template;
} // namespace engine
class AvatarController;
class RaceDuel;

// Two cats on pigs, each after an acorn, and a fair that goes by. It shows what the rules have decided, before a camera
// of its own. The pieces of the fair come round again; the pigs run on the spot.
class GrunbelRaceField : public Component {
public:
    enum Side : int32_t { Mine, Other };
    // How far the player is ahead, as a share of the way to the goal; below 0 behind.
    static constexpr float FarOff = 0.4f; // the other one is out of sight then

    void Dress(const RaceDuel& duel); // each in their own clothes; what they would hold is left out for the rod
    Task<> WaitForCats() const;       // until both have arrived, but not for long

    void Stand();         // side by side, at the start
    void Run(float lead); // from now on
    Task<> Overtake();    // from behind
    Task<> Finish(bool wins);
    void GiveUp(float lead);             // nobody gets there
    void Hurry() { m_IsHurried = true; } // from now on all shows end at once, with everything in its place

    void OnStart() override;
    void OnUpdate() override;

private:
    struct Racer {
        Ref<Transform> Root, Hop, Seat, Bait;
        Ref<SceneObject> Rod, Acorn;
        Ref<Animator> Pig;
        Ref<ParticleSystem> Dust;
        Ref<AvatarController> Cat;
        float Place = 0; // where it runs to, from the middle of the view
        float Leap = -1; // the share of a jump that is over; below 0 it does not jump
        DESCRIBED(Racer);
    };
    enum class Mood { Idle, Run, Win, Lose };

    void Dress(Side side, const Shared<Data::User::DressUpItems>& outfit); // without one nobody rides there
    void Act(Side side, Mood mood);
    void ActBoth(Mood mood);
    void Spread(float lead); // the two before the camera
    void Settle();           // all are where they are going
    Task<> Pass(float seconds) const;
    void Cheer(const char* motion) const; // all who watch
    void Look();
    void MoveFair();
    void MoveRacer(Racer& racer, float phase);

    List<Racer> Racers; // by side
    List<Ref<Transform>> Pieces;
    Ref<Transform> Goal, Wheel;
    Ref<ParticleSystem> Confetti;
    Ref<Camera> Eye;
    Shared<Template> avatarTemplate;
    float PieceLength = 24;

    float m_Speed = 0, m_Pace = 0;                // now, and soon
    float m_Way = 0, m_GoalAt = 0;                // run so far, and where the goal stands
    float m_Closer = 0, m_Look = 0, m_LookAt = 0; // of the camera, to who has won
    bool m_IsHurried = false;
    DESCRIBED(GrunbelRaceField);
};
