#pragma once

#include "core/Prelude.h"
#include "design/puzzle/PuzzleStageData.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
}
class PuzzleConditionIcon;
class PuzzleGame;

// The board that shows the goals of a stage. A single goal hangs between two empty notes, which fall off when a third
// and two thirds of it are done. The remaining notes stay centred.
class QuestBoard : public Component {
public:
    using Kind = Define::Puzzle::PO_CONDITION_KIND;

    void Show(PuzzleGame& game);
    void Refresh(); // updates the numbers
    Ref<PuzzleConditionIcon> IconOf(Kind goal) const;
    bool IsAnimating() const;
    void Merge(const Callback<>& finished); // plays the change from the goals to the counter of the jewels

private:
    struct Goal {
        Kind ConditionKind{};
        Ref<PuzzleConditionIcon> Icon;
    };
    bool Follow(const Goal& goal); // returns true if the goal has come nearer
    void Centre(float seconds);

    List<Ref<PuzzleConditionIcon>> m_Notes; // three normal notes, then two wide ones
    Ref<Animator> m_Animator;
    Ref<PuzzleGame> mPG;
    List<Goal> m_Goals;
    bool m_HasFallen[3] = {};
    List<float> m_Places; // original positions of the notes
    DESCRIBED(QuestBoard);
};
