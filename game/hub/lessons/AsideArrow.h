// The arrow beside whoever doesn't see where he is led.
#pragma once
#include "engine/scene/Component.h"

struct PointingInput;
struct View;

class AsideArrow : public Component {
    COMPONENT(AsideArrow, Component)
public:
    void Show(const View& view, const PointingInput& input);

private:
    void onCreate() override;
};
