#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
class Sprite;
} // namespace engine

// The number of the stage, on a board that tells what kind of stage it is.
class StageSign : public Component {
public:
    // Of the chosen stage, as players count it: events and the master quest have rows of their own.
    static int32_t NumberOfStage();
    static Text NameOfStage(); // those for beginners have one

    void SetStage(int32_t number);

private:
    void PaintForEvent();

    Ref<Label> m_StageNumber, m_BeginnerEventTitleText;
    Ref<SceneObject> m_WindowNormal, m_WindowHard, m_WindowMaster, m_WindowEvent;
    Shared<Sprite> m_PlainEvent; // where an event has no sign of its own
    DESCRIBED(StageSign);
};
