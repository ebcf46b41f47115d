// Whether the player steers while he is shown something: by keys, or a finger that has come since.
#pragma once
#include <vector>

class MomentTouch {
public:
    void ignoreFingers(); // that are down now: they mean something else
    void forget();        // them
    void feel(float dt);
    bool steers() const;
    float seconds() const { return steered; } // that he has done so

private:
    std::vector<int> ignored;
    float steered = 0;
};
