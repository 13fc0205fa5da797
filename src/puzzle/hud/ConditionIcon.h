#pragma once

#include "core/define/Puzzle.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine

// Shows a goal of a stage in dialogs: its icon and its number.
//     icon->SetGoal(goal->ConditionKind);
//     icon->SetValue(goal->NeedNum);
class ConditionIcon : public Component {
public:
    void OnAwake() override;

    void SetGoal(Define::Puzzle::PO_CONDITION_KIND goal);
    void SetSprite(const Shared<Sprite>& sprite); // keeps the icon's width, and adapts its height to the sprite
    // With isTimes "x12" instead of "12"; the icon bounces when the number falls.
    void SetValue(int32_t val, bool isTimes = false);
    void SetAllStr() { SetName("ALL"); }
    void SetName(const Text& name); // shows the name of a monster instead of a number

private:
    Ref<Image> m_Icon;
    Ref<Label> m_NumText; // may be null
    int32_t mNum = 0;
    Vector2 mDefaultSize;
    DESCRIBED(ConditionIcon);
};
