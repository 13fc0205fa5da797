#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
}
class PuzzleGame;

// The body of a monster that stands beside a board. Who fights against it asks for acts, and it goes on by itself:
//     monster->Play(Monster::Act::Attack, {this, &Quest::Rest}, {this, &Quest::Strike});
// Its template has it at the root, with an animator whose states are called like the acts. Where a model has other
// names or ways, a derived class tells them.
class Monster : public Component {
public:
    // What comes by itself stands beside them.
    ENUM(Act, int32_t, Idle, Attack, Damage, Down /* lies there */, DownIdle, GetUp, Repel /* stays away */, RepelIdle,
         Return, Fade /* can hardly be seen */, FadeIdle);
    struct Motion {
        Text State; // none for an act that the model doesn't have
        float Speed = 1;
        float Blend = 0.2f; // seconds
    };

    virtual void Init(PuzzleGame& /*game*/) {} // before its first act

    // An act that has begun is played to its end, and others wait for that; the idle ones end with the next act. Both
    // handlers are called once in any case: at the blow that the clip marks as its first event, and at the end.
    void Play(Act act, const Callback<>& finished = {}, const Callback<>& blow = {});
    void SetPace(float pace);                // 1 as usual, 0 to stand still
    virtual Vector3 GetHeadPosition() const; // where it is hit

    void OnUpdate() override;
    void OnDisable() override;

protected:
    virtual Motion MotionOf(Act act); // each time anew; it may choose among some
    virtual void OnBegin(Act /*act*/) {}
    virtual void OnBlow() {} // it calms down again

    Ref<Animator> m_Animator;

private:
    struct Request {
        Act Of{};
        Callback<> Finished, Blow;
    };
    void Begin(const Request& request);
    void Strike();
    void End();

    Ref<Transform> m_Head;
    List<Request> m_Waiting;
    Request m_Present;
    float m_Seconds = 0;           // of the present act
    float m_Pace = 1, m_Speed = 1; // of the present motion
    bool m_IsActing = false;
    DESCRIBED(Monster);
};
