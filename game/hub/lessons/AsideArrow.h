// The arrow beside whoever doesn't see where he is led.
#pragma once
#include "engine/scene/Component.h"

class SignRoom;
struct PointingInput;
struct View;

class AsideArrow : public Component {
    COMPONENT(AsideArrow, Component)
public:
    void Show(const View& view, const SignRoom& room, const PointingInput& input);

private:
    void onCreate() override;

    float _size = 0; // part
};
