#pragma once

#include "home/HomeGame.h"

// The buttons that lead into the main stages and the master quest, or tell why there is none now.
class HomePlayButtons : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    void Renew(); // if the player has come further
    // The stage decides which button there is, and is read for it.
    Task<> ShowPlayButton();
    void EnableJudgePlayButtonUI();

    static bool IsMonsterInTheWay(); // it must be beaten before the stages go on

    void UpdatePlayButtons(); // they shrink when there are many
    int32_t GetActivePlayButtonsNum() const;
    // Returns the button that leads to the next stage, for tutorials to point at: the usual one, that of a hard stage or
    // of the master quest, or the monster in the way. Null if none is shown.
    Ref<SceneObject> GetPlayButton() const;
    Vector3 GetRootRightButtonScale() const;

private:
    Ref<Transform> FindMonster() const;

    int32_t m_PrevStageId = 0; // for which they were made
    bool m_IsHard = false, m_IsMonsterShown = false, m_IsTaught = false;
};
