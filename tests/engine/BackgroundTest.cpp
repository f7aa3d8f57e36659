#include "engine/Background.h"

#include <gtest/gtest.h>

TEST(Background, WorkThatFailsHasNoResult) {
    Background<int> work;
    EXPECT_FALSE(work.isStarted());
    work.start([](int value) { return std::optional(value); }, 7);
    EXPECT_TRUE(work.isStarted());
    EXPECT_EQ(work.take(), 7);
    EXPECT_FALSE(work.isStarted());
    work.start([]() -> std::optional<int> { throw std::bad_alloc(); });
    EXPECT_EQ(work.take(), std::nullopt);
}
