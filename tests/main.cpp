#include "engine/World.h"

#include <gtest/gtest.h>

namespace {
// Each case starts with an empty world, also when several run in one process.
class EmptyWorld : public testing::EmptyTestEventListener {
    void OnTestEnd(const testing::TestInfo&) override { World::Clear(); }
};
}

int main(int argc, char** argv) {
    testing::InitGoogleTest(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new EmptyWorld());
    return RUN_ALL_TESTS();
}
