#pragma once

#include "core/Prelude.h"
#include "engine/async/Callback.h"
#include "engine/objects/Component.h"

class ConditionIcon;
class PuzzleGame;

// Shows the goals of a stage before its first move.
class PuzzleStartView : public Component {
public:
    void Init(const PuzzleGame& game);

private:
    List<Ref<ConditionIcon>> m_Icons; // those that aren't needed are hidden
    DESCRIBED(PuzzleStartView);
};
