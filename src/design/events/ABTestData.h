#pragma once

#include "design/shop/SaleSettingDatas.h"

// A group in an A/B test.
struct ABTestData {
    int32_t test_kind = 0; // the test, an ABTestManager::Kind
    List<Text> args;
    int32_t AppearanceType = 0;                           // the group, an ABTestManager::Group
    int32_t AppearanceRate = 0;                           // weight with which players are assigned to the group
    List<Shared<SaleSettingDatas::Condition>> conditions; // not used
    DESCRIBED(ABTestData);
};
