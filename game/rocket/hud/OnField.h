// Parts of the screen that the player needs on the field: from take-off until he is back there they are away.
#pragma once
#include "engine/scene/Component.h"

class OnField : public Component {
    COMPONENT(OnField, Component)
    void onCreate() override;
    void Show(bool isShown);

    std::vector<Ref<SceneObject>> _parts;
};
