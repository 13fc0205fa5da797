#pragma once

#include "design/island/VisitorInfo.h"
#include "island/companions/AgentStateMachine.h"
#include "island/companions/IslandWalk.h"

class AvatarController;
class BridgeController;

// The cat of a friend or of another player, which looks around on the island. A tap lets it say something, and its name
// tag does the rest.
class AvatarFriendIslandController : public Component {
public:
    ENUM(ENUM_STATE, int32_t, WAIT, ACTION_SELECT, FREE_MOVE, BRIDGE_MOVE, TAP_REACTION, FRIEND_TAP_REACTION);
    using States = ENUM_STATE;

    void Setup(const Shared<::VisitorInfo>& visitor, Vector3 position, int32_t areaGroup);
    void OnUpdate() override;

    const ::VisitorInfo& Visitor() const { return *m_Visitor; }
    bool IsSeen() const; // whether the player can see it
    States Doing() const { return m_States.CurrentKey; }
    int32_t Area() const { return m_Area; } // the area of the island; on a bridge, the one that it comes from

    bool IsEnableTapTalkAndReaction() const;
    void CallTapReaction();
    // Plays its joy over a present, until EndFriendTapReaction() is called and the animation has ended.
    void CallFriendTapReaction();
    void EndFriendTapReaction() { m_EndsReaction = true; }
    void LetTalk(const Text& line, float seconds);

    Callback<> OnTap; // set by its name tag

private:
    using Machine = AgentStateMachine<States>;

    void EnterSelect();
    void UpdateSelect();
    void EnterMove();
    void UpdateMove();
    Ref<BridgeController> DrawBridge();
    void EnterBridge();
    void UpdateBridge();
    void LeaveBridge();
    void EnterReaction();
    void UpdateReaction();
    void React(States reaction, std::string_view motion);
    void Play(std::string_view state, float speed = 1);
    void CheckView();

    Ref<AvatarController> Avatar;
    Shared<::VisitorInfo> m_Visitor;
    Machine m_States;
    IslandWalk m_Walk;
    int32_t m_Area = 0;
    Ref<BridgeController> m_Bridge; // the bridge that it goes to, or is on
    bool m_IsOnBridge = false;
    float m_Room = 0;             // the usual room that others leave it
    int32_t m_CrossedBridge = -1; // the last bridge, which it doesn't take back at once; -1 for none
    float m_Seconds = 0;          // until it goes on; in a reaction, since that began
    float m_Silence = 0;
    std::string_view m_Motion = "idle01";
    States m_Interrupted = States::ACTION_SELECT; // what a reaction has interrupted
    bool m_EndsReaction = false;                  // the reaction ends with its animation
    DESCRIBED(AvatarFriendIslandController);
};
