/*
 * Shows that Text can be used without a prefix after including the prelude.
 */
#include "core/Prelude.h"

#include <gtest/gtest.h>

TEST(Prelude, EngineNamesNeedNoPrefix) { EXPECT_EQ(Text("a") + "b", "ab"); }
