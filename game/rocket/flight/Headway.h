// Notices when somebody on his way gets no further.
#pragma once
#include "engine/base/Clock.h"

class Headway {
public:
    // Whether he has been in one place for so many seconds. Asked in each frame of the way.
    bool IsStuck(vec3 place, float seconds) {
        if (glm::distance(place, _place) > 0.5f) _place = place, _since = gameClock.time;
        return gameClock.time - _since > seconds;
    }
    void StartAnew() { _since = gameClock.time; }

private:
    vec3 _place{0};
    double _since = 0; // game time
};
