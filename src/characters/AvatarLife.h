#pragma once

#include "engine/objects/Component.h"
#include "engine/values/Vector3.h"
#include "island/companions/AgentStateMachine.h"

namespace engine {
class Animator;
class NavigationAgent;
} // namespace engine
class AvatarController;

// The cat of the island's owner, who is the player or the visited friend. It keeps itself busy, and follows when the
// player looks elsewhere.
//     cat->ChangeNavMeshTarget(door);
class AvatarLife : public Component {
public:
    ENUM(State, int32_t, WAIT, ACTION_STORY, ACTION_SELECT, ACTION, ACTION_CAMERA_TARGET_MOVE, ACTION_WARP, TPS_MODE);

    void ChangeNavMeshTarget(Vector3 point); // walks to the nearest walkable place within 4 units, if there is one
    bool IsEnableTargetCameraMove() const;
    void SetLed(bool isLed); // lets the player's joystick move the cat
    void Tap();              // opens the player's profile
    State Doing() const { return m_States.CurrentKey; }

    // Places the cat for a story. ChangeIslandState() brings it back to where it stood before the first call.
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
    void UpdateEffect() const;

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
    Text m_Host = ""; // user id of the visited friend; empty on the player's island
    Vector3 m_Target;
    Vector3 m_View, m_SeenAt; // where the view meets the ground: now, and when the cat last followed
    float m_Seconds = 0;      // left in the current state; while walking, since the last check for being stuck
    Vector3 m_Before;         // where the cat was at that check
    struct Stand {
        Vector3 Position, Angles;
    };
    Nullable<Stand> m_BeforeStory;
    int32_t m_Set = -1, m_Step = 0;
    bool m_HasVanished = false;
    DESCRIBED(AvatarLife);
};
