#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"
#include "puzzle/stage/StageFlow.h"

class Character3DSystemController;
class UIRoot;

// Lets the player's cat take part in the stage that is played: it comes when the play begins, and cheers, worries and
// rushes along with it. Nothing waits for it.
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
    StageFlow::STATE m_State = StageFlow::STATE::INIT; // that it has seen last
    int32_t m_Combo = 0;
    bool m_IsHere = false, m_IsPaused = false, m_HasBoomerang = false;
    bool m_IsCasting = false, m_IsRushing = false, m_IsTimerRunning = false;
    DESCRIBED(StageCat);
};
