// Whoever stands too near to his own bomb is flung on his back, black with soot, and shakes it off.
#pragma once
#include "engine/scene/Component.h"

namespace BombMode::Character {
namespace Movement {
class BombController;
}

class Singed : public Component {
    COMPONENT(Singed, Component)
    void onCreate() override;
    void onFrame() override;
    void Feel(vec3 blast);

    Ref<SceneObject> _figure;
    Ref<Movement::BombController> bombs;
    double since = -1e9; // seconds on the game's clock
    bool isBlack = false;
};

} // namespace BombMode::Character
