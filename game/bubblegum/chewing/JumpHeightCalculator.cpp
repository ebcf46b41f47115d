#include "game/bubblegum/chewing/JumpHeightCalculator.h"

namespace Game::Pelodrin::Chewing {

DESCRIBE(JumpHeightCalculator) {
    NEEDED(characterManager)
    OPERATIONS(SetJumpForce)
}

namespace {
constexpr int64_t BASE_JUMP_HEIGHT = 15, BASE_JUMP_HEIGHT_1 = 20, JUMP_HEIGHT_2 = 25, HEIGHT_INCREASE = 5;

struct Row {
    int64_t after;  // so many bubbles
    int64_t step;   // bubbles for the next HEIGHT_INCREASE
    int64_t height; // where the row begins
};
// The last row begins lower than the one before it ends: no storage holds as many as that.
constexpr Row rows[] = {{75, 40, 25}, {715, 200, 110}, {3015, 300, 170}, {6115, 1000, 210}};
} // namespace

int64_t JumpHeightCalculator::HeightFor(int64_t bubbleCount) {
    if (bubbleCount <= 0) return BASE_JUMP_HEIGHT;
    if (bubbleCount <= 35) return BASE_JUMP_HEIGHT_1;
    if (bubbleCount <= rows[0].after) return JUMP_HEIGHT_2;
    const Row* row = std::end(rows) - 1;
    while (row->after >= bubbleCount) row--;
    return row->height + (bubbleCount - row->after) / row->step * HEIGHT_INCREASE;
}

} // namespace Game::Pelodrin::Chewing
