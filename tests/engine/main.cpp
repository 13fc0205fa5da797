#include <gtest/gtest.h>

// The graphics driver mixes allocation functions, which the address sanitizer would report.
extern "C" const char* __asan_default_options() { return "alloc_dealloc_mismatch=0"; }

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
