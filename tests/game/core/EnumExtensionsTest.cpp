/*
 * Splits identifiers into words: the last capital of a run starts the next word, while digits and
 * underscores become words of their own.
 */
#include "game/core/EnumExtensions.h"

#include <gmock/gmock.h>

using namespace game;

TEST(EnumExtensionsTest, NamesAreSplitIntoWords) {
    const std::pair<const char*, const char*> names[] = {
        {"BattleEnd", "Battle End"}, {"HTMLPage", "HTML Page"},        {"Level10Reached", "Level 10 Reached"},
        {"VIPOffer", "VIP Offer"},   {"Buy_Vehicle", "Buy _ Vehicle"}, {"money", "money"}};
    for (const auto& [name, words] : names) EXPECT_EQ(EnumExtensions::SplitIntoWords(name), words);
}
