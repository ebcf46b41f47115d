// Who digs on and on gets into the swing of it: he leaps into each third stroke or whirls round with it, turns head
// over heels with each tenth, and each fiftieth is worth fireworks.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character {

class Flourish : public Component {
    COMPONENT(Flourish, Component)
private:
    enum Way { None, Leap, Whirl, Roll }; // as animations/digger counts them
    void onCreate() override;
    Way Next() const;
    void Strike(vec3 place);

    int _strokes = 0; // that opened the ground
};

} // namespace DiggerMode::Character
