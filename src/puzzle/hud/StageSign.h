#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
class Sprite;
} // namespace engine

// The sign with the stage's number. Its design shows the type of the stage.
class StageSign : public Component {
public:
    // Returns the number of the chosen stage as players see it. Events and the master quest have their own numbering.
    static int32_t NumberOfStage();
    static Text NameOfStage(); // empty except for the stages of the beginner event

    void SetStage(int32_t number);

private:
    void PaintForEvent();

    Ref<Label> m_StageNumber, m_BeginnerEventTitleText;
    Ref<SceneObject> m_WindowNormal, m_WindowHard, m_WindowMaster, m_WindowEvent;
    Shared<Sprite> m_PlainEvent; // for events without a sign of their own
    DESCRIBED(StageSign);
};
