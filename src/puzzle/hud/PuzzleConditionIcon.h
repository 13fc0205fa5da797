#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Animator;
class Image;
class Label;
class ParticleSystem;
class Sprite;
} // namespace engine

// A note on the quest board. It shows a goal's icon and what is left to do, gets a check mark when the goal is reached,
// and then falls off. Notes without a goal fall off as the player makes progress.
class PuzzleConditionIcon : public Component {
public:
    void Show(const Shared<Sprite>& picture, int32_t num); // resets the note, and shows a goal on it
    void ShowEmpty();
    void MarkAsHit(bool isHit); // shows that reaching this goal hurts a monster
    void SetValue(int32_t val);
    bool IsReached() const { return m_IsReached; }
    void SetCheckMark(bool flag);
    void PlayBoardAnimationDelete(); // lets the note fall off; further calls have no effect
    bool IsAnimating() const;        // true while the check mark appears or the note falls
    const Ref<Image>& Picture() const { return m_Picture; }

private:
    void Reset(bool hasGoal);

    Ref<SceneObject> m_Condition, m_Check, m_AttackIcon;
    Ref<Image> m_Picture;
    Ref<Label> m_NumText;
    Ref<ParticleSystem> m_PS; // plays when the check mark appears
    Ref<Animator> m_Animator;
    int32_t mNum = 0;
    bool m_IsReached = false, m_IsMarking = false, m_IsFalling = false;
    DESCRIBED(PuzzleConditionIcon);
};
