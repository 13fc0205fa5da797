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

// A note on the quest board: a goal with its picture, what is left of it, and a mark once it is reached. Then the note
// falls off. Notes without a goal fall when a part of the way is done.
class PuzzleConditionIcon : public Component {
public:
    void Show(const Shared<Sprite>& picture, int32_t num); // anew, for a goal
    void ShowEmpty();
    void MarkAsHit(bool isHit); // reaching it hurts a monster
    void SetValue(int32_t val);
    bool IsReached() const { return m_IsReached; }
    void SetCheckMark(bool flag);
    void PlayBoardAnimationDelete(); // once
    bool IsAnimating() const;        // its mark or its fall has yet to end
    const Ref<Image>& Picture() const { return m_Picture; }

private:
    void Reset(bool hasGoal);

    Ref<SceneObject> m_Condition, m_Check, m_AttackIcon;
    Ref<Image> m_Picture;
    Ref<Label> m_NumText;
    Ref<ParticleSystem> m_PS; // when the mark lands
    Ref<Animator> m_Animator;
    int32_t mNum = 0;
    bool m_IsReached = false, m_IsMarking = false, m_IsFalling = false;
    DESCRIBED(PuzzleConditionIcon);
};
