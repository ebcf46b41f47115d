// Stands in a place where coins are earned, and says with what: windows show it to whoever can't pay.
#pragma once
#include "engine/scene/Component.h"
#include "engine/ui/Sprite.h"

class CoinSource : public Component {
    COMPONENT(CoinSource, Component)
public:
    const Sprite& Picture() const { return _picture; }

private:
    Sprite _picture;
};
