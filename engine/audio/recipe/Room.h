// A small wooden room: soft echoes that last about half a second.
#pragma once
#include <array>
#include <cstddef>
#include <vector>

class Room {
public:
    Room();
    struct Echo {
        float left, right;
    };
    Echo run(float in);

private:
    static constexpr size_t walls = 4;
    std::array<std::vector<float>, walls> delays;
    std::array<size_t, walls> places{};
    std::array<float, walls> dull{};
};
