#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class RewardUnit;

// The part of the start dialog for a quest whose monster leaves after some time.
class EmergencyQuestFrame : public Component {
public:
    void Setup();
    static int64_t SecondsLeft(); // 0 or less after the monster has left

    void OnUpdate() override;

private:
    List<Ref<RewardUnit>> Rewards;
    Ref<Label> Time;
    int64_t m_ShownSeconds = -1;
    DESCRIBED(EmergencyQuestFrame);
};
