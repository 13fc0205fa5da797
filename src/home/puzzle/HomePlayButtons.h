#pragma once

#include "home/HomeGame.h"

// The buttons that lead to the main stages and to the master quest. If there is no next stage, another button tells so.
class HomePlayButtons : public HomeConcern {
public:
    using HomeConcern::HomeConcern;

    void Renew(); // unlocks due features, and updates the buttons if their stage or state has changed
    // Loads the next stage, which decides which of the buttons are shown.
    Task<> ShowPlayButton();
    void EnableJudgePlayButtonUI();

    static bool IsMonsterInTheWay(); // true while a monster must be beaten before the main stages go on

    void UpdatePlayButtons(); // shrinks the buttons if there are many
    int32_t GetActivePlayButtonsNum() const;
    // Returns the button that leads to the next stage, for tutorials to point at: the usual one, that of a hard stage
    // or of the master quest, or the monster in the way. Null if none is shown.
    Ref<SceneObject> GetPlayButton() const;
    Vector3 GetRootRightButtonScale() const;

private:
    Ref<Transform> FindMonster() const;

    int32_t m_PrevStageId = 0; // the stage for which the buttons were updated last
    bool m_IsHard = false, m_IsMonsterShown = false, m_IsTaught = false;
};
