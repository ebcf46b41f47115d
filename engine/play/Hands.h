// The fingers and keys of a scripted player: each is down for a while, several at the same time.
#pragma once
#include <vector>

#include "engine/input/Input.h"

class Hands {
public:
    // Each returns its number. The time begins with the next frame.
    int touch(vec2 from, vec2 by, int frames);
    int push(vec2 from, vec2 by, int frames); // the whole way at once, and then holds
    int press(Key key, int frames);
    void steer(int number, vec2 by); // a finger that holds, to elsewhere
    void lift(int number);           // with the next frame
    bool holds(int number) const;
    int busy() const { return int(all.size()); }

    void feed(); // the next frame

private:
    struct Hold {
        int number;
        Key key;    // or a finger:
        int finger; // -1 for a key
        vec2 from, by;
        int way, length; // in frames: until it has gone its way, until it is lifted
        int frame = 0;
    };
    int add(Hold hold);
    Hold* find(int number);
    std::vector<Hold> all;
    int count = 0;
};
