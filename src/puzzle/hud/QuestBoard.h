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

// The board with the goals of a stage. A single goal stands between two empty notes, which fall when a third and two
// thirds of the way are done. What still hangs there keeps to the middle.
class QuestBoard : public Component {
public:
    using Kind = Define::Puzzle::PO_CONDITION_KIND;

    void Show(PuzzleGame& game);
    void Refresh(); // what is left
    Ref<PuzzleConditionIcon> IconOf(Kind goal) const;
    bool IsAnimating() const;
    void Merge(const Callback<>& finished); // into what the player has earned

private:
    struct Goal {
        Kind ConditionKind{};
        Ref<PuzzleConditionIcon> Icon;
    };
    bool Follow(const Goal& goal); // true when it came nearer
    void Centre(float seconds);

    List<Ref<PuzzleConditionIcon>> m_Notes; // three, and two wide ones
    Ref<Animator> m_Animator;
    Ref<PuzzleGame> mPG;
    List<Goal> m_Goals;
    bool m_HasFallen[3] = {};
    List<float> m_Places; // of the notes, while none has fallen
    DESCRIBED(QuestBoard);
};
