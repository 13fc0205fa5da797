#pragma once

#include "engine/objects/Component.h"
#include "engine/tween/Tween.h"

class RewardBox;
class RewardBoxUnit;
class RewardUnit;

// The way to the chest of a battle. It shows what is in it, and hops when it is full.
class RewardBoxButton : public Component {
public:
    void Show(const RewardBox& box);

private:
    Ref<RewardBoxUnit> CoopMonsterBattleRewardBoxUnit;
    Ref<RewardUnit> Content; // in a bubble beside it
    Tween m_Hops;
    DESCRIBED(RewardBoxButton);
};
