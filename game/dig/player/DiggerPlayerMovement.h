// Lets the player walk and fly. Digging has a way of its own: DigControllerCooldownIntegration.
#pragma once
#include "engine/scene/Component.h"

namespace DiggerMode::Character::Movement {

class DiggerCharacterMotor;
class FlyController;
class IDiggerInputProvider;

class DiggerPlayerMovement : public Component {
    COMPONENT(DiggerPlayerMovement, Component)
    void onCreate() override;
    void onFrame() override;
    template<class T> Ref<T> Part(const std::string& name) const;

    Ref<DiggerCharacterMotor> motor;
    Ref<IDiggerInputProvider> inputProvider;
    Ref<FlyController> flyController;
};

} // namespace DiggerMode::Character::Movement
