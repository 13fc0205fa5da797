#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"
#include "island/companions/AgentStateMachine.h"

namespace engine {
class Animator;
class NavigationAgent;
} // namespace engine
class AvatarController;

// The player's own cat on the island. It keeps itself busy, and comes along when the player looks elsewhere.
//     cat->ChangeNavMeshTarget(door);
class AvatarLife : public Component {
public:
    ENUM(State, int32_t, WAIT, ACTION_STORY, ACTION_SELECT, ACTION, ACTION_CAMERA_TARGET_MOVE, ACTION_WARP, TPS_MODE);

    void ChangeNavMeshTarget(Vector3 point); // to a place near it where one can stand
    bool IsEnableTargetCameraMove() const;
    void SetLed(bool isLed); // by the player's stick, in place of its own ideas
    void Tap();              // tells the player what others know of him
    State Doing() const { return m_States.CurrentKey; }

    // Stories place it elsewhere. Afterwards it is again where it was before the first time.
    void ChangeStoryState(Vector3 position, Vector3 angles);
    void ChangeIslandState();
    bool IsHiddenByStory = false;
    const Ref<AvatarController>& Body() const { return Avatar; }

    void OnStart() override;
    void OnUpdate() override;

private:
    void Change(State state) { m_States.SetState(state); }
    void ChooseClothes();
    bool IsAway() const;
    void FollowView();
    void FacePlayer();
    void LeaveWhatIsBuilt();

    void EnterSelect();
    void UpdateSelect();
    void EnterAction();
    void UpdateAction();
    void EnterMove();
    void UpdateMove();
    void ShowPuff(Vector3 place) const;
    void EnterWarp();
    void UpdateWarp();
    void UpdateLed();

    void Stop();
    void Walk();
    float TurnTo(Vector3 place, float degreesPerSecond);
    void Fade(const char* state, float speed = 1, float seconds = 0.2f);
    bool HasEnded() const;

    Ref<AvatarController> Avatar;
    Ref<NavigationAgent> m_Agent;
    AgentStateMachine<State> m_States;
    Text m_Host = ""; // whose island it is, when the player visits one
    Vector3 m_Target;
    Vector3 m_View, m_SeenAt; // the middle of the view, and where it was when the cat last followed
    float m_Seconds = 0;      // to go in its state, or since it last got on
    Vector3 m_Before;         // where it was then
    struct Stand {
        Vector3 Position, Angles;
    };
    Nullable<Stand> m_BeforeStory;
    int32_t m_Set = -1, m_Step = 0;
    bool m_HasVanished = false;
    DESCRIBED(AvatarLife);
};
