// Finds room for small pictures in a big one, row by row.
#pragma once
#include "engine/base/Maths.h"

class Shelves {
public:
    // Corners are multiples of `step`, so that shrunken copies of neighbours don't run into each other.
    Shelves(ivec2 size, int step) : size(size), step(step) {}

    bool place(ivec2 wanted, ivec2& corner) {
        ivec2 rounded = (wanted + step - 1) / step * step;
        if (next.x + rounded.x > size.x) next = {0, next.y + height}, height = 0;
        if (rounded.x > size.x || next.y + rounded.y > size.y) return false;
        corner = next;
        next.x += rounded.x;
        height = std::max(height, rounded.y);
        return true;
    }

private:
    ivec2 size;
    int step;
    ivec2 next{0};
    int height = 0;
};
