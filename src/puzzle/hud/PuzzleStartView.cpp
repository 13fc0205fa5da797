/*
 * Assigns the displayed goals to a row of icons by index, each with its amount at the start.
 */
#include "puzzle/hud/PuzzleStartView.h"

#include "puzzle/hud/ConditionIcon.h"
#include "puzzle/stage/StageGoals.h"

COMPONENT(PuzzleStartView, FIELD(m_Icons));

void PuzzleStartView::Init(const PuzzleGame& game) {
    const PuzzleStageData::Conditions& goals = game.Goals->Displayed();
    // Runs over the icons, not the goals, so goals beyond the last icon are left out.
    for (int32_t i = 0; i < m_Icons.Count(); ++i) {
        const Ref<ConditionIcon>& icon = m_Icons[i];
        if (!icon) continue;
        icon->GetSceneObject()->SetActive(i < goals.Count());
        if (i >= goals.Count()) continue;
        icon->SetGoal(goals[i]->ConditionKind);
        icon->SetValue(game.Goals->ShownAtStart(goals[i]->ConditionKind));
    }
}
