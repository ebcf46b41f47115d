// On the button that takes the best pets along: bright only while somebody better waits in the bag. The first time a
// hand taps it.
#pragma once
#include "engine/scene/Component.h"

class HandHint;
class Motion;

class BestTeam : public Component {
    COMPONENT(BestTeam, Component)
public:
    void Show(bool isBetterAtHome);

private:
    Ref<Motion> _pulse;
    Ref<HandHint> _hand;
};
