// Jokes come in turns: another one each time, and all of them before any comes again.
#pragma once
#include "engine/base/Random.h"
#include "engine/tween/TweenSteps.h"

template<class List> auto& nextOf(List& jokes, size_t& told) {
    const size_t all = std::size(jokes), place = told++ % all;
    const size_t left = place == 0 && all > 1 ? all - 1 : all; // the last one isn't the first again
    std::swap(jokes[place], jokes[size_t(effectRandom.range(int(place), int(left)))]);
    return jokes[place];
}
