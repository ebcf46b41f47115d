// Jokes come in turns: another one each time, and all of them before any comes again.
#pragma once
#include "engine/base/Random.h"
#include "engine/tween/TweenSteps.h"

template<class List> auto& nextOf(List& jokes, size_t& told) {
    if (told % std::size(jokes) == 0) effectRandom.shuffle(jokes);
    return jokes[told++ % std::size(jokes)];
}
