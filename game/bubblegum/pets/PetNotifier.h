// Marks the pets' button while somebody waits there who could come along.
#pragma once
#include "engine/scene/Component.h"

class HandHint;

namespace Game::Pelodrin::Pets {

class PetNotifier : public Component {
    COMPONENT(PetNotifier, Component)
    void onFirstFrame() override;
    void UpdateNotificationIcon();

    Ref<SceneObject> notificationIcon;
    Ref<HandHint> hand; // below it
};

} // namespace Game::Pelodrin::Pets
