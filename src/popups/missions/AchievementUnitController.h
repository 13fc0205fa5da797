#pragma once

#include "design/missions/AchievementData.h"
#include "engine/async/Callback.h"
#include "engine/async/Routine.h"
#include "engine/objects/Component.h"

namespace engine {
class Image;
class Label;
} // namespace engine
class RewardUnit;

// A row in the list of achievements, with the next level of one type of achievement.
class AchievementUnitController : public Component {
public:
    using Chosen = Callback<Ref<AchievementUnitController>>;

    // Shows this type of achievement, at the lowest level whose reward the player hasn't received.
    void Init(int32_t type, const Chosen& receive);
    int32_t Type() const { return m_Type; }
    int32_t Level() const { return m_Level; }
    Routine PlayStamp();

private:
    void ShowReward(const Shared<AchievementData::Reward>& reward);
    void OnClick_RecieveReward() { m_Receive(Ref<AchievementUnitController>(this)); }

    Ref<Label> TextDiscription, TextProgress;
    Ref<Image> ImageProgressGauge;
    Ref<RewardUnit> Reward;
    Ref<SceneObject> FullGauge, MysteryBox, Stamp, RecieveReward;
    int32_t m_Type = 0, m_Level = -1;
    Chosen m_Receive;
    DESCRIBED(AchievementUnitController);
};
