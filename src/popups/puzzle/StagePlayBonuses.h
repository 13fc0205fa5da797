#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class StageBonusUnit;

// What the running events add to the stage. They also tell the stage what counts in it.
class StagePlayBonuses : public Component {
public:
    void Setup();

private:
    void ShowMastersDouble();
    void ShowEvents();

    Ref<StageBonusUnit> EventNormalItem, EventHardItem;
    Ref<SceneObject> MastersDouble;
    Ref<Label> MastersDoubleText;
    DESCRIBED(StagePlayBonuses);
};
