// Lets an egg hatch before the camera, as egg machines do. tests/plays/egg.play looks on.
#pragma once
#include "engine/render/world/Camera.h"
#include "engine/scene/Component.h"

class Egg;

class EggStage : public Component {
    COMPONENT(EggStage, Component)
public:
    void hatch();
    bool hatched = false;

private:
    Ref<Egg> _egg;
    Ref<Camera> _camera;
};
