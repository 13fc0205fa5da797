#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

class ConditionIcon;
class PuzzleGame;

// Tells the goals of the stage before its first move.
class PuzzleStartView : public Component {
public:
    void Init(const PuzzleGame& game);

private:
    List<Ref<ConditionIcon>> m_Icons; // hidden where there are fewer
    DESCRIBED(PuzzleStartView);
};
