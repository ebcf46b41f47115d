// How a movement gains and loses speed between its start and its end.
#pragma once

// Content stores these numbers; any other one is linear.
// clang-format off
enum class Ease {
    Linear = 1,
    InSine,    OutSine,    InOutSine,
    InQuad,    OutQuad,    InOutQuad,
    InCubic,   OutCubic,   InOutCubic,
    InQuart,   OutQuart,   InOutQuart,
    InQuint,   OutQuint,   InOutQuint,
    InExpo,    OutExpo,    InOutExpo,
    InCirc,    OutCirc,    InOutCirc,
    InElastic, OutElastic, InOutElastic,
    InBack,    OutBack,    InOutBack,
    InBounce,  OutBounce,  InOutBounce,
};
// clang-format on

// The way done, 0 to 1 with overshoots, after the part t of the time.
float ease(Ease kind, float t);
