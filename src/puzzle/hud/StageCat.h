#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "puzzle/stage/StageFlow.h"

class Character3DSystemController;
class UIRoot;

// Makes the player's cat react to the current stage: it enters when the play begins, and then cheers, worries and joins
// the rush. The stage never waits for it.
class StageCat : public Component {
public:
    void OnAwake() override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    void Enter(UIRoot& root);
    void FollowPlay(Character3DSystemController& cat);
    void FollowRush(Character3DSystemController& cat);

    Ref<PuzzleGame> m_Game;
    StageFlow::STATE m_State = StageFlow::STATE::INIT; // the last state that the cat has reacted to
    int32_t m_Combo = 0;
    bool m_IsHere = false, m_IsPaused = false, m_HasBoomerang = false;
    bool m_IsCasting = false, m_IsRushing = false, m_IsTimerRunning = false;
    DESCRIBED(StageCat);
};
