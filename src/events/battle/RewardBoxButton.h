#pragma once

#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"

class RewardBox;
class RewardBoxUnit;
class RewardUnit;

// The button for the chest of a battle. It shows the content, and hops when the chest is full.
class RewardBoxButton : public Component {
public:
    void Show(const RewardBox& box);

private:
    Ref<RewardBoxUnit> CoopMonsterBattleRewardBoxUnit;
    Ref<RewardUnit> Content; // in a bubble beside the button
    Tween m_Hops;
    DESCRIBED(RewardBoxButton);
};
