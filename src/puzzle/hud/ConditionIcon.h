#pragma once

#include "core/define/Puzzle.h"
#include "engine/objects/Component.h"
#include "engine/values/Vector2.h"

namespace engine {
class Image;
class Label;
class Sprite;
} // namespace engine

// A goal of a stage in dialogs: its picture, and how many.
//     icon->SetGoal(goal->ConditionKind);
//     icon->SetValue(goal->NeedNum);
class ConditionIcon : public Component {
public:
    void OnAwake() override;

    void SetGoal(Define::Puzzle::PO_CONDITION_KIND goal);
    void SetSprite(const Shared<Sprite>& sprite);     // as wide as the icon is made, and as high as that gives
    void SetValue(int32_t val, bool isTimes = false); // "x12"; it jumps when it falls
    void SetAllStr() { SetName("ALL"); }
    void SetName(const Text& name); // of a monster, in place of a number

private:
    Ref<Image> m_Icon;
    Ref<Label> m_NumText; // may be missing
    int32_t mNum = 0;
    Vector2 mDefaultSize;
    DESCRIBED(ConditionIcon);
};
