#pragma once

#include "design/shop/SaleSettingDatas.h"

// One group of a test in which players see different things.
struct ABTestData {
    int32_t test_kind = 0; // an ABTestManager::Kind
    List<Text> args;
    int32_t AppearanceType = 0; // the group, an ABTestManager::Group
    int32_t AppearanceRate = 0; // its weight when players are shared out
    List<Shared<SaleSettingDatas::Condition>> conditions;
    DESCRIBED(ABTestData);
};
