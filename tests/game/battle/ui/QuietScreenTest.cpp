// Counting takes the program's `operator new`, which the address sanitizer needs for itself.
#if defined(__has_feature)
#if __has_feature(address_sanitizer)
#define HAS_ADDRESS_SANITIZER
#endif
#endif
#if !defined(HAS_ADDRESS_SANITIZER) && !defined(__SANITIZE_ADDRESS__)

#include <algorithm>
#include <cstdlib>

#include "game/battle/DuelFixture.h"
#include "game/battle/ui/BattleGUI.h"
#include "game/battle/ui/indicators/TankIndicator.h"

namespace {
thread_local int allocations = 0;
} // namespace

[[gnu::noinline]] void* operator new(std::size_t size) {
    ++allocations;
    if (void* memory = std::malloc(std::max<std::size_t>(size, 1))) return memory;
    throw std::bad_alloc();
}
[[gnu::noinline]] void operator delete(void* memory) noexcept { std::free(memory); }
[[gnu::noinline]] void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

using namespace engine;
using namespace game;

/// The parameter: at a desk.
class QuietScreenTest : public DuelFixture, public testing::WithParamInterface<bool> {
protected:
    /// The median of two seconds in which only his game runs: in some frames the clock ticks, or his state is sent.
    static int AllocationsOfAFrame(Player& player) {
        std::vector<int> counts;
        for (int frame = 0; frame < 100; ++frame) {
            const int before = allocations;
            player.In([&] { player.Game().Frame(); });
            counts.push_back(allocations - before);
        }
        std::ranges::sort(counts);
        return counts[counts.size() / 2];
    }
};

TEST_P(QuietScreenTest, AFrameInWhichNoValueChangesAllocatesNothingForTheScreen) {
    Player& player = Join({.isAtDesk = GetParam()});
    for (int others = 0; others < 3; ++others) Join();
    stage.RunFor(6);
    ASSERT_GE(std::ranges::count_if(player.Game().FindAll<TankIndicator>(),
                                    [](const TankIndicator* label) { return label->Depth().has_value(); }),
              2);
    const int withScreen = AllocationsOfAFrame(player);

    player.In([] { BattleGUI::Instance()->Object().SetActive(false); });
    EXPECT_EQ(AllocationsOfAFrame(player), withScreen);
}

INSTANTIATE_TEST_SUITE_P(Layouts, QuietScreenTest, testing::Bool(),
                         [](const auto& layout) { return layout.param ? "Desk" : "Touch"; });

} // namespace

#endif
