#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"

namespace engine {
class Animator;
}
class PuzzleGame;

// A monster that stands beside a board. The battle requests acts, and the monster idles by itself between them:
//     monster->Play(Monster::Act::Attack, {this, &Quest::Rest}, {this, &Quest::Strike});
// The component stands at the root of the template, whose animator has states with the names of the acts. A derived
// class overrides MotionOf() for models with other names or speeds.
class Monster : public Component {
public:
    // Down, Repel and Fade go on with their own idle acts, all others with Idle.
    ENUM(Act, int32_t, Idle, Attack, Damage, Down /* lies there */, DownIdle, GetUp, Repel /* stays away */, RepelIdle,
         Return, Fade /* hides */, FadeIdle);
    struct Motion {
        Text State; // empty for an act that the model doesn't have
        float Speed = 1;
        float Blend = 0.2f; // seconds
    };

    virtual void Init(PuzzleGame& /*game*/) {} // called before the first act

    // Plays the act after those that were requested before. Idle acts end with the next request, and call no handlers.
    // Others are played to their end, and always call both once: blow at the clip's first event, finished at the end.
    void Play(Act act, const Callback<>& finished = {}, const Callback<>& blow = {});
    void SetPace(float pace);                // 1 as usual, 0 to stand still
    virtual Vector3 GetHeadPosition() const; // where hits land

    void OnUpdate() override;
    void OnDisable() override;

protected:
    virtual Motion MotionOf(Act act); // called for each act, so it may choose at random
    virtual void OnBegin(Act /*act*/) {}
    virtual void OnBlow() {} // called when the monster's blow lands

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
    float m_Seconds = 0;           // since the current act began
    float m_Pace = 1, m_Speed = 1; // speed factors: the one of SetPace(), and that of the current motion
    bool m_IsActing = false;
    DESCRIBED(Monster);
};
