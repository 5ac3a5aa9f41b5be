/*
 * Feeds each file of a seed folder to a fuzz target as raw bytes, inside an ordinary test. The
 * file's name is added to the message of any expectation that fails meanwhile.
 */
#pragma once
#include <gtest/gtest.h>

#include <cstdint>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <string>

/// Runs a fuzz target over its committed seeds, fuzz/seeds/NAME/.
inline void ReplaySeeds(const std::string& name, int (*target)(const uint8_t*, size_t)) {
    int count = 0;
    for (const auto& file : std::filesystem::directory_iterator(PROJECT_FOLDER "/fuzz/seeds/" + name)) {
        SCOPED_TRACE(file.path().filename().string());
        std::ifstream stream(file.path(), std::ios::binary);
        std::string bytes(std::istreambuf_iterator<char>(stream), {});
        target(reinterpret_cast<const uint8_t*>(bytes.data()), bytes.size());
        ++count;
    }
    // An empty folder would otherwise pass without having run the target.
    EXPECT_GT(count, 0);
}
