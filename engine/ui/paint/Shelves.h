// Finds room for small pictures in a big one, row by row.
#pragma once
#include "engine/base/Maths.h"

class Shelves {
public:
    explicit Shelves(ivec2 size) : size(size) {}

    bool place(ivec2 wanted, ivec2& corner) {
        if (next.x + wanted.x > size.x) next = {0, next.y + height}, height = 0;
        if (wanted.x > size.x || next.y + wanted.y > size.y) return false;
        corner = next;
        next.x += wanted.x;
        height = std::max(height, wanted.y);
        return true;
    }

private:
    ivec2 size;
    ivec2 next{0};
    int height = 0;
};
