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

// The 3D scene of a race, with its own camera: two cats on pigs, each chasing an acorn, in front of a moving fair. It
// shows what the rules have decided. The pigs run in place, and the parts of the fair are repeated.
class GrunbelRaceField : public Component {
public:
    enum Side : int32_t { Mine, Other };
    // The lead from which on the other racer is out of sight. All leads here are the player's, as a share of the way to
    // the goal; they are negative if the player is behind.
    static constexpr float FarOff = 0.4f;

    void Dress(const RaceDuel& duel); // in their own clothes; things that they hold are replaced by the rod
    Task<> WaitForCats() const;       // waits until both cats are loaded, with a short timeout

    void Stand();         // side by side at the start
    void Run(float lead); // starts running with this lead
    Task<> Overtake();    // the player comes from behind
    Task<> Finish(bool wins);
    void GiveUp(float lead);             // the race ends without a winner
    void Hurry() { m_IsHurried = true; } // all further animations end at once

    void OnStart() override;
    void OnUpdate() override;

private:
    struct Racer {
        Ref<Transform> Root, Hop, Seat, Bait;
        Ref<SceneObject> Rod, Acorn;
        Ref<Animator> Pig;
        Ref<ParticleSystem> Dust;
        Ref<AvatarController> Cat;
        float Place = 0; // its target position, from the middle of the view
        float Leap = -1; // the progress of a jump; below 0 if it isn't jumping
        DESCRIBED(Racer);
    };
    enum class Mood { Idle, Run, Win, Lose };

    void Dress(Side side, const Shared<Data::User::DressUpItems>& outfit); // without an outfit there is no rider
    void Act(Side side, Mood mood);
    void ActBoth(Mood mood);
    void Spread(float lead); // places both in front of the camera
    void Settle();           // moves both to their targets
    Task<> Pass(float seconds) const;
    void Cheer(const char* motion) const; // for all spectators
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

    float m_Speed = 0, m_Pace = 0;                // the current speed, and the target speed
    float m_Way = 0, m_GoalAt = 0;                // the distance so far, and the position of the goal
    float m_Closer = 0, m_Look = 0, m_LookAt = 0; // of the camera, towards the winner
    bool m_IsHurried = false;
    DESCRIBED(GrunbelRaceField);
};
