#include <gtest/gtest.h>

// Graphics drivers keep memory to their end, and are gone by the time somebody could say whose it is.
extern "C" const char* __asan_default_options() { return "detect_leaks=0"; }

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    return RUN_ALL_TESTS();
}
