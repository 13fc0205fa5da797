#pragma once

#include "core/Prelude.h"
#include "engine/objects/Component.h"

namespace engine {
class Label;
}
class RewardUnit;

// The part of the start dialog that belongs to a quest whose monster waits for a while only.
class EmergencyQuestFrame : public Component {
public:
    void Setup();
    static int64_t SecondsLeft(); // 0 or less when the monster has left

    void OnUpdate() override;

private:
    List<Ref<RewardUnit>> Rewards;
    Ref<Label> Time;
    int64_t m_ShownSeconds = -1;
    DESCRIBED(EmergencyQuestFrame);
};
