/*
 * Describes the fields of a test group, including its conditions.
 */
#include "design/events/ABTestData.h"

DESCRIBE(ABTestData, FIELD(test_kind), FIELD(args), FIELD(AppearanceType), FIELD(AppearanceRate), FIELD(conditions));
