/*
 * Checks that printing a log line to /dev/full, where every write fails, throws nothing.
 */
#include "engine/core/Log.h"

#include <gtest/gtest.h>

#include <memory>

TEST(Log, AFullDiskStopsNobody) {
    const std::unique_ptr<std::FILE, int (*)(std::FILE*)> full(std::fopen("/dev/full", "w"), std::fclose);
    ASSERT_TRUE(full);
    EXPECT_NO_THROW(engine::PrintTimed(full.get(), "A player starts the game"));
}
