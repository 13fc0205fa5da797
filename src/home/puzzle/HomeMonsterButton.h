#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}

// Replaces the play buttons while a monster blocks the next stage. Shows the time until it leaves.
class HomeMonsterButton : public Component {
public:
    void OnUpdate() override;

private:
    Ref<Label> Time;
    int64_t m_ShownSeconds = -1;
    DESCRIBED(HomeMonsterButton);
};
