#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// In place of the play buttons while a monster stands before the next stage, with the time until it leaves.
class HomeMonsterButton : public Component {
public:
    void OnUpdate() override;

private:
    Ref<Label> Time;
    int64_t m_ShownSeconds = -1;
    DESCRIBED(HomeMonsterButton);
};
